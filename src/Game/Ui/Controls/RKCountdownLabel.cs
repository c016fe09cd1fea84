namespace Verdanova.Game;

/// <summary>
/// A text with the time that is left until a date. The countdown stops while the game is paused, unless
/// <see cref="shouldWorkWhenPaused"/> is set.
/// </summary>
public sealed partial class RKCountdownLabel : Label
{
    /// <summary>The text, in which "@time" is replaced with the remaining time.</summary>
    public string baseText = "@time";
    public DateTime targetDate = Time.Now;
    public RKDurationStringStyle style = RKDurationStringStyle.Abbreviated;

    /// <summary>Whether the text still shows the remaining time. Set to false when the time is up.</summary>
    public bool shouldRefresh = true;

    /// <summary>
    /// Whether the countdown continues while the game is paused. Used for offers and events, which take place in real time.
    /// </summary>
    public bool shouldWorkWhenPaused;

    DateTime lastRefresh = Time.UtcNow;

    /// <summary>The text to show again after the pause. Null while the countdown is running.</summary>
    string? textBeforePause;

    /// <summary>Starts a countdown, and gives the text its normal look.</summary>
    public void setBaseTextAndTargetDateWithStyle(
        string inputBaseText, DateTime inputTargetDate, RKDurationStringStyle inputStyle)
    {
        const float MaxFontSize = 300; // practically unlimited
        Text = "";
        Size = MaxFontSize;
        BestFit = true;
        BestFitMin = 0;
        BestFitMax = MaxFontSize;
        Color = QVConstants.QVColorBlueGlow;
        Alignment = Alignment.MiddleCenter;
        UIKit.setLabelFont(this, "Montserrat-Light");

        baseText = inputBaseText;
        targetDate = inputTargetDate.ToCountdownTime();
        style = inputStyle;
        shouldRefresh = true;
        lastRefresh = Time.UtcNow;
        textBeforePause = null;
        StopCoroutine(nameof(RefreshText));
        Repeat(RefreshText, 0, 1);
    }

    /// <summary>
    /// Updates the remaining time. While the countdown is paused, postpones its end instead. Called every second.
    /// </summary>
    public void RefreshText()
    {
        var now = Time.UtcNow;
        var timeSinceLastRefresh = now - lastRefresh;
        lastRefresh = now;

        var isPaused = !shouldWorkWhenPaused && QVGame.Current.paused;
        if (isPaused)
        {
            targetDate += timeSinceLastRefresh; // the remaining time stays the same
            ShowPause();
            return;
        }

        EndPause();
        if (shouldRefresh)
            Text = baseText.Replace("@time", formatCountdown());
    }

    /// <summary>Returns the remaining time as a text. If the time is up, also ends the countdown.</summary>
    public string formatCountdown()
    {
        var seconds = (int)Math.Round(targetDate.TimeIntervalSinceNow());
        if (seconds > 0) return RKConstants.stringWithDurationAndStyle(seconds, style).Replace("  ", " ");

        shouldRefresh = false;
        return RKConstants.stringWithDurationAndStyle(0, style);
    }

    void ShowPause()
    {
        textBeforePause ??= Text;
        Text = QVLocalization.stringForKey("Game Paused");
    }

    /// <summary>Shows the text from before the pause again, unless there was no pause.</summary>
    void EndPause()
    {
        if (textBeforePause == null) return;

        Text = textBeforePause;
        textBeforePause = null;
    }
}
