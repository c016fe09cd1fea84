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

    // Characters that no line may be broken beside, such as the non-breaking space.
    static readonly SearchValues<char> nonBreaking = SearchValues.Create("\u00A0\u2007\u2011\u202F\u2060\uFEFF\u200D");

    const char ZeroWidthSpace = '\u200B';

    /// <summary>The length of "кредитов" (Russian for "credits"), the longest unit that stays with its number.</summary>
    const int MaxUnitLength = 8;

    /// <summary>Returns whether a line may start with the character at an index.</summary>
    public static bool CanBreakBefore(string text, int index)
    {
        if (index == 0) return false;
        var previous = text[index - 1];
        var next = text[index];

        // Spaces stay at the end of a line, and the next line starts with the word after them.
        if (next == ' ') return false;
        if (nonBreaking.Contains(previous) || nonBreaking.Contains(next)) return false;
        if (previous == ' ') return StartsWord(text, index) && !IsSpaceNonBreaking(text, index - 1);

        // Without a space, a text can only be broken beside Chinese or Japanese characters, and after hyphens.
        if (MustStayTogether(text, index)) return false;
        if (previous == ZeroWidthSpace || IsIdeograph(previous) || IsIdeograph(next)) return true;
        return IsAfterHyphen(text, index);
    }

    /// <summary>
    /// Returns whether a character belongs to a script without spaces, such as Chinese or Japanese, or is an emoji. Korean
    /// doesn't count: it has spaces, and its words must not be broken.
    /// </summary>
    public static bool IsIdeograph(char c) =>
        c is >= '\u2E80' and < '\uAC00'
        || c is >= '\uF900' and < '\uFB00'
        || c is >= '\uFE30' and < '\uFE50'
        || c is >= '\uFF00' and < '\uFFE0'
        || char.IsSurrogate(c);

    /// <summary>Returns whether a character must be on the same line as the one before it, even if both are Chinese.</summary>
    static bool MustStayTogether(string text, int index)
    {
        var previous = text[index - 1];
        var next = text[index];
        if (neverFirst.Contains(next) || neverLast.Contains(previous)) return true;

        // A number stays with the word that says what is counted, as in "5個".
        if (char.IsAsciiDigit(previous) && IsIdeograph(next)) return true;

        // The words for "hours". A break in the middle of "4時間" (4 hours) would leave "4時" (4 o'clock) on the first line.
        return text.AsSpan(index - 1, 2) is "時間" or "小時" or "小时";
    }

    /// <summary>
    /// Returns whether a character comes after the hyphen of a compound word. A minus sign doesn't count, as it stays with its
    /// number.
    /// </summary>
    static bool IsAfterHyphen(string text, int index)
    {
        var isHyphen = text[index - 1] is '-' or '–' or '—';
        var isInsideWord = index > 1 && char.IsLetterOrDigit(text[index - 2]) && char.IsLetter(text[index]);
        return isHyphen && isInsideWord;
    }

    /// <summary>
    /// Returns whether the character after a space starts a new word. ".5" is a word, but "..." belongs to the word before it.
    /// </summary>
    static bool StartsWord(string text, int index)
    {
        if (!neverFirst.Contains(text[index])) return true;
        var isDecimalPoint = text[index] is '.' or ',';
        return isDecimalPoint && index + 1 < text.Length && char.IsAsciiDigit(text[index + 1]);
    }

    /// <summary>Returns whether the words before and after a space must stay on the same line.</summary>
    static bool IsSpaceNonBreaking(string text, int space)
    {
        if (space == 0) return false;
        var previous = text[space - 1];
        var next = text[space + 1];

        // French has a space after opening quotes.
        if (previous == '«') return true;

        // The space in "273 000", or between a number and its unit.
        if (char.IsAsciiDigit(previous)) return char.IsAsciiDigit(next) || StartsWithUnit(text.AsSpan(space + 1));

        // The space in "4h 2m", which comes after a digit with a unit and before another digit.
        if (!char.IsAsciiDigit(next)) return false;
        var beforeLetters = space - 1;
        while (beforeLetters > 0 && char.IsLetter(text[beforeLetters]))
            beforeLetters--;
        return char.IsAsciiDigit(text[beforeLetters]);
    }

    /// <summary>Returns whether a text may start with a unit: an ideograph or a short word.</summary>
    static bool StartsWithUnit(ReadOnlySpan<char> text)
    {
        if (IsIdeograph(text[0])) return true;
        var length = 0;
        while (length < text.Length && char.IsLetter(text[length]))
            length++;
        return length is > 0 and <= MaxUnitLength;
    }
}
