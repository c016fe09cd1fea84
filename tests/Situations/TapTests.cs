using System.Numerics;
using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

/// <summary>Taps every button in every situation and checks that something happens.</summary>
public sealed class TapTests
{
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly FieldInfo listeners = typeof(Button).GetField(nameof(Button.Tapped), OwnMembers)!;

    /// <summary>
    /// The actions that have been tried. Each one is tried once in a test run, in the first situation that has a button for it.
    /// </summary>
    static readonly HashSet<string> triedActions = [];

    /// <summary>All situations except samples of controls, whose buttons do nothing.</summary>
    public static IEnumerable<object[]> Cases => Situations.All.Keys
        .Where(static name => !Array.Exists(["controls", "palette", "tutorial-highlight"], name.StartsWith))
        .Select(static name => new object[] { name });

    [Theory, MemberData(nameof(Cases))]
    public void Every_button_does_something(string name)
    {
        using var log = new LogRecorder();
        var problems = new List<string>();
        var host = Enter();
        try
        {
            problems.AddRange(FindButtons("").Select(static button => $"A tap on {GetName(button)} is only heard."));
            foreach (var (action, buttonName) in FindButtons().DistinctBy(GetAction)
                .Select(static button => (GetAction(button), GetName(button))).ToArray())
            {
                // Tries up to three buttons with the same action, because one of them may be selected already, and do nothing.
                if (action == "" || !triedActions.Add(action)) continue;

                var doesSomething = Enumerable.Range(0, 3).Any(index => DoesSomething(action, index));
                if (!doesSomething)
                    problems.Add($"A tap on {buttonName} does nothing: {action}");
                if (SituationTests.FindQuestionAboutPlace() is not { } question) continue;

                if (SituationTests.TryToPayForLostPlace(question))
                    problems.Add($"After a tap on {buttonName}, the player pays for a place that was lost in the meantime.");
                host.Dispose(); // the other buttons need a world that still has its places
                host = Enter();
            }
            host.Step(0.5);
        }
        finally
        {
            host.Dispose();
        }
        problems.AddRange(log.Errors);
        Assert.True(problems.Count == 0, string.Join('\n', problems));

        HeadlessHost Enter()
        {
            var host = Situations.Enter(name, 320, 180);
            host.ReleaseMouse(); // some situations hold the mouse button
            _ = AppDelegate.Instance; // otherwise, the first sound creates it, which looks like an effect of the tap
            return host;
        }

        // Returns whether a tap soon changes something on the screen that doesn't change by itself,
        // or passes something to another program.
        bool DoesSomething(string action, int index)
        {
            if (!MoveMouseToButton(action, index))
            {
                host.Dispose(); // an earlier tap has led to another screen
                host = Enter();
                if (!MoveMouseToButton(action, index)) return true; // no player would be quick enough to tap it
            }
            var firstAppearances = GetAppearances();
            host.Step(0.2);
            // Some buttons move away or disappear while the mouse is over them.
            if (FindTapHandlerAt(Input.MousePosition) is not Button button || GetAction(button) != action) return true;

            var appearances = GetAppearances();
            var steadyNodes = appearances.Keys.Where(node => !HasChanged(node, firstAppearances, appearances)).ToList();
            var passedToOthers = (Device.Clipboard, Device.Platform.OpenedUrl);
            host.Tap(Input.MousePosition);
            for (var i = 0; i < 12; i++)
            {
                var newAppearances = GetAppearances();
                if (passedToOthers != (Device.Clipboard, Device.Platform.OpenedUrl)) return true;
                if (newAppearances.Keys.Any(node => !appearances.ContainsKey(node))) return true;
                if (steadyNodes.Exists(node => HasChanged(node, appearances, newAppearances))) return true;
                host.Step();
            }
            return false;
        }

        // Moves the mouse to a button with the given action. Waits until the last tap has taken effect, the button is
        // highlighted, and popups accept taps. Returns false if there is no such button.
        bool MoveMouseToButton(string action, int index)
        {
            for (var i = 0; i < 2; i++)
            {
                if (FindButtons(action) is not { Count: > 0 } buttons) return false;

                host.MoveTo(FindTappablePoint(buttons[index % buttons.Count])!.Value);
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
    public void A_picture_that_looks_like_a_button_is_one(string name, string sprite)
    {
        using var host = Situations.Enter(name);
        var picture = Scenes.FindComponents<Image>()
            .Find(image => image.Sprite?.Name.StartsWith(sprite, StringComparison.Ordinal) == true)!;
        Assert.NotNull(Engine.Pointer.HitTest(HeadlessHost.CenterOf(picture.Node))?.Node.GetInParents<Button>());
    }

    /// <summary>Returns whether a view looks different now, or has appeared or disappeared.</summary>
    static bool HasChanged(Node node, Dictionary<Node, int> before, Dictionary<Node, int> after) =>
        !before.TryGetValue(node, out var oldAppearance)
        || !after.TryGetValue(node, out var newAppearance)
        || oldAppearance != newAppearance;

    /// <summary>Returns a hash code for the appearance of each active view.</summary>
    static Dictionary<Node, int> GetAppearances() =>
        Scenes.Roots.SelectMany(static root => root.DescendantsAndSelf(includeInactive: false))
        .ToDictionary(static node => node, GetAppearance);

    static int GetAppearance(Node node)
    {
        var hash = new HashCode();
        hash.Add((node.LocalPosition, node.LocalRotation, node.LocalScale));
        foreach (var component in node.Components)
        {
            if (component is Graphic { IsActive: true } graphic)
                hash.Add(((graphic as Label)?.Text, (graphic as Image)?.Sprite, graphic.Color, graphic.Alpha));
            else if (component is CanvasGroup group)
                hash.Add(group.Alpha);
            else if (component is Control control)
                hash.Add(control.CanInteract);
        }
        return hash.ToHashCode();
    }

    /// <param name="action">The action of the buttons, as <see cref="GetAction"/> describes it, or null for all buttons.</param>
    static List<Button> FindButtons(string? action = null) => Scenes.FindComponents<Button>().FindAll(button => button.CanInteract
        && listeners.GetValue(button) != null && (action == null || GetAction(button) == action)
            && FindTappablePoint(button) != null);

    /// <summary>
    /// Returns a point at which a tap reaches the button: its center, or else a point near an edge. Null if there is none.
    /// </summary>
    static Vector2? FindTappablePoint(Button button)
    {
        float[] positions = [0.5f, 0.1f, 0.9f];
        var box = button.Node.Box;
        foreach (var y in positions)
        {
            foreach (var x in positions)
            {
                if (box.ToScreen(box.Size * new Vector2(x, y)) is var point
                    && new Rect(0, 0, Screen.Width, Screen.Height).Contains(point)
                    && FindTapHandlerAt(point) == button)
                    return point;
            }
        }
        return null;
    }

    static ITapHandler? FindTapHandlerAt(Vector2 point) => Engine.Pointer.HitTest(point)?.Node.GetInParents<ITapHandler>();

    static string GetName(Button button) => $"{button.Node} '{button.Node.GetInChildren<Label>()?.Text}'";

    /// <summary>
    /// Describes the action of a button: the methods that a tap calls, except for those that play a sound, and the
    /// callbacks that were passed to those methods.
    /// </summary>
    static string GetAction(Button button) => string.Join(", ", ((Delegate)listeners.GetValue(button)!).GetInvocationList()
        .Where(static call => call.Method.DeclaringType!.DeclaringType is var owner && owner != typeof(UIKit)
        && owner != typeof(RKButton))
        .SelectMany(static call => (Delegate[])[call, .. GetFieldValues(call.Target).OfType<Delegate>()])
        .Select(static call => $"{call.Method.DeclaringType}.{call.Method.Name}"));

    static IEnumerable<object?> GetFieldValues(object? owner) =>
        owner?.GetType().GetFields(OwnMembers).Select(field => field.GetValue(owner)) ?? [];
}
