namespace Verdanova.World;

// The tutorial on the player's first world.
public sealed partial class QVGame
{
    /// <summary>Whether the player has completed the tutorial. Always true for the blank placeholder world.</summary>
    public bool HasCompletedTutorial => planetName == "" || tutorialStep > TutorialStep.GoodLuck;

    /// <summary>Returns whether a current mission has this text in its title. Used for the missions of the tutorial.</summary>
    public bool HasLesson(string title) => currentMissions.Exists(mission => mission.title.Contains(title));

    public void activateTutorial()
    {
        tutorialStep = TutorialStep.OpeningCinematic;
        money = planetName is "Earth" or "Lethe" ? 62000 : 10000;
        ForgetMissions();
        var next = NewCurrentMission();
        missionThermalDust = Lesson("RESEARCHHotDust", QVMissionType.ResearchrThermalDust);
        missionOxygen = Lesson("RESEARCOxygen", QVMissionType.ResearchrOxygen);
        missionCloudGenerationSystem = Lesson("RESEARCloudGenerationSystem", QVMissionType.ResearchrCloudGenerationSystem);
        missionFertileSoil = Lesson("RESEARCFertileSoil", QVMissionType.ResearchrFertileSoil);
        missionCompoundResidentialArea = Lesson("RESEARCCompoundResidentialArea", QVMissionType.ResearchrCompoundResidentialArea);
        if (next != null)
        {
            QVMission[] course = [missionCompoundResidentialArea, missionFertileSoil, missionCloudGenerationSystem, missionOxygen, missionThermalDust];
            foreach (var mission in course) AddMission(mission);
            AddMission(next);
        }
        QVFacility.facilities.Clear(); // the cached research times are too long for the tutorial

        QVMission Lesson(string title, QVMissionType type) => MarsCourseMission(title, type, LanguageTables.Wording($"Mission: {title}"));
    }

    /// <summary>Starts the tutorial about designed species, unless the player has seen it before.</summary>
    internal void StartBiosphereTutorial()
    {
        if (!QVArchiver.LoadBool(QVConstants.QVHasGoneThroughBioSphereTutorial)) tutorialStep = TutorialStep.WelcomeToBiosphere;
    }

    /// <summary>Creates a mission of the tutorial.</summary>
    /// <param name="title">The key of the title. Other code recognizes the mission by it.</param>
    public QVMission MarsCourseMission(string title, QVMissionType type, string message)
    {
        var mission = new QVMission(title, type, 0, 1) { description = message };
        mission.SetRewards(0, 200000, 0, 0);
        return mission;
    }
}
