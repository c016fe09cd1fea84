namespace Verdanova.Game;

public abstract partial class ControlledList<TController, TCell>
{
    public void NotifyCellDimensionsChanged(int row) => UpdateRowSize(row);
}
