using System.Numerics;

namespace Verdanova.Engine;

/// <summary>Hides what the views below it show outside of its own; touches do not reach them there either.</summary>
public abstract class Clip : Component
{
    /// <summary>Whether the views below can be seen at a point of the screen, as far as this clip is concerned.</summary>
    public bool Shows(Vector2 screenPoint)
    {
        var local = Node.FromWorld(new Vector3(screenPoint, 0));
        var rect = Node.Box.Rect;
        var point = new Vector2(local.X - rect.X, local.Y - rect.Y);
        return point.X >= 0 && point.Y >= 0 && point.X < rect.Width && point.Y < rect.Height && Covers(point);
    }

    /// <summary>Whether a point of the rectangle, from its lower left corner, is inside the shape.</summary>
    protected virtual bool Covers(Vector2 point) => true;
}

/// <summary>Clips the views below to the rectangle of this one.</summary>
public sealed class ClipRect : Clip;

/// <summary>Clips the views below to the shape of this object's own <see cref="Image"/>.</summary>
public sealed class ClipShape : Clip
{
    /// <summary>Draw the image itself too.</summary>
    public bool ShowsImage { get; set; } = true;
}
