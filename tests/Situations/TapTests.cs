using System.Numerics;
using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

/// <summary>Taps every button in every situation and checks that something happens.</summary>
public sealed class TapTests
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly FieldInfo listeners = typeof(Button).GetField(nameof(Button.Tapped), Own)!;

    /// <summary>
    /// The actions that have been tried. Each one is tried once in a test run, in the first situation that has a button for it.
    /// </summary>
    static readonly HashSet<string> tried = [];

    /// <summary>All situations except samples of controls, whose buttons do nothing.</summary>
    public static IEnumerable<object[]> Cases => Situations.All.Keys
        .Where(static name => !Array.Exists(["controls", "palette", "tutorial-highlight"], name.StartsWith))
        .Select(static name => new object[] { name });

    [Theory, MemberData(nameof(Cases))]
    public void Whatever_can_be_tapped_does_something(string name)
    {
        using var complaints = new Complaints();
        var host = Enter();
        try
        {
            complaints.All.AddRange(Buttons("").Select(static button => $"A tap on {NameOf(button)} is only heard."));
            foreach (var (answer, shown) in Buttons().DistinctBy(AnswerOf)
                .Select(static button => (AnswerOf(button), NameOf(button))).ToArray())
            {
                // Tries up to three buttons with the same action, because one of them may be selected already, and do nothing.
                if (answer != "" && tried.Add(answer) && !Enumerable.Range(0, 3).Any(which => DoesSomething(answer, which)))
                    complaints.All.Add($"A tap on {shown} does nothing: {answer}");
            }
            host.Step(0.5);
        }
        finally
        {
            host.Dispose();
        }
        complaints.AssertNone();

        HeadlessHost Enter()
        {
            var host = Situations.Enter(name, 320, 180);
            host.ReleaseMouse(); // some situations hold the mouse button
            _ = AppDelegate.Instance; // otherwise, the first sound creates it, which looks like an effect of the tap
            return host;
        }

        // Returns whether a tap soon changes something on the screen that doesn't change by itself,
        // or passes something to another program.
        bool DoesSomething(string answer, int which)
        {
            if (!Reach(answer, which))
            {
                host.Dispose(); // an earlier tap has led to another screen
                host = Enter();
                if (!Reach(answer, which)) return true; // no player would be quick enough to tap it
            }
            var earlier = Look();
            host.Step(0.2);
            // Some buttons move away or disappear while the mouse is over them.
            if (ButtonAt(Input.MousePosition) is not Button button || AnswerOf(button) != answer) return true;
            var before = Look();
            var others = (Device.Clipboard, Device.Platform.OpenedUrl);
            var still = before.Where(seen => earlier.TryGetValue(seen.Key, out var look) && look == seen.Value).ToList();
            host.Tap(Input.MousePosition);
            for (var i = 0; i < 12; i++)
            {
                var now = Look();
                if (others != (Device.Clipboard, Device.Platform.OpenedUrl) || now.Keys.Any(node => !before.ContainsKey(node))
                    || still.Exists(seen => !now.TryGetValue(seen.Key, out var look) || look != seen.Value))
                    return true;
                host.Step();
            }
            return false;
        }

        // Moves the mouse to a button with the given action. Waits until the last tap has taken effect, the button is
        // highlighted, and popups accept taps. Returns false if there is no such button.
        bool Reach(string answer, int which)
        {
            for (var i = 0; i < 2; i++)
            {
                if (Buttons(answer) is not { Count: > 0 } buttons) return false;
                host.MoveTo(PointOn(buttons[which % buttons.Count])!.Value);
                if (i == 0)
                    host.Step(0.5);
            }
            return true;
        }
    }

    /// <summary>
    /// Checks that pictures that look like buttons are buttons. The other test finds buttons that
    /// do nothing, but not missing ones.
    /// </summary>
    [Theory]
    [InlineData("calendar", "Supplementary signature")]
    [InlineData("city-governor", "Governor_")]
    public void A_picture_can_be_tapped(string name, string sprite)
    {
        using var host = Situations.Enter(name);
        var picture = Scenes.FindComponents<Image>()
            .Find(image => image.Sprite?.Name.StartsWith(sprite, StringComparison.Ordinal) == true)!;
        Assert.NotNull(Engine.Pointer.HitTest(HeadlessHost.CenterOf(picture.Node))?.Node.GetInParents<Button>());
    }

    static Dictionary<Node, int> Look() =>
        Scenes.Roots.SelectMany(static root => root.DescendantsAndSelf(includeInactive: false))
        .ToDictionary(static node => node, LookOf);

    static int LookOf(Node node)
    {
        var look = new HashCode();
        look.Add((node.LocalPosition, node.LocalRotation, node.LocalScale));
        foreach (var component in node.Components)
        {
            if (component is Graphic { IsActive: true } graphic)
                look.Add(((graphic as Label)?.Text, (graphic as Image)?.Sprite, graphic.Color, graphic.Alpha));
            else if (component is CanvasGroup group)
                look.Add(group.Alpha);
            else if (component is Control control)
                look.Add(control.CanInteract);
        }
        return look.ToHashCode();
    }

    /// <param name="answer">The action of the buttons, as <see cref="AnswerOf"/> describes it, or null for all buttons.</param>
    static List<Button> Buttons(string? answer = null) => Scenes.FindComponents<Button>().FindAll(button => button.CanInteract
        && listeners.GetValue(button) != null && (answer == null || AnswerOf(button) == answer) && PointOn(button) != null);

    /// <summary>
    /// Returns a point at which a tap reaches the button: its center, or else a point near an edge. Null if there is none.
    /// </summary>
    static Vector2? PointOn(Button button)
    {
        float[] places = [0.5f, 0.1f, 0.9f];
        var box = button.Node.Box;
        foreach (var y in places)
        {
            foreach (var x in places)
            {
                if (box.ToScreen(box.Size * new Vector2(x, y)) is var point
                    && new Rect(0, 0, Screen.Width, Screen.Height).Contains(point)
                    && ButtonAt(point) == button)
                    return point;
            }
        }
        return null;
    }

    static ITapHandler? ButtonAt(Vector2 point) => Engine.Pointer.HitTest(point)?.Node.GetInParents<ITapHandler>();

    static string NameOf(Button button) => $"{button.Node} '{button.Node.GetInChildren<Label>()?.Text}'";

    /// <summary>
    /// Describes the action of a button: the methods that a tap calls, except for those that play a sound, and the
    /// callbacks that were passed to those methods.
    /// </summary>
    static string AnswerOf(Button button) => string.Join(", ", ((Delegate)listeners.GetValue(button)!).GetInvocationList()
        .Where(static call => call.Method.DeclaringType!.DeclaringType is var owner && owner != typeof(UIKit)
        && owner != typeof(RKButton))
        .SelectMany(static call => (Delegate[])[call, .. Fields(call.Target).OfType<Delegate>()])
        .Select(static call => $"{call.Method.DeclaringType}.{call.Method.Name}"));

    static IEnumerable<object?> Fields(object? of) => of?.GetType().GetFields(Own).Select(field => field.GetValue(of)) ?? [];
}
