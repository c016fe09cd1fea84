namespace Verdanova.World;

/// <summary>Provides texts without translating them. East Asian punctuation marks get a space after them.</summary>
public static class Localization
{
    static readonly (string Mark, string Spaced)[] marks =
        [("、", "、 "), ("，", ", "), ("。", "。 "), ("！", "! "), ("？", "? "), ("ー", "ー ")];

    public static string stringForKey(string key, params ReadOnlySpan<string?> values) =>
        marks.Aggregate(QVLocalization.Fill(key, values), static (text, mark) => text.Replace(mark.Mark, mark.Spaced));
}
