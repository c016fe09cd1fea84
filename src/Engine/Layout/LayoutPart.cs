namespace Verdanova.Engine;

/// <summary>
/// A component that affects the layout of its view. When one of its properties changes, the view is arranged again.
/// </summary>
public abstract class LayoutPart : Component
{
    protected override void OnEnable() => Node.MarkLayout();
    protected override void OnDisable() => Node.MarkLayout();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActive) Node.MarkLayout();
    }
}
