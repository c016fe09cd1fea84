using System.Diagnostics;

namespace Verdanova.Engine;

/// <summary>Where every clock of the game comes from; tests put their own in its place.</summary>
public abstract class Clock
{
    public abstract DateTime UtcNow { get; }

    /// <summary>Never goes back, whatever happens to the date.</summary>
    public abstract TimeSpan Monotonic { get; }

    public virtual TimeZoneInfo Zone => TimeZoneInfo.Local;
}

public sealed class SystemClock : Clock
{
    public override DateTime UtcNow => DateTime.UtcNow;
    public override TimeSpan Monotonic => Stopwatch.GetElapsedTime(0);
}

public static class Time
{
    /// <summary>The game advances in steps of this many seconds, however fast the display is.</summary>
    public const float Step = 1f / 60;

    public static Clock Clock { get; set; } = new SystemClock();

    public static DateTime UtcNow => Clock.UtcNow;
    public static DateTime Now => TimeZoneInfo.ConvertTimeFromUtc(Clock.UtcNow, Clock.Zone).AsLocal();
    public static TimeSpan Monotonic => Clock.Monotonic;

    /// <summary>Steps since the start.</summary>
    public static int Frame { get; internal set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static double SinceStart => Frame / 60.0;

    static DateTime AsLocal(this DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Local);
}
