using System.Globalization;

namespace Verdanova.Engine;

/// <summary>
/// The game computes, stores and compares without any country's habits; only what the player reads is written in a language,
/// which is then named.
/// </summary>
public static class Culture
{
    /// <summary>The first line of every program, tool and test run.</summary>
    public static void UseInvariant() =>
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture =
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;

    /// <summary>The language of a BCP 47 tag, with its script where there are several: "pt-BR" is "pt", "zh-TW" is "zh-Hant".</summary>
    public static string LanguageOf(string tag)
    {
        try
        {
            var culture = CultureInfo.GetCultureInfo(tag);
            while (!culture.IsNeutralCulture && culture.Name != "") culture = culture.Parent;
            return culture.Name switch { "" => "en", "zh" => "zh-Hans", var name => name };
        }
        catch (CultureNotFoundException)
        {
            return "en";
        }
    }
}
