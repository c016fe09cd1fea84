using System.Collections;
using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Provides the time for everything that depends on real time. The device's clock is corrected as soon as the
/// <see cref="WebServer"/> has sent its time. Without a server, the device's clock is used as it is.
/// </summary>
public static partial class Epoch
{
    static bool wasAsked;

    /// <summary>How far the server's clock is ahead of the device's, in seconds. Negative if it is behind.</summary>
    public static long offsetFromServerTimestamp { get; internal set; }

    /// <summary>Asks the server for its time. The correction applies from the frame in which the answer arrives.</summary>
    public static void Validate()
    {
        wasAsked = true;
        if (WebServer.IsKnown) GlobalCoroutines.Start(Ask());
    }

    /// <summary>Returns the number of seconds since the start of 1970 in UTC.</summary>
    /// <param name="validated">Whether to correct the device's clock.</param>
    /// <param name="revalidate">Whether to ask the server again. The answer only affects later calls.</param>
    public static long Timestamp(bool validated, bool revalidate)
    {
        var device = (long)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        return validated ? device + Offset(revalidate) : device;
    }

    public static DateTime UtcNow(bool revalidate) => Time.UtcNow.AddSeconds(Offset(revalidate));
    public static DateTime Now(bool revalidate) => Time.Now.AddSeconds(Offset(revalidate));

    /// <summary>
    /// Returns the current local date, such as "2030-01-02". It identifies the day for everything that happens once a day.
    /// </summary>
    public static string CurrentDateString() => Now(false).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns the number of seconds until a timestamp. Despite the method's name, the result is negative if the time has passed.
    /// </summary>
    public static long SecondsElapsed(long targetTimestamp, bool validated) => targetTimestamp - Timestamp(validated, false);

    /// <summary>
    /// Returns the correction of the device's clock, in seconds. The first call also asks the server for its time.
    /// </summary>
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
            _ = DateTimeOffset.FromUnixTimeSeconds(timestamp); // throws an exception if this is no valid date
            offsetFromServerTimestamp = timestamp - Timestamp(false, false);
            Ashgrove.Log($"VALIDATED EPOCH: {offsetFromServerTimestamp} second difference");
        }
        catch (Exception)
        {
            Ashgrove.Log("EPOCH: Could not download");
        }
    }
}
