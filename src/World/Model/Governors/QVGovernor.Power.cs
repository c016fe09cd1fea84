namespace Verdanova.World;

// The power boost, which makes a governor much stronger for a limited time. After that, the governor has to rest. Both are
// measured in real time, and continue when the governor moves to another city or the player to another world.
public sealed partial class QVGovernor
{
    // In seconds.
    public int PowerBoostDuration() => 60 * CurrentRank.Minutes;
    public static int CooldownDuration() => 60 * VNRemoteResources.Instance.Governors.Get<int>("activated_cooldown_minutes");

    /// <summary>Returns whether the governor has a talent that a power boost can strengthen.</summary>
    public bool HasActivatedPower() => Array.Exists(Profile.Talents, CanBeBoosted);

    public bool IsPowerActive() => powerBoostUntil.TimeLeft(PowerBoostDuration()) > 0;

    public bool IsCoolingDown() => !IsPowerActive() && !HasRested;

    /// <summary>Returns a copy of the governor that begins a power boost now, or has none.</summary>
    internal QVGovernor CopyWithPowerBoost(bool isActive)
    {
        var copy = new QVGovernor(type) { level = level };
        if (isActive)
            copy.powerBoostUntil = Time.UtcNow.AddSeconds(PowerBoostDuration());
        return copy;
    }

    /// <summary>Returns whether a power boost can start now. The governor has to be rested, and assigned to a city.</summary>
    public bool CanActivatePower() => HasActivatedPower() && HasRested && HasBeenAssigned();

    bool HasRested => powerCooldownUntil.TimeLeft(PowerBoostDuration() + CooldownDuration()) == 0;

    /// <summary>
    /// Returns whether a power boost can strengthen a talent. This leaves out habitations, and all talents that reduce a cost.
    /// </summary>
    static bool CanBeBoosted(Talent talent) => talent != Talent.Habitations && gifts[talent].Effect == QVGovernorEffect.Boost;
}
