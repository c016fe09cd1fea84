namespace Verdanova.World;

// For some minutes a governor can give much more, and has to rest then. Clocks count that, not the world's steps, and it goes
// along from city to city and from world to world.
public sealed partial class QVGovernor
{
    // In seconds.
    public int PowerBoostDuration() => 60 * CurrentRank.Minutes;
    public static int CooldownDuration() => 60 * NXUtils.GetValue(VNRemoteResources.Instance.Governors, "activated_cooldown_minutes", 0);

    /// <summary>Has a talent that can be driven further.</summary>
    public bool HasActivatedPower() => Array.Exists(Profile.Talents, CanBeBoosted);

    public bool IsPowerActive() => powerBoostUntil.TimeLeft(PowerBoostDuration()) > 0;
    public bool IsCoolingDown() => !IsPowerActive() && !HasRested;

    /// <summary>Only where the governor is in office.</summary>
    public bool CanActivatePower() => HasActivatedPower() && HasRested && HasBeenAssigned();

    bool HasRested => powerCooldownUntil.TimeLeft(PowerBoostDuration() + CooldownDuration()) == 0;

    /// <summary>Houses can't be driven, and no cost falls further.</summary>
    static bool CanBeBoosted(Talent talent) => talent != Talent.Habitations && gifts[talent].Effect == QVGovernorEffect.Boost;
}
