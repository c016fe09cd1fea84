using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests the hub's research panel.</summary>
public sealed class ResearchPanelTests : HubTest
{
    readonly QVGame world;
    readonly GameViewController hub;

    public ResearchPanelTests()
    {
        world = World();
        world.money = 10000;
        hub = OpenHub(world);
        Host.Tap(HeadlessHost.CenterOf(hub.hexField!.Find("leftButton")!));
        Step(2);
    }

    static ResearchListTableViewController List => Scenes.FindComponent<ResearchListTableViewController>()!;
    Node? Labs => hub.mainCanvas!.Node.Find("423");

    /// <summary>Taps a row, and returns the title of its popup, and the text and state of the popup's main button.</summary>
    /// <param name="accept">Whether to tap the main button, instead of closing the popup.</param>
    (string Title, string Answer, bool IsPossible) Tap(int section, int row, bool accept = false)
    {
        hub.didSelectRowInTableViewAtIndexPath(List.tableView, new(section, row));
        var notice = Notice.Open.Single();
        if (accept)
            notice.Choose(notice.Yes);
        else
            notice.Close();
        return (notice.Title, notice.Yes.Title, notice.Yes.IsPossible);
    }

    [Fact]
    public void Each_row_states_what_prevents_its_research()
    {
        world.researchLog = [PressureIncrease1ThermalDust];
        Assert.Equal(48, List.GetNumberOfRowsForTableView(List.tableView));
        Assert.Equal(("Research Cooling Plant", "Research", true), Tap(0, 1));
        Assert.Equal(("Research Aerostat Platform", "Requires Cooling Plant", false), Tap(0, 2));
        Assert.Equal("Research Complete", Tap(1, 4).Title);
        Assert.Equal(("Research AtmoGen Suite", "Research", true), Tap(1, 5));
        Assert.Equal("Research Complete", Tap(6, 1).Title);
        Assert.Equal(("Research Silver", "Requires Iron", false), Tap(6, 3));

        world.money = 1999;
        Assert.Equal(("Research Iron", "Not Enough Credits", true), Tap(6, 2));
        world.paused = true;
        Assert.Equal("Game Paused", Tap(0, 1).Title);
    }

    /// <summary>Tests that a countdown doesn't end long before the research does if the machine sleeps at high speed.</summary>
    [Fact]
    public void The_countdown_of_research_is_right_after_the_machine_has_slept()
    {
        world.speedMultiplier = 10;
        Tap(0, 1, accept: true);
        Step(0.1);
        Assert.Equal("6m 0s", GetCountdown());

        Clock.Advance(TimeSpan.FromMinutes(5));
        AppDelegate.incrementGame();
        Step(0.1);
        Assert.StartsWith("54m", GetCountdown());

        string GetCountdown() => Labs!.GetInChildren<RKCountdownLabel>()!.Text;
    }

    [Fact]
    public void Rows_show_price_and_duration()
    {
        world.values = 0.5;
        hub.GetPanel<ResearchPanel>().Refresh();
        Step();
        Assert.Equal(["1,000,000 Credits", "45m"], GetFigures());

        Tap(0, 1, accept: true);
        Step();
        Assert.Empty(GetFigures()); // only shown until the project has been paid for
        Assert.Equal(45 * 60, world.research.projects.Single().SecondsRemaining());

        static IEnumerable<string> GetFigures()
        {
            var cell = (QVBaseTableViewCell)List.tableView.GetCellAtRow(1)!;
            return cell.Node.GetAllInChildren<Label>().Except([cell.title, cell.subtitle]).Select(static label => label.Text);
        }
    }

    [Fact]
    public void A_second_project_requires_another_lab()
    {
        QVArchiver.LoadAll().op = 74;
        Tap(0, 1, accept: true);
        Assert.Equal((9000, HeatDecrease1CoolingPlant), (world.money, world.research.projects.Single().type));
        Assert.NotNull(Labs);
        Assert.Equal("Labs Already Engaged", Tap(0, 1).Title);
        Assert.Equal(("Research Thermal Dust", "Hire Extra Lab (24h, 75 OP)", false), Tap(1, 4));

        QVArchiver.LoadAll().op = 75;
        Tap(1, 4, accept: true);
        Assert.Equal((0, 2, 1),
            (QVArchiver.LoadAll().op, world.research.projects.Count, world.research.purchasedSlotThresholds.Count));
        Assert.Equal(("Research Iron", "Labs Already Engaged", false), Tap(6, 2));
    }

    [Fact]
    public void An_offer_that_has_become_impossible_costs_nothing()
    {
        world.research.BeginResearch(HeatIncrease2Borehole, 100);
        QVArchiver.LoadAll().op = 75;
        hub.didSelectRowInTableViewAtIndexPath(List.tableView, new(0, 1));
        var notice = Notice.Open.Single();
        world.money = 0; // as if lost in a disaster
        notice.Choose(notice.Yes);
        Assert.Equal((75, 1, "Not Enough Credits"),
            (QVArchiver.LoadAll().op, world.research.projects.Count, Notice.Open.Single().Yes.Title));
    }

    [Fact]
    public void The_labs_are_listed_with_their_projects()
    {
        var labs = Scenes.FindComponent<ResearchProgressTableViewController>()!;
        Assert.Equal((0, 1, 1), (CountRows(0), CountRows(1), CountRows(2)));

        Tap(1, 4, accept: true);
        labs = Scenes.FindComponent<ResearchProgressTableViewController>()!;
        Assert.Equal(60 + 44, labs.TotalHeight()); // the project, and the offer of another lab

        Step(2);
        Assert.Equal(-QVConstants.ScreenHeight("SafeArea"), Labs!.bottom(), 0.01f);

        QVArchiver.LoadAll().op = 75;
        hub.GetPanel<ResearchPanel>().OfferLab();
        Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        Assert.Single(QVArchiver.LoadGame(world.gameID)!.game.research.purchasedSlotThresholds); // saved along with the payment

        Step(2);
        labs = Scenes.FindComponent<ResearchProgressTableViewController>()!;
        Assert.Equal((1, 1, 0), (CountRows(0), CountRows(1), CountRows(2)));

        hub.cancelResearchTapped(world.research.projects.Single());
        Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        Notice.Open.Single().Close();
        Step(2);
        labs = Scenes.FindComponent<ResearchProgressTableViewController>()!;
        Assert.Equal((0, 2, 0), (CountRows(0), CountRows(1), CountRows(2)));

        var texts = labs.tableView.Node.GetAllInChildren<Label>().ConvertAll(static label => label.Text);
        Assert.Contains("Your own lab", texts);
        Assert.Contains(texts, static text => text.StartsWith("Lab available for 23h"));

        hub.rightButtonTapped();
        Step(1);
        Assert.Null(Scenes.FindComponent<ResearchProgressTableViewController>());

        int CountRows(int section) => labs.GetNumberOfRowsForTableViewInSection(labs.tableView, section);
    }

    /// <summary>
    /// Tests that nobody pays for a lab that has nothing to do. An artifact can make the player lose a technology.
    /// </summary>
    [Fact]
    public void A_lab_can_only_be_hired_if_there_is_more_to_research()
    {
        world.researchLog = [.. Enum.GetValues<QVFacilityType>().Where(static type => type is > Empty and < Count)];
        world.resourceLog = [.. Enumerable.Range(0, (int)QVMineResource.Count).Select(static number => (QVMineResource)number)];
        Assert.False(IsLabOffered());

        world.researchLog.Remove(WaterDecrease3IceLauncher);
        Assert.True(IsLabOffered());

        world.StartResearch(WaterDecrease3IceLauncher);
        Assert.False(IsLabOffered());

        bool IsLabOffered()
        {
            hub.GetPanel<ResearchPanel>().Refresh();
            Step();
            return Labs!.GetAllInChildren<Label>().Exists(static label => label.Text.StartsWith("+ HIRE EXTRA LAB"));
        }
    }

    [Theory]
    [InlineData(0, 900)]
    [InlineData(1, 600)]
    [InlineData(5, 0)]
    public void Videos_can_shorten_research_five_times_a_day(int watched, int seconds)
    {
        var project = new ResearchProject(HeatIncrease2Borehole, 1000);
        world.research.projects.AddRange([new(HeatIncrease1HeatingCluster, 1000), project]);
        var videos = Data.Instanc!;
        videos.researchVideoRewardSecond = watched;
        hub.AdvertisementResearchTapped(project, null!, null!);
        Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        Assert.Equal(2000, project.SecondsRemaining());

        var video = Scenes.FindComponent<RewardVideo>();
        Assert.Equal(seconds > 0, video != null);
        if (video == null) return;

        video.End(isWatched: true);
        Assert.Equal([2000, 2000 - seconds], world.research.projects.Select(project => project.SecondsRemaining()));
        Assert.Equal(watched + 1, videos.researchVideoRewardSecond);

        hub.AdvertisementResearchTapped(project, null!, null!);
        Assert.Equal("One Moment", Notice.Open.Single().Title);
    }
}
