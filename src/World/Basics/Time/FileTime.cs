namespace Verdanova.World;

/// <summary>Moments as saved records keep them: steps of 100 ns since the year 1601, in UTC.</summary>
public static class FileTime
{
    public static long Of(DateTime date) => Utc(date).ToFileTimeUtc();

    public static DateTime ToUtc(long fileTime) => DateTime.FromFileTimeUtc(fileTime);

    public static DateTime ToLocal(long fileTime) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(ToUtc(fileTime), Time.Clock.Zone), DateTimeKind.Local);

    /// <summary>Never fails, also not for a local time that a change of the time zone has made impossible.</summary>
    static DateTime Utc(DateTime date) => date.Kind == DateTimeKind.Utc
        ? date
        : DateTime.SpecifyKind(date - Time.Clock.Zone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified)), DateTimeKind.Utc);
}
