namespace Verdanova.Engine;

/// <summary>Puts its children one after another along an axis. The same rules hold for both axes.</summary>
public abstract class StackLayout(Axis along) : Layout
{
    public Axis Along => along;

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>The layout sets the children's sizes from their wishes; otherwise they keep their own.</summary>
    public bool DrivesWidth { get; set => Set(ref field, value); } = true;
    public bool DrivesHeight { get; set => Set(ref field, value); } = true;

    /// <summary>The children share the room that is left over; those that keep their size lie in their share as aligned.</summary>
    public bool ExpandsWidth { get; set => Set(ref field, value); } = true;
    public bool ExpandsHeight { get; set => Set(ref field, value); } = true;

    /// <summary>The last child comes first.</summary>
    public bool Reversed { get; set => Set(ref field, value); }

    internal override Wish Ask(int axis)
    {
        var sum = new Wish(0, 0, 0);
        foreach (var child in Members)
            sum = axis == (int)along ? sum + WishOf(child, axis) : Wish.Largest(sum, WishOf(child, axis));
        var gaps = axis == (int)along ? Spacing * Math.Max(Members.Count - 1, 0) : 0;
        return sum + new Wish(gaps, gaps, 0);
    }

    internal override void Place(int axis)
    {
        var isAlong = axis == (int)along;
        var drives = axis == 0 ? DrivesWidth : DrivesHeight;
        var share = Alignment.Share()[axis];
        var room = Node.Box.Size[axis] - Padding.Sum[axis];
        var needed = Ask(axis);
        var surplus = Math.Max(room - needed.Preferred, 0);
        // Where room is short, everybody gives up the same part of what lies between the smallest and the preferred size.
        var comfort = room >= needed.Preferred ? 1 : Math.Clamp((room - needed.Min) / (needed.Preferred - needed.Min), 0, 1);

        var start = Padding.Before[axis];
        if (isAlong && needed.Flexible == 0) start += surplus * share;
        for (var i = 0; i < Members.Count; i++)
        {
            var child = Members[Reversed ? Members.Count - 1 - i : i];
            var wish = WishOf(child, axis);
            var slot = room;
            if (isAlong) slot = float.Lerp(wish.Min, wish.Preferred, comfort) + (needed.Flexible > 0 ? surplus * wish.Flexible / needed.Flexible : 0);
            var size = !drives ? child.Box.Size[axis] : isAlong || wish.Flexible > 0 ? slot : Math.Clamp(slot, wish.Min, wish.Preferred);
            child.Box.Place(axis, start + (slot - size) * share, size);
            if (isAlong) start += slot + Spacing;
        }
    }

    Wish WishOf(Node child, int axis)
    {
        var (drives, expands) = axis == 0 ? (DrivesWidth, ExpandsWidth) : (DrivesHeight, ExpandsHeight);
        var own = child.Box.Size[axis];
        var wish = drives ? Wish.Of(child, axis) : new Wish(own, own, 0);
        return new Wish(wish.Min, Math.Max(wish.Preferred, 0), expands ? Math.Max(wish.Flexible, 1) : wish.Flexible);
    }
}

public sealed class HorizontalLayout() : StackLayout(Axis.Horizontal);

public sealed class VerticalLayout() : StackLayout(Axis.Vertical);
