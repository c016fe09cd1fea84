namespace Verdanova.World;

// The tutorial on the player's first world.
public sealed partial class QVGame
{
    /// <summary>Whether the player has completed the tutorial. Always true for the blank placeholder world.</summary>
    public bool HasCompletedTutorial => planetName == "" || tutorialStep > TutorialStep.GoodLuck;

    /// <summary>Returns whether a current mission has this text in its title. Used for the missions of the tutorial.</summary>
    public bool HasLesson(string title) => currentMissions.Exists(mission => mission.title.Contains(title));

    /// <summary>Starts the tutorial, and adds its missions.</summary>
    public void activateTutorial()
    {
        const double UsualMoney = 10000, MoneyOnEarthOrLethe = 62000;
        tutorialStep = TutorialStep.OpeningCinematic;
        money = planetName is "Earth" or "Lethe" ? MoneyOnEarthOrLethe : UsualMoney;
        ForgetMissions();

        var firstMission = NewCurrentMission();
        missionThermalDust = CreateLesson("RESEARCHHotDust", QVMissionType.ResearchrThermalDust);
        missionOxygen = CreateLesson("RESEARCOxygen", QVMissionType.ResearchrOxygen);
        missionCloudGenerationSystem = CreateLesson("RESEARCloudGenerationSystem", QVMissionType.ResearchrCloudGenerationSystem);
        missionFertileSoil = CreateLesson("RESEARCFertileSoil", QVMissionType.ResearchrFertileSoil);
        missionCompoundResidentialArea =
            CreateLesson("RESEARCCompoundResidentialArea", QVMissionType.ResearchrCompoundResidentialArea);

        if (firstMission != null)
        {
            // In reverse order, because the player is shown the last mission.
            AddMission(missionCompoundResidentialArea);
            AddMission(missionFertileSoil);
            AddMission(missionCloudGenerationSystem);
            AddMission(missionOxygen);
            AddMission(missionThermalDust);
            AddMission(firstMission);
        }
        FacilityInfos.Clear(); // the cached research times are too long for the tutorial

        QVMission CreateLesson(string title, QVMissionType type) =>
            MarsCourseMission(title, type, LanguageTables.GetEnglishOrThrow($"Mission: {title}"));
    }

    /// <summary>Starts the tutorial about designed species, unless the player has seen it before.</summary>
    internal void StartBiosphereTutorial()
    {
        var hasSeenTutorial = QVArchiver.LoadBool(QVConstants.QVHasGoneThroughBioSphereTutorial);
        if (!hasSeenTutorial)
            tutorialStep = TutorialStep.WelcomeToBiosphere;
    }

    /// <summary>Creates a mission of the tutorial.</summary>
    /// <param name="title">The key of the title. Other code recognizes the mission by it.</param>
    public QVMission MarsCourseMission(string title, QVMissionType type, string message)
    {
        var mission = new QVMission(title, type, 0, 1, this) { description = message };
        mission.SetRewards(orvexPoints: 0, credits: 200000, culturePoints: 0, fastForwardHours: 0);
        return mission;
    }
}
