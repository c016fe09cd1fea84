namespace Verdanova.Game;

/// <summary>
/// A progress bar that fills up between two dates. While the game is paused, the bar stops and both dates are postponed.
/// </summary>
public sealed partial class RKCountdownProgressBar : RKProgressBar
{
    /// <summary>The start and end of the countdown, in UTC.</summary>
    public DateTime startDate, targetDate;

    /// <summary>Whether the bar still grows. Set to false when the time is up.</summary>
    public bool shouldRefresh = true;

    DateTime lastFrame = Time.UtcNow;

    /// <summary>Sets the start and end of the countdown.</summary>
    public void setStartDateAndTargetDate(DateTime inputStart, DateTime inputTarget)
    {
        startDate = inputStart.ToCountdownTime();
        targetDate = inputTarget.ToCountdownTime();
        UpdateProgress(Time.UtcNow); // OnFrame doesn't do this while the game is paused
    }

    protected override void OnFrame()
    {
        var now = Time.UtcNow;
        if (QVGame.Current.paused)
        {
            var elapsed = now - lastFrame;
            startDate += elapsed;
            targetDate += elapsed;
        }
        else if (shouldRefresh)
        {
            UpdateProgress(now);
            shouldRefresh = now <= targetDate;
        }

        lastFrame = now;
    }

    void UpdateProgress(DateTime now)
    {
        var duration = targetDate - startDate;
        var elapsed = now - startDate;
        setProgress(duration > TimeSpan.Zero ? (float)(elapsed / duration) : 1);
    }
}
