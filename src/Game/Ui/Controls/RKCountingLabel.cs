using System.Globalization;
using System.Text.RegularExpressions;

namespace Verdanova.Game;

/// <summary>A text with a number that counts from one value to another.</summary>
public sealed partial class RKCountingLabel : Label
{
    public bool shouldRefresh;
    public double startingValue, finalValue, currentValue;

    /// <summary>In seconds.</summary>
    public double duration;

    /// <summary>The letter spacing that the text gets when it starts to count.</summary>
    public double spacing;

    /// <summary>The text, in which "&amp;value" is replaced with the number.</summary>
    public string baseText = "";

    bool hasCounted;

    public void beginCountingWithDuration(double inputDuration) => (duration, shouldRefresh) = (inputDuration, true);

    /// <summary>
    /// Counts from the amount of money that is currently shown to a new one, which is given in thousands of credits.
    /// </summary>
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
        // The text shows the number in single precision. The count ends when the number has reached its final value at that
        // precision.
        var shown = (float)currentValue;
        shouldRefresh = shown != (float)finalValue;
        Text = baseText.Replace(Notice.Count, Numbers.Format(shown));
        LetterSpacing = (float)spacing;
    }

    /// <summary>
    /// Returns the number at the start of the text. Money is shown in whole numbers, so anything between the digits only groups
    /// them.
    /// </summary>
    double LeadingNumber()
    {
        var number = string.Concat(Number().Match(Text).Value.Where(static sign => sign == '-' || char.IsAsciiDigit(sign)));
        return double.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>
    /// Matches a number at the start of a text, including the characters that group its digits in the game's languages.
    /// </summary>
    [GeneratedRegex(@"^\s*-?[\d\s.,’']*")]
    private static partial Regex Number();
}
