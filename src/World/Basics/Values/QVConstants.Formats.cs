namespace Verdanova.World;

// Formats amounts for the player.
public static partial class QVConstants
{
    /// <param name="x">An amount of money, in thousands of credits.</param>
    public static string QVFormatCurrency(double x) => AddCurrencyName(Numbers.Format(x * QVCurrencyModifier));

    /// <inheritdoc cref="QVFormatCurrency"/>
    public static string QVFormatCurrencyWithPlus(double x) => GetPlus(x) + QVFormatCurrency(x);

    public static string QVFormatPopulation(double x) => Numbers.Format(x);

    public static string QVFormatOrvexPoints(double x) => QVLocalization.stringForKey("%@ OP", Numbers.Format(x));

    /// <summary>Returns the name of the premium points, in the singular if there is only one.</summary>
    public static string PointsWord(int count) => QVLocalization.stringForKey(count == 1 ? "Orvex Point" : "Orvex Points");

    public static string QVAddPlusIfNecessary(double x, int digits = 0) => GetPlus(x) + Numbers.Format(x, digits);

    /// <summary>
    /// Adds the name of the currency to an amount. They are only separated by a space if the name is in a script with uppercase
    /// letters.
    /// </summary>
    public static string AddCurrencyName(string amount)
    {
        var currency = QVLocalization.stringForKey("credits");
        var hasUppercaseLetters = char.IsUpper(currency[0]) || char.IsLower(currency[0]);
        return hasUppercaseLetters ? $"{amount} {currency}" : amount + currency;
    }

    /// <summary>Returns the plus sign of a number. Empty for a negative number, which has a minus sign.</summary>
    static string GetPlus(double number) => number < 0 ? "" : "+";
}
