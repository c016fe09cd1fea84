using System.Collections;
using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// The time for everything that runs on real time: the device's, corrected by the clock of the <see cref="WebServer"/> once it
/// has answered. Without one the device is right.
/// </summary>
public static partial class Epoch
{
    static bool wasAsked;

    /// <summary>In seconds; positive when the server is ahead.</summary>
    public static long offsetFromServerTimestamp { get; internal set; }

    /// <summary>Asks the server. Its answer counts from a later frame on.</summary>
    public static void Validate()
    {
        wasAsked = true;
        if (WebServer.IsKnown) GlobalCoroutines.Start(Ask());
    }

    /// <summary>Seconds since 1970, in UTC.</summary>
    public static long Timestamp(bool validated, bool revalidate)
    {
        var device = (long)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        return validated ? device + Offset(revalidate) : device;
    }

    public static DateTime UtcNow(bool revalidate) => Time.UtcNow.AddSeconds(Offset(revalidate));
    public static DateTime Now(bool revalidate) => Time.Now.AddSeconds(Offset(revalidate));

    /// <summary>The key of the day for what happens once a day.</summary>
    public static string CurrentDateString() => Now(false).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    // How far ahead a moment lies; negative when it has passed.
    public static long SecondsElapsed(long targetTimestamp, bool validated) => targetTimestamp - Timestamp(validated, false);

    /// <summary>The first one who wants to know makes the clock ask.</summary>
    static long Offset(bool revalidate)
    {
        if (revalidate || !wasAsked) Validate();
        return offsetFromServerTimestamp;
    }

    static IEnumerator Ask()
    {
        if (!Device.IsOnline)
        {
            Ashgrove.Log("EPOCH: No internet");
            yield break;
        }
        var answer = WebServer.Get("/AppSupport/timestamp.php");
        yield return answer;
        Take(answer.Result);
    }

    static void Take(string? answer)
    {
        try
        {
            var timestamp = (answer ?? throw new IOException("There was no answer.")).longValue();
            if (timestamp < 1)
            {
                Ashgrove.Log($"EPOCH: Value Error ({timestamp})");
                return;
            }
            _ = DateTimeOffset.FromUnixTimeSeconds(timestamp); // fails where no date is
            offsetFromServerTimestamp = timestamp - Timestamp(false, false);
            Ashgrove.Log($"VALIDATED EPOCH: {offsetFromServerTimestamp} second difference");
        }
        catch (Exception)
        {
            Ashgrove.Log("EPOCH: Could not download");
        }
    }
}
