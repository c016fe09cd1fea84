namespace Verdanova.Engine;

/// <summary>
/// A component that overrides the sizes which the contents of its view ask for. Negative values don't override anything.
/// </summary>
public sealed class LayoutElement : LayoutPart
{
    public float MinWidth { get; set => Set(ref field, value); } = -1;
    public float MinHeight { get; set => Set(ref field, value); } = -1;
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;
    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>Whether layouts ignore the view, so that it keeps its own position and size.</summary>
    public bool Ignored { get; set => Set(ref field, value); }
}

/// <summary>The sizes that a view asks for along one axis.</summary>
readonly record struct SizeRequest(float Min, float Preferred, float Flexible)
{
    /// <summary>
    /// Returns the sizes that the components of a view ask for along an axis. The preferred size is negative if none of them asks
    /// for one.
    /// </summary>
    public static SizeRequest Of(Node view, int axis)
    {
        var wish = new SizeRequest(0, -1, 0);
        LayoutElement? order = null;
        foreach (var component in view.ComponentList)
            if (!component.IsActive) continue;
            else if (component is ILayoutElement element)
                wish = Largest(wish, axis == 0
                    ? new(element.MinWidth, element.PreferredWidth, element.FlexibleWidth)
                    : new(element.MinHeight, element.PreferredHeight, element.FlexibleHeight));
            else if (component is LayoutElement found) order = found;

        if (order != null)
            wish = axis == 0
                ? wish.But(order.MinWidth, order.PreferredWidth, order.FlexibleWidth)
                : wish.But(order.MinHeight, order.PreferredHeight, order.FlexibleHeight);
        return wish with { Preferred = wish.Min > 0 ? Math.Max(wish.Min, wish.Preferred) : wish.Preferred };
    }

    public static SizeRequest Largest(SizeRequest a, SizeRequest b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));

    public static SizeRequest operator +(SizeRequest a, SizeRequest b) => new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    SizeRequest But(float min, float preferred, float flexible) =>
        new(min < 0 ? Min : min, preferred < 0 ? Preferred : preferred, flexible < 0 ? Flexible : flexible);
}
