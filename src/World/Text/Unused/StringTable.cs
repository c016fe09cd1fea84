namespace Verdanova.World;

/// <summary>
/// Provides the texts of one language. The name of the class determines the language:
/// <c>QVLocalizationGerman.localizedStrings()</c> returns the German texts.
/// </summary>
public abstract class StringTable<TLanguage> where TLanguage : StringTable<TLanguage>
{
    /// <summary>Returns a new copy of the texts, which the caller may change.</summary>
    public static Dictionary<string, string> localizedStrings()
    {
        var language = typeof(TLanguage).Name["QVLocalization".Length..];
        return new(QVLocalization.localizedStringList(language));
    }
}

public sealed class QVLocalizationEnglish : StringTable<QVLocalizationEnglish>;
public sealed class QVLocalizationJapanese : StringTable<QVLocalizationJapanese>;
public sealed class QVLocalizationChineseSimplified : StringTable<QVLocalizationChineseSimplified>;
public sealed class QVLocalizationKorean : StringTable<QVLocalizationKorean>;
public sealed class QVLocalizationGerman : StringTable<QVLocalizationGerman>;
public sealed class QVLocalizationFrench : StringTable<QVLocalizationFrench>;
public sealed class QVLocalizationItalian : StringTable<QVLocalizationItalian>;
public sealed class QVLocalizationRussian : StringTable<QVLocalizationRussian>;
public sealed class QVLocalizationSpanish : StringTable<QVLocalizationSpanish>;
public sealed class QVLocalizationPortuguese : StringTable<QVLocalizationPortuguese>;
public sealed class QVLocalizationChineseTraditional : StringTable<QVLocalizationChineseTraditional>;
public sealed class QVLocalizationTurkish : StringTable<QVLocalizationTurkish>;
