namespace Verdanova.Engine;

/// <summary>The base class of layouts that arrange their children in a row or a column.</summary>
public abstract class StackLayout(Axis axis) : Layout
{
    /// <summary>The axis along which the children are lined up.</summary>
    public Axis Axis { get; } = axis;

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether the layout sets the size of its children, based on what they ask for. Otherwise, the children keep their own size.
    /// </summary>
    public bool ControlsChildWidth { get; set => Set(ref field, value); } = true;
    public bool ControlsChildHeight { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Whether the children share any leftover space. Children that keep their own size are aligned within their share.
    /// </summary>
    public bool ExpandsChildWidth { get; set => Set(ref field, value); } = true;
    public bool ExpandsChildHeight { get; set => Set(ref field, value); } = true;

    /// <summary>Whether the children are arranged in reverse order.</summary>
    public bool IsReversed { get; set => Set(ref field, value); }

    internal override SizeRequest MeasureChildren(Axis axis)
    {
        var isMainAxis = axis == Axis;
        var total = SizeRequest.Fixed(0);
        foreach (var child in ArrangedChildren)
        {
            var request = GetSizeRequest(child, axis);
            total = isMainAxis ? total + request : SizeRequest.Max(total, request);
        }
        if (!isMainAxis) return total;

        var gapCount = Math.Max(ArrangedChildren.Count - 1, 0);
        return total + SizeRequest.Fixed(Spacing * gapCount);
    }

    internal override void ArrangeChildren(Axis axis)
    {
        if (axis == Axis)
            ArrangeAlongMainAxis();
        else
            ArrangeAlongCrossAxis(axis);
    }

    /// <summary>
    /// Places the children one after another. Each child gets a part of the space, called its slot. A child that is smaller than
    /// its slot is aligned within it.
    /// </summary>
    void ArrangeAlongMainAxis()
    {
        var space = GetInnerSize(Axis);
        var total = MeasureChildren(Axis);
        var slotStart = Padding.TopLeft.Along(Axis);

        // If no child takes the leftover space, the children stay together and are aligned as a group.
        var isSpaceLeftOver = total.Flexible == 0 && space > total.Preferred;
        if (isSpaceLeftOver)
            slotStart += (space - total.Preferred) * GetAlignment(Axis);

        for (var i = 0; i < ArrangedChildren.Count; i++)
        {
            var child = ArrangedChildren[IsReversed ? ArrangedChildren.Count - 1 - i : i];
            var request = GetSizeRequest(child, Axis);
            var slotSize = GetSlotSize(request, total, space);
            var childSize = ControlsChildSize(Axis) ? slotSize : child.Box.Size.Along(Axis);
            PlaceInSlot(child, Axis, slotStart, slotSize, childSize);
            slotStart += slotSize + Spacing;
        }
    }

    /// <summary>Places the children along the cross axis, where each child can use all of the space.</summary>
    void ArrangeAlongCrossAxis(Axis crossAxis)
    {
        var space = GetInnerSize(crossAxis);
        foreach (var child in ArrangedChildren)
        {
            var childSize = child.Box.Size.Along(crossAxis);
            if (ControlsChildSize(crossAxis))
            {
                var request = GetSizeRequest(child, crossAxis);
                childSize = request.Flexible > 0 ? space : Math.Clamp(space, request.Min, request.Preferred);
            }
            PlaceInSlot(child, crossAxis, slotStart: Padding.TopLeft.Along(crossAxis), slotSize: space, childSize);
        }
    }

    /// <summary>Returns the size of a child's slot, based on what this child and all children together ask for.</summary>
    static float GetSlotSize(SizeRequest request, SizeRequest total, float space)
    {
        if (space < total.Preferred)
        {
            // Each child gets its minimum size, plus the same fraction of the difference between its minimum and preferred size.
            var fraction = Math.Clamp((space - total.Min) / (total.Preferred - total.Min), 0, 1);
            return float.Lerp(request.Min, request.Preferred, fraction);
        }

        if (total.Flexible == 0) return request.Preferred;

        var surplus = space - total.Preferred;
        return request.Preferred + surplus * request.Flexible / total.Flexible;
    }

    void PlaceInSlot(Node child, Axis axis, float slotStart, float slotSize, float childSize)
    {
        var freeSpace = slotSize - childSize;
        child.Box.Place(axis, slotStart + freeSpace * GetAlignment(axis), childSize);
    }

    /// <summary>Returns the sizes that a child asks for, adjusted to the settings of this layout.</summary>
    SizeRequest GetSizeRequest(Node child, Axis axis)
    {
        var request = ControlsChildSize(axis)
            ? SizeRequest.FromComponentsOf(child, axis)
            : SizeRequest.Fixed(child.Box.Size.Along(axis));
        if (!request.HasPreference)
            request = request with { Preferred = 0 };

        var expands = axis == Axis.Horizontal ? ExpandsChildWidth : ExpandsChildHeight;
        return expands ? request with { Flexible = Math.Max(request.Flexible, 1) } : request;
    }

    bool ControlsChildSize(Axis axis) => axis == Axis.Horizontal ? ControlsChildWidth : ControlsChildHeight;
}

public sealed class HorizontalLayout() : StackLayout(Axis.Horizontal);

public sealed class VerticalLayout() : StackLayout(Axis.Vertical);
