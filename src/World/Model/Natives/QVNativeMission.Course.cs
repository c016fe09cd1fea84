namespace Verdanova.World;

// Starts, finishes, and cancels missions.
public sealed partial class QVNativeMission
{
    /// <summary>
    /// The ID of the reminder that tells the player about the end of the mission while the game is in the background.
    /// </summary>
    internal string Reminder => $"NativeMission_{missionID}";

    /// <summary>Starts the mission. The player must already have paid for it.</summary>
    public void Start()
    {
        if (village() is not { } target) return;

        missionTimer = new(duration, finishMission, repeats: false);
        missionTimer.startCountdown();
        target.currentMission = this;
        Reminders.Schedule(Reminder, QVLocalization.stringForKey("Mission Complete"),
            QVLocalization.stringForKey("Your mission among the natives of %@ has been completed.", target.name), duration);
    }

    /// <summary>Ends the mission, and decides whether it was successful.</summary>
    public void finishMission()
    {
        if (village() is { } target)
            World.SaveAfter(() => Finish(target));
    }

    /// <summary>Returns the local time at which the mission will end if the game speed stays the same.</summary>
    public DateTime EndDate() => Time.Now.AddSeconds(missionTimer.timeIntervalToNextFireDate() / World.SpeedWhileRunning);

    public DateTime StartDate() => EndDate().AddSeconds(-duration / World.SpeedWhileRunning);

    /// <summary>Returns the price of finishing the mission at once, in premium points.</summary>
    public int hurryMissionCost() => World.PointsToHurry(missionTimer.timeIntervalToNextFireDate());

    /// <summary>Cancels the mission, and refunds the price in proportion to the time that was left.</summary>
    public void CancelMission()
    {
        if (!IsUnderWay) return;

        var target = village()!;
        var refund = cost * (1 - Math.Clamp(missionTimer.GetProgress(), 0, 1));
        World.changeMoney(refund);
        Reminders.Remove(Reminder);
        missionTimer.stopCountdown();
        target.currentMission = null;

        var text = QVLocalization.stringForKey("Mission canceled, with a refund", target.name,
            QVConstants.QVFormatCurrency(refund));
        Notice.ShowMessage("Mission Canceled", text, missionIcon(), isTinted: true);
    }

    public void OnAfterDeserialize() => missionTimer.targetAction = finishMission;

    void Finish(QVVillage village)
    {
        missionTimer.stopCountdown();
        isComplete = true;
        didSucceed = RKConstants.RKRandPercent(chanceOfSuccess);

        // Only a successful stealth mission goes unnoticed. Any other mission makes contact with the natives.
        if (didSucceed && type == NativeMissionType.Stealth)
            village.hasBeenScouted = true;
        else
            village.FirstContact(isCelebrated: didSucceed && successHappiness >= 0);

        village.missions.Add(this);
        village.currentMission = null;

        if (didSucceed)
            Succeed(village);
        else
            Fail(village);

        var hasKilledPeople = !didSucceed && failureHumanPopChange < 0;
        var kind = hasKilledPeople ? NoticeKind.Fatal : NoticeKind.AsPlanned;
        var story = FullDescription(shouldIncludeDescription: false);
        World.AddNotificationPopup(title, story, missionIcon(), kind, shouldShowFlare: didSucceed);

        Reminders.Remove(Reminder);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationNativesMissionChanged);

        Tracking.Log("NATIVES: Mission Complete", new()
        {
            ["Result"] = didSucceed ? "Success" : "Failure",
            ["Type"] = $"{type}",
        });
        World.SaveChange();
    }

    void Succeed(QVVillage village)
    {
        village.ChangeHappiness(successHappiness);
        World.changeMoney(successCredits);
        World.changeOrvexPoints(successOrvexPoints);
        World.cultureBonus += successCulturePoints;
        World.natives.changeGlobalHappiness(successGlobalHappiness);

        village.changePopulation(EmptiesVillage ? -village.population : successNativesPopChange);
        village.ChangeFamiliarity(successFamiliarity);
        if (targetVillageID != "")
            World.natives.VillageForID(targetVillageID)?.changePopulation(successForeignNativePopChange);

        // An event may have brought the village to the last level during the mission.
        if (Enum.IsDefined(village.aggressionLevel + successAggressionChange))
            village.aggressionLevel += successAggressionChange;
        if (Enum.IsDefined(village.techLevel + successTechLevelChange))
            village.techLevel += successTechLevelChange;

        Set(ref village.hasDome, addsDome, removesDome);
        Set(ref village.hasPeaceTreaty, addsPeaceTreaty, breaksPeaceTreaty);
        if (destroysVillage)
            village.Remove();
        Set(ref village.hasTradeTreaty, addsTradeTreaty, isEnding: false);
        Set(ref village.hasPlague, addsPlague, removesPlague);

        static void Set(ref bool condition, bool isBeginning, bool isEnding) =>
            condition = (condition || isBeginning) && !isEnding;
    }

    void Fail(QVVillage village)
    {
        village.ChangeHappiness(failureHappiness);
        if (World.randomCity(includeMoons: true) is { } city)
            LosePeople(city);
        World.natives.changeGlobalHappiness(failureGlobalHappiness);
        village.ChangeFamiliarity(0.01f);
    }

    /// <summary>
    /// Removes the people who have died from the city that sent them. If nobody is left there, the news says so.
    /// </summary>
    void LosePeople(QVCity city)
    {
        city.changePopulation(failureHumanPopChange);
        if (city.IsInhabited) return;

        resultFailure += "\n\n" + QVLocalization.stringForKey("Nobody in the city has survived", city.name);
        city.previousPopulation = 0; // so that the city doesn't also count as abandoned
    }
}
