using System.Globalization;
using System.Text.RegularExpressions;

namespace Verdanova.Game;

/// <summary>A text with a number that counts from one value to another.</summary>
public sealed partial class RKCountingLabel : Label
{
    /// <summary>Whether the number is counting.</summary>
    public bool shouldRefresh;
    public double startingValue, finalValue, currentValue;

    /// <summary>In seconds.</summary>
    public double duration;

    /// <summary>The letter spacing that the text gets when it starts to count.</summary>
    public double spacing;

    /// <summary>The text, in which "&amp;value" is replaced with the number.</summary>
    public string baseText = "";

    bool hasCounted;

    public void beginCountingWithDuration(double inputDuration)
    {
        duration = inputDuration;
        shouldRefresh = true;
    }

    /// <summary>
    /// Counts from the amount of money that is currently shown to a new one, which is given in thousands of credits.
    /// </summary>
    public void newMoneyValue(double value)
    {
        if (!hasCounted)
            currentValue = ParseLeadingNumber(Text);
        startingValue = currentValue;
        finalValue = value * QVConstants.QVCurrencyModifier;
        baseText = QVConstants.AddCurrencyName(Notice.NumberPlaceholder);
        spacing = 30;
        beginCountingWithDuration(0.5);
    }

    protected override void OnFrame()
    {
        if (!shouldRefresh) return;

        var next = currentValue + (finalValue - startingValue) * Time.Step / duration;
        var isCountingUp = finalValue > startingValue;
        var isBeforeEnd = isCountingUp ? next < finalValue : next > finalValue;
        currentValue = isBeforeEnd ? next : finalValue;
        hasCounted = true;

        shouldRefresh = currentValue != finalValue;
        Text = baseText.Replace(Notice.NumberPlaceholder, Numbers.Format(currentValue));
        LetterSpacing = (float)spacing;
    }

    /// <summary>
    /// Returns the number at the start of a text, or 0 if there is none. Money is shown in whole numbers, so anything between the
    /// digits only groups them.
    /// </summary>
    static double ParseLeadingNumber(string text)
    {
        var match = LeadingNumber().Match(text).Value;
        var number = string.Concat(match.Where(static character => character == '-' || char.IsAsciiDigit(character)));
        return double.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>
    /// Matches a number at the start of a text, including the characters that group its digits in the game's languages.
    /// </summary>
    [GeneratedRegex(@"^\s*-?[\d\s.,’']*")]
    private static partial Regex LeadingNumber();
}
