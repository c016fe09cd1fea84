using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The rectangle of a node on a canvas. Its anchors are two points in the parent's rectangle, given as fractions of the parent's
/// size. If the anchors are equal, <see cref="SizeDelta"/> is the size of the rectangle. If they differ, the rectangle stretches
/// with the parent: its size is the distance between the anchors plus <see cref="SizeDelta"/>. The y axis points up.
/// </summary>
public sealed class Box
{
    readonly Node node;
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 position;
    Vector2 sizeDelta = new(100);

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, resizes: true); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, resizes: true); }

    /// <summary>
    /// The origin of the rectangle for positioning, rotation, and scaling, as a fraction of its size. (0, 0) is the lower-left
    /// corner, and (1, 1) is the upper-right corner.
    /// </summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value, resizes: true); }

    /// <summary>
    /// The offset of the pivot from the anchors. If the anchors differ, the offset is measured from a point between them that
    /// depends on <see cref="Pivot"/>. For a pivot of (0.5, 0.5), this is their midpoint.
    /// </summary>
    public Vector2 Position { get => position; set => Set(ref position, value, resizes: false); }

    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value, resizes: true); }

    /// <summary>
    /// The offset of the lower-left corner from <see cref="AnchorMin"/>. Setting it doesn't move the upper-right corner.
    /// </summary>
    public Vector2 OffsetMin
    {
        get => position - sizeDelta * pivot;
        set
        {
            // Moving the corner also moves the pivot. The closer the pivot is to the corner, the farther it moves.
            var movement = value - OffsetMin;
            Position += movement * (Vector2.One - pivot);
            SizeDelta -= movement;
        }
    }

    /// <summary>
    /// The offset of the upper-right corner from <see cref="AnchorMax"/>. Setting it doesn't move the lower-left corner.
    /// </summary>
    public Vector2 OffsetMax
    {
        get => position + sizeDelta * (Vector2.One - pivot);
        set
        {
            var movement = value - OffsetMax;
            Position += movement * pivot;
            SizeDelta += movement;
        }
    }

    public Vector2 Size => IsStretched ? sizeDelta + ParentSize * (anchorMax - anchorMin) : sizeDelta;
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The rectangle, measured from the parent's lower-left corner. Rotation and scale are ignored.</summary>
    public Rect RectInParent
    {
        get
        {
            var size = Size;
            var corner = ParentSize * anchorMin + OffsetMin;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>Whether the size of the rectangle depends on the size of the parent.</summary>
    internal bool IsStretched => anchorMin != anchorMax;

    /// <summary>The point from which <see cref="Position"/> is measured, relative to the parent's pivot.</summary>
    internal Vector2 AnchorPoint
    {
        get
        {
            if (node.Parent is not { HasBox: true } parent) return Vector2.Zero;

            var anchor = anchorMin + (anchorMax - anchorMin) * pivot;
            return parent.Box.Size * (anchor - parent.Box.pivot);
        }
    }

    Vector2 ParentSize => node.Parent is { HasBox: true } parent ? parent.Box.Size : Vector2.Zero;

    internal Box(Node node) => this.node = node;

    /// <summary>
    /// Converts a point on the screen to a point in the rectangle, measured in units from the rectangle's lower-left corner.
    /// Takes rotation and scale into account.
    /// </summary>
    public Vector2 FromScreen(Vector2 point)
    {
        var matrix = node.WorldMatrix;
        var x = point.X - matrix.M41;
        var y = point.Y - matrix.M42;

        // Inverts the rotation and scale in x and y only. Views are flat, and a z scale of 0 couldn't be inverted.
        var inverseDeterminant = 1 / (matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21);
        var fromPivot = new Vector2(x * matrix.M22 - y * matrix.M21, y * matrix.M11 - x * matrix.M12) * inverseDeterminant;
        return fromPivot + pivot * Size;
    }

    /// <summary>Converts a point in the rectangle, measured from its lower-left corner, to a point on the screen.</summary>
    public Vector2 ToScreen(Vector2 point)
    {
        var fromPivot = point - pivot * Size;
        var onScreen = Vector3.Transform(new Vector3(fromPivot, 0), node.WorldMatrix);
        return new Vector2(onScreen.X, onScreen.Y);
    }

    /// <summary>Returns whether the rectangle contains a point that is measured from its lower-left corner.</summary>
    public bool Contains(Vector2 point)
    {
        var size = Size;
        return point.X >= 0 && point.Y >= 0 && point.X < size.X && point.Y < size.Y;
    }

    /// <summary>Makes the rectangle fill its parent, even when the parent is resized.</summary>
    public void Fill()
    {
        AnchorMin = Corner.LowerLeft;
        AnchorMax = Corner.UpperRight;
        OffsetMax = Vector2.Zero;
        OffsetMin = Vector2.Zero;
    }

    /// <summary>
    /// Sets the size of the rectangle and the position of its upper-left corner. The position is measured from the parent's
    /// upper-left corner, with y pointing down. Resets the scale to 1.
    /// </summary>
    public void PlaceFromTopLeft(float x, float y, float width, float height) =>
        PlaceFromCorner(Corner.UpperLeft, new Vector2(x, -y), new Vector2(width, height));

    /// <summary>
    /// Sets the size of the rectangle and the position of its lower-left corner. The position is measured from the parent's
    /// lower-left corner, with y pointing up. Resets the scale to 1.
    /// </summary>
    public void PlaceFromBottomLeft(float x, float y, float width, float height) =>
        PlaceFromCorner(Corner.LowerLeft, new Vector2(x, y), new Vector2(width, height));

    /// <summary>Sets the size of the rectangle, regardless of its anchors.</summary>
    internal void Resize(Vector2 size) => SizeDelta = size - ParentSize * (anchorMax - anchorMin);

    /// <summary>
    /// Sets the size of the rectangle along one axis, regardless of its anchors. Returns whether the size has changed.
    /// </summary>
    internal bool Resize(Axis axis, float size)
    {
        var anchorDistance = ParentSize * (anchorMax - anchorMin);
        var newSizeDelta = sizeDelta.With(axis, size - anchorDistance.Along(axis));
        var hasChanged = newSizeDelta != sizeDelta;
        SizeDelta = newSizeDelta;
        return hasChanged;
    }

    /// <summary>Sets the size of the rectangle along one axis, and its distance from the parent's left or upper edge.</summary>
    internal void Place(Axis axis, float distance, float size)
    {
        if (axis == Axis.Horizontal)
            PlaceFromLeft(distance, size);
        else
            PlaceFromTop(distance, size);
    }

    void PlaceFromLeft(float distance, float width)
    {
        const float LeftEdge = 0;
        AttachToEdge(Axis.Horizontal, LeftEdge, width);
        Position = position with { X = distance + width * pivot.X };
    }

    void PlaceFromTop(float distance, float height)
    {
        const float UpperEdge = 1;
        AttachToEdge(Axis.Vertical, UpperEdge, height);
        var top = -distance; // y points up
        Position = position with { Y = top - height * (1 - pivot.Y) };
    }

    /// <summary>Anchors the rectangle to an edge of its parent along one axis, and sets its size along that axis.</summary>
    void AttachToEdge(Axis axis, float edge, float size)
    {
        var newAnchorMin = anchorMin.With(axis, edge);
        var newAnchorMax = anchorMax.With(axis, edge);
        var newSizeDelta = sizeDelta.With(axis, size);
        var isUnchanged = newAnchorMin == anchorMin && newAnchorMax == anchorMax && newSizeDelta == sizeDelta;
        if (isUnchanged) return;

        // The fields are set directly, because each property would mark everything below this view as outdated again.
        anchorMin = newAnchorMin;
        anchorMax = newAnchorMax;
        sizeDelta = newSizeDelta;
        node.MarkResized();
    }

    /// <summary>
    /// Sets the size of the rectangle, and positions one of its corners relative to the same corner of the parent. Resets the
    /// scale to 1.
    /// </summary>
    void PlaceFromCorner(Vector2 corner, Vector2 newPosition, Vector2 size)
    {
        AnchorMin = corner;
        AnchorMax = corner;
        Pivot = corner;
        Position = newPosition;
        SizeDelta = size;
        node.LocalScale = Vector3.One;
    }

    /// <summary>Sets a field and marks everything that depends on it as outdated.</summary>
    void Set(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value) return;

        field = value;
        if (resizes)
            node.MarkResized();
        else
            node.MarkMoved();
    }
}
