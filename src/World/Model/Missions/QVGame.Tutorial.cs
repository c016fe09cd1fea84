namespace Verdanova.World;

// The first steps on a first world.
public sealed partial class QVGame
{
    /// <summary>Nobody learns on the world that stands in for one.</summary>
    public bool HasCompletedTutorial => planetName == "" || tutorialStep > TutorialStep.GoodLuck;

    /// <summary>Whether there is a mission of the course whose title contains this.</summary>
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
        QVFacility.facilities.Clear(); // the course makes research faster

        QVMission Lesson(string title, QVMissionType type) => MarsCourseMission(title, type, LanguageTables.Wording($"Mission: {title}"));
    }

    /// <summary>The first world with a biosphere tells about life.</summary>
    internal void StartBiosphereTutorial()
    {
        if (!QVArchiver.LoadBool(QVConstants.QVHasGoneThroughBioSphereTutorial)) tutorialStep = TutorialStep.WelcomeToBiosphere;
    }

    /// <param name="title">The key of the shown title, by which the course is recognised.</param>
    public QVMission MarsCourseMission(string title, QVMissionType type, string message)
    {
        var mission = new QVMission(title, type, 0, 1) { description = message };
        mission.SetRewards(0, 200000, 0, 0);
        return mission;
    }
}
