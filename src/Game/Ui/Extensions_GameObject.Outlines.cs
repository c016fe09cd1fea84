namespace Verdanova.Game;

public static partial class Extensions_GameObject
{
    /// <summary>Lines along the edges in the colour and thickness of the theme, unless there are some already.</summary>
    public static void AddOutline(this Node cell, Color? color = null)
    {
        if (cell.HasChildWithTag("Outline-Top")) return;
        var (width, height, line) = (cell.width(), cell.height(), Palette.instance.cellDividerThickness);
        Add("Outline-Top", new(0, height - line, width, line));
        Add("Outline-Right", new(width - line, 0, line, height));
        Add("Outline-Bottom", new(0, 0, width, line));
        Add("Outline-Left", new(0, 0, line, height));

        void Add(string name, Rect frame)
        {
            var view = Node.View(name, cell);
            Palette.SetToRect(frame, view);
            view.Add<Image>().Color = color ?? Palette.instance.cellDividerColor;
        }
    }

    /// <summary>At once, so that another one can be added.</summary>
    public static void removeOutline(this Node cell)
    {
        if (!cell.HasChildWithTag("Outline-Top")) return;
        foreach (var edge in new[] { "Top", "Bottom", "Left", "Right" }) cell.Find($"Outline-{edge}")?.DestroyNow();
    }
}
