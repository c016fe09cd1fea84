namespace Verdanova.Engine;

/// <summary>
/// Calculates how many ticks are due, so that the game keeps up with real time. On a 60 Hz display, each tick is shown exactly
/// once.
/// </summary>
public struct FixedTimestep
{
    // After a hang, the game catches up by no more than this many ticks. Running all missed ticks would make it hang again.
    const double MaxCatchUpTicks = 15;

    double dueTicks;

    /// <summary>The time until the next tick, in ticks.</summary>
    public readonly double TicksUntilNext => 1 - dueTicks;

    /// <summary>
    /// Adds the time that has passed since the last call, in ticks, and returns the number of ticks that are now due.
    /// </summary>
    public int Advance(double elapsed)
    {
        dueTicks = Math.Min(dueTicks + elapsed, MaxCatchUpTicks);
        // A frame that is up to a quarter of a tick early counts as on time. At about one frame per tick, a small part of the
        // remaining difference is also dropped each time. Otherwise, irregular frame times or a refresh rate of not exactly 60 Hz
        // would sometimes cause a tick to be skipped or shown twice.
        var dueCount = (int)(dueTicks + 0.25);
        dueTicks -= dueCount;
        if (Math.Abs(elapsed - 1) < 0.25)
            dueTicks *= 0.98;
        return dueCount;
    }
}
