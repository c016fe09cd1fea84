namespace Verdanova.World;

// Measures how much time has passed since the last step and decides whether the world is paused.
public sealed partial class QVGame
{
    /// <summary>
    /// The maximum time that a step can cover, in seconds: ten years. Longer times can come only from a corrupt date and could
    /// overflow the number of increments at high speed.
    /// </summary>
    const double LongestAbsence = 315_360_000;

    /// <summary>
    /// If more than this many seconds have passed since the last step, the game was closed or the machine was asleep.
    /// </summary>
    const double ShortestAbsence = 60;

    /// <summary>The time of the last step on a monotonic clock, which ignores changes to the system time.</summary>
    Stamp lastStep = Stamp.Now;

    /// <summary>Whether the support screen is open. While it is, all worlds are paused.</summary>
    public static bool IsSupportOpen { get; set; }

    /// <summary>
    /// Whether the world is paused by the player, by the support screen, or because its limited-time event isn't active.
    /// </summary>
    public bool paused
    {
        get => isPaused || IsSupportOpen || IsEventOver;
        set
        {
            var isResuming = isPaused && !value;
            if (isResuming)
                SetLastStepToNow(); // so that the next step doesn't cover the pause
            isPaused = value;
            Ashgrove.Log($"Toggled Pause: {value}");
            SaveChange();
        }
    }

    /// <summary>Whether this is the world of a limited-time event that isn't active.</summary>
    bool IsEventOver => isLTE && limitedTimeEvent?.IsActive(false) != true;

    /// <summary>Starts the world's clock after the player has made all choices for a new game.</summary>
    public void Start()
    {
        if (hasStarted || planetName == "") return; // the blank placeholder world never runs

        hasStarted = true;
        lastIncrement = Time.UtcNow;
        lastStep = Stamp.Now;
        Track("planet.progress", new() { ["action"] = "open_planet" });
    }

    /// <summary>
    /// The number of seconds since the last step, up to ten years. Uses the monotonic clock if the system clock was set back.
    /// </summary>
    double SecondsSinceLastStep
    {
        get
        {
            var seconds = Math.Max((Time.UtcNow - lastIncrement).TotalSeconds, lastStep.Age);
            return Math.Min(seconds, LongestAbsence);
        }
    }

    /// <summary>The game speed, or 1 for a paused world, because that is the speed at which it will continue.</summary>
    public double SpeedWhileRunning => Math.Max(1, speedMultiplier);

    /// <summary>
    /// How long the player has played in this world, in increments. The time away doesn't count, because a world also advances
    /// on a computer that the player has only left alone.
    /// </summary>
    public long IncrementsPlayed => increments - incrementsAway;

    /// <summary>
    /// Resets the game speed to normal after an absence. Otherwise, the time away would be multiplied by the speed.
    /// </summary>
    public void SlowDownAfterAbsence()
    {
        if (speedMultiplier <= 1 || SecondsSinceLastStep <= ShortestAbsence) return;

        speedMultiplier = 1;
    }

    /// <summary>
    /// Uses the time since the last save if the last step seems to be in the future, because the system clock was ahead.
    /// </summary>
    void CorrectTimeSinceLastStep()
    {
        var absence = Time.UtcNow - lastSavedDate;
        var gap = lastIncrement - lastSavedDate;
        // If the absence is at least half of the gap, the clock is probably ahead again, and there is nothing to correct.
        if (absence > TimeSpan.Zero && absence < gap / 2)
            lastStep = Stamp.Ago(absence);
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
