using System.Buffers;

namespace Verdanova.Engine;

/// <summary>Where a line of text may end and the next begin.</summary>
static class LineBreaks
{
    // Nothing that closes, ends or prolongs what stands before it begins a line, also not after a space, as the French put one.
    static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "!%),.:;?]}»’”…‰℃°¢·–—↑↓" +
        "、。〃々〉》」』】〕〗〙〛〜〞〟〻ゝゞヽヾ・ー゛゜" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ" +
        "！％），．：；？］｝～｠｡｣､･ｧｨｩｪｫｬｭｮｯｰﾞﾟ￠");

    // Nothing that opens or announces what follows ends one.
    static readonly SearchValues<char> neverLast = SearchValues.Create("([{«‘“$£¥€#〈《「『【〔〖〘〚〝（［｛＄￡￥＃｟｢");

    static readonly SearchValues<char> glue = SearchValues.Create("\u00A0\u2007\u2011\u202F\u2060\uFEFF\u200D");

    /// <summary>Whether the character at an index may stand at the beginning of a line.</summary>
    public static bool Allowed(string text, int index)
    {
        if (index == 0) return false;
        var (last, first) = (text[index - 1], text[index]);
        if (first == ' ' || glue.Contains(last) || glue.Contains(first)) return false;
        if (last == ' ') return IsWord(text, index) && !IsBound(text, index);
        if (neverFirst.Contains(first) || neverLast.Contains(last)) return false;
        if (char.IsAsciiDigit(last) && IsIdeograph(first)) return false; // it says what is counted
        if (text.AsSpan(index - 1, 2) is "時間" or "小時" or "小时") return false; // "4時間" are hours, "4時" would be a time of day
        if (last == '\u200B' || IsIdeograph(last) || IsIdeograph(first)) return true;
        // A compound may be parted behind its hyphen, but a minus stays with its number.
        return last is '-' or '–' or '—' && char.IsLetter(first) && index > 1 && char.IsLetterOrDigit(text[index - 2]);
    }

    /// <summary>Something begins here that doesn't belong to what stands before the space; ".5" does, "..." doesn't.</summary>
    static bool IsWord(string text, int index) =>
        !neverFirst.Contains(text[index]) || text[index] is '.' or ',' && index + 1 < text.Length && char.IsAsciiDigit(text[index + 1]);

    /// <summary>A space that doesn't part: inside « quotation marks », between the groups of 273 000, before its unit, and in "4h 2m".</summary>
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

    /// <summary>Any word as short as "кредитов".</summary>
    static bool IsUnit(ReadOnlySpan<char> text)
    {
        if (IsIdeograph(text[0])) return true;
        var length = 0;
        while (length < text.Length && char.IsLetter(text[length])) length++;
        return length is > 0 and <= 8;
    }

    /// <summary>Characters that are written without spaces; Korean has them, and keeps its words whole.</summary>
    public static bool IsIdeograph(char c) => c is >= '\u2E80' and < '\uAC00' or >= '\uF900' and < '\uFB00' or >= '\uFE30' and < '\uFE50' or >= '\uFF00' and < '\uFFE0'
        || char.IsSurrogate(c);
}
