using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>
/// Chooses the right form of Korean particles, which depends on the sound before them: 달을, but 지구를. Translations contain both
/// forms, as in "%@을(를)", because the value before the particle isn't known when they are written.
/// </summary>
static partial class KoreanParticles
{
    enum Sound { Unknown, Vowel, L, Consonant }

    public static string Resolve(string text) => Both().Replace(text, match =>
    {
        var sound = LastSound(text.AsSpan(0, match.Index).TrimEnd("'\")]」』"));
        if (sound == Sound.Unknown) return match.Value;
        var isClosed = sound == Sound.Consonant || sound == Sound.L && match.Value != "(으)로"; // 로 also follows an L, as in 서울로
        return match.Value switch
        {
            ['(', var link, ')', var particle] => isClosed ? $"{link}{particle}" : $"{particle}",
            ['와', ..] => match.Value.Substring(isClosed ? 2 : 0, 1), // the only pair with the form for vowels first
            _ => match.Value.Substring(isClosed ? 0 : 2, 1),
        };
    });

    /// <summary>
    /// Returns the last sound of a text as it is pronounced in Korean. "3" and "III" are both read as 삼. For foreign words, the
    /// last letters decide.
    /// </summary>
    static Sound LastSound(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty) return Sound.Unknown;
        if (text[^1] is >= '가' and <= '힣' and var syllable)
            return ((syllable - '가') % 28) switch { 0 => Sound.Vowel, 8 => Sound.L, _ => Sound.Consonant };
        return !char.IsLetterOrDigit(text[^1]) ? Sound.Unknown
            : EndsInL().IsMatch(text) ? Sound.L
            : EndsInConsonant().IsMatch(text) ? Sound.Consonant
            : Sound.Vowel;
    }

    [GeneratedRegex(@"을\(를\)|이\(가\)|은\(는\)|와\(과\)|\(으\)로|\(이\)라")]
    private static partial Regex Both();

    [GeneratedRegex(@"([178lLR]|[^aeiou\W]le|\b(I|VII|VIII))$")]
    private static partial Regex EndsInL();

    [GeneratedRegex(@"([036kmnptMN]|ng|\b(III|VI|X))$")]
    private static partial Regex EndsInConsonant();
}
