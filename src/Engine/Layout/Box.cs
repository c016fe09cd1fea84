using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The rectangle of an object on a canvas. Its anchors are two points in the parent's rectangle, as fractions of the parent's
/// size. If they are equal, <see cref="SizeDelta"/> is the size of the rectangle. If they differ, the rectangle stretches with
/// the parent: its size is the distance between the anchors plus <see cref="SizeDelta"/>. All y values point up.
/// </summary>
public sealed class Box
{
    readonly Node node;
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), position, sizeDelta = new(100);

    internal Box(Node node) => this.node = node;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, true); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, true); }

    /// <summary>
    /// The point by which the rectangle is positioned, and around which it is rotated and scaled. In fractions of its size.
    /// </summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value, true); }

    /// <summary>
    /// The offset of the pivot from the anchors. If they differ, it is measured from a point between them: their middle if
    /// <see cref="Pivot"/> is (0.5, 0.5).
    /// </summary>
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

    /// <summary>
    /// The position that the pivot has when <see cref="Position"/> is (0, 0), measured from the parent's pivot.
    /// </summary>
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

    /// <summary>
    /// Converts a point on the screen to a point on the rectangle, in units from its lower left corner. Rotation and scale are
    /// taken into account.
    /// </summary>
    public Vector2 FromScreen(Vector2 point)
    {
        // Views are flat, so it is enough to invert the x and y parts of the matrix. That also works if the z scale is 0.
        var m = node.WorldMatrix;
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        var scale = 1 / (m.M11 * m.M22 - m.M12 * m.M21);
        return new Vector2(x * m.M22 - y * m.M21, y * m.M11 - x * m.M12) * scale + pivot * Size;
    }

    /// <summary>Converts a point on the rectangle, measured from its lower left corner, to a point on the screen.</summary>
    public Vector2 ToScreen(Vector2 place)
    {
        var point = Vector3.Transform(new Vector3(place - pivot * Size, 0), node.WorldMatrix);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Returns whether a point, measured from the lower left corner, is inside the rectangle.</summary>
    public bool Contains(Vector2 place)
    {
        var size = Size;
        return place.X >= 0 && place.Y >= 0 && place.X < size.X && place.Y < size.Y;
    }

    /// <summary>Makes the rectangle fill its parent, also when the parent is resized.</summary>
    public void Fill()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = OffsetMax = Vector2.Zero;
    }

    /// <summary>
    /// Sets the size of the rectangle and the position of its upper left corner, measured from the parent's, with y pointing
    /// down. Resets its scale to 1.
    /// </summary>
    public void PlaceFromTopLeft(float x, float y, float width, float height) => Place(new Vector2(0, 1), x, -y, width, height);

    /// <summary>
    /// Sets the size of the rectangle and the position of its lower left corner, measured from the parent's, with y pointing up.
    /// Resets its scale to 1.
    /// </summary>
    public void PlaceFromBottomLeft(float x, float y, float width, float height) => Place(Vector2.Zero, x, y, width, height);

    internal void Resize(Vector2 size) => SizeDelta = size - ParentSize * (anchorMax - anchorMin);

    /// <summary>Sets the size along one axis, regardless of the anchors. Returns false if it was the same before.</summary>
    internal bool Resize(int axis, float size)
    {
        var delta = sizeDelta;
        delta[axis] = size - ParentSize[axis] * (anchorMax - anchorMin)[axis];
        var changes = delta != sizeDelta;
        SizeDelta = delta;
        return changes;
    }

    /// <summary>Sets the size along one axis, and the distance from the parent's left or upper edge.</summary>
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
