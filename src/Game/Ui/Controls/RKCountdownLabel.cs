namespace Verdanova.Game;

/// <summary>
/// A text with the time that is left until a date. The countdown stops while the game is paused, unless
/// <see cref="shouldWorkWhenPaused"/> is set.
/// </summary>
public sealed partial class RKCountdownLabel : Label
{
    public string baseText = "@time";
    public DateTime targetDate = Time.Now;
    public RKDurationStringStyle style = RKDurationStringStyle.Abbreviated;
    public bool shouldRefresh = true;

    /// <summary>
    /// Whether the countdown continues while the game is paused. Used for offers and events, which take place in real time.
    /// </summary>
    public bool shouldWorkWhenPaused;

    DateTime lastRefresh = Time.UtcNow;
    string? textBeforePause;

    public void setBaseTextAndTargetDateWithStyle(string inputBaseText, DateTime inputTargetDate, RKDurationStringStyle inputStyle)
    {
        (Text, Size, BestFit, BestFitMin, BestFitMax) = ("", 300, true, 0, 300);
        (Color, Alignment) = (QVConstants.QVColorBlueGlow, Alignment.MiddleCenter);
        UIKit.setLabelFont(this, "Montserrat-Light");
        (baseText, targetDate, style, shouldRefresh) = (inputBaseText, inputTargetDate, inputStyle, true);
        (lastRefresh, textBeforePause) = (Time.UtcNow, null);
        StopCoroutine(nameof(RefreshText));
        Repeat(RefreshText, 0, 1);
    }

    public void RefreshText()
    {
        var elapsed = Time.UtcNow - lastRefresh;
        lastRefresh += elapsed;
        if (!shouldWorkWhenPaused && QVGame.Current.paused)
        {
            targetDate += elapsed; // the remaining time stays the same
            textBeforePause ??= Text;
            Text = QVLocalization.stringForKey("Game Paused");
            return;
        }
        if (textBeforePause != null) Text = textBeforePause;
        textBeforePause = null;
        if (!shouldRefresh) return;
        Text = baseText.Replace("@time", formatCountdown());
        if (targetDate.TimeIntervalSinceNow() < 0) shouldRefresh = false;
    }

    public string formatCountdown()
    {
        var seconds = (int)Math.Round(targetDate.TimeIntervalSinceNow());
        if (seconds > 0) return RKConstants.stringWithDurationAndStyle(seconds, style).Replace("  ", " ");
        shouldRefresh = false;
        return RKConstants.stringWithDurationAndStyle(0, style);
    }
}
