using System.Numerics;

namespace Verdanova.Game;

public sealed partial class PaletteTable
{
    /// <summary>All tables on the screen.</summary>
    public static void ReloadAllTables()
    {
        foreach (var table in Scenes.FindComponents<PaletteTable>()) table.ReloadTable();
    }

    /// <summary>Makes everything anew and scrolls to a place, from 0 to 1; -1 leaves it at the beginning.</summary>
    public void ReloadTable(float restoreX = -1, float restoreY = -1)
    {
        content.DestroyAllChildren();
        Fill(restoreX, restoreY);
    }

    public void PopulateGrid(float restoreX, float restoreY) => Fill(restoreX, restoreY);

    /// <summary>Makes one cell anew, where it is.</summary>
    public void ReloadCell(HXIndexPath indexPath)
    {
        var index = IndexPathToListIndex(indexPath);
        // A header has the place of its section's first cell.
        if (index >= 0 && cells[index].isHeader) index = cells.FindIndex(index + 1, cell => cell.indexPath == indexPath);
        Log.Debug($"{index} ({cells.Count})");
        if (index < 0) return;
        var old = cells[index];
        if (!old.Exists())
        {
            Log.Debug("cell null");
            return;
        }
        var (parent, place) = (old.Node.Parent, old.Node.SiblingIndex);
        old.Node.DestroyNow();
        var cell = AddCell(indexPath, old.isGridCell, false)!;
        cell.Node.SetParent(parent, keepPlace: false);
        cell.Node.SiblingIndex = place;
        cells[index] = cell;
    }

    public float CurrentScrollRectX => Scroll.NormalizedPosition.X;
    public float CurrentScrollRectY => Scroll.NormalizedPosition.Y;
    public Vector4 MarginForRowAtIndexPath(PaletteTable table, HXIndexPath indexPath) => dataSource.MarginForCellAtIndexPath(table, indexPath);

    /// <summary>There is more than can be seen at once.</summary>
    public bool ShouldScroll()
    {
        LayoutEngine.Rebuild(Node);
        return Scroll.ScrollableSize[tableType == TableType.Horizontal ? 0 : 1] > 0;
    }

    public void SetBackground(Sprite? sprite) => Node.Get<Image>()!.Sprite = sprite;

    /// <summary>The first cell of that place; its section's header if that is asked for and there is one.</summary>
    public PaletteTableCell? GetCell(HXIndexPath indexPath, bool isHeader) => cells.Find(cell => cell.Exists()
        && (isHeader && cell.isHeader && cell.indexPath.section == indexPath.section || cell.indexPath == indexPath));

    public int IndexPathToListIndex(HXIndexPath indexPath) => cells.FindIndex(cell =>
    {
        Log.Debug($"{cell.indexPath}");
        return cell.Exists() && cell.indexPath == indexPath;
    });

    /// <summary>From now on the cell belongs to somebody else.</summary>
    public void SetCellsParent(PaletteTableCell cell, Node parent)
    {
        cell.Node.SetParent(parent);
        cells.Remove(cell);
    }
}
