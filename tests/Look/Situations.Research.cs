using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the research panel with a few known technologies and two labs at work.</summary>
    public static void Research(HeadlessHost host)
    {
        OpenSettledHub(host);
        var world = AppDelegate.currentGame;
        world.researchLog = [QVFacilityType.HeatDecrease1CoolingPlant, QVFacilityType.HeatIncrease1HeatingCluster];
        world.resourceLog = [QVMineResource.Carbon];
        world.research.projects.Clear();
        world.research.AddSlot();
        foreach (var type in new[] { QVFacilityType.HeatIncrease2Borehole, QVFacilityType.Population3Spaceport })
            world.research.BeginResearch(type, 2000);
        world.research.IncrementWithCount(700);

        OpenPanel(host, "leftButton", seconds: 3);
    }

    /// <summary>Shows the research panel with an idle lab.</summary>
    public static void ResearchIdle(HeadlessHost host)
    {
        OpenSettledHub(host);
        AppDelegate.currentGame.researchLog.Remove(QVFacilityType.HeatIncrease1HeatingCluster);
        OpenPanel(host, "leftButton", seconds: 3);
    }

    /// <summary>Shows what the player can read about a technology before researching it.</summary>
    public static void ResearchOffer(HeadlessHost host)
    {
        ResearchIdle(host);
        var list = Scenes.FindComponent<ResearchListTableViewController>()!;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(0, 4));
        host.Step(1);
    }

    /// <summary>Shows the research panel after the guide has explained the first project.</summary>
    public static void ResearchTutorial(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld(), TutorialStep.ResearchSection);
        OpenPanel(host, "leftButton");
        SkipGuideTexts(host);
    }

    /// <summary>Shows the research panel after the first project has begun and the guide has explained the next step.</summary>
    public static void ResearchBegun(HeadlessHost host)
    {
        ResearchTutorial(host);
        TapRow(host, 5);
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        host.Step(2);
        SkipGuideTexts(host);
    }

    /// <summary>Shows the event log of a settled world, with the story of the newest entry.</summary>
    public static void EventLog(HeadlessHost host)
    {
        OpenSettledHub(host);
        Scenes.Load(nameof(HistoryViewController));
        host.Step(0.5);
        var log = Scenes.FindComponent<LogViewController>()!;
        log.segmentedControl.ControlChanged(1);
        host.Step(0.5);
        log.didSelectRowInTableViewAtIndexPath(log.historyTable.tableView, new(0, 0));
        host.Step(1);
    }

    /// <summary>Shows the log of transmissions, which is still empty.</summary>
    public static void TransferLog(HeadlessHost host)
    {
        OpenSettledHub(host);
        Scenes.Load(nameof(EventViewController));
        host.Step(0.5);
    }
}
