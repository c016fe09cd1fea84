using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Where the object is: x to the right, y up, z away from the viewer; angles in degrees, turned about z, then x, then y.
/// On a canvas one world unit is one pixel of the screen, counted from its lower left corner.
/// </summary>
public sealed partial class Node
{
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 toWorld;
    // Set on a whole subtree at once: when an object is fresh, all its parents are.
    bool stale = true;
    Box? box;

    /// <summary>The rectangle of an object on a canvas.</summary>
    public Box Box => box ?? throw new InvalidOperationException($"'{Name}' has no rectangle.");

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

    /// <summary>Relative to the parent; for an object on a canvas, its pivot relative to the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => box == null ? position : new Vector3(box.AnchorPoint + box.Position, position.Z);
        set
        {
            position = value;
            if (box != null) box.Position = new Vector2(value.X, value.Y) - box.AnchorPoint;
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
        get => Angles.Of(rotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            if (stale)
            {
                toWorld = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(LocalPosition);
                if (Parent != null) toWorld *= Parent.ToWorld;
                stale = false;
            }
            return toWorld;
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.FromWorld(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? rotation : Parent.Rotation * rotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The way the object looks: along its own z.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 WorldAngles
    {
        get => Angles.Of(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    public Vector3 WorldScale
    {
        get => Parent == null ? scale : Parent.WorldScale * scale;
        set
        {
            var above = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(value.X, above.X), Ratio(value.Y, above.Y), Ratio(value.Z, above.Z));

            static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
        }
    }

    /// <summary>Turns the object by angles about its own axes or about those of the world.</summary>
    public void Turn(Vector3 angles, bool aboutWorldAxes = false)
    {
        var turn = Angles.ToRotation(angles);
        if (aboutWorldAxes) Rotation = turn * Rotation;
        else LocalRotation = rotation * turn;
        rotation = Quaternion.Normalize(rotation); // what turns for hours would get out of shape
    }

    /// <summary>A point of the world as this object sees it.</summary>
    public Vector3 FromWorld(Vector3 point)
    {
        var matrix = ToWorld;
        if (matrix is { M31: 0, M32: 0, M33: 0 }) matrix.M33 = 1; // views have no depth, and some are scaled to none
        return Matrix4x4.Invert(matrix, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;
    }

    internal void MarkMoved()
    {
        if (stale) return;
        stale = true;
        foreach (var child in children) child.MarkMoved();
    }

    /// <summary>The rectangle has another size: whatever is anchored in it moves or stretches along.</summary>
    internal void MarkResized()
    {
        stale = true;
        MarkLayout();
        foreach (var child in children)
            if (child.box is { IsStretched: true }) child.MarkResized();
            else child.MarkMoved();
    }
}
