using System.Buffers;

namespace Verdanova.Engine;

/// <summary>The rules for where a text may be broken into lines.</summary>
static class LineBreaks
{
    // Characters that must not start a line: closing brackets and quotes, punctuation, units such as "%", small kana and so on.
    // This also applies after a space, because French has one before some of them: "oui !".
    static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "!%),.:;?]}»’”…‰℃°¢·–—↑↓" +
        "、。〃々〉》」』】〕〗〙〛〜〞〟〻ゝゞヽヾ・ー゛゜" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ" +
        "！％），．：；？］｝～｠｡｣､･ｧｨｩｪｫｬｭｮｯｰﾞﾟ￠");

    // Characters that must not end a line: opening brackets and quotes, currency signs and "#".
    static readonly SearchValues<char> neverLast = SearchValues.Create("([{«‘“$£¥€#〈《「『【〔〖〘〚〝（［｛＄￡￥＃｟｢");

    static readonly SearchValues<char> glue = SearchValues.Create("\u00A0\u2007\u2011\u202F\u2060\uFEFF\u200D");

    /// <summary>Returns whether a line may start with the character at an index.</summary>
    public static bool CanBreakBefore(string text, int index)
    {
        if (index == 0) return false;
        var (last, first) = (text[index - 1], text[index]);
        if (first == ' ' || glue.Contains(last) || glue.Contains(first)) return false;
        if (last == ' ') return IsWord(text, index) && !IsBound(text, index);
        if (neverFirst.Contains(first) || neverLast.Contains(last)) return false;
        if (char.IsAsciiDigit(last) && IsIdeograph(first)) return false; // a counter word stays with its number, as in "5個"
        if (text.AsSpan(index - 1, 2) is "時間" or "小時" or "小时") return false; // "4時間" is 4 hours, but "4時" is 4 o'clock
        if (last == '\u200B' || IsIdeograph(last) || IsIdeograph(first)) return true;
        // A compound word may be broken after its hyphen, but a minus sign stays with its number.
        return last is '-' or '–' or '—' && char.IsLetter(first) && index > 1 && char.IsLetterOrDigit(text[index - 2]);
    }

    /// <summary>
    /// Returns whether the character after a space starts a new word. ".5" is a word, but "..." belongs to the word before it.
    /// </summary>
    static bool IsWord(string text, int index) =>
        !neverFirst.Contains(text[index]) || text[index] is '.' or ',' && index + 1 < text.Length && char.IsAsciiDigit(text[index + 1]);

    /// <summary>
    /// Returns whether the space before an index must not end a line: after "«", inside 273 000, between a number and its unit,
    /// and in "4h 2m".
    /// </summary>
    static bool IsBound(string text, int index)
    {
        var end = index - 2;
        if (end < 0) return false;
        if (text[end] == '«') return true;
        if (char.IsAsciiDigit(text[end])) return char.IsAsciiDigit(text[index]) || IsUnit(text.AsSpan(index));
        if (!char.IsAsciiDigit(text[index])) return false;
        while (end > 0 && char.IsLetter(text[end])) end--;
        return char.IsAsciiDigit(text[end]);
    }

    /// <summary>
    /// Returns whether a text may start with a unit: an ideograph, or a word of at most 8 letters, which is the length of
    /// "кредитов" (Russian for "credits").
    /// </summary>
    static bool IsUnit(ReadOnlySpan<char> text)
    {
        if (IsIdeograph(text[0])) return true;
        var length = 0;
        while (length < text.Length && char.IsLetter(text[length])) length++;
        return length is > 0 and <= 8;
    }

    /// <summary>
    /// Returns whether a character belongs to a script without spaces, such as Chinese or Japanese. Korean doesn't count: it has
    /// spaces, and its words must not be broken.
    /// </summary>
    public static bool IsIdeograph(char c) => c is >= '\u2E80' and < '\uAC00' or >= '\uF900' and < '\uFB00' or >= '\uFE30' and < '\uFE50' or >= '\uFF00' and < '\uFFE0'
        || char.IsSurrogate(c);
}
