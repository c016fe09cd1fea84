namespace Verdanova.World;

/// <summary>Provides texts without translating them. East Asian punctuation marks get a space after them.</summary>
public static class Localization
{
    static readonly (string Mark, string Replacement)[] punctuationMarks =
        [("、", "、 "), ("，", ", "), ("。", "。 "), ("！", "! "), ("？", "? "), ("ー", "ー ")];

    public static string stringForKey(string key, params ReadOnlySpan<string?> values)
    {
        var text = QVLocalization.Fill(key, values);
        foreach (var (mark, replacement) in punctuationMarks)
            text = text.Replace(mark, replacement);
        return text;
    }
}
