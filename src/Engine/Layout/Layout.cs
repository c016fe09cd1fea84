namespace Verdanova.Engine;

/// <summary>
/// A component that arranges the children of its view. It skips children that are inactive, have no rectangle, are about to be
/// destroyed or have <see cref="LayoutElement.Ignored"/> set.
/// </summary>
public abstract class Layout : LayoutPart, ILayoutElement
{
    readonly SizeRequest[] wishes = new SizeRequest[2];

    public Thickness Padding { get; set => Set(ref field, value); }

    /// <summary>The position of the children if they don't fill the view.</summary>
    public Alignment Alignment { get; set => Set(ref field, value); }

    public float PreferredWidth => wishes[0].Preferred;
    public float PreferredHeight => wishes[1].Preferred;
    public float MinWidth => wishes[0].Min;
    public float MinHeight => wishes[1].Min;
    public float FlexibleWidth => wishes[0].Flexible;
    public float FlexibleHeight => wishes[1].Flexible;

    /// <summary>The children that are arranged, in order.</summary>
    protected List<Node> Members { get; } = [];

    internal void Measure(int axis)
    {
        Members.Clear();
        foreach (var child in Node.ChildList)
            if (child is { Active: true, HasBox: true, IsBeingDestroyed: false } && child.Get<LayoutElement>() is not { Ignored: true, IsActive: true }) Members.Add(child);

        var frame = Padding.Sum[axis];
        wishes[axis] = MeasureChildren(axis) + new SizeRequest(frame, frame, 0);
    }

    /// <summary>Returns the size that all children together need along an axis, without the padding.</summary>
    internal abstract SizeRequest MeasureChildren(int axis);

    /// <summary>Sets the sizes and positions of the children along an axis.</summary>
    internal abstract void Place(int axis);
}
