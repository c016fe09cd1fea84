namespace Verdanova.Game;

public static partial class GraphicExtensions
{
    /// <summary>A line of one unit along each edge, unless there is one already.</summary>
    public static void addOutline(this Node cell, bool isWhite = false)
    {
        if (cell.HasChildWithTag("Outline-Top")) return;
        var (width, height) = (cell.width(), cell.height());
        Add("Outline-Top", 0, 0, width, 1);
        Add("Outline-Right", width - 1, 0, 1, height);
        Add("Outline-Bottom", 0, 1 - height, width, 1);
        Add("Outline-Left", 0, 0, 1, height);

        void Add(string name, float x, float y, float w, float h)
        {
            var line = Node.View(name, cell);
            UIKit.setToRect(new(x, y, w, h), line);
            line.Add<Image>().Color = isWhite ? Color.White : QVConstants.QVColorBlueGlow;
        }
    }
}
