namespace Verdanova.Game;

public interface CollectionViewDataSource
{
    int GetNumberOfRowsForCollectionView(CollectionView collectionView);
    float GetWidthForRowInCollectionView(CollectionView collectionView, int row);

    /// <summary>
    /// Returns the cell for a column: one from <see cref="ControlledList{TController, TCell}.GetReusableCell"/>, or a new one.
    /// </summary>
    CollectionViewCell GetCellForRowInCollectionView(CollectionView collectionView, int row);
}

/// <summary>A horizontal list, in which "row" means column.</summary>
public sealed partial class CollectionView : ControlledList<QVBaseCollectionViewController, CollectionViewCell>, IListDataSource
{
    public CollectionViewDataSource? dataSource
    {
        get;
        set
        {
            field = value;
            Source = value == null ? null : this;
        }
    }

    public float scrollableWidth => ScrollableSize;
    public float scrollX { get => Offset; set => Offset = value; }

    protected override Axis ExpectedAxis => Axis.Horizontal;

    int IListDataSource.Count => dataSource!.GetNumberOfRowsForCollectionView(this);
    float IListDataSource.GetRowSize(int row) => dataSource!.GetWidthForRowInCollectionView(this, row);
    ListCell IListDataSource.GetCell(int row) => dataSource!.GetCellForRowInCollectionView(this, row);

    protected override void OnFrame()
    {
        base.OnFrame();
        if (isTurning)
            ContinueTurning();
    }
}
