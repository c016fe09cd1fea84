namespace Verdanova.Engine;

/// <summary>Arranges the children of its view: active ones with a rectangle that neither leave nor ask to be passed over.</summary>
public abstract class Layout : LayoutPart, ILayoutElement
{
    readonly Wish[] wishes = new Wish[2];

    /// <summary>The room that stays free at the edges of the view.</summary>
    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children lie when they do not fill the view.</summary>
    public Alignment Alignment { get; set => Set(ref field, value); }

    public float PreferredWidth => wishes[0].Preferred;
    public float PreferredHeight => wishes[1].Preferred;
    public float MinWidth => wishes[0].Min;
    public float MinHeight => wishes[1].Min;
    public float FlexibleWidth => wishes[0].Flexible;
    public float FlexibleHeight => wishes[1].Flexible;

    /// <summary>The children that take part, in order.</summary>
    protected List<Node> Members { get; } = [];

    internal void Measure(int axis)
    {
        Members.Clear();
        foreach (var child in Node.ChildList)
            if (child is { Active: true, HasBox: true, IsLeaving: false } && child.Get<LayoutElement>() is not { Ignored: true, IsWorking: true }) Members.Add(child);

        var frame = Padding.Sum[axis];
        wishes[axis] = Ask(axis) + new Wish(frame, frame, 0);
    }

    /// <summary>The size that the children need together.</summary>
    internal abstract Wish Ask(int axis);

    /// <summary>Gives the children their sizes and places along an axis.</summary>
    internal abstract void Place(int axis);
}
