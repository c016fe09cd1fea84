namespace Verdanova.World;

/// <summary>
/// Runs code that advances a copy of a world, and must not affect anything else. Meanwhile, the services that connect a world
/// with the player, the screens, and the disk do nothing.
/// </summary>
public static class Sandbox
{
    /// <summary>Whether the current thread is running code in the sandbox.</summary>
    [field: ThreadStatic]
    public static bool IsActive { get; private set; }

    /// <summary>
    /// Runs a function, and returns its result. Meanwhile, the clock stands still. Afterward, the random numbers continue as if
    /// the function hadn't drawn any. Only the main thread may call this method.
    /// </summary>
    public static T Run<T>(Func<T> function)
    {
        var wasActive = IsActive;
        var clock = Time.Clock;
        var randomState = SeededRandom.Shared.State;
        IsActive = true;
        Time.Clock = new StoppedClock(clock);
        try
        {
            return function();
        }
        finally
        {
            IsActive = wasActive;
            Time.Clock = clock;
            SeededRandom.Shared.State = randomState;
        }
    }

    /// <inheritdoc cref="Run{T}"/>
    public static void Run(Action action) => Run(() =>
    {
        action();
        return true;
    });

    /// <summary>A clock that stands still, so that cached values stay valid, and reading the clock takes no time.</summary>
    sealed class StoppedClock(Clock clock) : Clock
    {
        public override DateTime UtcNow { get; } = clock.UtcNow;
        public override TimeSpan Monotonic { get; } = clock.Monotonic;
        public override TimeZoneInfo Zone => clock.Zone;
    }
}
