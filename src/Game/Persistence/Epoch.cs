using System.Globalization;

namespace Verdanova.Game;

/// <summary>The time for everything that runs on real time, corrected by a server's clock once one has answered.</summary>
public static class Epoch
{
    static readonly TimeSpan offsetFromServerTimestamp = TimeSpan.Zero;

    /// <summary>Asks the server again. There is none yet.</summary>
    public static void Validate() { }

    /// <summary>Seconds since 1970, in UTC.</summary>
    public static long Timestamp(bool validated, bool revalidate)
    {
        var device = (long)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        if (!validated) return device;
        if (revalidate) Validate();
        return device + (long)offsetFromServerTimestamp.TotalSeconds;
    }

    public static DateTime Now(bool revalidate)
    {
        if (revalidate) Validate();
        return Time.Now + offsetFromServerTimestamp;
    }

    public static DateTime UtcNow(bool revalidate)
    {
        if (revalidate) Validate();
        return Time.UtcNow + offsetFromServerTimestamp;
    }

    /// <summary>The key of the day for what happens once a day.</summary>
    public static string CurrentDateString() => Now(false).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
