namespace Verdanova.World;

// Builds the structures in orbit, and cancels their construction.
public sealed partial class QVOrbit
{
    public RKCountdown? constructionTimerForSatelliteOfType(QVSatelliteType type) =>
        plans.ContainsKey(type) ? this[type].Construction : null;

    /// <summary>Also those that aren't under way.</summary>
    public IEnumerable<RKCountdown> Constructions => plans.Keys.Select(type => this[type].Construction);

    /// <summary>
    /// The countdowns of the structures that affect life on the world. These structures have to take effect as soon as they are
    /// finished, even in the middle of an absence.
    /// </summary>
    internal RKCountdown[] ClimateConstructions => [constructSpaceElevator, constructSoletta, constructSkyFarm];

    /// <summary>Returns whether the space elevator is anchored in this city, or will be when it is finished.</summary>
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

    /// <summary>Returns the construction time in seconds. The more industrial the economy, the shorter it is.</summary>
    public int SecondsToBuild(QVSatelliteType type) =>
        (int)Numbers.Round(((float)QVGame.Current.economy * -(float)QVConstants.QVCultureEffectRange + 1) * plans[type].Seconds);

    /// <summary>
    /// Returns whether an approaching asteroid will hit the world before the planetary defense network can be finished.
    /// </summary>
    public bool IsDefenceTooLate()
    {
        var construction = this[QVSatelliteType.PlanetaryDefenseNetwork].Construction;
        var seconds = construction.isActive() ? construction.SecondsLeft() : SecondsToBuild(QVSatelliteType.PlanetaryDefenseNetwork);
        return QVGame.Current.worldkillerTimer is var impact && impact.isActive() && seconds >= impact.SecondsLeft();
    }

    /// <summary>
    /// The minutes until the soletta (mirrors in orbit) is finished and holds the temperature of that moment, or <c>null</c> if
    /// it isn't under construction.
    /// </summary>
    internal double? MinutesUntilSoletta => constructSoletta.isActive() ? constructSoletta.SecondsLeft() / 60 : null;

    /// <summary>
    /// The minutes until farms in orbit feed everybody: 0 if they exist already, or <c>null</c> if they
    /// aren't under construction.
    /// </summary>
    internal double? MinutesUntilSkyFarm => hasBuiltSkyFarm ? 0 : constructSkyFarm.isActive() ? constructSkyFarm.SecondsLeft() / 60 : null;

    /// <summary>Returns the price of finishing construction at once, in premium points.</summary>
    public int HurryCost(QVSatelliteType type) =>
        QVGame.Current.PointsToHurry(constructionTimerForSatelliteOfType(type)?.timeIntervalToNextFireDate() ?? 0);

    /// <summary>Finishes construction at once. The player has already paid for it.</summary>
    public void hurrySatelliteConstructionOfType(QVSatelliteType type)
    {
        if (plans.ContainsKey(type)) Finish(type);
    }

    /// <summary>Cancels construction, and refunds the price in proportion to the remaining time.</summary>
    public void cancelSatelliteConstructionOfType(QVSatelliteType type)
    {
        if (constructionTimerForSatelliteOfType(type) is not { } construction) return;
        var missing = Math.Max(0, 1 - construction.PercentComplete()); // 0 if it was finished while the player was asked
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
