namespace Verdanova.Game;

public static partial class GraphicExtensions
{
    /// <summary>A line of one unit along each edge, unless there is one already.</summary>
    public static void addOutline(this Node cell, bool isWhite = false) =>
        cell.addOutline(cell.width(), cell.height(), 1, isWhite ? Color.White : QVConstants.QVColorBlueGlow);

    /// <summary>The same for a view that doesn't have its size yet.</summary>
    internal static void addOutline(this Node cell, float width, float height, float thickness, Color color)
    {
        if (cell.HasChildWithTag("Outline-Top")) return;
        Add("Outline-Top", 0, 0, width, thickness);
        Add("Outline-Right", width - thickness, 0, thickness, height);
        Add("Outline-Bottom", 0, thickness - height, width, thickness);
        Add("Outline-Left", 0, 0, thickness, height);

        void Add(string name, float x, float y, float w, float h)
        {
            var line = Node.View(name, cell);
            UIKit.setToRect(new(x, y, w, h), line);
            line.Add<Image>().Color = color;
        }
    }
}
