using System.Globalization;
using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Compare;

/// <summary>Opens the situations of tests/Look, and writes down the position, color, and text of every view.</summary>
static class ScreenRecorder
{
    public static IReadOnlyList<string> Situations { get; } = [.. Look.Situations.All.Keys];

    public static List<string> Record(string situation)
    {
        var lines = new List<string>();
        using var host = Look.Situations.Enter(situation);
        HeadlessHost.StepUntil(static () => Scenes.FindComponents<WorldSphere>().TrueForAll(static globe => globe.IsFinished) && Pictures.ArePortraitsFinished);
        FinishFades(host);
        foreach (var root in Scenes.Roots) AddViews(root, 0, lines);
        return lines;
    }

    /// <summary>
    /// Lets colors get where they are going. Loading takes more frames in some runs than in others, so the game stops at a round
    /// time: then views that blink have the same color in all runs.
    /// </summary>
    static void FinishFades(HeadlessHost host)
    {
        const double interval = 5;
        var roundTime = Math.Ceiling((Time.SinceStart + 1) / interval) * interval;
        host.Step(roundTime - Time.SinceStart);
    }

    /// <summary>Adds a line for each view that is shown, below a node and all its children. The indentation shows how deep it is.</summary>
    static void AddViews(Node node, int depth, List<string> lines)
    {
        if (!node.IsActive) return;
        if (node.HasBox) lines.Add(new string(' ', depth) + Describe(node));
        foreach (var child in node.Children) AddViews(child, depth + 1, lines);
    }

    static string Describe(Node view)
    {
        var corner = Format(view.Box.ToScreen(Vector2.Zero));
        var oppositeCorner = Format(view.Box.ToScreen(view.Box.Size));
        var description = $"{view.Name}: {corner} to {oppositeCorner}";
        if (view.Get<Graphic>() is { } graphic) description += ", " + Format(graphic.Color * graphic.Tint);
        if (view.Get<Label>() is { } label) description += $", \"{label.Text.ReplaceLineEndings("\\n")}\"";
        return description;
    }

    /// <summary>Formats a position in pixels. Progress bars vary by less than the digits that are shown.</summary>
    static string Format(Vector2 position) => string.Create(CultureInfo.InvariantCulture, $"{position.X:0.0} {position.Y:0.0}");

    static string Format(Color color) => $"#{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}{ToByte(color.A):X2}";

    static int ToByte(float value) => (int)MathF.Round(value * 255);
}
