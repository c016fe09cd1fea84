namespace Verdanova.World;

/// <summary>
/// Runs an action after a certain number of increments of the world. An increment takes two seconds. If a single call reports
/// many increments, the action still runs only once.
/// </summary>
public partial class RKCountdown
{
    public int repeatMax = 7200;

    /// <summary>In seconds.</summary>
    public int timeInterval;
    public bool hasFired;
    public bool repeats;
    public bool shouldCatchUp = true;

    /// <summary>Whether the countdown isn't running.</summary>
    public bool shouldStop = true;

    /// <summary>The number of increments after which the action runs.</summary>
    public int iterationThreshold;

    /// <summary>The number of increments since the countdown was started.</summary>
    public int iterations;

    public RKCountdown() { }

    public RKCountdown(int timeInterval, Action action, bool repeats)
    {
        this.timeInterval = timeInterval;
        this.repeats = repeats;
        targetAction = action;
        iterationThreshold = timeInterval / QVConstants.QVGameIncrementTimeInterval;
    }

    /// <summary>The action to run. It isn't saved, so the owner has to set it again after loading.</summary>
    public Action targetAction { get; set; } = static () => Log.Debug("Empty Countdown fired");

    /// <summary>The number of seconds until the action runs. Negative if it is overdue.</summary>
    internal int SecondsToFire => (iterationThreshold - iterations) * QVConstants.QVGameIncrementTimeInterval;

    /// <summary>Returns a copy of the countdown that runs another action.</summary>
    internal RKCountdown Copy(Action action)
    {
        var copy = (RKCountdown)MemberwiseClone();
        copy.targetAction = action;
        return copy;
    }

    public virtual void startCountdown()
    {
        shouldStop = false;
        hasFired = false;
        iterations = 0;
    }

    public void stopCountdown() => shouldStop = true;

    public void incrementWithCount(int iterationCount)
    {
        if (shouldStop) return;

        iterations += iterationCount;
        if (iterations >= iterationThreshold)
            fire();
    }

    public void fire()
    {
        if (shouldStop) return;

        hasFired = true;
        targetAction();
        if (repeats)
            startCountdown();
        else
            shouldStop = true;
    }

    /// <summary>Returns the local time at which the countdown will end if the world runs at normal speed.</summary>
    public DateTime nextFireDate() => Time.Now.AddSeconds(SecondsToFire);

    /// <summary>
    /// Returns the number of seconds between now and the end of the countdown. Positive even if the countdown is overdue.
    /// </summary>
    public int timeIntervalToNextFireDate() => Math.Abs(SecondsToFire);

    public double SecondsLeft() => Math.Abs(SecondsToFire);

    public bool isActive() => !shouldStop && timeIntervalToNextFireDate() >= 1;

    /// <summary>Returns the progress of the countdown, which is between 0 and 1 while it runs.</summary>
    public float GetProgress() => iterationThreshold > 0 ? (float)iterations / iterationThreshold : 1;
}
