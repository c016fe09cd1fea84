namespace Verdanova.World;

// Formats amounts for the player.
public static partial class QVConstants
{
    public static string QVFormatCurrency(double x) => Credits(x * QVCurrencyModifier);

    public static string QVFormatCurrencyWithPlus(double x) =>
        Plus(x) + Credits(Numbers.Round((float)x * (float)QVCurrencyModifier));

    public static string QVFormatPopulation(double x) => Numbers.Format(x);

    public static string QVFormatOrvexPoints(double x) => QVLocalization.stringForKey("%@ OP", Numbers.Format(x));

    /// <summary>Returns the name of the premium points, in the singular if there is only one.</summary>
    public static string PointsWord(int count) => QVLocalization.stringForKey(count == 1 ? "Orvex Point" : "Orvex Points");

    public static string QVAddPlusIfNecessary(double x, int digits = 0) => Plus(x) + Numbers.Format(x, digits);

    /// <summary>
    /// Adds the name of the currency to an amount. They are only separated by a space if the name is in a script with uppercase
    /// letters.
    /// </summary>
    public static string Credits(string amount)
    {
        var unit = QVLocalization.stringForKey("credits");
        return amount + (char.IsUpper(unit[0]) || char.IsLower(unit[0]) ? " " : "") + unit;
    }

    static string Credits(double amount) => Credits(Numbers.Format(amount));

    static string Plus(double x) => x < 0 ? "" : "+";
}
