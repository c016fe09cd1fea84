namespace Verdanova.Engine;

/// <summary>The component of a view that shows one row of a <see cref="RecyclingList"/>.</summary>
public class ListCell : Component
{
    /// <summary>
    /// The name under which the cell is kept for reuse when its row leaves the view. A cell without a name is destroyed instead.
    /// </summary>
    public virtual string Kind => GetType().Name;
}
