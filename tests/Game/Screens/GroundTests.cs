using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the way from the hub down to the ground and back, and the scenes there.</summary>
public sealed class GroundTests : HubTest
{
    public GroundTests() => Screen.Resize(320, 180); // a small picture of the ground is painted faster

    /// <summary>The scene depends on the faction's goals, or on the disaster that has ended the world.</summary>
    /// <param name="air">The pressure, oxygen, and biomass, as a fraction of the faction's goals.</param>
    /// <param name="life">An additional factor for the biomass.</param>
    [Theory]
    [InlineData(0.3, 1, "VisualizationEarlyStage")]
    [InlineData(0.34, 1, "VisualizationMetaphase")]
    [InlineData(0.66, 1, "VisualizationMetaphase")]
    [InlineData(0.67, 1, "VisualizationLaterStage")]
    [InlineData(0.67, 0.5, "VisualizationMetaphase")]
    [InlineData(0.67, 1, "Flood", 300000, 20)]
    [InlineData(0.67, 1, "Snow", 150000, 20)]
    [InlineData(0.67, 1, "LavaScene", 2000000)]
    public void The_scene_depends_on_the_progress_or_the_disaster(double air, double life, string scene, double heat = 290000,
        double sea = 0.4)
    {
        var hub = OpenHub(CreatePartlyTerraformedWorld(air, life, heat, sea));
        GoToGround(hub);
        Assert.Equal(scene, Scenes.Active);
    }

    [Fact]
    public void Ships_appear_while_there_is_room_and_Escape_returns_to_the_hub()
    {
        var hub = OpenHub(World());
        hub.isInViewPlanetMode = true;
        GoToGround(hub);
        var screen = Visualization.Instanc!;

        Step(3);
        for (var i = 0; i < 300; i++)
            screen.RandShiap();
        var ships = Scenes.FindComponents<ShipMove>();
        Assert.Equal([1, 2, 3, 4, 5, 6], ships.Select(static ship => (int)ship.currentLocation).Order());
        Assert.All(ships, static ship => Assert.Equal(-15 * ship.dir.X, ship.Node.Position.X));

        ships[0].Node.Position = ships[0].dir * 15.1f;
        Step();
        Assert.False(ships[0].Exists());
        Assert.True(screen.IsFree(ships[0].currentLocation));

        Host.PressKey(Key.Escape);
        Until(() => Scenes.Active == nameof(GameViewController));
        Step();
        Assert.True(Scenes.FindComponent<GameViewController>()!.isInViewPlanetMode);
    }

    [Fact]
    public void A_player_who_has_been_on_the_ground_is_not_told_how_to_get_there()
    {
        var hub = OpenHub(World());
        new Node("record") { SurvivesSceneChanges = true }.Add<PromptRecord>().Init();
        GoToGround(hub);
        Host.PressKey(Key.Escape);
        Until(() => Scenes.Active == nameof(GameViewController));
        Step();
        Assert.Empty(Notice.Open);
    }

    [Fact]
    public void A_disaster_has_its_own_music()
    {
        QVArchiver.Save(3, QVConstants.QVMusicPlaybackIndex);
        var player = AppDelegate.audioSource = new Node("player") { SurvivesSceneChanges = true }.Add<SoundPlayer>();
        World();
        Scenes.Load("Snow");
        Step(4);
        Assert.Equal((Assets.Get<Sound>("Music/SnowStorm"), true), (player.Sound, player.Loop));
        Assert.Single(Notice.Open).Close();

        AppDelegate.playNextSong(); // doesn't replace the music of this scene
        Assert.Same(Assets.Get<Sound>("Music/SnowStorm"), player.Sound);

        Step(60);
        var drift = Scenes.FindComponent<WaterLavaAdnIce.Snow>()!.move_;
        for (var axis = 0; axis < 3; axis++)
            Assert.InRange(drift[axis], 0, 32);

        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<WaterLavaAdnIce>()!._button!));
        Until(() => Scenes.Active == nameof(GameViewController));
        Assert.Equal((Assets.Get<Sound>(AppDelegate.musicPlaylist[3]), false), (player.Sound, player.Loop));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_exit_question_is_visible_during_the_transition(bool isGoingDown)
    {
        var world = World();
        var hub = OpenHub(world);
        world.hasStarted = true;
        world.money = 100;
        AppDelegate.startFinished = true;
        world.effects.AddEvent("Costs", Effect.Money, -0.755);

        if (!isGoingDown)
        {
            GoToGround(hub);
            Step(3);
            Host.PressKey(Key.Escape);
        }
        else
        {
            hub.StartCoroutine(hub.ShowContent());
        }

        Step(0.3);
        var scene = Scenes.Active;
        Assert.False(AppDelegate.TryQuit());

        Step(3);
        Assert.Equal((scene, null), (Scenes.Active, Scenes.Find("CourseCanvas")));
        Host.Tap("ExitPopup/popupView/noButton");
        Until(() => Scenes.Active != scene);
    }

    /// <summary>
    /// The tutorial continues when there is something to see on the planet, and offers a dream of its future. The dream doesn't
    /// change the world. Players who end the dream early return to the hub. If they did so by closing the window, they find the
    /// exit prompt there.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_tutorial_ends_with_a_dream_of_the_future(bool endsEarly, bool closesWindow)
    {
        var world = CreatePartlyTerraformedWorld(0.3);
        world.hasStarted = true;
        OpenHub(world, TutorialStep.ViewPlanet);
        Assert.Equal(TutorialStep.ViewPlanet, world.tutorialStep);

        world.airPressure *= 1.2;
        world.oxygenContent *= 1.2;
        world.biomass *= 1.2;
        Step(3);
        ReadMessages();
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.headerRightButtonObject!));
        Step(3);
        ReadMessages();

        var ocean = world.oceanTotalRatio();
        var biomass = world.biomass;
        var question = Assert.Single(Notice.Open);
        question.Choose(question.Yes);
        Step(endsEarly ? 13 : 26);
        Assert.Equal((nameof(GameViewController), true), (Scenes.Active, Scenes.FindComponent<NoviceCoursePlanetShow>() != null));

        if (endsEarly)
        {
            if (closesWindow)
            {
                AppDelegate.startFinished = true;
                world.money = 100;
                world.effects.AddEvent("Costs", Effect.Money, -0.755);
                Assert.False(AppDelegate.TryQuit());
            }
            else
            {
                Host.PressKey(Key.Escape);
            }
            Host.Clock.Advance(TimeSpan.FromSeconds(2)); // simulates a slow machine
            // The player keeps trying to close the window.
            Until(() => closesWindow && AppDelegate.TryQuit() || Scenes.FindComponent<NoviceCoursePlanetShow>() == null);
            if (closesWindow)
                Assert.False(AppDelegate.TryQuit()); // the player can't have read the prompt yet
            Step(3);
            Assert.NotNull(Scenes.FindComponent<GameViewController>());
            Assert.Equal(closesWindow, Scenes.Find("ExitPopup") != null);
        }
        else
        {
            Until(() => Scenes.Active == nameof(MainMenu));
        }
        Assert.Equal((ocean, biomass), (world.oceanTotalRatio(), world.biomass));

        if (!endsEarly)
            OpenHub(world, world.tutorialStep);
        Assert.Equal(TutorialStep.GovernorWelcome, world.tutorialStep);
        Assert.True(AppDelegate.currentPlanetSphere!.IsActive);
    }

    void ReadMessages()
    {
        while (!Scenes.FindComponent<QVMultipleMessagePopup>()!.HasSaidAll)
            Host.Tap("SafeArea");
        Step(1);
    }

    void GoToGround(GameViewController hub)
    {
        hub.StartCoroutine(hub.ShowContent());
        Until(() => Scenes.Active != nameof(GameViewController));
    }

    static QVGame CreatePartlyTerraformedWorld(double air, double life = 1, double heat = 290000, double sea = 0.4)
    {
        var world = World();
        world.SetupPlanetSpecifics();
        world.setFaction(QVFaction.Gaians);
        world.airPressure = GetGoal(QVFacilityZone.Pressure) * air;
        world.oxygenContent = GetGoal(QVFacilityZone.Oxygen) * air;
        world.biomass = GetGoal(QVFacilityZone.Biomass) * air * life;
        world.baseSeaLevel = world.elevationRange * sea;
        world.baseHeat += heat - world.heat();
        return world;

        double GetGoal(QVFacilityZone zone) => world.factionGoalStats(zone, world.factionID);
    }
}
