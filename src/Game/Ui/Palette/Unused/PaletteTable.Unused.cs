using System.Numerics;

namespace Verdanova.Game;

public sealed partial class PaletteTable
{
    /// <summary>Reloads all active tables.</summary>
    public static void ReloadAllTables()
    {
        foreach (var table in Scenes.FindComponents<PaletteTable>())
            table.ReloadTable();
    }

    /// <summary>
    /// Creates all cells again and scrolls to a position, from 0 to 1. If a coordinate is -1, a row or column scrolls to its
    /// start.
    /// </summary>
    public void ReloadTable(float restoreX = -1, float restoreY = -1)
    {
        content.DestroyAllChildren();
        CreateCells(restoreX, restoreY);
    }

    public void PopulateGrid(float restoreX, float restoreY) => CreateCells(restoreX, restoreY);

    /// <summary>Creates a cell again, in the same place.</summary>
    public void ReloadCell(HXIndexPath indexPath)
    {
        var index = IndexPathToListIndex(indexPath);
        // A header has the same index path as the first cell of its section.
        if (index >= 0 && cells[index].isHeader)
            index = cells.FindIndex(index + 1, cell => cell.indexPath == indexPath);
        Log.Debug($"{index} ({cells.Count})");
        if (index < 0) return;

        var oldCell = cells[index];
        if (!oldCell.Exists())
        {
            Log.Debug("cell null");
            return;
        }

        var parent = oldCell.Node.Parent;
        var siblingIndex = oldCell.Node.SiblingIndex;
        oldCell.Node.DestroyNow();
        var newCell = AddCell(indexPath, oldCell.isGridCell, isHeader: false)!;
        newCell.Node.SetParent(parent, keepWorldPosition: false);
        newCell.Node.SiblingIndex = siblingIndex;
        cells[index] = newCell;
    }

    public float CurrentScrollRectX => ScrollView.NormalizedPosition.X;
    public float CurrentScrollRectY => ScrollView.NormalizedPosition.Y;
    public Vector4 MarginForRowAtIndexPath(PaletteTable table, HXIndexPath indexPath) =>
        dataSource.MarginForCellAtIndexPath(table, indexPath);

    /// <summary>Returns whether the content is too large to be shown all at once.</summary>
    public bool ShouldScroll()
    {
        LayoutEngine.Rebuild(Node);
        var scrollableSize = ScrollView.ScrollableSize;
        return tableType == TableType.Horizontal ? scrollableSize.X > 0 : scrollableSize.Y > 0;
    }

    public void SetBackground(Sprite? sprite) => Node.Get<Image>()!.Sprite = sprite;

    /// <summary>
    /// Returns the first cell with an index path. That may be a header, because a header has the same index path as the first
    /// cell of its section. If <paramref name="isHeader"/> is true, looks for the header of the section first.
    /// </summary>
    public PaletteTableCell? GetCell(HXIndexPath indexPath, bool isHeader)
    {
        return cells.Find(cell => cell.Exists() && (cell.indexPath == indexPath || IsWantedHeader(cell)));

        bool IsWantedHeader(PaletteTableCell cell) =>
            isHeader && cell.isHeader && cell.indexPath.section == indexPath.section;
    }

    public int IndexPathToListIndex(HXIndexPath indexPath) => cells.FindIndex(cell =>
    {
        Log.Debug($"{cell.indexPath}");
        return cell.Exists() && cell.indexPath == indexPath;
    });

    /// <summary>Moves a cell to another parent, and removes it from the table.</summary>
    public void SetCellsParent(PaletteTableCell cell, Node parent)
    {
        cell.Node.SetParent(parent);
        cells.Remove(cell);
    }
}
