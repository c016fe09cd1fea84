namespace Verdanova.World;

// From the building site to the working facility, or back to nothing.
public sealed partial class QVFacility
{
    /// <summary>Who move into new homes at once. All others take their time.</summary>
    const int MaxInitialResidents = 100;

    QVCity? cityCached;

    /// <summary>An empty slot. Whoever makes it adds it to the city.</summary>
    public QVFacility(QVCity inputCity)
    {
        facilityID = GraphicExtensions.RandomStringOfLength(32);
        cityCached = inputCity;
        cityID = inputCity.siteID;
        isOnMoon = inputCity is QVMoon;
    }

    /// <summary>One that works at once. Whoever asks for it adds it to the city.</summary>
    public static QVFacility facilityOfTypeAndLevelInCity(QVFacilityType type, int level, QVCity city)
    {
        var facility = new QVFacility(city);
        facility.finishConstructionOfType(type);
        facility.changeLevelMax(level);
        return facility;
    }

    /// <summary>The city or moon colony in which it stands; none when the world in play has lost it.</summary>
    public QVCity? city() => cityCached ??= QVGame.Current.allCitiesAndMoons(false).FindLast(c => c.siteID == cityID);

    public void RemoveFromCity() => city()?.facilities.Remove(this);

    /// <summary>It has been paid for.</summary>
    public void StartConstruction(QVFacilityType type)
    {
        var world = QVGame.Current;
        constructionType = type;
        var seconds = buildTime();
        constructionTimer = new(seconds, finishConstruction, false);
        constructionTimer.startCountdown();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Reminders.Schedule($"Build_{facilityID}", QVLocalization.stringForKey("Construction Complete"),
            QVLocalization.stringForKey("The %@ %@ has finished construction on %@.", city()?.name, LocalizedName(type),
                world.NameInSentence()), seconds);
    }

    public void finishConstruction() => finishConstructionOfType(constructionType);

    /// <summary>Does nothing to a facility that works already.</summary>
    public void finishConstructionOfType(QVFacilityType inputType)
    {
        if (inputType <= QVFacilityType.Empty || type != QVFacilityType.Empty) return;
        (type, level, levelMax) = (inputType, 1, 1);
        clearValueCaches();
        if (IsHabitation(type) && city() is { } home)
        {
            home.changeHabitations(habitations());
            home.changePopulation(Math.Min(MaxInitialResidents, habitationsIgnoreDisabling(true)));
        }
        EndConstruction();

        var world = QVGame.Current;
        if (world.isBeingSetUp) return;
        if (world.planetName != "" && world.cities.Count > 0) AnnounceConstruction(world);
        world.saveGame(false);
    }

    public bool isBuilding() => constructionTimer.isActive();

    /// <summary>In premium points.</summary>
    public int hurryConstructionCost() => HurryCost(constructionTimer);

    /// <summary>Pays back as much of the price as there is time left.</summary>
    public void cancelConstruction()
    {
        if (type != QVFacilityType.Empty) return; // finished while the player was asked
        var refund = ShareLeft(constructionTimer) * buildPrice();
        Refund(refund, "cancel_construction", constructionType);
        QVGame.Current.AddNotificationPopup(QVLocalization.stringForKey("Construction Canceled"),
            QVLocalization.stringForKey("Construction canceled, with a refund",
                city()?.name, LocalizedName(constructionType), QVConstants.QVFormatCurrency(refund)),
            "Icon_Outpost", kind: null, shouldShowFlare: true);
        EndConstruction();
        RemoveFromCity();
        QVGame.Current.saveGame(false);
    }

    public void OnAfterDeserialize()
    {
        constructionTimer.targetAction = finishConstruction;
        upgradeTimer.targetAction = finishUpgrade;
    }

    void EndConstruction()
    {
        constructionTimer.stopCountdown();
        constructionType = QVFacilityType.Empty;
        Reminders.Remove($"Build_{facilityID}");
    }

    string ConstructionMessage => QVLocalization.stringForKey("The %@ %@ has finished construction.", city()?.name, name(true));

    /// <summary>Who reads that it has been lost needn't read that it was finished.</summary>
    internal void WithdrawNews()
    {
        QVGame.Withdraw(ConstructionMessage);
        QVGame.Withdraw(UpgradeMessage(levelMax));
    }

    void AnnounceConstruction(QVGame world)
    {
        world.AddNotificationPopup(QVLocalization.stringForKey("Construction Complete"), ConstructionMessage, IconOf(type),
            NoticeKind.AsPlanned, shouldShowFlare: true);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Tracking.Log("Construction Completed", new()
        {
            ["Facility"] = $"{type}",
            ["Zone"] = $"{typeZone()}",
            ["Level"] = level,
            ["Planet Name"] = world.planetName,
            ["Habitability"] = world.habitabilityDesc(),
            ["Tier"] = $"Tier{typeTier()}",
        });
    }

    public static string LocalizedName(QVFacilityType type) => QVLocalization.stringForKey(infoForType(type)?["name"]);

    public static bool IsHabitation(QVFacilityType type) =>
        type is >= QVFacilityType.Habitations1HabUnit and <= QVFacilityType.Habitations3HabDome;

    static int HurryCost(RKCountdown timer) => QVGame.Current.PointsToHurry(timer.timeIntervalToNextFireDate());

    /// <summary>From 1 at the start to 0 at the end.</summary>
    static double ShareLeft(RKCountdown timer) => timer.timeInterval > 0 ? timer.SecondsLeft() / timer.timeInterval : 1;

    static void Refund(double amount, string action, QVFacilityType type)
    {
        QVGame.Current.changeMoney(amount);
        QVGame.Current.Track(new(action, type));
    }
}
