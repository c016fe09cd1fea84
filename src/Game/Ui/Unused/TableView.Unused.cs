namespace Verdanova.Game;

public sealed partial class TableView
{
    /// <summary>
    /// Returns the scroll offset at which a row starts, or at which it ends if <paramref name="above"/> is false.
    /// </summary>
    public float GetScrollYForRow(int row, bool above) => above ? GetRowStart(row) : GetRowEnd(row);
}
