namespace Verdanova.Game;

public sealed partial class CollectionView
{
    /// <summary>Where the column begins (above) or ends.</summary>
    public float GetScrollXForRow(int row, bool above) => above ? GetRowStart(row) : GetRowEnd(row);
}
