namespace Verdanova.World;

public static partial class Epoch
{
    public static float MinutesElapsed(long targetTimestamp) => SecondsElapsed(targetTimestamp, true) / 60;
    public static float HoursElapsed(long targetTimestamp) => MinutesElapsed(targetTimestamp) / 60;
    public static float DaysElapsed(long targetTimestamp) => HoursElapsed(targetTimestamp) / 24;

    /// <summary>Whether the device's clock is less than so many seconds off.</summary>
    public static bool IsValid(long margin)
    {
        Validate();
        return (float)Math.Abs(offsetFromServerTimestamp) < margin;
    }
}
