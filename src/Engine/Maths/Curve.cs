namespace Verdanova.Engine;

/// <summary>
/// A smooth curve through a series of points, which have to be given from left to right. The curve doesn't overshoot the points.
/// It is flat before the first point and after the last one.
/// </summary>
public sealed class Curve
{
    readonly (float X, float Y)[] points;
    readonly float[] slopes;

    public Curve(params (float X, float Y)[] points)
    {
        if (points.Length == 0) throw new ArgumentException("A curve needs at least one point.");

        for (var i = 1; i < points.Length; i++)
        {
            var isSorted = points[i].X > points[i - 1].X;
            if (!isSorted) throw new ArgumentException("The points of a curve must be sorted from left to right.");
        }
        this.points = points;
        slopes = new float[points.Length];
        // The slope at a point is the harmonic mean of the slopes on both sides, or 0 if the point is a peak or a valley. This
        // prevents the curve from overshooting.
        for (var i = 1; i < points.Length - 1; i++)
        {
            if (Rise(i - 1) * Rise(i) is var product and > 0)
                slopes[i] = 2 * product / (Rise(i - 1) + Rise(i));
        }
    }

    /// <summary>Converts linear progress from 0 to 1 into progress that starts and ends slowly.</summary>
    public static float SmoothStep(float fraction) => fraction * fraction * (3 - 2 * fraction);

    public float At(float x)
    {
        if (!(x > points[0].X)) return points[0].Y;

        var right = 1;
        while (right < points.Length && points[right].X < x)
            right++;
        if (right == points.Length) return points[^1].Y;

        var a = points[right - 1];
        var b = points[right];
        var width = b.X - a.X;
        var t = (x - a.X) / width;
        var bend = (1 - t) * slopes[right - 1] - t * slopes[right];
        return a.Y + (b.Y - a.Y) * t * t * (3 - 2 * t) + t * (1 - t) * width * bend;
    }

    float Rise(int i) => (points[i + 1].Y - points[i].Y) / (points[i + 1].X - points[i].X);
}
