using System.Globalization;
using System.Text.RegularExpressions;

namespace Verdanova.Game;

/// <summary>A text with a number that runs from one value to another.</summary>
public sealed partial class RKCountingLabel : Label
{
    public bool shouldRefresh;
    public double startingValue, finalValue, currentValue;

    /// <summary>In seconds.</summary>
    public double duration;

    /// <summary>Between letters, while it counts and afterwards.</summary>
    public double spacing;

    /// <summary>Where it says "&amp;value" the number stands.</summary>
    public string baseText = "";

    bool hasCounted;

    public void beginCountingWithDuration(double inputDuration) => (duration, shouldRefresh) = (inputDuration, true);

    /// <summary>Counts from the number that is shown now to another amount of money, given in thousands.</summary>
    public void newMoneyValue(double value)
    {
        (duration, spacing) = (0.5, 30);
        startingValue = currentValue = hasCounted ? currentValue : LeadingNumber();
        finalValue = value * QVConstants.QVCurrencyModifier;
        baseText = QVConstants.Credits(Notice.Count);
        shouldRefresh = true;
    }

    protected override void OnFrame()
    {
        if (!shouldRefresh) return;
        var next = currentValue + (finalValue - startingValue) * Time.Step / duration;
        currentValue = (finalValue > startingValue ? next < finalValue : next > finalValue) ? next : finalValue;
        hasCounted = true;
        // What is shown has single precision; beyond that there is nothing to wait for.
        var shown = (float)currentValue;
        shouldRefresh = shown != (float)finalValue;
        Text = baseText.Replace(Notice.Count, Numbers.Format(shown));
        LetterSpacing = (float)spacing;
    }

    /// <summary>Money is shown in whole numbers: what stands between the figures only groups them.</summary>
    double LeadingNumber()
    {
        var number = string.Concat(Number().Match(Text).Value.Where(static sign => sign == '-' || char.IsAsciiDigit(sign)));
        return double.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>Figures with whatever stands between them in any of the game's languages.</summary>
    [GeneratedRegex(@"^\s*-?[\d\s.,’']*")]
    private static partial Regex Number();
}
