namespace Verdanova.Engine;

/// <summary>A component that layouts depend on: whatever is set on it has the view arranged anew.</summary>
public abstract class LayoutPart : Component
{
    protected override void OnEnable() => Node.MarkLayout();
    protected override void OnDisable() => Node.MarkLayout();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsWorking) Node.MarkLayout();
    }
}
