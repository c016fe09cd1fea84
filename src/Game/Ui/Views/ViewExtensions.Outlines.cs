namespace Verdanova.Game;

public static partial class ViewExtensions
{
    static readonly string[] edges = ["Outline-Top", "Outline-Right", "Outline-Bottom", "Outline-Left"];

    /// <summary>Adds an outline that is one unit thick. An existing outline is resized, but keeps its color.</summary>
    public static void addOutline(this Node cell, bool isWhite = false) =>
        cell.addOutline(cell.width(), cell.height(), 1, isWhite ? Color.White : QVConstants.QVColorBlueGlow);

    /// <summary>Adds an outline for a given size, so that it can be added before the view has its final size.</summary>
    internal static void addOutline(this Node cell, float width, float height, float thickness, Color color)
    {
        Rect[] frames =
        [
            new(0, 0, width, thickness),
            new(width - thickness, 0, thickness, height),
            new(0, thickness - height, width, thickness),
            new(0, 0, thickness, height),
        ];
        foreach (var (name, frame) in edges.Zip(frames))
        {
            var line = cell.OutlineLine(name);
            if (line == null) (line = Node.View(name, cell)).Add<Image>().Color = color;
            UIKit.setToRect(frame, line); // a reused list cell may have had another height
        }
    }

    /// <summary>Returns the lines of the view's outline, or nothing if it has none.</summary>
    internal static IEnumerable<Node> OutlineLines(this Node cell) => edges.Select(cell.OutlineLine).OfType<Node>();

    /// <summary>
    /// Returns a line of the view's own outline, or null if it has none. Views inside it may have outlines, too.
    /// </summary>
    static Node? OutlineLine(this Node cell, string edge) => cell.Children.FirstOrDefault(line => line.Name == edge);
}
