namespace Verdanova.Game;

/// <summary>
/// A row of a list by its place in a section. In most lists row 0 is the section's header; in a <see cref="PaletteTable"/> a
/// header has the place of its section's first cell.
/// </summary>
public readonly record struct HXIndexPath(int section, int row)
{
    /// <summary>What a <see cref="PaletteTable"/> calls the row.</summary>
    public int id => row;

    public override string ToString() => $"{section}:{row}";
}
