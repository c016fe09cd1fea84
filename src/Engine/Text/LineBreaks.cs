using System.Buffers;

namespace Verdanova.Engine;

/// <summary>Determines where text can be broken into lines.</summary>
static class LineBreaks
{
    // Characters that must not start a line, such as closing brackets and quotes, punctuation, units such as "%", and small kana.
    // This applies even after a space, because French puts a space before some punctuation marks, as in "oui !".
    static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "!%),.:;?]}»’”…‰℃°¢·–—↑↓" +
        "、。〃々〉》」』】〕〗〙〛〜〞〟〻ゝゞヽヾ・ー゛゜" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ" +
        "！％），．：；？］｝～｠｡｣､･ｧｨｩｪｫｬｭｮｯｰﾞﾟ￠");

    // Characters that must not end a line: opening brackets and quotes, currency signs, and "#".
    static readonly SearchValues<char> neverLast = SearchValues.Create("([{«‘“$£¥€#〈《「『【〔〖〘〚〝（［｛＄￡￥＃｟｢");

    // Characters that prevent a line break on either side, such as the non-breaking space.
    static readonly SearchValues<char> nonBreaking = SearchValues.Create("\u00A0\u2007\u2011\u202F\u2060\uFEFF\u200D");

    const char ZeroWidthSpace = '\u200B';

    /// <summary>The length of the longest unit that stays with its number: "кредитов", which is Russian for "credits".</summary>
    const int MaxUnitLength = 8;

    /// <summary>Returns whether the text can be broken before the character at an index.</summary>
    public static bool CanBreakBefore(string text, int index)
    {
        if (index == 0) return false;

        var previous = text[index - 1];
        var next = text[index];

        // Spaces stay at the end of a line. The next line starts with the word after them.
        if (next == ' ') return false;
        if (nonBreaking.Contains(previous) || nonBreaking.Contains(next)) return false;
        if (previous == ' ') return StartsWord(text, index) && !IsSpaceNonBreaking(text, index - 1);

        // Without a space, text can only be broken beside Chinese or Japanese characters, or after hyphens and zero-width spaces.
        if (MustStayTogether(text, index)) return false;
        if (previous == ZeroWidthSpace || IsIdeograph(previous) || IsIdeograph(next)) return true;
        return IsAfterHyphen(text, index);
    }

    /// <summary>
    /// Returns whether a character belongs to a script that doesn't use spaces, such as Chinese or Japanese, or is an emoji.
    /// Korean characters don't count, because Korean uses spaces and its words must not be broken.
    /// </summary>
    public static bool IsIdeograph(char c) =>
        c is >= '\u2E80' and < '\uAC00'
            || c is >= '\uF900' and < '\uFB00'
            || c is >= '\uFE30' and < '\uFE50'
            || c is >= '\uFF00' and < '\uFFE0'
            || char.IsSurrogate(c);

    /// <summary>
    /// Returns whether a character must stay on the same line as the previous one, even if both are Chinese or Japanese.
    /// </summary>
    static bool MustStayTogether(string text, int index)
    {
        var previous = text[index - 1];
        var next = text[index];
        if (neverFirst.Contains(next) || neverLast.Contains(previous)) return true;

        // A number stays with its counter word, such as "個" in "5個".
        if (char.IsAsciiDigit(previous) && IsIdeograph(next)) return true;

        // The words for "hours". If "4時間" (4 hours) were broken in the middle, the first line would end with "4時" (4 o'clock).
        return text.AsSpan(index - 1, 2) is "時間" or "小時" or "小时";
    }

    /// <summary>
    /// Returns whether a character follows the hyphen of a compound word. A minus sign doesn't count, because it must stay with
    /// its number.
    /// </summary>
    static bool IsAfterHyphen(string text, int index)
    {
        var isHyphen = text[index - 1] is '-' or '–' or '—';
        var isInsideWord = index > 1 && char.IsLetterOrDigit(text[index - 2]) && char.IsLetter(text[index]);
        return isHyphen && isInsideWord;
    }

    /// <summary>
    /// Returns whether the character after a space starts a new word. For example, ".5" is a new word, but "..." belongs to the
    /// previous one.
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

        // French puts a space after an opening quote.
        if (previous == '«') return true;

        // A space between the digits of a number, as in "273 000", or between a number and its unit.
        if (char.IsAsciiDigit(previous)) return char.IsAsciiDigit(next) || StartsWithUnit(text.AsSpan(space + 1));

        // A space between two quantities, as in "4h 2m". Before it is a number with a unit, and after it is another number.
        if (!char.IsAsciiDigit(next)) return false;

        var beforeLetters = space - 1;
        while (beforeLetters > 0 && char.IsLetter(text[beforeLetters]))
            beforeLetters--;
        return char.IsAsciiDigit(text[beforeLetters]);
    }

    /// <summary>Returns whether the text starts with something that could be a unit: an ideograph or a short word.</summary>
    static bool StartsWithUnit(ReadOnlySpan<char> text)
    {
        if (IsIdeograph(text[0])) return true;

        var length = 0;
        while (length < text.Length && char.IsLetter(text[length]))
            length++;
        return length is > 0 and <= MaxUnitLength;
    }
}
