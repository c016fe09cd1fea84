namespace Verdanova.World;

// What the player does with a governor. The world shows and saves it at once, also while it is paused.
public sealed partial class QVGovernor
{
    static bool isChanging;

    /// <summary>One in each world at most.</summary>
    public QVCity? AssignedCity() =>
        QVGame.Current.allCitiesAndMoons(onlySettledMoons: false).Find(city => city.governorID == type);

    public bool HasBeenAssigned() => AssignedCity() != null;

    /// <summary>By one level, if there are cards enough. The first one is the beginning of service.</summary>
    public void Upgrade()
    {
        if (CanBeUpgraded()) ChangeAndTrack(() => level++, level == 0 ? "Unlocked" : "Upgraded");
    }

    /// <summary>If nobody loses a home by it, or the player accepts that: some make room for more people than others.</summary>
    /// <param name="then">What the screen does once the governor is there.</param>
    public void RequestAssignment(QVCity city, Action then) =>
        MoveTo(city, new() { CheckAvailability = () => CanBeGoverned(city), Deliver = () => AssignToCity(city), Then = then });

    /// <summary>Out of office, on the same terms.</summary>
    public void RequestUnassignment() => MoveTo(null, new() { Deliver = Unassign });

    /// <summary>Whoever governed it leaves, and so does this one elsewhere.</summary>
    public void AssignToCity(QVCity city) => ChangeAndTrack(() =>
    {
        RemoveFromCities();
        city.governorID = type;
    }, "Assigned");

    public void Unassign() => Change(RemoveFromCities);

    /// <summary>Whether the governor has begun to give all.</summary>
    public bool ActivatePower(bool shouldShowPopup)
    {
        if (!CanActivatePower())
        {
            Log.Debug("Can't Activate Power");
            return false;
        }
        ChangeAndTrack(() =>
        {
            powerBoostUntil = Time.UtcNow.AddSeconds(PowerBoostDuration());
            powerCooldownUntil = powerBoostUntil.AddSeconds(CooldownDuration());
        }, "Power Boost");
        if (!shouldShowPopup) return true;
        var text = QVLocalization.stringForKey("Governor's power boost",
            QVLocalization.stringForKey(Name()), Numbers.Format((CurrentRank.Power - 1) * 100), Numbers.Format(CurrentRank.Minutes));
        Notice.ShowMessage("Power Boost Activated", text, HeadshotWithHex());
        return true;
    }

    void MoveTo(QVCity? place, Offer move)
    {
        QVGame.Current.OfferHousingChange((city, _) => Next(city).habitationsModifier / city.Governor().habitationsModifier, move);

        QVGovernor Next(QVCity city) => city == place ? this : city.governorID == type ? none : city.Governor();
    }

    /// <summary>Where nobody lives there is nobody to govern: the player hears that. Of a city that is gone he has heard.</summary>
    static bool CanBeGoverned(QVCity city)
    {
        if (!QVGame.Current.allCitiesAndMoons(onlySettledMoons: false).Contains(city)) return false;
        if (city.population >= 1) return true;
        Notice.ShowMessage("City Abandoned", QVLocalization.stringForKey("Nobody to govern", city.name), "Icon_Government", true);
        return false;
    }

    void RemoveFromCities()
    {
        foreach (var city in QVGame.Current.allCitiesAndMoons(onlySettledMoons: false))
            if (city.governorID == type) city.governorID = QVGovernorType.Unknown;
    }

    /// <summary>All figures follow, and the screens hear of it: once, however many governors have a part in it.</summary>
    public static void Change(Action change)
    {
        if (isChanging)
        {
            change(); // a part of a larger one
            return;
        }
        isChanging = true;
        try
        {
            QVGame.Current.ApplyChange(change);
        }
        finally
        {
            isChanging = false;
        }
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGovernorChanged);
    }

    void ChangeAndTrack(Action change, string deed)
    {
        Change(change);
        Tracking.Log($"Governor {deed}", new() { ["Governor"] = key, ["Level"] = Numbers.Format(level) });
        QVGame.Current.Track($"governor.{deed.Replace(' ', '_').ToLowerInvariant()}",
            new() { ["governor_id"] = key, ["governor_level"] = level });
    }
}
