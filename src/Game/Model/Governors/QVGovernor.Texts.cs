namespace Verdanova.Game;

// What a governor is good for, in words.
public sealed partial class QVGovernor
{
    public string EffectString(string delimiter, bool includeNumbers) => string.Join(delimiter,
        EffectList().Select(talent => includeNumbers ? $"{Worth(talent)} {EffectName(talent)}" : EffectName(talent)));

    /// <summary>"+10%".</summary>
    public string Worth(Talent talent) => Percent(modifierForEffectType(gifts[talent].Effect));

    static string Percent(float modifier) => QVLocalization.stringForKey("%@%%", QVConstants.QVAddPlusIfNecessary((modifier - 1) * 100));
}
