namespace Verdanova.World;

// Builds facilities, and cancels their construction.
public sealed partial class QVFacility
{
    /// <summary>The maximum number of people who move into new homes as soon as they are finished.</summary>
    const int MaxInitialResidents = 100;

    QVCity? cityCached;

    /// <summary>Creates an empty slot for a facility. The caller has to add it to the city.</summary>
    public QVFacility(QVCity inputCity) : base(inputCity)
    {
        facilityID = GraphicExtensions.RandomStringOfLength(32);
        cityCached = inputCity;
        cityID = inputCity.siteID;
        isOnMoon = inputCity is QVMoon;
    }

    /// <summary>Creates a facility that works at once. The caller has to add it to the city.</summary>
    public static QVFacility facilityOfTypeAndLevelInCity(QVFacilityType type, int level, QVCity city)
    {
        var facility = new QVFacility(city);
        facility.finishConstructionOfType(type);
        facility.changeLevelMax(level);
        return facility;
    }

    public static bool IsHabitation(QVFacilityType type) =>
        type is >= QVFacilityType.Habitations1HabUnit and <= QVFacilityType.Habitations3HabDome;

    /// <summary>Whether the facility hasn't been built yet. Until then, its type is Empty.</summary>
    bool IsConstructionSite => type == QVFacilityType.Empty;

    string ConstructionReminder => $"Build_{facilityID}";

    string ConstructionMessage =>
        QVLocalization.stringForKey("The %@ %@ has finished construction.", city()?.name, name(translate: true));

    /// <summary>Returns the city or moon with this facility, or null if the world has no such place.</summary>
    public QVCity? city() =>
        cityCached ??= World.allCitiesAndMoons(onlySettledMoons: false).FindLast(city => city.siteID == cityID);

    /// <summary>Tells this copy of a facility to which copy of a city it belongs.</summary>
    internal void SetCity(QVCity city) => cityCached = city;

    public void RemoveFromCity() => city()?.facilities.Remove(this);

    public bool isBuilding() => constructionTimer.isActive();

    /// <summary>Starts construction. The player has already paid for it.</summary>
    public void StartConstruction(QVFacilityType type)
    {
        constructionType = type;
        var seconds = buildTime();
        constructionTimer = new(seconds, finishConstruction, repeats: false);
        constructionTimer.startCountdown();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);

        var message = QVLocalization.stringForKey("The %@ %@ has finished construction on %@.",
            city()?.name, LocalizedName(type, World), World.WorldNameInSentence());
        Reminders.Schedule(ConstructionReminder, QVLocalization.stringForKey("Construction Complete"), message, seconds);
    }

    public void finishConstruction() => finishConstructionOfType(constructionType);

    /// <summary>Turns a construction site into a working facility. Does nothing if it already is one.</summary>
    public void finishConstructionOfType(QVFacilityType inputType)
    {
        var isRealType = inputType > QVFacilityType.Empty;
        if (!IsConstructionSite || !isRealType) return;

        type = inputType;
        level = 1;
        levelMax = 1;
        clearValueCaches();
        if (IsHabitation(type))
            OpenNewHomes();
        EndConstruction();

        if (World.isBeingSetUp) return;

        var isInGame = World.planetName != "" && World.cities.Count > 0;
        if (isInGame)
            AnnounceConstruction();
        World.SaveChange();
    }

    /// <summary>Returns the price of finishing construction at once, in premium points.</summary>
    public int hurryConstructionCost() => GetHurryCost(constructionTimer);

    /// <summary>Cancels construction, and refunds the price in proportion to the remaining time.</summary>
    public void cancelConstruction()
    {
        if (!IsConstructionSite) return; // it was finished while the player was asked

        var refund = GetRemainingShare(constructionTimer) * buildPrice();
        Refund(refund, "cancel_construction", constructionType);

        var text = QVLocalization.stringForKey("Construction canceled, with a refund",
            city()?.name, LocalizedName(constructionType, World), QVConstants.QVFormatCurrency(refund));
        World.AddNotificationPopup(QVLocalization.stringForKey("Construction Canceled"), text, "Icon_Outpost",
            kind: null, shouldShowFlare: true);

        EndConstruction();
        RemoveFromCity();
        World.SaveChange();
    }

    public void OnAfterDeserialize()
    {
        constructionTimer.targetAction = finishConstruction;
        upgradeTimer.targetAction = finishUpgrade;
    }

    /// <summary>
    /// Withdraws the news that construction or the latest upgrade is finished. The player will read instead that the facility has
    /// been lost.
    /// </summary>
    internal void WithdrawNews()
    {
        QVGame.Withdraw(ConstructionMessage);
        QVGame.Withdraw(GetUpgradeMessage(levelMax));
    }

    /// <summary>Adds the homes of this new facility to the city, and the people who move in at once.</summary>
    void OpenNewHomes()
    {
        if (city() is not { } home) return;

        home.changeHabitations(habitations());
        home.changePopulation(Math.Min(MaxInitialResidents, habitationsIgnoreDisabling(true)));
    }

    void EndConstruction()
    {
        constructionTimer.stopCountdown();
        constructionType = QVFacilityType.Empty;
        Reminders.Remove(ConstructionReminder);
    }

    void AnnounceConstruction()
    {
        World.AddNotificationPopup(QVLocalization.stringForKey("Construction Complete"), ConstructionMessage, IconOf(type),
            NoticeKind.AsPlanned, shouldShowFlare: true);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Tracking.Log("Construction Completed", new()
        {
            ["Facility"] = $"{type}",
            ["Zone"] = $"{typeZone()}",
            ["Level"] = level,
            ["Planet Name"] = World.planetName,
            ["Habitability"] = World.habitabilityDesc(),
            ["Tier"] = $"Tier{typeTier()}",
        });
    }

    /// <summary>Returns the price of finishing a countdown at once, in premium points.</summary>
    int GetHurryCost(RKCountdown timer) => World.PointsToHurry(timer.timeIntervalToNextFireDate());

    /// <summary>Returns the share of the time that is left, from 1 at the start to 0 at the end.</summary>
    static double GetRemainingShare(RKCountdown timer) => timer.timeInterval > 0 ? timer.SecondsLeft() / timer.timeInterval : 1;

    void Refund(double amount, string action, QVFacilityType type)
    {
        World.changeMoney(amount);
        World.Track(new(action, type));
    }
}
