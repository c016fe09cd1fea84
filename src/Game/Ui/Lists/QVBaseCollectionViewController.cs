namespace Verdanova.Game;

public interface QVCollectionViewDelegate
{
    void didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath);
}

/// <summary>
/// The base class for controllers of horizontal lists. Screens override the methods that define the sections and fill the cells.
/// </summary>
public partial class QVBaseCollectionViewController : SectionedController<CollectionView>, CollectionViewDataSource
{
    /// <summary>The names of the templates from which cells are created.</summary>
    public string cellPrefab = "QVBaseCollectionViewCellPrefab", headerCellPrefab = "QVBaseCollectionViewHeaderCellPrefab";

    /// <summary>Notified when the player selects a column.</summary>
    public QVCollectionViewDelegate? collectionViewDelegate { get; set; }

    public CollectionView collectionView = null!;

    public virtual void SetupCollectionView(float x, float y, float width, float height)
    {
        collectionView = Make("CollectionView", new(x, y, width, height));
        collectionView.dataSource = this;
        collectionView.controller = this;
    }

    public virtual int GetNumberOfSectionsForCollectionView(CollectionView collectionView) => 1;

    public virtual int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => 3;

    public virtual float GetWidthForRowInCollectionView(CollectionView collectionView, int row) =>
        GetIndexPathInCollectionViewForRow(collectionView, row).row == 0 ? 88 : 44;

    /// <summary>Not used, because columns are always as high as the list.</summary>
    public virtual float GetHeightForRowInCollectionView(CollectionView collectionView, int row) =>
        GetIndexPathInCollectionViewForRow(collectionView, row).row == 0 ? 88 : 44;

    public virtual CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        if (indexPath.row == 0) return NumberedHeader(collectionView, indexPath);
        var cell = StandardCell(collectionView, indexPath);
        (cell.title.Text, cell.subtitle.Text) = ($"Row {indexPath.row}", $"Section {indexPath.section}");
        Listen(cell, () =>
        {
            didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
            CellTapped(cell);
        });
        return cell;
    }

    public virtual void didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        UIKit.Blip(true);
        collectionViewDelegate?.didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
    }

    public int GetNumberOfRowsForCollectionView(CollectionView collectionView) =>
        RowAt(collectionView, new(GetNumberOfSectionsForCollectionView(collectionView), 0));

    public CollectionViewCell GetCellForRowInCollectionView(CollectionView collectionView, int row) =>
        GetCellForCollectionViewAtIndexPath(collectionView, GetIndexPathInCollectionViewForRow(collectionView, row));

    public HXIndexPath GetIndexPathInCollectionViewForRow(CollectionView collectionView, int row) => PathOf(collectionView, row);

    public int GetRowInCollectionViewForIndexPath(CollectionView collectionView, HXIndexPath indexPath) =>
        RowAt(collectionView, indexPath);

    public void CellTapped(CollectionViewCell cell)
    {
        Flash(cell, Color.Black.WithAlpha(0.3f));
        UIKit.Blip(true);
    }

    public void addOutline(CollectionViewCell cell, HXIndexPath indexPath, float borderWidth, Color? color = null)
    {
        var width = GetWidthForRowInCollectionView(collectionView, GetRowInCollectionViewForIndexPath(collectionView, indexPath));
        cell.Node.addOutline(width, collectionView.Node.height(), borderWidth, color ?? QVConstants.QVColorBlueGlow);
    }

    public void resizeCell(QVBaseCollectionViewCell cell) => Stretch(collectionView, cell.title, cell.subtitle);

    /// <summary>Returns a cell with a title, a subtitle, and an icon. A reused cell still has its previous content.</summary>
    protected QVBaseCollectionViewCell StandardCell(CollectionView collectionView, HXIndexPath indexPath)
    {
        var cell = CellAt<QVBaseCollectionViewCell>(collectionView, indexPath, cellPrefab, out var isNew);
        if (!isNew) return cell;
        addOutline(cell, indexPath, 1);
        resizeCell(cell);
        return cell;
    }

    /// <summary>Returns a reused or new cell for a section header.</summary>
    protected QVBaseCollectionViewHeaderCell HeaderCell(CollectionView collectionView, HXIndexPath indexPath, out bool isNew) =>
        CellAt<QVBaseCollectionViewHeaderCell>(collectionView, indexPath, headerCellPrefab, out isNew);

    protected sealed override int SectionsOf(CollectionView view) => GetNumberOfSectionsForCollectionView(view);
    protected sealed override int RowsOf(CollectionView view, int section) => GetNumberOfRowsForCollectionViewInSection(view, section);

    QVBaseCollectionViewHeaderCell NumberedHeader(CollectionView view, HXIndexPath path)
    {
        var header = HeaderCell(view, path, out var isNew);
        if (isNew)
        {
            var label = UIKit.addLabel(0, 0, Screen.Width / 2, 88, header.Node);
            label.Node.Name = "HeaderLabel";
            UIKit.setLabelSize(label, 150);
            UIKit.addImage(0, 0, 20, 20, header.Node).Sprite = Assets.Get<Sprite>("zorazovod");
        }
        header.Node.GetChildWithTag("HeaderLabel")!.Get<Label>()!.Text = $"Header {path.section}";
        return header;
    }

    T CellAt<T>(CollectionView view, HXIndexPath path, string template, out bool isNew) where T : CollectionViewCell =>
        CellOf<T>(view, template, GetWidthForRowInCollectionView(view, RowAt(view, path)), view.Node.height(), out isNew);
}
