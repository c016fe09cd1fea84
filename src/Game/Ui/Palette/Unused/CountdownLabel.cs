namespace Verdanova.Game;

/// <summary>A text with the time that is left until a date.</summary>
public sealed class CountdownLabel : Label
{
    /// <summary>The text, in which "@time" is replaced with the remaining time.</summary>
    public string baseText = "@time";
    public DateTime targetDate = Time.Now;
    public DurationStringStyle style = DurationStringStyle.Abbreviated;
    public bool shouldRefresh = true;

    /// <summary>Whether the countdown is paused. The remaining time then stays the same.</summary>
    public bool isPaused;

    DateTime lastFrame = Time.Now;
    int? shownSeconds;

    int SecondsLeft => (int)Math.Round((targetDate - Time.Now).TotalSeconds);

    public void Init(float seconds)
    {
        var theme = Palette.instance;
        Text = "";
        Size = 100;
        Font = theme.fontStyle;
        Color = theme.fontColor;
        Alignment = Alignment.MiddleCenter;
        this.SetToBestFit();
        targetDate = Time.Now.AddSeconds(seconds);
        shouldRefresh = true;
        shownSeconds = null;
    }

    public string FormatCountdown()
    {
        if (SecondsLeft <= 0)
            shouldRefresh = false;
        return PaletteExtensions.StringDurationAndStyle(SecondsLeft, style).Replace("  ", " ");
    }

    public void stopCountdown() => shouldRefresh = false;

    protected override void OnFrame()
    {
        var elapsed = Time.Now - lastFrame;
        lastFrame += elapsed;
        if (isPaused)
        {
            targetDate += elapsed;
        }
        else if (shouldRefresh && shownSeconds != SecondsLeft)
        {
            shownSeconds = SecondsLeft;
            Text = baseText.Replace("@time", FormatCountdown());
        }
    }
}
