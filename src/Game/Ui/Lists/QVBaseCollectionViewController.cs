namespace Verdanova.Game;

public interface QVCollectionViewDelegate
{
    void didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath);
}

/// <summary>
/// The base class for controllers of horizontal lists. Screens override the methods that define the sections and fill the cells.
/// As in <see cref="CollectionView"/>, "row" means column.
/// </summary>
public partial class QVBaseCollectionViewController : SectionedController<CollectionView>, CollectionViewDataSource
{
    const float HeaderWidth = 88;
    const float ColumnWidth = 44;

    /// <summary>The names of the templates from which cells are created.</summary>
    public string cellPrefab = "QVBaseCollectionViewCellPrefab", headerCellPrefab = "QVBaseCollectionViewHeaderCellPrefab";

    public CollectionView collectionView = null!;

    /// <summary>Notified when the player selects a column.</summary>
    public QVCollectionViewDelegate? collectionViewDelegate { get; set; }

    public virtual void SetupCollectionView(float x, float y, float width, float height)
    {
        collectionView = CreateList("CollectionView", new(x, y, width, height));
        collectionView.dataSource = this;
        collectionView.controller = this;
    }

    public virtual int GetNumberOfSectionsForCollectionView(CollectionView collectionView) => 1;

    public virtual int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => 3;

    public virtual float GetWidthForRowInCollectionView(CollectionView collectionView, int row) =>
        GetIndexPathInCollectionViewForRow(collectionView, row).row == 0 ? HeaderWidth : ColumnWidth;

    /// <summary>Not used, because columns are always as high as the list.</summary>
    public virtual float GetHeightForRowInCollectionView(CollectionView collectionView, int row) =>
        GetIndexPathInCollectionViewForRow(collectionView, row).row == 0 ? HeaderWidth : ColumnWidth;

    /// <summary>Returns the cell for a column. By default, cells only show the numbers of their section and column.</summary>
    public virtual CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        if (indexPath.row == 0) return GetNumberedHeader(collectionView, indexPath);

        var cell = GetStandardCell(collectionView, indexPath);
        cell.title.Text = $"Row {indexPath.row}";
        cell.subtitle.Text = $"Section {indexPath.section}";
        SetTapAction(cell, SelectAndFlash);
        return cell;

        void SelectAndFlash()
        {
            didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
            CellTapped(cell);
        }
    }

    public virtual void didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        UIKit.PlayTapSound(endsLesson: true);
        collectionViewDelegate?.didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
    }

    public int GetNumberOfRowsForCollectionView(CollectionView collectionView)
    {
        var end = new HXIndexPath(section: GetNumberOfSectionsForCollectionView(collectionView), row: 0);
        return GetRow(collectionView, end);
    }

    public CollectionViewCell GetCellForRowInCollectionView(CollectionView collectionView, int row) =>
        GetCellForCollectionViewAtIndexPath(collectionView, GetIndexPathInCollectionViewForRow(collectionView, row));

    public HXIndexPath GetIndexPathInCollectionViewForRow(CollectionView collectionView, int row) =>
        GetIndexPath(collectionView, row);

    public int GetRowInCollectionViewForIndexPath(CollectionView collectionView, HXIndexPath indexPath) =>
        GetRow(collectionView, indexPath);

    public void CellTapped(CollectionViewCell cell)
    {
        FlashCell(cell, normalColor: Color.Black.WithAlpha(0.3f));
        UIKit.PlayTapSound(endsLesson: true);
    }

    public void addOutline(CollectionViewCell cell, HXIndexPath indexPath, float borderWidth, Color? color = null)
    {
        var row = GetRowInCollectionViewForIndexPath(collectionView, indexPath);
        var width = GetWidthForRowInCollectionView(collectionView, row);
        cell.Node.addOutline(width, collectionView.Node.height(), borderWidth, color ?? QVConstants.QVColorBlueGlow);
    }

    public void resizeCell(QVBaseCollectionViewCell cell) => ExtendToRightEdge(collectionView, cell.title, cell.subtitle);

    protected sealed override int CountSections(CollectionView view) => GetNumberOfSectionsForCollectionView(view);

    protected sealed override int CountRows(CollectionView view, int section) =>
        GetNumberOfRowsForCollectionViewInSection(view, section);

    /// <summary>Returns a cell with a title, a subtitle, and an icon. A reused cell still has its previous content.</summary>
    protected QVBaseCollectionViewCell GetStandardCell(CollectionView collectionView, HXIndexPath indexPath)
    {
        var cell = GetCell<QVBaseCollectionViewCell>(collectionView, indexPath, cellPrefab, out var isNew);
        if (isNew)
        {
            addOutline(cell, indexPath, borderWidth: 1);
            resizeCell(cell);
        }
        return cell;
    }

    /// <summary>Returns a reused or new cell for a section header.</summary>
    protected QVBaseCollectionViewHeaderCell GetHeaderCell(
        CollectionView collectionView, HXIndexPath indexPath, out bool isNew) =>
        GetCell<QVBaseCollectionViewHeaderCell>(collectionView, indexPath, headerCellPrefab, out isNew);

    /// <summary>Returns a header with a small picture and the number of the section.</summary>
    QVBaseCollectionViewHeaderCell GetNumberedHeader(CollectionView view, HXIndexPath path)
    {
        var header = GetHeaderCell(view, path, out var isNew);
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

    T GetCell<T>(CollectionView view, HXIndexPath path, string template, out bool isNew) where T : CollectionViewCell
    {
        var width = GetWidthForRowInCollectionView(view, GetRow(view, path));
        return GetCell<T>(view, template, new(width, view.Node.height()), out isNew);
    }
}
