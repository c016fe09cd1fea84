namespace Verdanova.Game;

// What the player does with a governor. The world shows and saves it at once, also while it is paused.
public sealed partial class QVGovernor
{
    /// <summary>One in each world at most.</summary>
    public QVCity? AssignedCity() => QVGame.Current.allCitiesAndMoons(onlySettledMoons: false).Find(city => city.governorID == type);

    public bool HasBeenAssigned() => AssignedCity() != null;

    /// <summary>Into service, at the first level.</summary>
    public void Unlock()
    {
        if (level > 0 || !CanBeUpgraded()) return;
        Do(() => level = 1, "Unlocked");
    }

    /// <summary>By one level, if there are cards enough.</summary>
    public void Upgrade()
    {
        if (CanBeUpgraded()) Do(() => level++, "Upgraded");
    }

    /// <summary>Whoever governed it leaves, and so does this one elsewhere.</summary>
    public void AssignToCity(QVCity city) => Do(() =>
    {
        Leave();
        city.governorID = type;
    }, "Assigned");

    public void Unassign() => QVGame.Current.ChangeFigures(Leave);

    /// <summary>Whether the governor has begun to give all.</summary>
    public bool ActivatePower(bool shouldShowPopup)
    {
        if (!CanActivatePower()) return false;
        Do(() =>
        {
            powerBoostUntil = Time.UtcNow.AddSeconds(PowerBoostDuration());
            powerCooldownUntil = powerBoostUntil.AddSeconds(CooldownDuration());
        }, "Power Boost");
        if (shouldShowPopup)
            Notice.Say("Power Boost Activated", QVLocalization.stringForKey("Governor's power boost",
                QVLocalization.stringForKey(Name()), Numbers.Shown((Reached.Power - 1) * 100), Numbers.Shown(Reached.Minutes)), Headshot());
        return true;
    }

    void Leave()
    {
        foreach (var city in QVGame.Current.allCitiesAndMoons(onlySettledMoons: false))
            if (city.governorID == type) city.governorID = QVGovernorType.Unknown;
    }

    void Do(Action change, string deed)
    {
        var world = QVGame.Current;
        world.ChangeFigures(change);
        Tracking.Log($"Governor {deed}", new() { ["Governor"] = key, ["Level"] = Numbers.Shown(level) });
        world.Track($"governor.{deed.Replace(' ', '_').ToLowerInvariant()}", new() { ["governor_id"] = key, ["governor_level"] = level });
    }
}
