namespace Verdanova.World;

/// <summary>
/// Converts dates to and from the format of saved records: the number of 100-nanosecond intervals since the start of 1601 in UTC.
/// </summary>
public static class FileTime
{
    public static long FromDate(DateTime date) => ConvertToUtc(date).ToFileTimeUtc();

    public static DateTime ToUtc(long fileTime) => DateTime.FromFileTimeUtc(fileTime);

    public static DateTime ToLocal(long fileTime)
    {
        var localTime = TimeZoneInfo.ConvertTimeFromUtc(ToUtc(fileTime), Time.Clock.Zone);
        return DateTime.SpecifyKind(localTime, DateTimeKind.Local);
    }

    /// <summary>
    /// Converts a date to UTC. Never fails, not even for a local time that was skipped when the clocks were set forward.
    /// </summary>
    static DateTime ConvertToUtc(DateTime date)
    {
        if (date.Kind == DateTimeKind.Utc) return date;

        // A date of no specific kind is read as a time in the zone of the game's clock, which isn't always that of the system.
        var timeInZone = DateTime.SpecifyKind(date, DateTimeKind.Unspecified);
        var offset = Time.Clock.Zone.GetUtcOffset(timeInZone);
        return DateTime.SpecifyKind(date - offset, DateTimeKind.Utc);
    }
}
