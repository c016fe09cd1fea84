namespace Verdanova.Game;

public static partial class ViewExtensions
{
    static readonly string[] edges = ["Outline-Top", "Outline-Right", "Outline-Bottom", "Outline-Left"];

    /// <summary>A line of one unit along each edge, unless there is one already.</summary>
    public static void addOutline(this Node cell, bool isWhite = false) =>
        cell.addOutline(cell.width(), cell.height(), 1, isWhite ? Color.White : QVConstants.QVColorBlueGlow);

    /// <summary>The same for a view that doesn't have its size yet.</summary>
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
            UIKit.setToRect(frame, line); // a cell of a list may have been lower before
        }
    }

    /// <summary>All four, or none.</summary>
    internal static IEnumerable<Node> OutlineLines(this Node cell) => edges.Select(cell.OutlineLine).OfType<Node>();

    /// <summary>The view's own: what is on it may have lines, too.</summary>
    static Node? OutlineLine(this Node cell, string edge) => cell.Children.FirstOrDefault(line => line.Name == edge);
}
