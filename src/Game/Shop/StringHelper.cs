using System.Globalization;

namespace Verdanova.Game;

public static class StringHelper
{
    /// <summary>What is longer than the maximum is cut off there, and three dots say so.</summary>
    public static string Ellipsisize(string text, int maximum) => text.Length > maximum ? text[..maximum].Trim() + "..." : text;

    /// <summary>As prices are written where the player's machine is at home, whatever currency the shop counts in.</summary>
    public static string Price(decimal amount) => amount.ToString("C", PriceCulture);

    /// <summary>Some machines don't say, or are in no country.</summary>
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
