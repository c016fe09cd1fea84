using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the hub's speed buttons and the fast-forward.</summary>
public sealed class HubControlTests : HubTest
{
    readonly QVGame world;
    GameViewController hub;

    public HubControlTests()
    {
        world = World();
        hub = OpenHub(world);
    }

    [Theory]
    [InlineData(0, "1 5 10")]
    [InlineData(1, "0 5 10")]
    [InlineData(5, "0 1 10")]
    [InlineData(10, "0 1 5")]
    public void The_speed_menu_contains_the_other_speeds(int speed, string expectedSpeeds)
    {
        world.speedMultiplier = speed;
        hub.CurrentSpeedButtonClicked();
        List<Node> buttons = [.. Scenes.Find("Canvas/SafeArea/parent")!.Children];
        Assert.Equal("HelpButton " + expectedSpeeds, string.Join(' ', buttons.Select(button => button.Name)));

        Step(0.5);
        Assert.Equal((43.16f, 281.8f), GetPosition(buttons[1]));
        Assert.Equal((96.2f, 361f), GetPosition(buttons[3]));

        (float, float) GetPosition(Node button)
        {
            button.SetParent(hub.mainCanvas!.Node);
            return (MathF.Round(button.left(), 2), MathF.Round(-button.top(), 2));
        }
    }

    [Fact]
    public void The_world_can_be_paused_and_resumed()
    {
        Tap("SpeedButton");
        Tap("0");
        Assert.Equal((0, true), (world.speedMultiplier, world.paused));
        Assert.Equal("Speed_Pause", hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name);
        AssertClosed();

        Tap("SpeedButton");
        Tap("10");
        Assert.Equal((10, false), (world.speedMultiplier, world.paused));
        Assert.Equal("Speed_Fastest", hub.speedButtonCurrent.Get<Image>()!.Sprite!.Name);
        AssertClosed();
    }

    [Fact]
    public void Taps_while_the_speed_menu_closes_are_harmless()
    {
        hub.CurrentSpeedButtonClicked();
        Step(0.1);
        hub.CurrentSpeedButtonClicked();
        hub.SelectedSpeedButton(5);
        hub.SelectedSpeedButton(5);
        Step(0.05);
        hub.CurrentSpeedButtonClicked();
        Step(0.5);
        AssertClosed();
    }

    [Fact]
    public void The_speed_button_shows_the_current_state_after_returning()
    {
        Tap("SpeedButton");
        Tap("0");
        hub = OpenHub(world);
        Assert.Equal("Speed_Pause", hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name);

        Tap("SpeedButton");
        Tap("1");
        Assert.Equal((1, false), (world.speedMultiplier, world.paused));
        Assert.Equal("Speed_Play", hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name);

        world.speedMultiplier = 7; // there is no button for this speed
        hub = OpenHub(world);
        Assert.Equal((1, "Speed_Play"), (world.speedMultiplier, hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name));

        Tap("SpeedButton");
        Tap("0");
        AppDelegate.togglePausedMode(null!); // the pause button of the control panel does the same
        Step(3);
        hub = Scenes.FindComponent<GameViewController>()!;
        Assert.Equal((1, "Speed_Play"), (world.speedMultiplier, hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name));

        // The button also shows a pause that was started elsewhere.
        world.paused = true;
        AppDelegate.togglePauseView(null!, true);
        Assert.Equal("Speed_Pause", hub.speedButtonCurrent.Get<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void A_world_continues_at_normal_speed_when_the_player_returns_from_another_world()
    {
        world.hasStarted = true;
        Tap("SpeedButton");
        Tap("10");
        AppDelegate.Open(new QVGame("Moon") { hasStarted = true, tutorialStep = TutorialStep.Infinity, gameID = "Moon-1" });
        Step(3);
        Assert.Equal("Moon", AppDelegate.currentGame.planetName);

        AppDelegate.Open(world.gameID);
        Step(3);
        Assert.Equal((world.gameID, 1), (AppDelegate.currentGame.gameID, AppDelegate.currentGame.speedMultiplier));
    }

    [Fact]
    public void The_speed_button_shows_the_normal_speed_after_the_machine_has_slept()
    {
        Tap("SpeedButton");
        Tap("10");
        Clock.Advance(TimeSpan.FromHours(8));
        AppDelegate.incrementGame();
        Assert.Equal("Speed_Play", hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name);
    }

    void AssertClosed()
    {
        Assert.Null(hub.blueWheel);
        Assert.Equal("SpeedButton", hub.mainCanvas!.Node.Children[^1].Name);
    }

    [Theory]
    [InlineData(1, 4, "1hr (Transmission)", true)]
    [InlineData(2, 4, "Max 1hr (Transmission)", false)]
    [InlineData(1, 5, "Max 5/Day (Transmission)", false)]
    public void Fast_forwarding_with_videos_is_limited(int hours, int watched, string title, bool isOffered)
    {
        QVArchiver.Save(watched, QVConstants.QVFastForwardVideosWatchedToday);
        var popup = OpenFastForwardPopup(hours);
        Assert.Equal((title, isOffered), (GetText(popup.noButton), popup.noButton.Interactable));
        Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, AppDelegate.adManager.fastForwardAdsWatchedToday());
    }

    [Fact]
    public void Fast_forwarding_is_paid_with_points()
    {
        QVArchiver.Save(0, QVConstants.QVFastForwardTokens);
        QVArchiver.LoadAll().op = 44;
        var popup = OpenFastForwardPopup(10);
        Assert.Equal("10hr for 48 OP", GetText(popup.yesButton));

        popup.performYesBlock();
        Assert.Equal(("Not Enough Orvex Points", 44, 0), (Notice.Open.Single().Title, QVArchiver.LoadAll().op, world.increments));
        Notice.Open.Single().Close();

        OpenFastForwardPopup(9).performYesBlock();
        Assert.Equal((0, 9 * 1800), (QVArchiver.LoadAll().op, world.increments));
        Assert.Contains("by 9 hours", Notice.Open.Single().Text);

        Step(1);
        Assert.Equal("1hr for 5 OP", GetText(Scenes.FindComponent<QVPermissionPopup>()!.yesButton));
    }

    [Fact]
    public void A_fast_forward_that_costs_lives_must_be_confirmed()
    {
        QVArchiver.LoadAll().op = 44;
        var colony = world.orbit.moons[0];
        colony.population = 4000;
        colony.habitations = 0;
        world.natives.villages.Add(new("Ur", 0.2, 0.2, 1) { population = 1000 });
        OpenFastForwardPopup(1).performYesBlock();
        Assert.Contains("Villages that would be lost: Ur\n\nPeople who would be lost: 4,000", Notice.Open.Single().Text);

        Step(1);
        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal((44, 0), (QVArchiver.LoadAll().op, world.increments));
        Assert.NotNull(Scenes.FindComponent<FastForwardPopup>()); // still open, because fewer hours may cost no lives

        OpenFastForwardPopup(1).performYesBlock();
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Assert.Equal(1800, world.increments);
        Assert.Contains("People lost: 4,000", Notice.Open.Single().Text);
    }

    [Fact]
    public void A_paused_world_cannot_be_fast_forwarded()
    {
        world.paused = true;
        hub.ShowFastForwardPopup();
        Assert.Equal("Game Paused", Notice.Open.Single().Title);
        Assert.Null(Scenes.FindComponent<QVPermissionPopup>());
    }

    [Fact]
    public void The_forecast_of_a_fast_forward_is_correct()
    {
        world.effects.AddEvent("Volcano", Effect.Pressure, 1000);
        world.effects.AddEvent("Spring", Effect.Water, 70);
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 250000;
        world.cities.Add(new(null, 0.5, 0.5, 0.9) { population = 1000 });

        var forecast = world.ForecastFastForward(24).Zones;
        world.FastForward(24, watchedAd: true);
        double[] parameters = [world.heat(), world.airPressure, world.oxygenContent, world.seaLevel(true), world.biomass];
        for (var zone = 0; zone < parameters.Length; zone++)
            Assert.Equal(parameters[zone], forecast[zone], 1 + parameters[zone] * 1e-5);
    }

    [Theory]
    [InlineData(0.01, false)]
    [InlineData(1, true)]
    public void The_biomass_icon_is_green_only_with_a_large_share_of_the_maximum(double shareOfMaximum, bool isGreen)
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.baseSeaLevel = world.idealSeaLevel;
        world.SetHeat(290_000);
        world.biomass = shareOfMaximum * QVConstants.QVGameMaximumBiomass(world.planetSize);
        OpenFastForwardPopup(1);
        var leaf = Scenes.FindComponents<Image>().Last(static image => image.Sprite?.Name == "Zone_4");
        Assert.Equal(isGreen, leaf.Color == QVConstants.QVParadiseGreen);
    }

    [Fact]
    public void No_amount_of_biomass_is_estimated_for_designed_species()
    {
        world.isUsingBiospheres = true;
        OpenFastForwardPopup(1);
        Assert.Contains(Scenes.FindComponents<Label>(), static label => label.Text == "set by its species");
    }

    QVPermissionPopup OpenFastForwardPopup(int hours)
    {
        hub.ShowFastForwardPopup();
        Step(1);
        Scenes.FindComponents<Slider>()[^1].Value = hours;
        return Scenes.FindComponents<QVPermissionPopup>()[^1];
    }

    static string GetText(RKButton button) => button.Node.GetInChildren<Label>()!.Text;

    void Tap(string name)
    {
        Host.Tap(HeadlessHost.CenterOf(hub.mainCanvas!.Node.Find(name)!));
        Step(0.6);
    }
}
