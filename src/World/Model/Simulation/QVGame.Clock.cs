namespace Verdanova.World;

// Measures how much time has passed since the last step, and decides whether the world stands still.
public sealed partial class QVGame
{
    /// <summary>
    /// The longest time that a step can cover: ten years, in seconds. A longer one can only come from a corrupt date, and could
    /// overflow the number of increments at high speed.
    /// </summary>
    const double LongestAbsence = 315_360_000;

    /// <summary>If there was no step for this many seconds, the game was closed or the machine asleep.</summary>
    const double ShortestAbsence = 60;

    /// <summary>The time of the last step on a monotonic clock, which ignores changes to the system time.</summary>
    Stamp lastStep = Stamp.Now;

    /// <summary>Whether the support screen is open. All worlds stand still in the meantime.</summary>
    public static bool IsSupportOpen { get; set; }

    /// <summary>
    /// Whether the world stands still: the player has paused it, the support screen is open, or its limited-time event is over.
    /// </summary>
    public bool paused
    {
        get => isPaused || IsSupportOpen || IsEventOver;
        set
        {
            var isResuming = isPaused && !value;
            if (isResuming) SetLastStepToNow(); // so that the next step doesn't cover the pause
            isPaused = value;
            Ashgrove.Log($"Toggled Pause: {value}");
            saveGame(false);
        }
    }

    /// <summary>Whether this is the world of a limited-time event that isn't active.</summary>
    bool IsEventOver => isLTE && limitedTimeEvent?.IsActive(false) != true;

    /// <summary>Starts the world's clock, after the player has made all choices for a new game.</summary>
    public void Start()
    {
        if (hasStarted || planetName == "") return; // the blank placeholder world never runs

        hasStarted = true;
        lastIncrement = Time.UtcNow;
        lastStep = Stamp.Now;
        Track("planet.progress", new() { ["action"] = "open_planet" });
    }

    /// <summary>
    /// The number of seconds since the last step. The monotonic clock is needed if the system time was set back.
    /// </summary>
    double SecondsSinceLastStep
    {
        get
        {
            var seconds = Math.Max((Time.UtcNow - lastIncrement).TotalSeconds, lastStep.Age);
            return Math.Min(seconds, LongestAbsence);
        }
    }

    /// <summary>Resets the speed to normal after an absence, so that the absence isn't multiplied by it.</summary>
    public void SlowDownAfterAbsence()
    {
        if (speedMultiplier <= 1 || SecondsSinceLastStep <= ShortestAbsence) return;

        speedMultiplier = 1;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSpeedChanged);
    }

    /// <summary>
    /// Corrects the time since the last step in a save from when the system clock was ahead. The time of the last step can then
    /// be years in the future, so the time since the world was saved is used instead. If that covers half of the gap or more, the
    /// clock has probably been set ahead again, and nothing is corrected.
    /// </summary>
    void CorrectTimeSinceLastStep()
    {
        var absence = Time.UtcNow - lastSavedDate;
        var gap = lastIncrement - lastSavedDate;
        if (absence > TimeSpan.Zero && absence < gap / 2) lastStep = Stamp.Ago(absence);
    }

    /// <summary>
    /// Sets the time of the last step to now. If the system clock was set back, the world keeps its own, later time.
    /// </summary>
    void SetLastStepToNow()
    {
        var now = Time.UtcNow;
        var worldTime = lastIncrement.AddSeconds(lastStep.Age);
        lastIncrement = worldTime > now ? worldTime : now;
        lastStep = Stamp.Now;
    }
}
