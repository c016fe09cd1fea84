namespace Verdanova.World;

// A satellite is paid for, takes its time, and then stands for good.
public sealed partial class QVOrbit
{
    public RKCountdown? constructionTimerForSatelliteOfType(QVSatelliteType type) =>
        plans.ContainsKey(type) ? this[type].Construction : null;

    /// <summary>Also those that aren't under way.</summary>
    public IEnumerable<RKCountdown> Constructions => plans.Keys.Select(type => this[type].Construction);

    /// <summary>Those that change life down there, and begin with it when they are finished, also in the middle of a night.</summary>
    internal RKCountdown[] ClimateConstructions => [constructSpaceElevator, constructSoletta, constructSkyFarm];

    /// <summary>The space elevator stands there, or will.</summary>
    public bool NeedsCity(QVCity city) =>
        elevatorBase == city.siteID && (hasBuiltSpaceElevator || constructSpaceElevator.isActive());

    /// <summary>It has been paid for.</summary>
    public void StartConstruction(QVSatelliteType type)
    {
        var (world, plan, seconds) = (QVGame.Current, plans[type], SecondsToBuild(type));
        Reminders.Schedule(Reminder(type), QVLocalization.stringForKey("Construction Complete"),
            QVLocalization.stringForKey("The %@ has finished construction on %@.",
                QVLocalization.stringForKey(plan.Name), world.NameInSentence()),
            seconds);
        this[type].Construction = new(seconds, () => Finish(type), false);
        this[type].Construction.startCountdown();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSatelliteChanged);
    }

    /// <summary>A world that lives for its economy builds faster.</summary>
    public int SecondsToBuild(QVSatelliteType type) =>
        (int)Numbers.Round(((float)QVGame.Current.economy * -(float)QVConstants.QVCultureEffectRange + 1) * plans[type].Seconds);

    /// <summary>The asteroid that is on its way will be here first.</summary>
    public bool IsDefenceTooLate()
    {
        var construction = this[QVSatelliteType.PlanetaryDefenseNetwork].Construction;
        var seconds = construction.isActive() ? construction.SecondsLeft() : SecondsToBuild(QVSatelliteType.PlanetaryDefenseNetwork);
        return QVGame.Current.worldkillerTimer is var impact && impact.isActive() && seconds >= impact.SecondsLeft();
    }

    /// <summary>In how many minutes new mirrors hold the heat that they find, if they are under way.</summary>
    internal double? MinutesUntilSoletta => constructSoletta.isActive() ? constructSoletta.SecondsLeft() / 60 : null;

    /// <summary>In how many minutes farms in orbit feed everybody, if any are there or under way.</summary>
    internal double? MinutesUntilSkyFarm => hasBuiltSkyFarm ? 0 : constructSkyFarm.isActive() ? constructSkyFarm.SecondsLeft() / 60 : null;

    /// <summary>In premium points.</summary>
    public int HurryCost(QVSatelliteType type) =>
        QVGame.Current.PointsToHurry(constructionTimerForSatelliteOfType(type)?.timeIntervalToNextFireDate() ?? 0);

    /// <summary>The caller has taken the points.</summary>
    public void hurrySatelliteConstructionOfType(QVSatelliteType type)
    {
        if (plans.ContainsKey(type)) Finish(type);
    }

    /// <summary>What has not been built yet is paid back.</summary>
    public void cancelSatelliteConstructionOfType(QVSatelliteType type)
    {
        if (constructionTimerForSatelliteOfType(type) is not { } construction) return;
        var missing = Math.Max(0, 1 - construction.PercentComplete()); // it may have been finished while the player was asked
        QVGame.Current.changeMoney(priceForSatelliteOfType(type) * missing);
        construction.stopCountdown();
        Reminders.Remove(Reminder(type));
    }

    public void showSateliteCompletePopupForType(QVSatelliteType type)
    {
        var (world, name) = (QVGame.Current, plans[type].Name);
        if (world.planetName == "") return;
        var text = QVLocalization.stringForKey("The %@ has completed construction in orbit around %@!",
            QVLocalization.stringForKey(name), world.NameInSentence());
        if (type == QVSatelliteType.Soletta) text += $"\n\n{QVLocalization.stringForKey("A new soletta holds the heat")}";
        world.AddNotificationPopup(QVLocalization.stringForKey("Construction Complete"), text, "Icon_Satellites", NoticeKind.AsPlanned, shouldShowFlare: true);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSatelliteChanged);
        GameService.ReportProgress("Satellite", 100);
        Tracking.Log("Satellite Built", new()
        {
            ["Satellite"] = name,
            ["Planet Name"] = world.planetName,
            ["Habitability"] = world.habitabilityDesc(),
        });
        world.saveGame(false);
    }

    public void OnAfterDeserialize()
    {
        foreach (var type in plans.Keys) this[type].Construction.targetAction = () => Finish(type);
    }

    void Finish(QVSatelliteType type)
    {
        this[type].IsBuilt = true;
        this[type].Construction.stopCountdown();
        Reminders.Remove(Reminder(type));
        if (type == QVSatelliteType.Soletta) StartSoletta();
        showSateliteCompletePopupForType(type);
    }

    static string Reminder(QVSatelliteType type) => $"Satellite_{(int)type}";
}
