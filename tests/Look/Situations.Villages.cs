using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows a village that nobody has visited yet.</summary>
    public static void VillageUnknown(HeadlessHost host) => OpenVillage(host, 0);

    public static void VillageFriendly(HeadlessHost host) => OpenVillage(host, 1);

    /// <summary>Shows a village that has been bombarded and is being attacked again.</summary>
    public static void VillageAtWar(HeadlessHost host)
    {
        OpenVillage(host, 2);
        TapRow(host, 0);
    }

    /// <summary>Shows how the conditions of the world affect the people of a village.</summary>
    public static void VillageHealth(HeadlessHost host)
    {
        OpenVillage(host, 2);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<QVSegmentedControl>().First().buttons[1].Node));
        host.Step(0.5);
    }

    public static void VillageEvents(HeadlessHost host)
    {
        OpenVillage(host, 1);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<QVSegmentedControl>().First().buttons[2].Node));
        host.Step(0.5);
    }

    /// <summary>Shows the missions with which the player can approach an unknown village.</summary>
    public static void NativeMissionsFirst(HeadlessHost host) => OpenNativeMissions(host, 0, row: 1);

    /// <summary>Shows an unknown village while the first mission to it is under way. The outcome is uncertain.</summary>
    public static void VillageFirstContact(HeadlessHost host)
    {
        NativeMissionsFirst(host);
        var missions = Scenes.FindComponent<NewNativeMissionViewController>()!;
        missions.ConfirmBeginMission(missions.availableMissions[1]);
        host.Step(1);
        TapRow(host, 0);
    }

    public static void NativeMissions(HeadlessHost host) => OpenNativeMissions(host, 1);

    public static void NativeMission(HeadlessHost host) => OpenNativeMissions(host, 1, row: 2);

    /// <summary>Shows the villages in the hub's cities panel.</summary>
    public static void CitiesPanelVillages(HeadlessHost host)
    {
        OpenHub(host, CreateInhabitedWorld());
        OpenPanel(host, "centerButton");
        var places = Scenes.FindComponent<TableView>()!;
        places.scrollY = places.scrollableHeight;
        host.Step(0.1);
        TapRow(host, 7);
    }

    static void OpenVillage(HeadlessHost host, int index)
    {
        AppDelegate.segueObjectValues["VillageViewController.site"] = CreateInhabitedWorld().natives.villages[index];
        host.Open(nameof(VillageViewController));
        host.Step(1);
    }

    static void OpenNativeMissions(HeadlessHost host, int index, int? row = null)
    {
        AppDelegate.segueObjectValues["NewNativeMissionViewController.site"] = CreateInhabitedWorld().natives.villages[index];
        host.Open(nameof(NewNativeMissionViewController));
        host.Step(1);
        if (row is { } chosen)
            TapRow(host, chosen);
    }

    /// <summary>
    /// Creates a world with three villages: one that the player only knows from afar, a friendly one, and a hostile one.
    /// </summary>
    static QVGame CreateInhabitedWorld()
    {
        var world = AppDelegate.currentGame = new("Chibania")
        {
            hasStarted = true,
            tutorialStep = TutorialStep.Infinity,
            money = 48200,
        };
        world.SetupPlanetSpecifics();
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        world.cities.Add(new("Port Meridian", 0.42, 0.38) { population = 12480 });

        var friends = world.natives.villages[1];
        var enemies = world.natives.villages[2];
        foreach (var village in new[] { friends, enemies })
        {
            village.FirstContact();
            village.familiarity = 0.62f;
        }

        friends.techLevel = NativeTechnologyLevel.PreIndustrial;
        friends.population = 184_200;
        friends.baseHappiness = 0.75f;
        enemies.techLevel = NativeTechnologyLevel.BronzeAge;
        enemies.population = 1630;
        enemies.baseHappiness = 0.4f;
        enemies.aggressionLevel = NativeAggressionLevel.Hyperaggressive;

        CompleteMissions(friends, "A Longer Table", "Trade Treaty", "The Grand Tour");
        CompleteMissions(enemies, "Decimation", "Bombardment", "Bio-Weapon");
        friends.hasTradeTreaty = true;
        friends.hasPeaceTreaty = true;
        enemies.hasPlague = true;

        var runningMission = QVNativeMission.GetMissionsFor(enemies).Find(mission => mission.titleKey == "Occupation")!;
        runningMission.Start();
        runningMission.missionTimer.iterations = 320;
        CloseNotices();
        return world;

        void CompleteMissions(QVVillage village, params string[] titles)
        {
            foreach (var title in titles)
            {
                village.hasTradeTreaty = false;
                village.hasPlague = false;
                var mission = QVNativeMission.GetMissionsFor(village).Find(mission => mission.titleKey == title)!;
                mission.Start();
                mission.finishMission();
            }
        }
    }
}
