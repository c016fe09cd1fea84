using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Positions, rotates, and scales the node. x points right, y up, and z away from the viewer. Angles are in degrees, applied
/// around z, then x, then y. On a canvas, world coordinates are pixels from the lower-left corner of the screen.
/// </summary>
public sealed partial class Node
{
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 worldMatrix;
    // Whether worldMatrix is outdated. If this is set, it is also set on all nodes below this one.
    bool isWorldMatrixStale = true;
    Box? box;

    /// <summary>The node's rectangle on a canvas. Throws an exception if <see cref="HasBox"/> is false.</summary>
    public Box Box => box ?? throw new InvalidOperationException($"Node '{Name}' has no layout box.");

    public bool HasBox => box != null;

    public Box AddBox()
    {
        if (box == null)
        {
            box = new Box(this);
            MarkResized();
        }
        return box;
    }

    /// <summary>
    /// The position relative to the parent. On a canvas, it is measured from the parent's pivot to the node's own pivot.
    /// </summary>
    public Vector3 LocalPosition
    {
        get => box == null ? position : new Vector3(box.AnchorPoint + box.Position, position.Z);
        set
        {
            position = value;
            if (box != null)
                box.Position = new Vector2(value.X, value.Y) - box.AnchorPoint;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            rotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            scale = value;
            MarkMoved();
        }
    }

    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(rotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Matrix4x4 WorldMatrix
    {
        get
        {
            if (isWorldMatrixStale)
            {
                worldMatrix = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation)
                    * Matrix4x4.CreateTranslation(LocalPosition);
                if (Parent != null)
                    worldMatrix *= Parent.WorldMatrix;
                isWorldMatrixStale = false;
            }
            return worldMatrix;
        }
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent == null ? value : Parent.FromWorld(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? rotation : Parent.Rotation * rotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The direction in which the node faces: its own z axis in world coordinates.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 WorldAngles
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    public Vector3 WorldScale
    {
        get => Parent == null ? scale : Parent.WorldScale * scale;
        set
        {
            var parentScale = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(
                Divide(value.X, parentScale.X), Divide(value.Y, parentScale.Y), Divide(value.Z, parentScale.Z));

            static float Divide(float a, float b) => b == 0 ? 0 : a / b;
        }
    }

    /// <summary>Rotates the node by angles in degrees, around its own axes or those of the world.</summary>
    public void Rotate(Vector3 angles, bool aboutWorldAxes = false)
    {
        var turn = Angles.ToRotation(angles);
        if (aboutWorldAxes)
            Rotation = turn * Rotation;
        else
            LocalRotation = rotation * turn;
        // Without this, rounding errors would distort a node that rotates for hours.
        rotation = Quaternion.Normalize(rotation);
    }

    /// <summary>Converts a point from world coordinates to the node's own coordinates.</summary>
    public Vector3 FromWorld(Vector3 point)
    {
        var matrix = WorldMatrix;
        // A z scale of 0, which some views have, can't be inverted. Views are flat, so any other z scale gives the same result.
        if (matrix is { M31: 0, M32: 0, M33: 0 })
            matrix.M33 = 1;
        return Matrix4x4.Invert(matrix, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;
    }

    /// <summary>The position, rotation, and scale of a node in the world, and the size of its rectangle if it has one.</summary>
    readonly record struct WorldPlacement(Vector3 Position, Quaternion Rotation, Vector3 Scale, Vector2 Size);

    WorldPlacement GetWorldPlacement() => new(Position, Rotation, WorldScale, box?.Size ?? default);

    void SetWorldPlacement(in WorldPlacement placement)
    {
        box?.Resize(placement.Size);
        Rotation = placement.Rotation;
        WorldScale = placement.Scale;
        Position = placement.Position;
    }

    internal void MarkMoved()
    {
        if (isWorldMatrixStale) return;

        isWorldMatrixStale = true;
        foreach (var child in children)
            child.MarkMoved();
    }

    /// <summary>
    /// Marks everything that depends on the size of the node's rectangle as outdated. Must be called when that size has changed,
    /// because everything that is anchored to the rectangle moves or stretches with it.
    /// </summary>
    internal void MarkResized()
    {
        isWorldMatrixStale = true;
        InvalidateLayout();
        foreach (var child in children)
        {
            if (child.box is { IsStretched: true })
                child.MarkResized();
            else
                child.MarkMoved();
        }
    }
}
