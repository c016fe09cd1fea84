using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests how the player scans the ground around an outpost and establishes a mine.</summary>
public class MinePlacementTests : GameTest
{
    readonly QVGame world;
    readonly QVOutpost outpost;

    public MinePlacementTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 1000;
        world.resourceLog = [QVMineResource.Carbon, QVMineResource.Iron];
        outpost = new("", 0.3, 0.6);
        world.outposts.Add(outpost);
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = outpost;
        AppDelegate.isWindows = true;
    }

    static MinePlacementViewController Screen => Scenes.FindComponent<MinePlacementViewController>()!;

    /// <summary>
    /// The center of the scanner's frame, as a fraction of the map's size. (0, 0) is the upper-left corner of the map.
    /// </summary>
    static Vector2 Target => Screen.targetView.Node.center() * new Vector2(1, -1) / Screen.mapView.Node.width();

    void Open(QVMineResource resource = QVMineResource.Carbon, float focus = 30)
    {
        QVArchiver.Save((int)resource, QVConstants.QVPreferredResourceUDKey);
        Host.Open(nameof(MinePlacementViewController));
        Screen.focusSlider.Value = focus;
        Step(0.5);
    }

    void TapEstablish()
    {
        Host.Tap(HeadlessHost.CenterOf(Screen.establishButton));
        Step(0.8);
    }

    static Vector2 OnMap(float x, float y) =>
        Screen.mapView.Node.Box.ToScreen(Screen.mapView.Node.Box.Size * new Vector2(x, 1 - y));

    [Fact]
    public void The_mouse_wheel_changes_the_focus()
    {
        Open(focus: 30);
        Host.MoveTo(OnMap(0.5f, 0.5f));
        Host.TurnWheel(1);
        Host.TurnWheel(1);
        Assert.Equal(54, Screen.targetView.Node.width());

        Host.TurnWheel(-9);
        Assert.Equal(30, Screen.focusSlider.Value);

        for (var i = 0; i < 10; i++)
            Host.TurnWheel(0.1f); // small steps, as on a trackpad
        Assert.InRange(Screen.focusSlider.Value, 42, 54);
    }

    [Theory]
    [InlineData(30, 1)]
    [InlineData(31.5f, 1)]
    [InlineData(90, 0.5f)]
    public void The_button_is_bright_if_the_focus_is_sharp_enough(float focus, float alpha)
    {
        Open(focus: focus);
        Assert.Equal(alpha, Screen.establishButton.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void The_focus_is_kept_when_the_screen_opens_again()
    {
        Open(focus: 60);
        Host.Open(nameof(MinePlacementViewController));
        Assert.Equal((60, 60), (Screen.focusSlider.Value, Screen.targetView.Node.width()));
    }

    [Fact]
    public void A_mine_gets_the_scarcity_at_the_chosen_position()
    {
        Open(QVMineResource.Iron);
        Host.Tap(OnMap(0.3f, 0.7f));
        var richness = Screen.currentScannerValue;
        TapEstablish();
        Input.PostKey(Key.Right, down: true);
        Step(1); // the scanner must not move behind the question
        TapText("Confirm");

        var mine = outpost.modules.Single();
        Assert.Equal((QVMineResource.Iron, richness, QVMine.maxKgPerMine() * richness, 900.0),
            (mine.resourceID, (float)mine.Richness, mine.resourceQuantity, world.money));
        Assert.Same(outpost, Scenes.FindComponent<ExamineCityViewController>()?.site);
        Assert.Equal((0.3, -0.7), (mine.x, mine.y), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.005);
        Assert.Single(QVArchiver.LoadGame(world.gameID)!.game.outposts[0].modules);
    }

    /// <summary>
    /// Tests that a mine needs a clear scan, and some distance from the other mine, which is in the middle of the map.
    /// </summary>
    [Theory]
    [InlineData(40, 0.2, 0.2, "Mine Placement Unclear")]
    [InlineData(30, 0.64, 0.36, "Invalid Location")]
    [InlineData(33, 0.64, 0.3, "Confirm Mine Placement")] // nearly the smallest focus, which is hard to set exactly
    public void A_mine_needs_a_clear_scan_and_free_ground(float focus, float x, float y, string title)
    {
        outpost.modules.Add(new(outpost, 0.5, -0.5));
        Open(focus: focus);
        Host.Tap(OnMap(x, y));
        TapEstablish();
        Assert.Equal(title, Notice.Open.Single().Title);
    }

    /// <summary>Tests that players can't pay for a mine that the sea or lava would destroy at once.</summary>
    [Theory]
    [InlineData(300_000, "Mine under water")]
    [InlineData(2_000_000, "Mine under lava")]
    public void A_mine_needs_dry_land(double heat, string text)
    {
        Open();
        world.airPressure = 1000;
        world.baseSeaLevel = 2 * world.elevationRange;
        world.SetHeat(heat);
        world.RefreshValueCaches();
        TapEstablish();
        Assert.Equal(QVLocalization.stringForKey(text), Notice.Open.Single().Text);
    }

    [Theory]
    [InlineData(1, "Not Enough Orvex Points")]
    [InlineData(5, "Not Enough Credits")]
    public void A_mine_can_be_paid_with_Orvex_Points(int points, string title)
    {
        world.money = 99;
        QVArchiver.LoadAll().op = points;
        Open(QVMineResource.Iron);
        TapEstablish();
        Assert.Equal(title, Notice.Open.Single().Title);
        TapText(points == 1 ? "Ok" : "Confirm");
        Assert.Equal(points == 1 ? (1, 0, 99.0) : (3, 1, 99.0), (QVArchiver.LoadAll().op, outpost.modules.Count, world.money));
    }

    [Fact]
    public void Nothing_is_paid_for_a_lost_outpost()
    {
        Open();
        TapEstablish();
        outpost.Remove();
        TapText("Confirm");
        Assert.Equal((nameof(GameViewController), 1000.0), (Scenes.Active, world.money));
    }

    [Fact]
    public void The_scanner_is_moved_with_mouse_joystick_and_keys()
    {
        Open();
        Host.PressMouse(OnMap(0.2f, 0.3f));
        Assert.Equal(0.2f, Target.X, 0.01f);

        Host.MoveTo(OnMap(0.99f, 0.3f));
        Host.ReleaseMouse();
        Assert.Equal(1 - 15 / Screen.mapView.Node.width(), Target.X, 0.001f);

        var before = Target;
        Host.PressMouse(HeadlessHost.CenterOf(Screen.joystick.Node) - new Vector2(60, 0));
        Step(0.5);
        Host.ReleaseMouse();
        Step(0.5);
        Assert.InRange((before.X - Target.X) * Screen.mapView.Node.width(), 10, 31);

        before = Target;
        Input.PostKey(Key.Up, down: true);
        Step(0.5);
        Assert.Equal(35, (before.Y - Target.Y) * Screen.mapView.Node.width(), 3f);
    }

    [Fact]
    public void Only_researched_resources_can_be_scanned_for()
    {
        Open();
        TapText("CARBON");
        TapText("Silver");
        Assert.Equal(("Resource Unavailable", QVMineResource.Carbon), (Notice.Open.Single().Title, Screen.resourceType));
        Assert.Contains("building silver mines", Notice.Open[0].Text);

        Notice.Open[0].Close();
        Step(0.5);
        TapText("Iron");
        Assert.Equal((QVMineResource.Iron, (int)QVMineResource.Iron),
            (Screen.resourceType, QVArchiver.LoadInt(QVConstants.QVPreferredResourceUDKey)));
        Assert.Null(Scenes.Find("987"));
    }
}
