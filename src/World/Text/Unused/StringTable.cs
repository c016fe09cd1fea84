namespace Verdanova.World;

/// <summary>A class for each language, told apart by its name: <c>QVLocalizationGerman.localizedStrings()</c> is in German.</summary>
public abstract class StringTable<TLanguage> where TLanguage : StringTable<TLanguage>
{
    /// <summary>A copy that belongs to the caller.</summary>
    public static Dictionary<string, string> localizedStrings() =>
        new(QVLocalization.localizedStringList(typeof(TLanguage).Name["QVLocalization".Length..]));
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
