namespace Verdanova.World;

// Builds facilities, and cancels their construction.
public sealed partial class QVFacility
{
    /// <summary>The maximum number of people who move into new homes as soon as they are finished.</summary>
    const int MaxInitialResidents = 100;

    QVCity? cityCached;

    /// <summary>Creates an empty slot for a facility. The caller has to add it to the city.</summary>
    public QVFacility(QVCity inputCity)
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

    /// <summary>Returns the city or moon with this facility, or <c>null</c> if the world in play has no such place.</summary>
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

    /// <summary>Turns a construction site into a working facility. Does nothing if it already is one.</summary>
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

    /// <summary>Returns the price of finishing construction at once, in premium points.</summary>
    public int hurryConstructionCost() => HurryCost(constructionTimer);

    /// <summary>Cancels construction, and refunds the price in proportion to the remaining time.</summary>
    public void cancelConstruction()
    {
        if (type != QVFacilityType.Empty) return; // it was finished while the player was asked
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

    /// <summary>Returns the share of the time that is left, from 1 at the start to 0 at the end.</summary>
    static double ShareLeft(RKCountdown timer) => timer.timeInterval > 0 ? timer.SecondsLeft() / timer.timeInterval : 1;

    static void Refund(double amount, string action, QVFacilityType type)
    {
        QVGame.Current.changeMoney(amount);
        QVGame.Current.Track(new(action, type));
    }
}
