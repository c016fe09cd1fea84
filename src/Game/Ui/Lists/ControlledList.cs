namespace Verdanova.Game;

/// <summary>The base class of tables and collections. When a list is destroyed, so is its controller.</summary>
public abstract partial class ControlledList<TController, TCell> : RecyclingList
    where TController : Component
    where TCell : ReusableCell
{
    public TController? controller;

    /// <summary>Raised when a row gets its cell (true) or loses it (false).</summary>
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
        if (controller.Exists())
            controller.Node.Destroy();
    }
}
