using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Half of it is known, and two labs are at work.</summary>
    public static void Research(HeadlessHost host)
    {
        EnterSettledHub(host);
        var world = AppDelegate.currentGame;
        (world.researchLog, world.resourceLog) = ([QVFacilityType.HeatDecrease1CoolingPlant, QVFacilityType.HeatIncrease1HeatingCluster], [QVMineResource.Carbon]);
        world.research.projects.Clear();
        world.research.AddSlot();
        foreach (var type in new[] { QVFacilityType.HeatIncrease2Borehole, QVFacilityType.Population3Spaceport })
            world.research.BeginResearch(type, 2000);
        world.research.IncrementWithCount(700);
        host.Tap("Canvas/SafeArea/HexField/leftButton");
        host.Step(3);
    }

    /// <summary>What there is to know before the player decides.</summary>
    public static void ResearchOffer(HeadlessHost host)
    {
        EnterSettledHub(host);
        AppDelegate.currentGame.researchLog.Remove(QVFacilityType.HeatIncrease1HeatingCluster);
        host.Tap("Canvas/SafeArea/HexField/leftButton");
        host.Step(3);
        var list = Scenes.First<ResearchListTableViewController>()!;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(0, 4));
        host.Step(1);
    }

    /// <summary>The first task for the scientists.</summary>
    public static void ResearchTutorial(HeadlessHost host)
    {
        OpenHub(host, FirstWorld(), TutorialStep.ResearchSection);
        host.Tap("Canvas/SafeArea/HexField/leftButton");
        host.Step(2);
        while (!Scenes.All<QVMultipleMessagePopup>()[0].HasSaidAll) host.Tap("SafeArea");
        host.Step(0.6);
    }
}
