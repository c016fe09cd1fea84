namespace Verdanova.Game;

public static partial class Extensions_GameObject
{
    /// <summary>Lines along the edges in the colour and thickness of the theme, unless there are some already.</summary>
    public static void AddOutline(this Node cell, Color? color = null)
    {
        var theme = Palette.instance;
        cell.addOutline(cell.width(), cell.height(), theme.cellDividerThickness, color ?? theme.cellDividerColor);
    }

    /// <summary>At once, so that another one can be added.</summary>
    public static void removeOutline(this Node cell)
    {
        foreach (var line in cell.OutlineLines()) line.DestroyNow();
    }
}
