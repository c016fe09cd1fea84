using System.Globalization;
using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Compare;

/// <summary>Opens the situations of tests/Look, and describes the position, look, and text of every view.</summary>
static class ScreenRecorder
{
    public static IReadOnlyList<string> Situations { get; } = [.. Look.Situations.All.Keys];

    public static List<string> Record(string situation)
    {
        var lines = new List<string>();
        using var host = Look.Situations.Enter(situation);
        HeadlessHost.StepUntil(IsEverythingDrawn);
        FinishFades();
        foreach (var root in Scenes.Roots)
            AddViews(root, 0, lines);
        return lines;
    }

    static bool IsEverythingDrawn() =>
        Pictures.ArePortraitsFinished && Scenes.FindComponents<WorldSphere>().TrueForAll(static globe => globe.IsFinished);

    /// <summary>
    /// Waits until all fades have ended. Some runs take a few frames more to load than others. So that blinking views have the
    /// same color in all runs, the wait ends at a multiple of five seconds.
    /// </summary>
    static void FinishFades()
    {
        const double interval = 5;
        // Situations usually take a round number of seconds. With a round number here, too, a single frame could decide whether
        // the wait is five seconds longer.
        const double minimumWait = 2.1;
        var end = Math.Ceiling((Time.SinceStart + minimumWait) / interval) * interval;
        HeadlessHost.StepUntil(() => Time.SinceStart >= end);
    }

    /// <summary>
    /// Adds a line for each active view among a node and everything below it. The lines are indented like the tree.
    /// </summary>
    static void AddViews(Node node, int depth, List<string> lines)
    {
        if (!node.IsActive) return;

        if (node.HasBox)
            lines.Add(new string(' ', depth) + Describe(node));
        foreach (var child in node.Children)
            AddViews(child, depth + 1, lines);
    }

    static string Describe(Node view)
    {
        var corner = Format(view.Box.ToScreen(Vector2.Zero));
        var oppositeCorner = Format(view.Box.ToScreen(view.Box.Size));
        var description = $"{view.Name}: {corner} to {oppositeCorner}";
        if (view.Get<CanvasGroup>() is { Alpha: < 1 } group)
            description += $", opacity {ToByte(group.Alpha)}";
        if (view.Get<Graphic>() is { } graphic)
            description += ", " + Format(graphic.Color * graphic.Tint);
        if (view.Get<Image>() is { Sprite: { } sprite })
            description += ", " + sprite.Name;
        if (view.Get<Label>() is { } label)
            description += $", {label.Alignment}, \"{label.Text.ReplaceLineEndings("\\n")}\"";
        return description;
    }

    /// <summary>
    /// Formats a position in pixels, with only one decimal. The others differ between runs, because progress bars keep moving.
    /// </summary>
    static string Format(Vector2 position) =>
        string.Create(CultureInfo.InvariantCulture, $"{position.X:0.0} {position.Y:0.0}");

    static string Format(Color color) => $"#{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}{ToByte(color.A):X2}";

    static int ToByte(float value) => (int)MathF.Round(value * 255);
}
