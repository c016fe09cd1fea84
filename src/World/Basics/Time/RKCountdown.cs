namespace Verdanova.World;

/// <summary>
/// Counts steps of the world, of two seconds each, and acts when there have been enough: at most once in a call, however many
/// steps it is told of.
/// </summary>
public class RKCountdown
{
    public int repeatMax = 7200;

    /// <summary>Seconds.</summary>
    public int timeInterval;
    public bool hasFired;
    public bool repeats;
    public bool shouldCatchUp = true;
    public bool shouldStop = true;
    public int iterationThreshold;
    public int iterations;

    public RKCountdown() { }

    public RKCountdown(int timeInterval, Action action, bool repeats)
    {
        (this.timeInterval, this.repeats, targetAction) = (timeInterval, repeats, action);
        iterationThreshold = timeInterval / QVConstants.QVGameIncrementTimeInterval;
    }

    /// <summary>Not saved: after loading, the owner sets it again.</summary>
    public Action targetAction { get; set; } = static () => Log.Debug("Empty Countdown fired");

    /// <summary>Below 0 when it is late.</summary>
    internal int SecondsToFire => (iterationThreshold - iterations) * QVConstants.QVGameIncrementTimeInterval;

    public virtual void startCountdown()
    {
        shouldStop = hasFired = false;
        iterations = 0;
    }

    public void stopCountdown() => shouldStop = true;

    public void incrementWithCount(int iterationCount)
    {
        if (shouldStop) return;
        iterations += iterationCount;
        if (iterations >= iterationThreshold) fire();
    }

    public void fire()
    {
        if (shouldStop) return;
        hasFired = true;
        targetAction();
        if (repeats) startCountdown();
        else shouldStop = true;
    }

    /// <summary>By the local clock, if the world goes on at its usual speed.</summary>
    public DateTime nextFireDate() => Time.Now.AddSeconds(SecondsToFire);

    /// <summary>Seconds; a distance, also when that date has passed.</summary>
    public int timeIntervalToNextFireDate() => Math.Abs(SecondsToFire);

    public double SecondsLeft() => Math.Abs(SecondsToFire);

    public bool isActive() => !shouldStop && timeIntervalToNextFireDate() >= 1;

    /// <summary>From 0 to 1 while it runs.</summary>
    public float PercentComplete() => iterationThreshold > 0 ? (float)iterations / iterationThreshold : 1;
}
