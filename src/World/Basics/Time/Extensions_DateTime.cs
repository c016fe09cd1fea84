namespace Verdanova.World;

public static class Extensions_DateTime
{
    /// <summary>Returns the number of seconds from another date to this one. Negative if this date is the earlier one.</summary>
    public static double TimeIntervalSinceDate(this DateTime date, DateTime other) => (date - other).TotalSeconds;

    /// <summary>
    /// Returns the number of seconds until this date. Negative if the date has passed. Dates in UTC are compared with the UTC
    /// time, and all others with the local time.
    /// </summary>
    public static double TimeIntervalSinceNow(this DateTime date)
    {
        var now = date.Kind == DateTimeKind.Utc ? Time.UtcNow : Time.Now;
        return date.TimeIntervalSinceDate(now);
    }

    /// <summary>
    /// Returns the number of seconds until an end date, or 0 if it has passed. Also returns 0 if more than
    /// <paramref name="longest"/> seconds are left, because the end date was then set while the clock was ahead.
    /// </summary>
    public static double TimeLeft(this DateTime end, double longest)
    {
        var secondsLeft = end.TimeIntervalSinceNow();
        var isPlausible = secondsLeft > 0 && secondsLeft <= longest;
        return isPlausible ? secondsLeft : 0;
    }
}
