namespace Verdanova.World;

/// <summary>Texts that are shown as they are written, in English; Eastern marks get room behind them.</summary>
public static class Localization
{
    static readonly (string Mark, string Spaced)[] marks =
        [("、", "、 "), ("，", ", "), ("。", "。 "), ("！", "! "), ("？", "? "), ("ー", "ー ")];

    public static string stringForKey(string key, params ReadOnlySpan<string?> values) =>
        marks.Aggregate(QVLocalization.Fill(key, values), static (text, mark) => text.Replace(mark.Mark, mark.Spaced));
}
