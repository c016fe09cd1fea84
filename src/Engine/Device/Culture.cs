using System.Globalization;

namespace Verdanova.Engine;

/// <summary>
/// Makes the program independent of the regional settings of the system. Calculations, saved data, and comparisons use the
/// invariant culture. Only text for the player is formatted for a language, which has to be specified explicitly.
/// </summary>
public static class Culture
{
    /// <summary>
    /// Makes the invariant culture the default on all threads. Every program, tool, and test run has to call this method first.
    /// </summary>
    public static void UseInvariant() =>
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture =
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;

    /// <summary>
    /// Returns the language of a BCP 47 tag without the country, but with the script if the language has several: "pt" for
    /// "pt-BR", and "zh-Hant" for "zh-TW". Returns "en" if the tag is empty or invalid.
    /// </summary>
    public static string LanguageOf(string tag)
    {
        try
        {
            var culture = CultureInfo.GetCultureInfo(tag);
            while (!culture.IsNeutralCulture && culture.Name != "")
                culture = culture.Parent;
            return culture.Name switch { "" => "en", "zh" => "zh-Hans", var name => name };
        }
        catch (CultureNotFoundException)
        {
            return "en";
        }
    }
}
