using System.Diagnostics;

namespace Verdanova.Engine;

/// <summary>
/// A source of the current time. All code gets the time from <see cref="Time"/>, so that tests can replace the clock.
/// </summary>
public abstract class Clock
{
    public abstract DateTime UtcNow { get; }

    /// <summary>The time since an arbitrary starting point. It never goes backward, even if the system date is changed.</summary>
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
    /// <summary>The duration of a tick, in seconds. Ticks don't depend on the refresh rate of the display.</summary>
    public const float Step = 1f / 60;

    public static Clock Clock { get; set; } = new SystemClock();

    public static DateTime UtcNow => Clock.UtcNow;
    public static DateTime Now => TimeZoneInfo.ConvertTimeFromUtc(Clock.UtcNow, Clock.Zone).AsLocal();
    public static TimeSpan Monotonic => Clock.Monotonic;

    /// <summary>The number of ticks since the start of the game.</summary>
    public static int Frame { get; internal set; }

    /// <summary>The game time since the start, in seconds.</summary>
    public static double SinceStart => Frame / 60.0;

    static DateTime AsLocal(this DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Local);
}
