namespace Verdanova.Game;

/// <summary>What tables and collections share. A list's controller goes with it.</summary>
public abstract partial class ControlledList<TController, TCell> : RecyclingList where TController : Component where TCell : ReusableCell
{
    public TController? controller;

    /// <summary>A row has got its cell (true) or lost it.</summary>
    public event Action<int, bool>? onCellVisibilityChanged
    {
        add => CellVisibilityChanged += value;
        remove => CellVisibilityChanged -= value;
    }

    public bool isEmpty => IsEmpty;
    public RowRange visibleRowRange => ShownRows;

    public TCell? GetReusableCell(string reuseIdentifier) => (TCell?)TakeReusableCell(reuseIdentifier);
    public TCell? GetCellAtRow(int row) => (TCell?)FindCell(row);
    public void ReloadData() => Reload();

    protected override void OnDestroy()
    {
        if (controller.Exists()) controller.Node.Destroy();
    }
}
