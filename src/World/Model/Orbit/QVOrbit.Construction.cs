namespace Verdanova.World;

// Builds the structures in orbit, and cancels their construction.
public sealed partial class QVOrbit
{
    /// <summary>The construction countdowns of all structures, even of those that aren't under construction.</summary>
    public IEnumerable<RKCountdown> Constructions => plans.Keys.Select(type => this[type].Construction);

    /// <summary>
    /// The countdowns of the structures that affect life on the world. These structures have to take effect as soon as they are
    /// finished, even in the middle of an absence.
    /// </summary>
    internal RKCountdown[] ClimateConstructions => [constructSpaceElevator, constructSoletta, constructSkyFarm];

    /// <summary>
    /// The minutes until farms in orbit feed everybody: 0 if they exist already, or null if they aren't under construction.
    /// </summary>
    internal double? MinutesUntilSkyFarm
    {
        get
        {
            if (hasBuiltSkyFarm) return 0;
            return constructSkyFarm.isActive() ? constructSkyFarm.SecondsLeft() / 60 : null;
        }
    }

    public RKCountdown? constructionTimerForSatelliteOfType(QVSatelliteType type) =>
        plans.ContainsKey(type) ? this[type].Construction : null;

    /// <summary>Returns whether the space elevator is anchored in this city, or will be when it is finished.</summary>
    public bool IsElevatorBase(QVCity city)
    {
        var hasElevator = hasBuiltSpaceElevator || constructSpaceElevator.isActive();
        return hasElevator && elevatorBase == city.siteID;
    }

    /// <summary>Returns the construction time in seconds. The more industrial the economy, the shorter it is.</summary>
    public int SecondsToBuild(QVSatelliteType type)
    {
        var economyFactor = 1 - (float)World.economy * (float)QVConstants.QVCultureEffectRange;
        return (int)Numbers.Round(economyFactor * plans[type].Seconds);
    }

    /// <summary>
    /// Returns whether an approaching asteroid will hit the world before the planetary defense network can be finished.
    /// </summary>
    public bool IsDefenseTooLate()
    {
        var impact = World.worldkillerTimer;
        if (!impact.isActive()) return false;

        return GetSecondsUntilDefense() >= impact.SecondsLeft();
    }

    /// <summary>
    /// Returns how long the construction of the planetary defense network still takes, or would take if it began now.
    /// </summary>
    public int GetSecondsUntilDefense() => constructShield.isActive()
        ? constructShield.timeIntervalToNextFireDate()
        : SecondsToBuild(QVSatelliteType.PlanetaryDefenseNetwork);

    /// <summary>Starts the construction of a structure. The player has already paid for it.</summary>
    public void StartConstruction(QVSatelliteType type)
    {
        var seconds = SecondsToBuild(type);
        var structureName = QVLocalization.stringForKey(plans[type].Name);
        var message = QVLocalization.stringForKey("The %@ has finished construction on %@.",
            structureName, World.WorldNameInSentence());
        Reminders.Schedule(GetReminderId(type), QVLocalization.stringForKey("Construction Complete"), message, seconds);

        var construction = new RKCountdown(seconds, () => Finish(type), repeats: false);
        this[type].Construction = construction;
        construction.startCountdown();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSatelliteChanged);
    }

    /// <summary>Returns the price of finishing construction at once, in premium points.</summary>
    public int HurryCost(QVSatelliteType type)
    {
        var secondsLeft = constructionTimerForSatelliteOfType(type)?.timeIntervalToNextFireDate() ?? 0;
        return World.PointsToHurry(secondsLeft);
    }

    /// <summary>Finishes construction at once. The player has already paid for it.</summary>
    public void hurrySatelliteConstructionOfType(QVSatelliteType type)
    {
        if (plans.ContainsKey(type))
            Finish(type);
    }

    /// <summary>Cancels construction, and refunds the price in proportion to the remaining time.</summary>
    public void cancelSatelliteConstructionOfType(QVSatelliteType type)
    {
        if (constructionTimerForSatelliteOfType(type) is not { } construction) return;

        // The remaining share is 0 if construction was finished while the player was asked.
        var remainingShare = Math.Max(0, 1 - construction.GetProgress());
        World.changeMoney(priceForSatelliteOfType(type) * remainingShare);
        construction.stopCountdown();
        Reminders.Remove(GetReminderId(type));
    }

    /// <summary>Tells the player that a structure is finished, and saves the world.</summary>
    public void showSateliteCompletePopupForType(QVSatelliteType type)
    {
        if (World.planetName == "") return;

        var name = plans[type].Name;
        var text = QVLocalization.stringForKey("The %@ has completed construction in orbit around %@!",
            QVLocalization.stringForKey(name), World.WorldNameInSentence());
        if (type == QVSatelliteType.Soletta)
            text += $"\n\n{QVLocalization.stringForKey("A new soletta holds the heat")}";
        World.AddNotificationPopup(QVLocalization.stringForKey("Construction Complete"), text, "Icon_Satellites",
            NoticeKind.AsPlanned, shouldShowFlare: true);

        NSNotificationCenter.postNotification(QVConstants.QVNotificationSatelliteChanged);
        GameService.ReportProgress("Satellite", 100);
        Tracking.Log("Satellite Built", new()
        {
            ["Satellite"] = name,
            ["Planet Name"] = World.planetName,
            ["Habitability"] = World.habitabilityDesc(),
        });
        World.SaveChange();
    }

    public void OnAfterDeserialize()
    {
        foreach (var type in plans.Keys)
            this[type].Construction.targetAction = () => Finish(type);
    }

    void Finish(QVSatelliteType type)
    {
        this[type].IsBuilt = true;
        this[type].Construction.stopCountdown();
        Reminders.Remove(GetReminderId(type));
        if (type == QVSatelliteType.Soletta)
            StartSoletta();
        showSateliteCompletePopupForType(type);
    }

    static string GetReminderId(QVSatelliteType type) => $"Satellite_{(int)type}";
}
