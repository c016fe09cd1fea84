namespace Verdanova.Game;

/// <summary>A text with a number that counts from one value to another.</summary>
public sealed class CountingLabel : Label
{
    public bool shouldRefresh;
    public double startingValue, finalValue, currentValue;

    /// <summary>In seconds.</summary>
    public double duration;

    /// <summary>The text, in which "@value" is replaced with the number.</summary>
    public string baseText = "";

    double? shownNumber;

    /// <summary>Starts to count the seconds up to a duration.</summary>
    public void Init(double inputDuration, string textIn)
    {
        baseText = textIn;
        finalValue = inputDuration;
        Font = Palette.instance.fontStyle;
        shownNumber = null;
        beginCountingWithDuration(inputDuration);
    }

    public void beginCountingWithDuration(double inputDuration)
    {
        duration = inputDuration;
        shouldRefresh = true;
    }

    public void beginCounting() => shouldRefresh = true;

    protected override void OnFrame()
    {
        if (!shouldRefresh) return;

        Advance();
        var number = Math.Round(currentValue);
        if (shownNumber == number) return;

        shownNumber = number;
        Text = baseText.Replace("@value", Numbers.Format(currentValue));
    }

    /// <summary>Moves the value toward the final one, and stops the counting when it gets there.</summary>
    void Advance()
    {
        var difference = finalValue - startingValue;
        var next = duration > 0 ? (float)(currentValue + difference * Time.Step / duration) : finalValue;
        shouldRefresh = difference > 0 ? next < finalValue : difference < 0 && next > finalValue;
        currentValue = shouldRefresh ? next : finalValue;
    }
}
