namespace Verdanova.Game;

// Creates the cells of a table.
public sealed partial class PaletteTable
{
    public void Populate() => Fill(-1, -1);

    public void ClearCells()
    {
        foreach (var cell in cells)
            if (cell.Exists()) cell.Node.Destroy();
        cells.Clear();
    }

    /// <summary>
    /// Creates a cell without adding it to the table. Returns null for a header that the data source doesn't want.
    /// </summary>
    public PaletteTableCell? AddCell(HXIndexPath indexPath, bool isGridCell, bool isHeader)
    {
        var fresh = PaletteTableCell.Make(this, indexPath, isGridCell, isHeader);
        var cell = isHeader
            ? dataSource.PopulateHeaderForSection(this, indexPath.section, fresh)
            : dataSource.PopulateCellAtIndexPath(this, indexPath, fresh);
        if (cell != null)
        {
            cell.Node.Box.Pivot = new(0, 1);
            cell.Node.LocalScale = new(1);
            return cell;
        }
        fresh.Node.Destroy();
        if (isHeader) return null;
        // An object without a rectangle takes up no space in the layout.
        var empty = new Node("EmptyCell").Add<PaletteTableCell>();
        empty.indexPath = indexPath;
        return empty;
    }

    void Fill(float restoreX, float restoreY)
    {
        ClearCells();
        for (var section = 0; section < NumberOfSections(); section++)
        {
            var count = NumberOfCellsInSection(section);
            if (AddCell(new(section, 0), false, isHeader: true) is { } header) Attach(header, content);
            var holder = tableType == TableType.Grid ? AddGrid(section) : content;
            if (tableType != TableType.Grid) layoutGroup.Spacing = dataSource.CellSpacing(this, section);
            for (var id = 0; id < count; id++) Attach(AddCell(new(section, id), tableType == TableType.Grid, false)!, holder);
        }
        foreach (var cell in cells)
            if (cell is { isHeader: true } && (cell.width == 0 || cell.height == 0)) cell.Node.Destroy();

        if (tableType != TableType.Grid)
        {
            var padding = TablePadding();
            layoutGroup.Padding = new(MathF.Truncate(padding.X), MathF.Truncate(padding.Y), MathF.Truncate(padding.Z), MathF.Truncate(padding.W));
        }
        LayoutEngine.Rebuild(Node);
        var position = Scroll.NormalizedPosition;
        if (tableType == TableType.Horizontal) position.X = 0;
        if (tableType == TableType.Vertical) position.Y = 1;
        Scroll.NormalizedPosition = new(restoreX != -1 ? restoreX : position.X, restoreY != -1 ? restoreY : position.Y);
        if (!addOutlines) return;
        foreach (var cell in cells)
            if (cell.Exists() && cell.Node.HasBox) cell.Node.AddOutline();
    }

    void Attach(PaletteTableCell cell, Node parent)
    {
        cells.Add(cell);
        cell.Node.SetParent(parent, keepPlace: false);
    }

    /// <summary>
    /// Adds the view that contains the cells of a section. It is as high as its rows, with a gap above and below them.
    /// </summary>
    Node AddGrid(int section)
    {
        var holder = Palette.AddImage(0, 0, Node.Box.Width, 200, content, null);
        (holder.Node.Name, holder.Color) = ($"GridSection{section}", gridBackgroundColor);
        var (grid, gap) = (holder.Node.Add<GridLayout>(), dataSource.GridCellSpacing(this, section));
        (grid.CellSize, grid.Spacing, grid.Alignment) = (CellWidthHeight(section), gap, Alignment.UpperCenter);
        grid.Padding = new(0, 0, MathF.Truncate(gap.Y), gap.Y);
        holder.Node.Add<ContentFitter>().FitsHeight = true;
        return holder.Node;
    }
}
