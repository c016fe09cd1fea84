using System.Numerics;
using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

/// <summary>Somebody who taps whatever can be tapped, and expects something of it.</summary>
public sealed class TapTests
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly FieldInfo listeners = typeof(Button).GetField(nameof(Button.Tapped), Own)!;

    /// <summary>What answers taps is tried once in a run, in the first situation that shows a button for it.</summary>
    static readonly HashSet<string> tried = [];

    /// <summary>All but those with samples of controls, which have nothing to do.</summary>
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
            foreach (var (answer, shown) in Buttons().DistinctBy(AnswerOf).Select(static button => (AnswerOf(button), NameOf(button))).ToArray())
                if (answer != "" && tried.Add(answer) && !Enumerable.Range(0, 3).Any(which => DoesSomething(answer, which))) // one may be on already
                    complaints.All.Add($"A tap on {shown} does nothing: {answer}");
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
            host.ReleaseMouse(); // some hold a button
            _ = AppDelegate.Instance; // or the first sound would bring it
            return host;
        }

        // Something is seen of it soon, besides what moves all the time, or another program gets something.
        bool DoesSomething(string answer, int which)
        {
            if (!Reach(answer, which))
            {
                host.Dispose(); // another tap has led away from it
                host = Enter();
                if (!Reach(answer, which)) return true; // nobody is as quick
            }
            var earlier = Look();
            host.Step(0.2);
            if (ButtonAt(Input.MousePosition) is not Button button || AnswerOf(button) != answer) return true; // it gives way to the mouse
            var (before, others) = (Look(), (Device.Clipboard, Device.Platform.OpenedUrl));
            var still = before.Where(seen => earlier.TryGetValue(seen.Key, out var look) && look == seen.Value).ToList();
            host.Tap(Input.MousePosition);
            for (var i = 0; i < 12; i++)
            {
                var now = Look();
                if (others != (Device.Clipboard, Device.Platform.OpenedUrl) || now.Keys.Any(node => !before.ContainsKey(node))
                    || still.Exists(seen => !now.TryGetValue(seen.Key, out var look) || look != seen.Value)) return true;
                host.Step();
            }
            return false;
        }

        // Waits there until the last tap has had its effect, the button is lit and a popup takes taps.
        bool Reach(string answer, int which)
        {
            for (var i = 0; i < 2; i++)
            {
                if (Buttons(answer) is not { Count: > 0 } buttons) return false;
                host.MoveTo(PointOn(buttons[which % buttons.Count])!.Value);
                if (i == 0) host.Step(0.5);
            }
            return true;
        }
    }

    /// <summary>Pictures that invite a tap, where a missing button would only be a picture.</summary>
    [Theory]
    [InlineData("calendar", "Supplementary signature")]
    [InlineData("city-governor", "Governor_")]
    public void A_picture_can_be_tapped(string name, string sprite)
    {
        using var host = Situations.Enter(name);
        var picture = Scenes.FindComponents<Image>().Find(image => image.Sprite?.Name.StartsWith(sprite, StringComparison.Ordinal) == true)!;
        Assert.NotNull(Engine.Pointer.HitTest(HeadlessHost.CenterOf(picture.Node))?.Node.GetInParents<Button>());
    }

    static Dictionary<Node, int> Look() =>
        Scenes.Roots.SelectMany(static root => root.DescendantsAndSelf(includeInactive: false)).ToDictionary(static node => node, LookOf);

    static int LookOf(Node node)
    {
        var look = new HashCode();
        look.Add((node.LocalPosition, node.LocalRotation, node.LocalScale));
        foreach (var component in node.Components)
            if (component is Graphic { IsActive: true } graphic) look.Add(((graphic as Label)?.Text, (graphic as Image)?.Sprite, graphic.Color, graphic.Alpha));
            else if (component is CanvasGroup group) look.Add(group.Alpha);
            else if (component is Control control) look.Add(control.CanInteract);
        return look.ToHashCode();
    }

    /// <param name="answer">Only those with this one.</param>
    static List<Button> Buttons(string? answer = null) => Scenes.FindComponents<Button>().FindAll(button => button.CanInteract
        && listeners.GetValue(button) != null && (answer == null || AnswerOf(button) == answer) && PointOn(button) != null);

    /// <summary>Where a tap reaches the button: its middle, or else near an edge.</summary>
    static Vector2? PointOn(Button button)
    {
        float[] places = [0.5f, 0.1f, 0.9f];
        var box = button.Node.Box;
        foreach (var y in places)
            foreach (var x in places)
                if (box.ToScreen(box.Size * new Vector2(x, y)) is var point && new Rect(0, 0, Screen.Width, Screen.Height).Contains(point)
                    && ButtonAt(point) == button) return point;
        return null;
    }

    static ITapHandler? ButtonAt(Vector2 point) => Engine.Pointer.HitTest(point)?.Node.GetInParents<ITapHandler>();

    static string NameOf(Button button) => $"{button.Node} '{button.Node.GetInChildren<Label>()?.Text}'";

    /// <summary>The code that a tap runs, but for the sound, and what that code was given to call.</summary>
    static string AnswerOf(Button button) => string.Join(", ", ((Delegate)listeners.GetValue(button)!).GetInvocationList()
        .Where(static call => call.Method.DeclaringType!.DeclaringType is var owner && owner != typeof(UIKit) && owner != typeof(RKButton))
        .SelectMany(static call => (Delegate[])[call, .. Fields(call.Target).OfType<Delegate>()])
        .Select(static call => $"{call.Method.DeclaringType}.{call.Method.Name}"));

    static IEnumerable<object?> Fields(object? of) => of?.GetType().GetFields(Own).Select(field => field.GetValue(of)) ?? [];
}
