using System.Numerics;

namespace Verdanova.Game;

public static class Extensions_Vector3
{
    /// <summary>The point on the way to a far target from which it is in range. From one that is too near it leads away.</summary>
    public static Vector3 PointWithinRange(this Vector3 self, Vector3 target, float rangeDistance)
    {
        var offset = target - self;
        var distance = offset.Length();
        var length = distance - rangeDistance;
        return self + (distance > MathF.Abs(length) ? offset * (length / distance) : offset);
    }
}
