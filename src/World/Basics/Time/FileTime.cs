namespace Verdanova.World;

/// <summary>
/// Converts dates to and from the format of saved records: the number of 100-nanosecond intervals since the start of 1601 in UTC.
/// </summary>
public static class FileTime
{
    public static long Of(DateTime date) => Utc(date).ToFileTimeUtc();

    public static DateTime ToUtc(long fileTime) => DateTime.FromFileTimeUtc(fileTime);

    public static DateTime ToLocal(long fileTime) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(ToUtc(fileTime), Time.Clock.Zone), DateTimeKind.Local);

    /// <summary>
    /// Converts a date to UTC. Never fails, not even for a local time that was skipped when the clocks were set forward.
    /// </summary>
    static DateTime Utc(DateTime date) => date.Kind == DateTimeKind.Utc
        ? date
        : DateTime.SpecifyKind(date - Time.Clock.Zone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified)), DateTimeKind.Utc);
}
