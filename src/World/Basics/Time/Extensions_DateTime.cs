namespace Verdanova.World;

public static class Extensions_DateTime
{
    /// <summary>In seconds, negative for a date before the other one.</summary>
    public static double TimeIntervalSinceDate(this DateTime date, DateTime other) => (date - other).TotalSeconds;

    /// <summary>In seconds, negative for the past. Dates in UTC are compared with UTC, all others with local time.</summary>
    public static double TimeIntervalSinceNow(this DateTime date) =>
        date.TimeIntervalSinceDate(date.Kind == DateTimeKind.Utc ? Time.UtcNow : Time.Now);

    /// <summary>
    /// In seconds, 0 for what has ended. What ends later than it can last was begun while the clock was ahead: it is over, too.
    /// </summary>
    public static double TimeLeft(this DateTime end, double longest) =>
        end.TimeIntervalSinceNow() is > 0 and var left && left <= longest ? left : 0;
}
