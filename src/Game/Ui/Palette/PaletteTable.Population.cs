namespace Verdanova.Game;

// Creates the cells of a table.
public sealed partial class PaletteTable
{
    /// <summary>Creates all cells, and scrolls to the start.</summary>
    public void Populate() => CreateCells(StartPosition, StartPosition);

    public void ClearCells()
    {
        foreach (var cell in cells)
        {
            if (cell.Exists())
                cell.Node.Destroy();
        }
        cells.Clear();
    }

    /// <summary>
    /// Creates a cell without adding it to the table. Returns null for a header that the data source doesn't want.
    /// </summary>
    public PaletteTableCell? AddCell(HXIndexPath indexPath, bool isGridCell, bool isHeader)
    {
        var newCell = PaletteTableCell.Create(this, indexPath, isGridCell, isHeader);
        var cell = isHeader
            ? dataSource.PopulateHeaderForSection(this, indexPath.section, newCell)
            : dataSource.PopulateCellAtIndexPath(this, indexPath, newCell);
        if (cell != null)
        {
            cell.Node.Box.Pivot = new(0, 1);
            cell.Node.LocalScale = new(1);
            return cell;
        }

        newCell.Node.Destroy();
        return isHeader ? null : CreateEmptyCell(indexPath);
    }

    /// <summary>Creates a cell that takes up no space in the layout, because it has no rectangle.</summary>
    static PaletteTableCell CreateEmptyCell(HXIndexPath indexPath)
    {
        var cell = new Node("EmptyCell").Add<PaletteTableCell>();
        cell.indexPath = indexPath;
        return cell;
    }

    /// <summary>
    /// Replaces all cells and scrolls to a position, from 0 to 1. With <see cref="StartPosition"/>, a row or column scrolls to
    /// its start.
    /// </summary>
    void CreateCells(float scrollX, float scrollY)
    {
        ClearCells();
        for (var section = 0; section < NumberOfSections(); section++)
            AddSection(section);
        DestroyEmptyHeaders();
        if (tableType != TableType.Grid)
            UpdatePadding();
        LayoutEngine.Rebuild(Node);
        ScrollTo(scrollX, scrollY);
        if (addOutlines)
            AddOutlines();
    }

    void AddSection(int section)
    {
        var cellCount = NumberOfCellsInSection(section);
        if (AddCell(new(section, 0), isGridCell: false, isHeader: true) is { } header)
            Attach(header, content);

        var isGrid = tableType == TableType.Grid;
        if (!isGrid)
            layoutGroup.Spacing = dataSource.CellSpacing(this, section);
        var parent = isGrid ? AddGrid(section) : content;
        for (var id = 0; id < cellCount; id++)
        {
            var cell = AddCell(new(section, id), isGrid, isHeader: false)!;
            Attach(cell, parent);
        }
    }

    void Attach(PaletteTableCell cell, Node parent)
    {
        cells.Add(cell);
        cell.Node.SetParent(parent, keepWorldPosition: false);
    }

    /// <summary>
    /// Adds the view that contains the cells of a section. It is as high as its rows, with a gap above and below them.
    /// </summary>
    Node AddGrid(int section)
    {
        var background = Palette.AddImage(0, 0, Node.Box.Width, 200, content, null);
        background.Color = gridBackgroundColor;
        var view = background.Node;
        view.Name = $"GridSection{section}";

        var gap = dataSource.GridCellSpacing(this, section);
        var grid = view.Add<GridLayout>();
        grid.CellSize = CellWidthHeight(section);
        grid.Spacing = gap;
        grid.Alignment = Alignment.UpperCenter;
        grid.Padding = new(0, 0, MathF.Truncate(gap.Y), gap.Y);
        view.Add<ContentFitter>().FitsHeight = true;
        return view;
    }

    void DestroyEmptyHeaders()
    {
        foreach (var cell in cells)
        {
            var isEmpty = cell.width == 0 || cell.height == 0;
            if (cell.isHeader && isEmpty)
                cell.Node.Destroy();
        }
    }

    /// <summary>Sets the padding around the cells, in whole units.</summary>
    void UpdatePadding()
    {
        var padding = TablePadding();
        layoutGroup.Padding = new(
            MathF.Truncate(padding.X), MathF.Truncate(padding.Y), MathF.Truncate(padding.Z), MathF.Truncate(padding.W));
    }

    void ScrollTo(float x, float y)
    {
        var position = ScrollView.NormalizedPosition;
        if (x != StartPosition)
            position.X = x;
        else if (tableType == TableType.Horizontal)
            position.X = 0;

        if (y != StartPosition)
            position.Y = y;
        else if (tableType == TableType.Vertical)
            position.Y = 1; // the top, because y points up
        ScrollView.NormalizedPosition = position;
    }

    void AddOutlines()
    {
        foreach (var cell in cells)
        {
            if (cell.Exists() && cell.Node.HasBox)
                cell.Node.AddOutline();
        }
    }
}
