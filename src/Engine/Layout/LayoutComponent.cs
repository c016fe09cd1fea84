namespace Verdanova.Engine;

/// <summary>A component that affects the layout of its view. Changing a property of the component updates the layout.</summary>
public abstract class LayoutComponent : Component
{
    protected override void OnEnable() => Node.InvalidateLayout();
    protected override void OnDisable() => Node.InvalidateLayout();

    /// <summary>Sets the field of a property, and requests a new layout if the value has changed.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;

        field = value;
        if (IsActive)
            Node.InvalidateLayout();
    }
}
