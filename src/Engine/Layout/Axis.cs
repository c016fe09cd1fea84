using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The two axes of the screen.</summary>
public enum Axis { Horizontal, Vertical }

static class AxisExtensions
{
    /// <summary>Returns the x value of a vector for the horizontal axis, and the y value for the vertical one.</summary>
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    /// <summary>Returns a copy of a vector that has another value along one axis.</summary>
    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Horizontal ? new Vector2(value, vector.Y) : new Vector2(vector.X, value);
}
