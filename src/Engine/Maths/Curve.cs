namespace Verdanova.Engine;

/// <summary>
/// A smooth curve through a series of points, which have to be given from left to right. The curve doesn't overshoot the points.
/// It is flat before the first point and after the last one.
/// </summary>
public sealed class Curve
{
    readonly (float X, float Y)[] points;

    /// <summary>The slope of the curve at each point.</summary>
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
        slopes = CalculateSlopes();
    }

    /// <summary>Converts linear progress from 0 to 1 into progress that starts and ends slowly.</summary>
    public static float SmoothStep(float fraction) => fraction * fraction * (3 - 2 * fraction);

    /// <summary>Returns the height of the curve at a position.</summary>
    public float At(float x)
    {
        var isAfterFirstPoint = x > points[0].X; // false if x is NaN
        if (!isAfterFirstPoint) return points[0].Y;

        var next = 1;
        while (next < points.Length && points[next].X < x)
            next++;
        var isAfterLastPoint = next == points.Length;
        if (isAfterLastPoint) return points[^1].Y;

        // Cubic Hermite interpolation: a smooth step from one point to the next, which is bent to have the right slopes there.
        var start = points[next - 1];
        var end = points[next];
        var width = end.X - start.X;
        var fraction = (x - start.X) / width;
        var step = (end.Y - start.Y) * fraction * fraction * (3 - 2 * fraction);
        var slopeDifference = (1 - fraction) * slopes[next - 1] - fraction * slopes[next];
        var bend = fraction * (1 - fraction) * width * slopeDifference;
        return start.Y + step + bend;
    }

    /// <summary>
    /// Returns the slope of the curve at each point. This is the harmonic mean of the slopes of the straight lines on both sides,
    /// which prevents the curve from overshooting. The curve is flat at both ends, and where a point is a peak or a valley.
    /// </summary>
    float[] CalculateSlopes()
    {
        var result = new float[points.Length];
        for (var i = 1; i < points.Length - 1; i++)
        {
            var slopeBefore = GetSlopeAfter(i - 1);
            var slopeAfter = GetSlopeAfter(i);
            var product = slopeBefore * slopeAfter;
            var isPeakOrValley = product <= 0;
            if (!isPeakOrValley)
                result[i] = 2 * product / (slopeBefore + slopeAfter);
        }
        return result;
    }

    /// <summary>Returns the slope of the straight line from a point to the next one.</summary>
    float GetSlopeAfter(int point)
    {
        var start = points[point];
        var end = points[point + 1];
        return (end.Y - start.Y) / (end.X - start.X);
    }
}
