using System.Collections;
using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Provides the time for everything that depends on real time. The device's clock is corrected as soon as the
/// <see cref="WebServer"/> has sent its time. Without a server, the device's clock is used as it is.
/// </summary>
public static partial class Epoch
{
    /// <summary>The lowest timestamp that counts as a valid answer of the server.</summary>
    const long MinimumTimestamp = 1;

    /// <summary>The timestamp of the last date that the game can represent.</summary>
    static readonly long maximumTimestamp = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>Whether the server has been asked for its time since the game started.</summary>
    static bool wasServerAsked;

    /// <summary>How far the server's clock is ahead of the device's, in seconds. Negative if it is behind.</summary>
    public static long offsetFromServerTimestamp { get; internal set; }

    /// <summary>Asks the server for its time. The correction applies from the frame in which the answer arrives.</summary>
    public static void Validate()
    {
        wasServerAsked = true;
        if (WebServer.IsKnown)
            GlobalCoroutines.Start(RequestServerTime());
    }

    /// <summary>Returns the number of seconds since the start of 1970 in UTC.</summary>
    /// <param name="validated">Whether to correct the device's clock.</param>
    /// <param name="revalidate">Whether to ask the server again. The answer only affects later calls.</param>
    public static long Timestamp(bool validated, bool revalidate)
    {
        var deviceTimestamp = (long)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        return validated ? deviceTimestamp + GetOffset(revalidate) : deviceTimestamp;
    }

    public static DateTime UtcNow(bool revalidate) => Time.UtcNow.AddSeconds(GetOffset(revalidate));
    public static DateTime Now(bool revalidate) => Time.Now.AddSeconds(GetOffset(revalidate));

    /// <summary>
    /// Returns the current local date, such as "2030-01-02". It identifies the day for everything that happens once a day.
    /// </summary>
    public static string CurrentDateString() => Now(revalidate: false).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns the number of seconds until a timestamp. Despite the method's name, the result is negative if the time has passed.
    /// </summary>
    public static long SecondsElapsed(long targetTimestamp, bool validated) =>
        targetTimestamp - Timestamp(validated, revalidate: false);

    /// <summary>
    /// Returns the correction of the device's clock, in seconds. The first call also asks the server for its time.
    /// </summary>
    static long GetOffset(bool revalidate)
    {
        if (revalidate || !wasServerAsked)
            Validate();
        return offsetFromServerTimestamp;
    }

    static IEnumerator RequestServerTime()
    {
        if (!Device.IsOnline)
        {
            Ashgrove.Log("EPOCH: No internet");
            yield break;
        }

        var request = WebServer.Get("/AppSupport/timestamp.php");
        yield return request;
        UpdateOffset(request.Result);
    }

    /// <summary>Corrects the device's clock. An answer that isn't a valid timestamp is only logged.</summary>
    /// <param name="answer">The server's timestamp, or null if there was no answer.</param>
    static void UpdateOffset(string? answer)
    {
        if (ParseTimestamp(answer) is not { } serverTimestamp)
        {
            Ashgrove.Log("EPOCH: Could not download");
            return;
        }
        if (serverTimestamp < MinimumTimestamp)
        {
            Ashgrove.Log($"EPOCH: Value Error ({serverTimestamp})");
            return;
        }

        offsetFromServerTimestamp = serverTimestamp - Timestamp(validated: false, revalidate: false);
        Ashgrove.Log($"VALIDATED EPOCH: {offsetFromServerTimestamp} second difference");
    }

    /// <summary>
    /// Returns the number in the server's answer. Null if there was no answer, or if it isn't a number or too large for a date.
    /// </summary>
    static long? ParseTimestamp(string? answer)
    {
        if (answer == null) return null;

        try
        {
            var timestamp = answer.longValue();
            return timestamp <= maximumTimestamp ? timestamp : null;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return null;
        }
    }
}
