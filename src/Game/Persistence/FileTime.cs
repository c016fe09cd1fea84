namespace Verdanova.Game;

/// <summary>Moments as saved records keep them: steps of 100 ns since the year 1601, in UTC.</summary>
public static class FileTime
{
    public static long Of(DateTime date) => Utc(date).ToFileTimeUtc();

    public static DateTime ToUtc(long fileTime) => DateTime.FromFileTimeUtc(fileTime);

    static DateTime Utc(DateTime date) => date.Kind == DateTimeKind.Utc
        ? date
        : TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(date, DateTimeKind.Unspecified), Time.Clock.Zone);
}
