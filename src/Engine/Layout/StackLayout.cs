namespace Verdanova.Engine;

/// <summary>
/// A layout that places its children one after another along an axis. Horizontal and vertical layouts follow the same rules.
/// </summary>
public abstract class StackLayout(Axis along) : Layout
{
    public Axis Along => along;

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether the layout sets the size of its children, depending on what they ask for. Otherwise they keep their own size.
    /// </summary>
    public bool ControlsChildWidth { get; set => Set(ref field, value); } = true;
    public bool ControlsChildHeight { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Whether the children share the space that is left over. Children that keep their own size are aligned within their share.
    /// </summary>
    public bool ExpandsChildWidth { get; set => Set(ref field, value); } = true;
    public bool ExpandsChildHeight { get; set => Set(ref field, value); } = true;

    /// <summary>Whether the last child comes first.</summary>
    public bool Reversed { get; set => Set(ref field, value); }

    internal override SizeRequest MeasureChildren(int axis)
    {
        var sum = new SizeRequest(0, 0, 0);
        foreach (var child in Members)
            sum = axis == (int)along ? sum + GetSizeRequest(child, axis) : SizeRequest.Largest(sum, GetSizeRequest(child, axis));
        var gaps = axis == (int)along ? Spacing * Math.Max(Members.Count - 1, 0) : 0;
        return sum + new SizeRequest(gaps, gaps, 0);
    }

    internal override void Place(int axis)
    {
        var isAlong = axis == (int)along;
        var drives = axis == 0 ? ControlsChildWidth : ControlsChildHeight;
        var share = Alignment.ToFraction()[axis];
        var room = Node.Box.Size[axis] - Padding.Sum[axis];
        var needed = MeasureChildren(axis);
        var surplus = Math.Max(room - needed.Preferred, 0);
        // If there isn't enough space, all children shrink by the same fraction of the difference between their preferred and
        // minimum size.
        var comfort = room >= needed.Preferred ? 1 : Math.Clamp((room - needed.Min) / (needed.Preferred - needed.Min), 0, 1);

        var start = Padding.TopLeft[axis];
        if (isAlong && needed.Flexible == 0) start += surplus * share;
        for (var i = 0; i < Members.Count; i++)
        {
            var child = Members[Reversed ? Members.Count - 1 - i : i];
            var wish = GetSizeRequest(child, axis);
            var slot = room;
            if (isAlong) slot = float.Lerp(wish.Min, wish.Preferred, comfort) + (needed.Flexible > 0 ? surplus * wish.Flexible / needed.Flexible : 0);
            var size = !drives ? child.Box.Size[axis] : isAlong || wish.Flexible > 0 ? slot : Math.Clamp(slot, wish.Min, wish.Preferred);
            child.Box.Place(axis, start + (slot - size) * share, size);
            if (isAlong) start += slot + Spacing;
        }
    }

    SizeRequest GetSizeRequest(Node child, int axis)
    {
        var (drives, expands) = axis == 0 ? (ControlsChildWidth, ExpandsChildWidth) : (ControlsChildHeight, ExpandsChildHeight);
        var own = child.Box.Size[axis];
        var wish = drives ? SizeRequest.Of(child, axis) : new SizeRequest(own, own, 0);
        return new SizeRequest(wish.Min, Math.Max(wish.Preferred, 0), expands ? Math.Max(wish.Flexible, 1) : wish.Flexible);
    }
}

public sealed class HorizontalLayout() : StackLayout(Axis.Horizontal);

public sealed class VerticalLayout() : StackLayout(Axis.Vertical);
