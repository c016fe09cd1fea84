using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests how the current screen reacts to notifications from the model.</summary>
public class NotificationTests : GameTest
{
    sealed class CountingDataSource : TableViewDataSource
    {
        public int RequestCount { get; private set; }
        public bool Fails { get; set; }

        public int GetNumberOfRowsForTableView(TableView tableView)
        {
            RequestCount++;
            return Fails ? throw new InvalidOperationException("expected") : 1;
        }

        public float GetHeightForRowInTableView(TableView tableView, int row) => 44;
        public TableViewCell GetCellForRowInTableView(TableView tableView, int row) => Node.View("cell").Add<TableViewCell>();
    }

    static void AddScreen<T>() where T : Component, new() => Scenes.Add(typeof(T).Name, static () => new GameScreen<T>());

    [Fact]
    public void The_hub_reloads_its_open_research_list()
    {
        Host.Open(nameof(GameViewController));
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);

        NSNotificationCenter.GetCurrentSceneController<GameViewController>()!.Get<GameViewController>()!.activateResearchList();
        Step(1);
        var rows = new CountingDataSource();
        Scenes.FindComponent<ResearchListTableViewController>()!.tableView.dataSource = rows;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        Assert.Equal(1, rows.RequestCount);

        NSNotificationCenter.postNotification(QVConstants.QVNotificationSatelliteChanged);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        Assert.Equal(1, rows.RequestCount);
    }

    [Fact]
    public void A_notification_reloads_the_list_of_the_current_screen()
    {
        AddScreen<BundleListViewController>();
        Host.Open(nameof(BundleListViewController));
        var screen = Scenes.FindComponent<BundleListViewController>()!;
        var controller = new Node("bundles").Add<BundleListTableViewController>();
        controller.SetupTableView(0, 0, 300, 300);
        var rows = new CountingDataSource();
        controller.tableView.dataSource = rows;
        screen.bundleListTable = controller.Node;

        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        Assert.Equal(1, rows.RequestCount);

        rows.Fails = true; // an error in the screen must not reach the model
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        Assert.Equal(2, rows.RequestCount);
    }

    [Fact]
    public void A_notification_to_an_incomplete_screen_only_logs_a_warning()
    {
        AddScreen<StatsPageViewController>();
        Host.Open(nameof(StatsPageViewController));
        Scenes.FindComponent<StatsPageViewController>()!.statsCollection!.DestroyNow();
        using var log = new LogRecorder();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Scenes.FindComponent<StatsPageViewController>()!.Node.DestroyNow();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Assert.Equal((2, 0), (log.WarningsAndErrors.Count, log.Errors.Count));
    }
}
