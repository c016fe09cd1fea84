using System.Numerics;

namespace Verdanova.Engine;

/// <summary>An axis of the 2D layout.</summary>
public enum Axis { Horizontal, Vertical }

static class AxisExtensions
{
    /// <summary>Returns the vector's x value for the horizontal axis, or its y value for the vertical axis.</summary>
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    /// <summary>Returns a copy of the vector with a new value along one axis.</summary>
    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Horizontal ? new Vector2(value, vector.Y) : new Vector2(vector.X, value);
}
