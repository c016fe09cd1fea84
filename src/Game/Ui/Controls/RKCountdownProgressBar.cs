namespace Verdanova.Game;

/// <summary>
/// A progress bar that fills up between two dates. While the game is paused, the bar stops and both dates are postponed.
/// </summary>
public sealed partial class RKCountdownProgressBar : RKProgressBar
{
    public DateTime startDate, targetDate;
    public bool shouldRefresh = true;

    DateTime lastFrame = Time.Now;

    /// <summary>Sets the start and end of the countdown, in local time.</summary>
    public void setStartDateAndTargetDate(DateTime inputStart, DateTime inputTarget)
    {
        (startDate, targetDate) = (inputStart, inputTarget);
        Show(Time.Now); // OnFrame doesn't do this while the game is paused
    }

    protected override void OnFrame()
    {
        var now = Time.Now;
        if (QVGame.Current.paused)
        {
            startDate += now - lastFrame;
            targetDate += now - lastFrame;
        }
        else if (shouldRefresh)
        {
            Show(now);
            shouldRefresh = now <= targetDate;
        }
        lastFrame = now;
    }

    void Show(DateTime now)
    {
        var whole = targetDate - startDate;
        setProgress(whole > TimeSpan.Zero ? (float)((now - startDate) / whole) : 1);
    }
}
