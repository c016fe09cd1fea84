namespace Verdanova.Game;

public interface CollectionViewDataSource
{
    int GetNumberOfRowsForCollectionView(CollectionView collectionView);
    float GetWidthForRowInCollectionView(CollectionView collectionView, int row);

    /// <summary>From <see cref="CollectionView.GetReusableCell"/>, or a new one.</summary>
    CollectionViewCell GetCellForRowInCollectionView(CollectionView collectionView, int row);
}

/// <summary>A list of columns, side by side. Its controller goes with it.</summary>
public sealed partial class CollectionView : RecyclingList, IListSource
{
    public QVBaseCollectionViewController? controller;

    public CollectionViewDataSource? dataSource
    {
        get;
        set
        {
            field = value;
            Source = value == null ? null : this;
        }
    }

    /// <summary>A column has got its cell (true) or lost it.</summary>
    public event Action<int, bool>? onCellVisibilityChanged
    {
        add => CellShown += value;
        remove => CellShown -= value;
    }

    public bool isEmpty => IsEmpty;
    public RowRange visibleRowRange => ShownRows;
    public float scrollableWidth => ScrollableSize;
    public float scrollX { get => Offset; set => Offset = value; }

    int IListSource.Count => dataSource!.GetNumberOfRowsForCollectionView(this);
    float IListSource.SizeOf(int row) => dataSource!.GetWidthForRowInCollectionView(this, row);
    ListCell IListSource.CellFor(int row) => dataSource!.GetCellForRowInCollectionView(this, row);

    public CollectionViewCell? GetReusableCell(string reuseIdentifier) => (CollectionViewCell?)Reuse(reuseIdentifier);
    public CollectionViewCell? GetCellAtRow(int row) => (CollectionViewCell?)CellAt(row);
    public void ReloadData() => Reload();
    public void NotifyCellDimensionsChanged(int row) => Resized(row);

    /// <summary>Where the column begins (above) or ends.</summary>
    public float GetScrollXForRow(int row, bool above) => above ? StartOf(row) : EndOf(row);

    protected override void OnFrame()
    {
        base.OnFrame();
        if (LerpH) ScrollOn();
    }

    protected override void OnDestroy()
    {
        if (controller.Exists()) controller.Node.Destroy();
    }
}
