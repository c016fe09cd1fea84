namespace Verdanova.World;

// Texts about a governor's talents.
public sealed partial class QVGovernor
{
    public string EffectString(string delimiter) => QVLocalization.Join(delimiter, EffectList().Select(EffectName));

    /// <summary>Returns the effect of a talent as text, such as "+10%".</summary>
    public string FormatEffect(Talent talent) =>
        QVLocalization.stringForKey("%@%%", Percent(modifierForEffectType(gifts[talent].Effect)));

    /// <summary>Returns a description of the power boost, with its strength and duration.</summary>
    public string PowerDescription() => QVLocalization.stringForKey("POWER BOOST: %@%% for %@ min (%@ min cooldown)",
        Percent(CurrentRank.Power), Numbers.Format(CurrentRank.Minutes), Numbers.Format(CooldownDuration() / 60));

    static string Percent(float modifier) => QVConstants.QVAddPlusIfNecessary((modifier - 1) * 100);
}
