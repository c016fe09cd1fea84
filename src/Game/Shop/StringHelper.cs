using System.Globalization;

namespace Verdanova.Game;

public static class StringHelper
{
    /// <summary>What is longer than the maximum is cut off there, and three dots say so.</summary>
    public static string Ellipsisize(string text, int maximum) => text.Length > maximum ? text[..maximum].Trim() + "..." : text;

    /// <summary>As prices are written where the player's machine is at home. What currency the shop counts in is not asked.</summary>
    public static string Price(decimal amount) =>
        amount.ToString("C", CultureInfo.CreateSpecificCulture(Device.Platform.Language));
}
