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
    /// Returns the UTC time that is as far away as this date is now. Countdowns use it so that they stay right if the time zone
    /// changes, for example when daylight saving time begins.
    /// </summary>
    public static DateTime ToCountdownTime(this DateTime date)
    {
        if (date.Kind == DateTimeKind.Utc) return date;

        var timeLeft = date - Time.Now;
        return Time.UtcNow + timeLeft;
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

    /// <summary>
    /// Returns whether today has already been counted if this is the date of the last day that was. To tell days apart, only the
    /// day of the month is compared. The date can also be tomorrow's, because the clock may have been set back over midnight.
    /// </summary>
    public static bool CountsAsToday(this DateTime date)
    {
        var today = Time.Now.Date;
        return date.Day == today.Day || date.Date == today.AddDays(1);
    }
}
