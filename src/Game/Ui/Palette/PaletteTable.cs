using System.Numerics;

namespace Verdanova.Game;

/// <summary>Defines the content of a <see cref="PaletteTable"/>, and fills its cells.</summary>
public interface IPaletteTableDataController
{
    int NumberOfSections(PaletteTable table);
    int NumberOfCellsInSection(PaletteTable table, int section);
    Vector2 CellWidthHeight(PaletteTable table, int section);

    /// <summary>Returns the size of a section's header. If the width or height is 0, the section has no header.</summary>
    Vector2 HeaderWidthHeight(PaletteTable table, int section);

    /// <summary>
    /// Returns the spacing between the cells of a row or column. Only the value for the last section is used, for the whole
    /// table.
    /// </summary>
    float CellSpacing(PaletteTable table, int section);
    Vector2 GridCellSpacing(PaletteTable table, int section);
    Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath);

    /// <summary>Fills the header of a section and returns it, or returns null if the section has no header.</summary>
    PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell);

    /// <summary>Fills a cell and returns it, or returns null to leave the cell out.</summary>
    PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell);

    /// <summary>Returns the padding of the table, in this order: left, right, top, and bottom.</summary>
    Vector4 TablePadding();
}

public interface IPaletteTableResponder
{
    void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath);
}

/// <summary>
/// A table that consists of a row, a column, or grids of cells. All cells are created at once, so it should only have a few
/// dozen.
/// </summary>
public sealed partial class PaletteTable : Component
{
    /// <summary>The scroll position that stands for the start of a row or column.</summary>
    const float StartPosition = -1;

    public IPaletteTableDataController dataSource = null!;
    public IPaletteTableResponder responder = null!;

    /// <summary>
    /// The cells and headers. Each header comes before the cells of its section. Some of them may be destroyed.
    /// </summary>
    public readonly List<PaletteTableCell> cells = [];

    public StackLayout layoutGroup = null!;
    public TableType tableType;
    public Node content = null!;
    public bool addOutlines;
    public Color gridBackgroundColor = Color.White;

    ScrollView ScrollView => Node.Get<ScrollView>()!;

    public int NumberOfSections() => dataSource.NumberOfSections(this);
    public int NumberOfCellsInSection(int section) => dataSource.NumberOfCellsInSection(this, section);
    public Vector2 CellWidthHeight(int section) => dataSource.CellWidthHeight(this, section);
    public Vector2 HeaderWidthHeight(int section) => dataSource.HeaderWidthHeight(this, section);
    public Vector4 TablePadding() => dataSource.TablePadding();

    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) =>
        responder.DidSelectCellAtIndexPath(table, indexPath);

    public void SetBackground(Color color) => Node.Get<Image>()!.Color = color;
    public void SetGridBackgroundColor(Color color) => gridBackgroundColor = color;
}
