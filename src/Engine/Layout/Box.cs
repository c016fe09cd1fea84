using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The rectangle of an object on a canvas. Its anchors are fractions of the parent's rectangle; where they coincide,
/// <see cref="SizeDelta"/> is the size, where they lie apart, it is what the size exceeds their distance by. All y go up.
/// </summary>
public sealed class Box
{
    readonly Node node;
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), position, sizeDelta = new(100);

    internal Box(Node node) => this.node = node;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, true); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, true); }

    /// <summary>The point of the rectangle, in fractions of its size, that it is placed, turned and scaled by.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value, true); }

    /// <summary>The pivot's distance from its place between the anchors.</summary>
    public Vector2 Position { get => position; set => Set(ref position, value, false); }

    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value, true); }

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => position - sizeDelta * pivot;
        set => (Position, SizeDelta) = (position + (value - OffsetMin) * (Vector2.One - pivot), sizeDelta - (value - OffsetMin));
    }

    /// <summary>The upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => position + sizeDelta * (Vector2.One - pivot);
        set => (Position, SizeDelta) = (position + (value - OffsetMax) * pivot, sizeDelta + (value - OffsetMax));
    }

    public Vector2 Size => IsStretched ? sizeDelta + ParentSize * (anchorMax - anchorMin) : sizeDelta;
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The rectangle measured from the parent's lower left corner.</summary>
    public Rect InParent
    {
        get
        {
            var size = Size;
            var corner = ParentSize * anchorMin + OffsetMin;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    internal bool IsStretched => anchorMin != anchorMax;

    /// <summary>Where the pivot is at position (0, 0), from the parent's pivot.</summary>
    internal Vector2 AnchorPoint
    {
        get
        {
            if (node.Parent is not { HasBox: true } parent) return Vector2.Zero;
            var between = anchorMin + (anchorMax - anchorMin) * pivot;
            return parent.Box.Size * (between - parent.Box.pivot);
        }
    }

    Vector2 ParentSize => node.Parent is { HasBox: true } parent ? parent.Box.Size : Vector2.Zero;

    /// <summary>Where a point of the screen is on the rectangle: in units from its lower left corner, however it is turned and scaled.</summary>
    public Vector2 FromScreen(Vector2 point)
    {
        // Only what is flat is touched: two equations are enough, and a depth scaled to nothing does no harm.
        var m = node.ToWorld;
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        var scale = 1 / (m.M11 * m.M22 - m.M12 * m.M21);
        return new Vector2(x * m.M22 - y * m.M21, y * m.M11 - x * m.M12) * scale + pivot * Size;
    }

    /// <summary>Where on the screen a place on the rectangle is.</summary>
    public Vector2 ToScreen(Vector2 place)
    {
        var point = Vector3.Transform(new Vector3(place - pivot * Size, 0), node.ToWorld);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Whether a place, measured from the lower left corner, is inside.</summary>
    public bool Contains(Vector2 place)
    {
        var size = Size;
        return place.X >= 0 && place.Y >= 0 && place.X < size.X && place.Y < size.Y;
    }

    /// <summary>Fills the parent.</summary>
    public void Fill()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = OffsetMax = Vector2.Zero;
    }

    /// <summary>Places the rectangle, in its true size, by its upper left corner, measured from the parent's, y downwards.</summary>
    public void PlaceFromTopLeft(float x, float y, float width, float height) => Place(new Vector2(0, 1), x, -y, width, height);

    /// <summary>Places the rectangle, in its true size, by its lower left corner, measured from the parent's, y upwards.</summary>
    public void PlaceFromBottomLeft(float x, float y, float width, float height) => Place(Vector2.Zero, x, y, width, height);

    internal void Resize(Vector2 size) => SizeDelta = size - ParentSize * (anchorMax - anchorMin);

    /// <summary>Sets the size along one axis, whatever the anchors are; false when it has that size already.</summary>
    internal bool Resize(int axis, float size)
    {
        var delta = sizeDelta;
        delta[axis] = size - ParentSize[axis] * (anchorMax - anchorMin)[axis];
        var changes = delta != sizeDelta;
        SizeDelta = delta;
        return changes;
    }

    /// <summary>Places the rectangle along one axis, measured from the parent's upper left corner.</summary>
    internal void Place(int axis, float start, float size)
    {
        var (min, max, place, delta) = (anchorMin, anchorMax, position, sizeDelta);
        min[axis] = max[axis] = axis;
        place[axis] = axis == 0 ? start + size * pivot.X : -start - size * (1 - pivot.Y);
        delta[axis] = size;
        if (max != anchorMax || min != anchorMin || delta != sizeDelta)
        {
            (anchorMin, anchorMax, sizeDelta) = (min, max, delta);
            node.MarkResized();
        }
        Position = place;
    }

    void Place(Vector2 corner, float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = corner;
        Position = new Vector2(x, y);
        SizeDelta = new Vector2(width, height);
        node.LocalScale = Vector3.One;
    }

    void Set(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value) return;
        field = value;
        if (resizes) node.MarkResized();
        else node.MarkMoved();
    }
}
