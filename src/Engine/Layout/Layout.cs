namespace Verdanova.Engine;

/// <summary>
/// A component that arranges the children of its view. It skips children that are inactive, have no rectangle, are about to be
/// destroyed, or have <see cref="LayoutOverride.IsIgnored"/> set.
/// </summary>
public abstract class Layout : LayoutComponent, IMeasurable
{
    SizeRequest widthRequest;
    SizeRequest heightRequest;

    public Thickness Padding { get; set => Set(ref field, value); }

    /// <summary>The position of the children within the view if they don't fill it.</summary>
    public Alignment Alignment { get; set => Set(ref field, value); }

    public float PreferredWidth => widthRequest.Preferred;
    public float PreferredHeight => heightRequest.Preferred;
    public float MinWidth => widthRequest.Min;
    public float MinHeight => heightRequest.Min;
    public float FlexibleWidth => widthRequest.Flexible;
    public float FlexibleHeight => heightRequest.Flexible;

    /// <summary>The children that the layout arranges, in order. Updated by <see cref="Measure"/>.</summary>
    protected List<Node> ArrangedChildren { get; } = [];

    /// <summary>Updates <see cref="ArrangedChildren"/>, and the sizes that the view asks for along an axis.</summary>
    internal void Measure(Axis axis)
    {
        UpdateArrangedChildren();
        var request = MeasureChildren(axis) + SizeRequest.Fixed(Padding.Sum.Along(axis));
        if (axis == Axis.Horizontal)
            widthRequest = request;
        else
            heightRequest = request;
    }

    /// <summary>Returns the total size that the children ask for along an axis, without the padding.</summary>
    internal abstract SizeRequest MeasureChildren(Axis axis);

    /// <summary>Sets the sizes and positions of the children along an axis.</summary>
    internal abstract void ArrangeChildren(Axis axis);

    /// <summary>Returns the size of the view along an axis, without the padding.</summary>
    protected float GetInnerSize(Axis axis) => Node.Box.Size.Along(axis) - Padding.Sum.Along(axis);

    /// <summary>Returns the fraction of the free space along an axis that comes before the children, from 0 to 1.</summary>
    protected float GetAlignment(Axis axis) => Alignment.ToFraction().Along(axis);

    void UpdateArrangedChildren()
    {
        ArrangedChildren.Clear();
        foreach (var child in Node.ChildList)
        {
            if (IsArranged(child))
                ArrangedChildren.Add(child);
        }
    }

    static bool IsArranged(Node child)
    {
        if (child is not { Active: true, HasBox: true, IsBeingDestroyed: false }) return false;
        return child.Get<LayoutOverride>() is not { IsIgnored: true, IsActive: true };
    }
}
