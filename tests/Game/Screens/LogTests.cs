using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the screens that list what has happened on a world.</summary>
public sealed class LogTests : GameTest
{
    readonly QVGame world;

    public LogTests()
    {
        world = World();
        world.tutorialStep = TutorialStep.Infinity;
    }

    LogViewController Open(string scene)
    {
        Scenes.Load(scene);
        Step(0.5);
        return Scenes.FindComponent<LogViewController>()!;
    }

    [Fact]
    public void The_newest_entry_comes_first()
    {
        world.AddHistoryEntry("Old", "first");
        world.AddHistoryEntry("New", "second");
        world.history[1].Remove("year");
        var log = Open(nameof(HistoryViewController));
        Assert.Null(log.noneLabel);
        Assert.Equal(["New", $"{world.currentYear()} - Old"], GetTitles(log));
        Assert.Equal("Old", world.history[0].ValueForKey("title"));

        log.segmentedControl.ControlChanged(1);
        Step(0.5);
        Assert.Empty(GetTitles(log));
        Assert.NotNull(log.noneLabel);

        log.segmentedControl.ControlChanged(0);
        Step(0.5);
        Assert.Equal((2, null), (GetTitles(log).Count(), log.noneLabel));
    }

    [Fact]
    public void Only_one_entry_is_open_at_a_time()
    {
        foreach (var title in new[] { "Old", "New" })
            world.AddEventEntry(title, "story of " + title);
        var log = Open(nameof(EventViewController));
        foreach (var row in new[] { 0, 1 })
            log.didSelectRowInTableViewAtIndexPath(log.historyTable.tableView, new(0, row));
        Step(1);
        var panel = log.mainCanvas!.Node.Children.Single(view => view.Name is "2552" or "Leaving");
        Assert.Equal(["OLD", "story of Old"], panel.GetAllInChildren<Label>().Select(label => label.Text));

        Host.Tap(HeadlessHost.CenterOf(log.segmentedControl.buttons[1].Node)); // this tab can't be selected
        Assert.Equal(0, log.selectedIndex);

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    static IEnumerable<string> GetTitles(LogViewController log) =>
        log.historyTable.tableView.Node.GetAllInChildren<QVBaseTableViewCell>().Where(cell => cell.Node.IsActive)
        .Select(cell => cell.title.Text);
}
