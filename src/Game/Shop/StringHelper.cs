using System.Globalization;

namespace Verdanova.Game;

public static class StringHelper
{
    /// <summary>Cuts a text off after a maximum number of characters, and adds three dots if anything is missing.</summary>
    public static string Ellipsisize(string text, int maximum) => text.Length > maximum ? text[..maximum].Trim() + "..." : text;

    /// <summary>
    /// Formats a price as in the player's country, with its currency symbol, no matter which currency the shop uses.
    /// </summary>
    public static string Price(decimal amount) => amount.ToString("C", PriceCulture);

    /// <summary>The culture of the player's country, or that of the United States if the country is unknown.</summary>
    static CultureInfo PriceCulture
    {
        get
        {
            try
            {
                var home = CultureInfo.CreateSpecificCulture(Device.Platform.Language);
                if (home.NumberFormat.CurrencySymbol != "¤") return home;
            }
            catch (CultureNotFoundException) { }
            return CultureInfo.GetCultureInfo("en-US");
        }
    }
}
