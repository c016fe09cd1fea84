namespace Verdanova.Game;

/// <summary>Fills between two dates, which wait while the world does.</summary>
public sealed partial class RKCountdownProgressBar : RKProgressBar
{
    public DateTime startDate, targetDate;
    public bool shouldRefresh = true;

    DateTime lastFrame = Time.Now;

    /// <summary>In local time, the start first.</summary>
    public void setStartDateAndTargetDate(DateTime inputStart, DateTime inputTarget)
    {
        (startDate, targetDate) = (inputStart, inputTarget);
        Show(Time.Now); // the world may be paused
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
