namespace Verdanova.Game;

public sealed partial class CollectionView
{
    /// <summary>
    /// Returns the scroll offset at which a column starts, or at which it ends if <paramref name="above"/> is false.
    /// </summary>
    public float GetScrollXForRow(int row, bool above) => above ? GetRowStart(row) : GetRowEnd(row);
}
