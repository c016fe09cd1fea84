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

    /// <summary>Whether there are facilities or resources that are neither known nor being researched.</summary>
    public bool HasMoreToResearch
    {
        get
        {
            var facilities = Enum.GetValues<QVFacilityType>().Where(static type => type is > Empty and < Count);
            var resources = Enum.GetValues<QVMineResource>().Where(static resource => resource < QVMineResource.Count);
            return facilities.Any(type => !hasResearchedType(type) && !research.IsResearching(type))
                || resources.Any(resource => !resourceLog.Contains(resource));
        }
    }

    public void addResearch(QVFacilityType researchID) => researchLog.AddIfAbsent(researchID);

    public bool hasResearchedType(QVFacilityType type) => researchLog.Contains(type);

    /// <summary>Returns the research time in seconds.</summary>
    public double researchTimeForType(QVFacilityType type)
    {
        var settingKey = difficulty == QVGameDifficulty.Beginner ? "research_time_beginner" : "research_time";
        var setting = VNRemoteResources.Instance.GamePlay.Get<float>(settingKey);
        var cultureFactor = 1 - values * QVConstants.QVCultureEffectRange;
        return QVFacility.GetBaseValue(type, "researchTime", this) * cultureFactor * setting;
    }

    /// <summary>Starts the research of a facility. The player must already have paid for it.</summary>
    public void StartResearch(QVFacilityType type)
    {
        var seconds = researchTimeForType(type);

        // In single precision, because tiny errors in the culture would otherwise decide whether half an increment is rounded up.
        var duration = Numbers.Round((float)seconds / QVConstants.QVGameIncrementTimeInterval);
        research.BeginResearch(type, (int)duration);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        RemindOfResearch(type, (int)seconds);
    }

    internal void RemindOfResearch(QVFacilityType type, int seconds)
    {
        var title = QVLocalization.stringForKey("Research Complete");
        var text = QVLocalization.stringForKey("Our research into %@ has had a breakthrough on %@!",
            QVFacility.LocalizedName(type, this), WorldNameInSentence());
        Reminders.Schedule(ResearchProject.Reminder(type), title, text, seconds);
    }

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
        if (HasResearchedEverything())
            GameService.ReportProgress("Research", 100);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);

        var text = QVLocalization.stringForKey("Breakthrough, and what to do with it", QVFacility.LocalizedName(type, this));
        AddNotificationPopup(QVLocalization.stringForKey("Research Complete"), text, "Icon_Science", NoticeKind.AsPlanned,
            shouldShowFlare: true);

        Tracking.Log("Researched Tech", new()
        {
            ["Planet Name"] = planetName,
            ["Tech"] = QVFacility.GetInfo(type, this)?["name"] ?? "",
            ["Habitability"] = habitabilityDesc(),
            ["Tier"] = Numbers.ToInvariantString(QVFacility.TierOf(type)),
        });

        CompleteCourseMission(type);
        SaveChange();
        if (researchAchievements.TryGetValue(type, out var achievement))
            Achievement.Unlock(achievement);
    }

    bool HasResearchedEverything()
    {
        var facilities = researchLog.Count(static type => type is > Empty and < Count);
        return facilities == (int)Count - 1;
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
    void CompleteCourseMission(QVFacilityType type)
    {
        if (CourseMissions.TryGetValue(type, out var title))
            CompleteMission(title);
    }

    /// <summary>Completes the first mission whose title contains this text.</summary>
    void CompleteMission(string title)
    {
        if (currentMissions.Find(mission => mission.title.Contains(title)) is not { } mission) return;

        mission.beginningThreshold = 1;
        mission.missionType = QVMissionType.ResearchrThermalDust;
    }
}
