using System.Numerics;

namespace Verdanova.Game;

/// <summary>Says what a table holds, and fills its cells.</summary>
public interface IPaletteTableDataController
{
    int NumberOfSections(PaletteTable table);
    int NumberOfCellsInSection(PaletteTable table, int section);
    Vector2 CellWidthHeight(PaletteTable table, int section);

    /// <summary>Without a width or a height there is no header.</summary>
    Vector2 HeaderWidthHeight(PaletteTable table, int section);

    /// <summary>In a row or a column. The last section's counts for all.</summary>
    float CellSpacing(PaletteTable table, int section);
    Vector2 GridCellSpacing(PaletteTable table, int section);
    Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath);

    /// <summary>Null for no header.</summary>
    PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell);

    /// <summary>Null leaves the place out.</summary>
    PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell);

    /// <summary>Left, right, top, bottom.</summary>
    Vector4 TablePadding();
}

public interface IPaletteTableResponder
{
    void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath);
}

/// <summary>A row, a column or grids of cells, all made at once: for lists of some dozens.</summary>
public sealed partial class PaletteTable : Component
{
    public IPaletteTableDataController dataSource = null!;
    public IPaletteTableResponder responder = null!;

    /// <summary>Headers too, each before its section's cells. Some may be destroyed.</summary>
    public readonly List<PaletteTableCell> cells = [];

    public StackLayout layoutGroup = null!;
    public TableType tableType;
    public Node content = null!;
    public bool addOutlines;
    public Color gridBackgroundColor = Color.White;

    ScrollView Scroll => Node.Get<ScrollView>()!;

    public int NumberOfSections() => dataSource.NumberOfSections(this);
    public int NumberOfCellsInSection(int section) => dataSource.NumberOfCellsInSection(this, section);
    public Vector2 CellWidthHeight(int section) => dataSource.CellWidthHeight(this, section);
    public Vector2 HeaderWidthHeight(int section) => dataSource.HeaderWidthHeight(this, section);
    public Vector4 TablePadding() => dataSource.TablePadding();
    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => responder.DidSelectCellAtIndexPath(table, indexPath);
    public void SetBackground(Color color) => Node.Get<Image>()!.Color = color;
    public void SetGridBackgroundColor(Color color) => gridBackgroundColor = color;
}
