namespace Verdanova.Engine;

/// <summary>The component of a view that shows one row of a <see cref="RecyclingList"/>.</summary>
public class ListCell : Component
{
    /// <summary>
    /// The identifier that interchangeable cells share. When a row leaves the view, its cell is hidden, and another row that
    /// needs the same kind of cell can reuse it. If the identifier is empty, the cell is destroyed instead.
    /// </summary>
    public virtual string Kind => GetType().Name;
}
