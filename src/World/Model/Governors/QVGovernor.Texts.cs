namespace Verdanova.World;

// What a governor is good for, in words.
public sealed partial class QVGovernor
{
    public string EffectString(string delimiter) => QVLocalization.Joined(delimiter, EffectList().Select(EffectName));

    /// <summary>"+10%".</summary>
    public string Worth(Talent talent) =>
        QVLocalization.stringForKey("%@%%", Percent(modifierForEffectType(gifts[talent].Effect)));

    /// <summary>What happens when it gives all, and for how long.</summary>
    public string PowerDescription() => QVLocalization.stringForKey("POWER BOOST: %@%% for %@ min (%@ min cooldown)",
        Percent(CurrentRank.Power), Numbers.Format(CurrentRank.Minutes), Numbers.Format(CooldownDuration() / 60));

    static string Percent(float modifier) => QVConstants.QVAddPlusIfNecessary((modifier - 1) * 100);
}
