namespace Verdanova.World;

// What the player can do with a governor. All changes take effect and are saved at once, even while the world is paused.
public sealed partial class QVGovernor
{
    static bool isChanging;

    /// <summary>Returns the governor's city or moon on this world, or null if there is none.</summary>
    public QVCity? AssignedCity() =>
        QVGame.Current.allCitiesAndMoons(onlySettledMoons: false).Find(city => city.governorID == type);

    public bool HasBeenAssigned() => AssignedCity() != null;

    /// <summary>Raises the governor by one level if the player has enough cards. Level 1 unlocks the governor.</summary>
    public void Upgrade()
    {
        if (CanBeUpgraded())
            ChangeAndTrack(() => level++, level == 0 ? "Unlocked" : "Upgraded");
    }

    /// <summary>
    /// Assigns the governor to a city. The player has to confirm this if people would lose their homes, because some governors
    /// make room for more people than others.
    /// </summary>
    /// <param name="callback">Called after the governor has been assigned.</param>
    public void RequestAssignment(QVCity city, Action callback) =>
        MoveTo(city, new()
        {
            CheckAvailability = () => CanBeGoverned(city),
            Deliver = () => AssignToCity(city),
            OnDelivered = callback,
        });

    /// <summary>Removes the governor from office. The player has to confirm this if people would lose their homes.</summary>
    public void RequestUnassignment() => MoveTo(null, new() { Deliver = Unassign });

    /// <summary>
    /// Assigns the governor to a city in place of the previous one. If the governor had another city,
    /// that city loses its governor.
    /// </summary>
    public void AssignToCity(QVCity city) => ChangeAndTrack(() =>
    {
        RemoveFromCities();
        city.governorID = type;
    }, "Assigned");

    public void Unassign() => Change(RemoveFromCities);

    /// <summary>Starts the governor's power boost.</summary>
    /// <returns>Whether the boost could be started.</returns>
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

        if (shouldShowPopup)
            ShowPowerBoost();
        return true;
    }

    void ShowPowerBoost()
    {
        var percent = Numbers.Format((CurrentRank.Power - 1) * 100);
        var text = QVLocalization.stringForKey("Governor's power boost",
            QVLocalization.stringForKey(Name()), percent, Numbers.Format(CurrentRank.Minutes));
        Notice.ShowMessage("Power Boost Activated", text, HeadshotWithHex());
    }

    /// <param name="newCity">The governor's next city, or null if the governor will have none.</param>
    void MoveTo(QVCity? newCity, Offer move)
    {
        QVGame.Current.OfferHousingChange((city, _) => GetHousingFactor(city), move);

        // Returns the factor by which the move changes the homes in a city.
        double GetHousingFactor(QVCity city) => GetNextGovernor(city).habitationsModifier / city.Governor().habitationsModifier;

        QVGovernor GetNextGovernor(QVCity city)
        {
            if (city == newCity) return this;
            return city.governorID == type ? none : city.Governor();
        }
    }

    /// <summary>
    /// Returns whether a governor can be assigned to a city. Tells the player if nobody lives there. If the city no longer
    /// exists, the player already knows.
    /// </summary>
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
        {
            if (city.governorID == type)
                city.governorID = QVGovernorType.Unknown;
        }
    }

    /// <summary>
    /// Makes a change to governors, updates everything that depends on them, and notifies the screens. If changes are nested,
    /// this happens only once, at the end.
    /// </summary>
    public static void Change(Action change)
    {
        if (isChanging)
        {
            change(); // part of a larger change, which updates everything at its end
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

    void ChangeAndTrack(Action change, string action)
    {
        Change(change);
        Tracking.Log($"Governor {action}", new() { ["Governor"] = key, ["Level"] = Numbers.Format(level) });
        QVGame.Current.Track($"governor.{action.Replace(' ', '_').ToLowerInvariant()}",
            new() { ["governor_id"] = key, ["governor_level"] = level });
    }
}
