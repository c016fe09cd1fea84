namespace Verdanova.Game;

public sealed partial class TableView
{
    /// <summary>Where the row begins (above) or ends.</summary>
    public float GetScrollYForRow(int row, bool above) => above ? GetRowStart(row) : GetRowEnd(row);
}
