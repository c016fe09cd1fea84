using System.Numerics;

namespace Verdanova.Game;

public static class Extensions_Vector3
{
    /// <summary>
    /// Returns the point that is <paramref name="rangeDistance"/> away from a target, on the line through this point and the
    /// target. If this point is closer to the target than half of that distance, returns the target itself.
    /// </summary>
    public static Vector3 PointWithinRange(this Vector3 self, Vector3 target, float rangeDistance)
    {
        var offset = target - self;
        var distance = offset.Length();
        var step = distance - rangeDistance; // negative if this point is too close, and has to move away from the target
        return self + (MathF.Abs(step) < distance ? offset * (step / distance) : offset);
    }
}
