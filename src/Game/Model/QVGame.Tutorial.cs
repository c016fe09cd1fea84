namespace Verdanova.Game;

// The first steps on a first world.
public sealed partial class QVGame
{
    public void activateTutorial()
    {
        tutorialStep = TutorialStep.OpeningCinematic;
        money = planetName is "Earth" or "Lethe" ? 62000 : 10000;
        ForgetMissions();
        var next = NewCurrentMission();
        missionThermalDust = MarsCourseMission("RESEARCHHotDust", QVMissionType.ResearchrThermalDust, """
            Much of this world's air lies frozen on the ground. A dark powder spread over the ice soaks up the sunlight, warms it and sets the gas free.

            Open the Research section and research Thermal Dust.
            """);
        missionOxygen = MarsCourseMission("RESEARCOxygen", QVMissionType.ResearchrOxygen, """
            There is plenty of oxygen here, but it is locked up in rust and rock. With enough energy we can break it loose and let it into the air.

            Open the Research section and research the Oxygen Plant.
            """);
        missionCloudGenerationSystem = MarsCourseMission("RESEARCloudGenerationSystem", QVMissionType.ResearchrCloudGenerationSystem, """
            Rain needs something to form around. If we seed the thin clouds with fine grains, the water in the air will begin to fall and flow.

            Open the Research section and research the Cloud Seeder.
            """);
        missionFertileSoil = MarsCourseMission("RESEARCFertileSoil", QVMissionType.ResearchrFertileSoil, """
            Nothing grows in bare sand. Soil that is rich in microbes and nutrients gives the first plants a place to take root.

            Open the Research section and research the Soil Farm.
            """);
        missionCompoundResidentialArea = MarsCourseMission("RESEARCCompoundResidentialArea", QVMissionType.ResearchrCompoundResidentialArea, """
            Single units only shelter so many settlers. A closed complex with its own air and water gives thousands of people a home.

            Open the Research section and research the Hab Complex.
            """);
        if (next != null)
        {
            QVMission[] course = [missionCompoundResidentialArea, missionFertileSoil, missionCloudGenerationSystem, missionOxygen, missionThermalDust];
            foreach (var mission in course) AddMission(mission);
            AddMission(next);
        }
        QVFacility.facilities.Clear(); // the course makes research faster
    }

    /// <param name="title">The key of the shown title, by which the course is recognised.</param>
    public QVMission MarsCourseMission(string title, QVMissionType type, string message)
    {
        var mission = new QVMission(title, type, 0, 1) { description = message };
        mission.SetRewards(0, 200000, 0, 0);
        return mission;
    }
}
