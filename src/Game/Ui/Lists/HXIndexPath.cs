namespace Verdanova.Game;

/// <summary>
/// The position of a row in a list: the index of its section, and the index of the row in that section. In most lists, row 0 is
/// the header of the section. In a <see cref="PaletteTable"/>, a header has the same index path as the first cell of its section.
/// </summary>
public readonly record struct HXIndexPath(int section, int row)
{
    /// <summary>Another name for <see cref="row"/>, for code that uses a <see cref="PaletteTable"/>.</summary>
    public int id => row;

    public override string ToString() => $"{section}:{row}";
}
