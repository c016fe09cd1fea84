using static Verdanova.World.QVFacilityType;

namespace Verdanova.World;

// Research of facilities and resources. Callers have to check prices and free labs first.
public sealed partial class QVGame
{
    /// <summary>The number of facilities and resources that can be researched.</summary>
    internal const int TechnologyCount = (int)Count - 1 + (int)QVMineResource.Count;

    /// <summary>
    /// The facilities that the tutorial missions on Mars ask the player to research, each with a text from the title of its
    /// mission.
    /// </summary>
    public static readonly Dictionary<QVFacilityType, string> CourseMissions = new()
    {
        [PressureIncrease1ThermalDust] = "RESEARCHHotDust",
        [OxygenIncrease1OxygenPlant] = "RESEARCOxygen",
        [WaterIncrease1CloudSeeder] = "RESEARCloudGenerationSystem",
        [BiomassIncrease1SoilFarm] = "RESEARCFertileSoil",
        [Habitations2HabComplex] = "RESEARCCompoundResidentialArea",
    };

    public static readonly Dictionary<QVFacilityType, int> researchAchievements = new()
    {
        [HeatIncrease3OrbitalMirror] = Achievement.OrbitalMirror,
        [WaterDecrease3IceLauncher] = Achievement.IceLauncher,
        [BiomassDecrease3CoralReef] = Achievement.CoralReef,
        [Population1ChildrensCreche] = Achievement.Creche,
        [Population3Spaceport] = Achievement.Spaceport,
    };

    public void addResearch(QVFacilityType researchID) => researchLog.AddIfAbsent(researchID);

    public bool hasResearchedType(QVFacilityType type) => researchLog.Contains(type);

    /// <summary>Returns the research time in seconds.</summary>
    public double researchTimeForType(QVFacilityType type)
    {
        var pace = difficulty == QVGameDifficulty.Beginner ? "research_time_beginner" : "research_time";
        return QVFacility.GetBaseValue(type, "researchTime") * (1 - values * QVConstants.QVCultureEffectRange)
            * NXUtils.GetValue(VNRemoteResources.Instance.GamePlay, pace, 0f);
    }

    /// <summary>Starts the research of a facility. The player must already have paid for it.</summary>
    public void StartResearch(QVFacilityType type)
    {
        var seconds = researchTimeForType(type);
        research.BeginResearch(type, (int)Numbers.Round(seconds / QVConstants.QVGameIncrementTimeInterval));
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        RemindOfResearch(type, (int)seconds);
    }

    internal void RemindOfResearch(QVFacilityType type, int seconds) =>
        Reminders.Schedule(ResearchProject.Reminder(type), QVLocalization.stringForKey("Research Complete"),
            QVLocalization.stringForKey("Our research into %@ has had a breakthrough on %@!", QVFacility.LocalizedName(type),
            WorldNameInSentence()), seconds);

    /// <summary>
    /// Finishes the research of a facility, even if there is time left. <see cref="Empty"/> only removes expired labs.
    /// </summary>
    public void finishResearchOfType(QVFacilityType type)
    {
        Epoch.Validate();
        research.CullSlots();
        if (type <= Empty) return;
        addResearch(type);
        Reminders.Remove(ResearchProject.Reminder(type));
        researchType = Empty;
        research.RemoveResearch(type);
        if (researchLog.Count(known => known is > Empty and < Count) == (int)Count - 1)
            GameService.ReportProgress("Research", 100);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        AddNotificationPopup(QVLocalization.stringForKey("Research Complete"),
            QVLocalization.stringForKey("Breakthrough, and what to do with it", QVFacility.LocalizedName(type)),
            "Icon_Science", NoticeKind.AsPlanned, shouldShowFlare: true);
        Tracking.Log("Researched Tech", new()
        {
            ["Planet Name"] = planetName,
            ["Tech"] = QVFacility.infoForType(type)?["name"] ?? "",
            ["Habitability"] = habitabilityDesc(),
            ["Tier"] = Numbers.ToInvariantString(QVFacility.TierOf(type)),
        });
        ResearchTasks(type);
        saveGame(false);
        if (researchAchievements.TryGetValue(type, out var achievement))
            Achievement.StorageStatu(achievement);
    }

    /// <summary>Completes the research of a resource at once. The player must already have paid for it.</summary>
    public void UnlockResource(QVMineResource type)
    {
        Epoch.Validate();
        research.CullSlots();
        resourceLog.Add(type);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
    }

    /// <summary>Completes the tutorial mission that asked for this research, if there is one.</summary>
    public void ResearchTasks(QVFacilityType type)
    {
        if (CourseMissions.TryGetValue(type, out var title))
            IsComplete(title);
    }

    /// <summary>Completes the first mission whose title contains this text.</summary>
    public void IsComplete(string title)
    {
        if (Current.currentMissions.Find(m => m.title.Contains(title)) is not { } mission) return;
        mission.beginningThreshold = 1;
        mission.missionType = QVMissionType.ResearchrThermalDust;
    }
}
