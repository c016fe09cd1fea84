namespace Verdanova.World;

public static partial class Epoch
{
    public static float MinutesElapsed(long targetTimestamp) => SecondsElapsed(targetTimestamp, validated: true) / 60;
    public static float HoursElapsed(long targetTimestamp) => MinutesElapsed(targetTimestamp) / 60;
    public static float DaysElapsed(long targetTimestamp) => HoursElapsed(targetTimestamp) / 24;

    /// <summary>
    /// Returns whether the device's clock was off by less than <paramref name="margin"/> seconds when the server last answered.
    /// Also asks the server again, but doesn't wait for its answer.
    /// </summary>
    public static bool IsValid(long margin)
    {
        Validate();
        return (float)Math.Abs(offsetFromServerTimestamp) < margin;
    }
}
