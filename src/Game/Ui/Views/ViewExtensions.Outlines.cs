namespace Verdanova.Game;

public static partial class ViewExtensions
{
    /// <summary>The names of the lines that an outline consists of.</summary>
    static readonly string[] outlineNames = ["Outline-Top", "Outline-Right", "Outline-Bottom", "Outline-Left"];

    /// <summary>Adds an outline that is one unit thick. An existing outline is resized, but keeps its color.</summary>
    public static void addOutline(this Node cell, bool isWhite = false) =>
        cell.addOutline(cell.width(), cell.height(), 1, isWhite ? Color.White : QVConstants.QVColorBlueGlow);

    /// <summary>Adds an outline for a given size, so that it can be added before the view has its final size.</summary>
    internal static void addOutline(this Node cell, float width, float height, float thickness, Color color)
    {
        cell.SetOutlineLine("Outline-Top", new(0, 0, width, thickness), color);
        cell.SetOutlineLine("Outline-Right", new(width - thickness, 0, thickness, height), color);
        cell.SetOutlineLine("Outline-Bottom", new(0, thickness - height, width, thickness), color);
        cell.SetOutlineLine("Outline-Left", new(0, 0, thickness, height), color);
    }

    /// <summary>Returns the lines of the view's outline, or nothing if it has none.</summary>
    internal static IEnumerable<Node> GetOutlineLines(this Node cell) => outlineNames.Select(cell.FindOutlineLine).OfType<Node>();

    /// <summary>Places a line of the outline. Creates the line with the color if it doesn't exist.</summary>
    static void SetOutlineLine(this Node cell, string name, Rect frame, Color color)
    {
        var line = cell.FindOutlineLine(name);
        if (line == null)
        {
            line = Node.View(name, cell);
            line.Add<Image>().Color = color;
        }
        UIKit.setToRect(frame, line); // a reused list cell may have had another height
    }

    /// <summary>
    /// Returns a line of the view's own outline, or null if it has none. Views inside it may have outlines, too.
    /// </summary>
    static Node? FindOutlineLine(this Node cell, string name) => cell.Children.FirstOrDefault(child => child.Name == name);
}
