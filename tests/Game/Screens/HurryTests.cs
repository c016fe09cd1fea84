using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests the prompts to hurry work, which close if the work ends by itself.</summary>
public sealed class HurryTests : HubTest
{
    [Theory]
    [InlineData("a project")]
    [InlineData("a building site")]
    [InlineData("an upgrade")]
    [InlineData("a satellite")]
    [InlineData("a mission to natives")]
    [InlineData("a mission to an asteroid")]
    public void The_question_to_hurry_work_closes_when_the_work_ends(string work)
    {
        var world = World("Chibania");
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.SetupPlanetSpecifics();
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var city = new QVCity("Aurora", 0.4, 0.4) { population = 500 };
        world.cities.Add(city);
        QVArchiver.LoadAll().op = 100;

        StartWork()();
        Assert.StartsWith("Hurry", Notice.Open.Single().Title);

        Clock.Advance(TimeSpan.FromSeconds(2));
        AppDelegate.incrementGame();
        Assert.NotEmpty(Notice.Open); // says that the work has ended
        Assert.DoesNotContain(Notice.Open, static notice => notice.Title.StartsWith("Hurry"));
        Assert.Equal(100, QVArchiver.LoadAll().op);

        // Starts the work with one step left, and returns an action that taps "Hurry".
        Action StartWork()
        {
            switch (work)
            {
                case "a project":
                    world.research.projects.Add(new(HeatIncrease2Borehole, 1));
                    var hub = OpenHub(world);
                    return () => hub.hurryResearchTapped(world.research.projects[0]);
                case "a satellite":
                    world.orbit.StartConstruction(QVSatelliteType.OrbitalSurveyor);
                    LeaveOneStep(world.orbit.constructionTimerForSatelliteOfType(QVSatelliteType.OrbitalSurveyor)!);
                    hub = OpenHub(world);
                    return () => hub.hurrySatelliteTapped(QVSatelliteType.OrbitalSurveyor);
                case "a mission to natives":
                    var village = world.natives.villages[0];
                    var mission = QVNativeMission.GetMissionsFor(village)[0];
                    mission.Start();
                    LeaveOneStep(mission.missionTimer);
                    return () => Open<VillageViewController>(village).hurryMissionTapped(mission);
                case "a mission to an asteroid":
                    world.orbit.hasBuiltShield = true;
                    world.worldkillerTimer = new(40000, world.WorldkillerImpact, false);
                    world.worldkillerTimer.startCountdown();
                    world.SendRescueMission(new(0, 1, 1, 1, 0));
                    LeaveOneStep(world.worldkillerRescueTimer);
                    return () => Open<WorldkillersViewController>().HurryMission();
                default:
                    var facility = new QVFacility(city);
                    city.facilities.Add(facility);
                    if (work == "an upgrade")
                    {
                        facility.finishConstructionOfType(HeatIncrease1HeatingCluster);
                        facility.StartUpgrade();
                    }
                    else
                    {
                        facility.StartConstruction(HeatIncrease1HeatingCluster);
                    }
                    LeaveOneStep(facility.isUpgrading() ? facility.upgradeTimer : facility.constructionTimer);
                    CloseNotices();
                    var screen = Open<ExamineCityViewController>(city);
                    return () => (work == "an upgrade"
                        ? (Action<QVFacility>)screen.hurryUpgradeTapped
                        : screen.hurryConstructionTapped)(facility);
            }
        }

        static void LeaveOneStep(RKCountdown timer) => timer.iterations = timer.iterationThreshold - 1;

        T Open<T>(QVSite? site = null) where T : Component
        {
            AppDelegate.segueObjectValues[$"{typeof(T).Name}.site"] = site;
            Host.Open(typeof(T).Name);
            Step(0.5);
            return Scenes.FindComponent<T>()!;
        }
    }
}
