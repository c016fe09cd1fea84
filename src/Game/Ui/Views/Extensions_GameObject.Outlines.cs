namespace Verdanova.Game;

public static partial class Extensions_GameObject
{
    /// <summary>
    /// Adds an outline with the thickness and, by default, the color of the theme. An existing outline keeps its color.
    /// </summary>
    public static void AddOutline(this Node cell, Color? color = null)
    {
        var theme = Palette.instance;
        cell.addOutline(cell.width(), cell.height(), theme.cellDividerThickness, color ?? theme.cellDividerColor);
    }

    /// <summary>Removes the outline immediately, so that a new one can be added.</summary>
    public static void removeOutline(this Node cell)
    {
        foreach (var line in cell.GetOutlineLines())
            line.DestroyNow();
    }
}
