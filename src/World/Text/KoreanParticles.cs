using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>
/// Chooses the right form of Korean particles, which depends on the sound before them: 달을, but 지구를. Translations contain both
/// forms, as in "%@을(를)", because the value before the particle isn't known when they are written.
/// </summary>
static partial class KoreanParticles
{
    enum Sound { Unknown, Vowel, L, Consonant }

    /// <summary>The forms of each particle by the text that stands for it in translations.</summary>
    static readonly Dictionary<string, (string AfterConsonant, string AfterVowel)> forms = new()
    {
        ["을(를)"] = ("을", "를"),
        ["이(가)"] = ("이", "가"),
        ["은(는)"] = ("은", "는"),
        ["와(과)"] = ("과", "와"),
        ["(으)로"] = ("으로", "로"),
        ["(이)라"] = ("이라", "라"),
    };

    /// <summary>
    /// Replaces all particles in a text with the right form. If the sound before a particle isn't known, both forms stay.
    /// </summary>
    public static string Resolve(string text) => ParticleWithBothForms().Replace(text, match =>
    {
        var textBefore = text.AsSpan(0, match.Index).TrimEnd("'\")]」』");
        return ChooseForm(match.Value, GetLastSound(textBefore));
    });

    static string ChooseForm(string particle, Sound soundBefore)
    {
        var (afterConsonant, afterVowel) = forms[particle];
        return soundBefore switch
        {
            Sound.Unknown => particle,
            Sound.Vowel => afterVowel,
            Sound.L when particle == "(으)로" => afterVowel, // as in 서울로
            _ => afterConsonant,
        };
    }

    /// <summary>
    /// Returns the last sound of a text as it is pronounced in Korean. "3" and "III" are both read as 삼. For foreign words, the
    /// last letters decide.
    /// </summary>
    static Sound GetLastSound(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty) return Sound.Unknown;

        var lastCharacter = text[^1];
        if (lastCharacter is >= '가' and <= '힣') return GetLastSound(syllable: lastCharacter);
        if (!char.IsLetterOrDigit(lastCharacter)) return Sound.Unknown;
        if (EndsInL().IsMatch(text)) return Sound.L;
        return EndsInConsonant().IsMatch(text) ? Sound.Consonant : Sound.Vowel;
    }

    static Sound GetLastSound(char syllable)
    {
        // In Unicode, each combination of a first consonant and a vowel is followed by its 28 possible endings: none, and then 27
        // consonants, of which the eighth is an L.
        var ending = (syllable - '가') % 28;
        return ending switch
        {
            0 => Sound.Vowel,
            8 => Sound.L,
            _ => Sound.Consonant,
        };
    }

    [GeneratedRegex(@"을\(를\)|이\(가\)|은\(는\)|와\(과\)|\(으\)로|\(이\)라")]
    private static partial Regex ParticleWithBothForms();

    [GeneratedRegex(@"([178lLR]|[^aeiou\W]le|\b(I|VII|VIII))$")]
    private static partial Regex EndsInL();

    [GeneratedRegex(@"([036kmnptMN]|ng|\b(III|VI|X))$")]
    private static partial Regex EndsInConsonant();
}
