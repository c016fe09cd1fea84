using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests what the hub shows of the world, and what happens when it opens.</summary>
public sealed class HubTests : GameTest
{
    /// <summary>The names of the buttons that open panels. The button of a new panel must be added here.</summary>
    static readonly string[] panelButtons =
        ["leftButton", "centerButton", "rightButton", "bottomLeftButton", "bottomRightButton", "bottomFarRightButton"];

    readonly QVGame world;

    public HubTests()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.firstTimeInGame = false;
    }

    GameViewController Open()
    {
        Host.Open(nameof(GameViewController));
        var hub = Scenes.FindComponent<GameViewController>()!; // found now, because a victory may close the hub
        Step(0.1);
        return hub;
    }

    [Fact]
    public void Opening_the_hub_starts_the_world_at_normal_speed()
    {
        world.speedMultiplier = 10;
        var hub = Open();
        Assert.Equal((true, 1, nameof(GameViewController)),
            (world.hasStarted, world.speedMultiplier, AppDelegate.segueObjectValues["LastViewController"]));
        Assert.Equal("Speed_Play", hub.speedButtonCurrent!.Get<Image>()!.Sprite!.Name);
    }

    /// <summary>
    /// The most serious notices come first, no matter when things happened, or whether the player dismisses several at once.
    /// </summary>
    [Fact]
    public void The_most_serious_news_is_shown_first()
    {
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseHeat = 295400;
        world.baseSeaLevel = 0.45 * world.elevationRange;
        world.biomass = 600000;
        world.difficulty = QVGameDifficulty.Normal;
        foreach (var elevation in new[] { 0.48, 0.52 })
        {
            var city = new QVCity(null, 0.5, 0.5, elevation) { population = 2e6, previousPopulation = 2e6 };
            world.cities.Add(city);
            city.facilities.Add(new(city));
            city.facilities[0].beginConstructionOfType(QVFacilityType.Habitations3HabDome);
            world.outposts.Add(new() { elevation = 0.51, modules = [CreateMine(ore: 18000), CreateMine(ore: 1e9)] });
        }

        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 100);
        world.effects.AddEvent("Algae", Effect.Oxygen, 35);
        Open();
        CloseNotices();

        Clock.Advance(TimeSpan.FromHours(14));
        world.incrementResourcesFromLast();

        var titles = new List<string>();
        while (Scenes.FindComponents<TitledPopup>().FindLast(static popup => !popup.IsClosing) is { } popup)
        {
            titles.Add(popup.titleLabel.Text);
            var notice = Notice.Open.Last(notice => notice.Title == titles[^1]);
            notice.Choose(notice.No is { Title: "Dismiss All" } all ? all : notice.Yes);
            Step(1);
        }
        Assert.Equal(
        [
            "City Drowned", "Lives in Danger", "City Threatened", "Outposts in Danger", "Welcome Back", "Construction Complete",
            "Mine Depleted", "LIFE TAKES ROOT", "A NEW WORLD", "Daily Gift",
        ], titles);

        static QVMine CreateMine(double ore) => new()
        {
            elevation = 0.51,
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = ore,
            Richness = 1,
        };
    }

    [Fact]
    public void The_hub_adapts_to_a_resized_window_when_nothing_can_be_lost()
    {
        _ = AppDelegate.Instance;
        world.tutorialStep = TutorialStep.GoodLuck;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        Open();
        Step(2);
        Screen.Resize(1024, 768);
        Step(2);
        Assert.Equal(576, Screen.Height); // the layout doesn't change during the tutorial

        Host.Tap("SafeArea"); // shows the next message of the tutorial
        Step(2);

        world.tutorialStep = TutorialStep.Infinity;
        Host.Tap("leftButton");
        world.speedMultiplier = 10;
        Notice.ShowMessage("Title", "Text", world.factionIcon());
        Step(2);
        Assert.Equal(576, Screen.Height);

        Notice.Open[0].Close();
        Step(2);
        Assert.Equal((768, 10, "leftButton", 0),
            (Screen.Height, world.speedMultiplier, AppDelegate.hexButtonLastTapped, Notice.Open.Count));

        var news = new Notice("Title", "Text") { Kind = NoticeKind.Unexpected }.Show(); // reappears after the reload
        Step(2);
        Screen.Resize(1280, 720);
        Step(2);
        Assert.Equal((1280, true, "Title"),
            (Screen.Width, news.IsOpen, Scenes.FindComponent<QVPermissionPopup>()?.titleLabel.Text));
    }

    /// <summary>The first size would leave bars, and the second one would distort the picture slightly.</summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 692)]
    public void The_planet_view_adapts_to_a_resized_window_without_flicker(int width, int height)
    {
        _ = AppDelegate.Instance;
        var hub = Open();
        hub.rightButtonTapped();
        Step(4);
        var globeRotation = hub.worldSphere!.planetSphere!.Rotation;
        var lightRotation = hub.pointLight!.Rotation;

        Screen.Resize(width, height);
        AssertSteady(() => $"{Camera.Main!.Size} {WorldSphere.ShownPlanet!.Position} " +
            $"{GetOpacity("HexField")} {GetOpacity("ViewPlanetButtonField")}");
        Assert.NotSame(hub, hub = Scenes.FindComponent<GameViewController>()!);
        Assert.True(hub.isInViewPlanetMode);
        // The globe has kept turning.
        Assert.InRange(Angles.Between(globeRotation, hub.worldSphere!.planetSphere!.Rotation), 0, 10.1f);
        Assert.InRange(Angles.Between(lightRotation, hub.pointLight!.Rotation), 0, 5.1f);
        AssertFits();

        hub.toggleTouchRotation(Scenes.Find("925")!.Get<RKButton>()!);
        hub.worldSphere.planetSphere.Rotate(new(60, 0, 0), aboutWorldAxes: true);
        Screen.Resize(1600, 720);
        Step(1);
        Assert.Same(hub, Scenes.FindComponent<GameViewController>()); // not reloaded while the player turns the globe

        hub.returnFromPlanetView();
        Step(3);
        Assert.NotSame(hub, hub = Scenes.FindComponent<GameViewController>()!);
        // North is up again.
        Assert.Equal((0, 0), (hub.worldSphere!.planetSphere!.LocalAngles.X, hub.worldSphere.planetSphere.LocalAngles.Z));
        AssertFits();
    }

    [Fact]
    public void An_open_panel_keeps_its_selection_when_the_window_is_resized()
    {
        _ = AppDelegate.Instance;
        for (var i = 0; i < 20; i++)
            world.cities.Add(new("", 0.5, 0.5));
        Open();
        Step(2);
        Host.Tap("centerButton");
        Step(2);

        var list = Scenes.FindComponent<SitesListTableViewController>()!;
        list.ScrollState = (300, world.cities[9]);
        Step(1);

        Screen.Resize(1280, 692);
        AssertSteady(() => $"{GetOpacity("1337")} {Scenes.FindComponent<SitesListTableViewController>()?.ScrollState.Offset:0}");
        Assert.NotSame(list, list = Scenes.FindComponent<SitesListTableViewController>()!);
        Assert.Same(world.cities[9], list.ScrollState.Details);
        Assert.Equal($"Examine {world.cities[9].name}", Scenes.Find("1338")!.GetInChildren<Label>()!.Text);
        AssertFits();
    }

    static float GetOpacity(string view) => Scenes.Find(view)?.Get<CanvasGroup>()?.Alpha ?? 0;

    /// <summary>Asserts that the hub looks the same in each of the next 60 frames.</summary>
    static void AssertSteady(Func<string> getLooks)
    {
        var looks = new List<string>();
        for (var i = 0; i < 60; i++)
            Loop.Step(() => looks.Add(getLooks()));
        Assert.Single(looks.Distinct());
    }

    /// <summary>Asserts that the picture fills the window without being distorted.</summary>
    static void AssertFits()
    {
        var scale = UIKit.GetCanvas()!.Node.LocalScale;
        Assert.Equal((0, 0, 1), (Screen.Left, Screen.Top, MathF.Round(scale.X / scale.Y, 3)));
    }

    [Fact]
    public void A_ship_can_be_shown_without_turning_the_camera()
    {
        var hub = Open();
        var camera = Scenes.Find("Main Camera")!;
        var rotationBefore = camera.Rotation;
        hub.StartCoroutine(hub.loadShip());
        Step(1);
        Assert.NotNull(Scenes.Find($"{world.factionAdjective()}_Ship"));
        Assert.Equal(rotationBefore, camera.Rotation);
    }

    [Fact]
    public void The_hexagon_buttons_can_be_created_again()
    {
        world.cultureBonus = 3;
        var hub = Open();
        hub.setupDefaultButtons();
        Assert.Equal(panelButtons, hub.hexField!.Children.Select(button => button.Name));
        Assert.Equal(panelButtons.Length, hub.buttonInitPosition.Count);
        Assert.Equal("+3", hub.cultureButton!.Find("Label")!.Get<Label>()!.Text);

        var middle = hub.hexField.Find("centerButton")!.center();
        var far = hub.hexField.Find("bottomFarRightButton")!.center();
        Assert.Equal((180, -270, 117, -67.5f), (middle.X, middle.Y, far.X - middle.X, far.Y - middle.Y));
    }

    [Theory]
    [InlineData(500, "English")]
    [InlineData(500, "German")]
    [InlineData(500, "ChineseSimplified")]
    [InlineData(720, "English")]
    [InlineData(1500, "German")]
    public void Long_numbers_and_the_hexagon_buttons_fit_at_every_interface_size(int units, string language)
    {
        QVLocalization.currentLanguage = language;
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        world.money = 999_999_999.999;
        QVArchiver.LoadAll().op = 1_000_000;
        world.currentMissions.Add(new() { title = "Increase Pressure", successThreshold = 50000 });
        var hub = Open();
        Step(3);

        foreach (var amount in new[] { hub.headerLeftLabel!, hub.headerRightLabel! })
        {
            Assert.InRange(amount.FittedSize, 8, 12);
            Assert.InRange(amount.PreferredWidth * amount.FittedSize / amount.Size, 10, amount.Node.width() + 1);
        }
        AssertOrder(0, hub.headerLeftLabel!.Node, hub.datePill!, hub.headerRightLabel!.Node, hub.headerRightButtonObject!);
        AssertOrder(1, hub.hexField!.Find("centerButton")!, hub.priorityProgress!.Node, hub.priorityDesc!.Node,
            hub.populationDesc!.Node, hub.datePill!);
        Assert.True(hub.hexField.Find("bottomLeftButton")!.Box.ToScreen(Vector2.Zero).Y >= 0);
    }

    /// <summary>Asserts that views don't overlap, and are in order from left to right or from bottom to top.</summary>
    /// <param name="axis">0 for left to right, 1 for bottom to top.</param>
    static void AssertOrder(int axis, params Node[] views)
    {
        for (var i = 1; i < views.Length; i++)
            Assert.True(views[i - 1].Box.ToScreen(views[i - 1].Box.Size)[axis] <= views[i].Box.ToScreen(Vector2.Zero)[axis]
                + 0.5f, views[i].Name);
    }

    [Fact]
    public void A_panel_that_was_open_opens_again()
    {
        AppDelegate.hexButtonLastTapped = "rightButton";
        var hub = Open();
        Assert.Equal(0, hub.LabelField!.Get<CanvasGroup>()!.Alpha);
        Assert.Same(hub.cultureButton, hub.mainOptionsImage[2]);
    }

    [Fact]
    public void The_first_frame_shows_the_current_world()
    {
        var europa = World("Europa");
        europa.tutorialStep = TutorialStep.Infinity;
        europa.cities.Add(new() { population = 500, habitations = 200 });
        QVArchiver.LoadAll().op = 7;
        Host.Open(nameof(GameViewController));
        var hub = Scenes.FindComponent<GameViewController>()!;
        Assert.Equal(("EUROPA", "7 OP", "500", "(none)"),
            (hub.headerLabel!.Text, hub.headerRightLabel!.Text, hub.populationDesc!.Text, hub.priorityDesc!.Text));
    }

    [Theory]
    [InlineData("CreditsGroup", StorePage.Credits)]
    [InlineData("OPGroup", StorePage.OrvexPoints)]
    public void A_tap_on_an_amount_opens_its_page_of_the_store(string amount, StorePage page)
    {
        Open();
        CloseNotices();
        Step(2);
        Host.Tap(amount);
        Step(1);
        Assert.Equal((nameof(StorePageViewController), page),
            (Scenes.Active, Scenes.FindComponent<StorePageViewController>()?.selectedIndex));
    }

    [Fact]
    public void A_panel_that_the_world_does_not_have_stays_closed()
    {
        AppDelegate.hexButtonLastTapped = "bottomLeftButton"; // needs a spaceport, which this world doesn't have
        var hub = Open();
        Assert.Equal((null, 1), (AppDelegate.hexButtonLastTapped, hub.LabelField!.Get<CanvasGroup>()!.Alpha));
        Assert.Empty(Notice.Open);
    }

    [Theory]
    [InlineData(0.99, 2, QVFaction.FFI, "Damu", false)]
    [InlineData(0.9901, 1, QVFaction.FFI, "Damu", false)]
    [InlineData(0.9901, 2, QVFaction.FFI, "Damu", true)]
    [InlineData(0.9901, 2, QVFaction.Gaians, "Mars", false)]
    public void Victory_requires_independence_and_the_goal_of_the_faction(double independence, double population,
        QVFaction faction, string planet, bool isVictory)
    {
        Scenes.Add("VictoryViewController", () => new GameScreen<EmptyComponent>());
        var other = World(planet);
        other.tutorialStep = TutorialStep.Infinity;
        other.independence = independence;
        other.factionID = faction;
        other.cities.Add(new() { population = population });
        Open();
        // After a victory, the hub may already have been replaced.
        Assert.Equal(isVictory, Scenes.FindComponent<GameViewController>() is not { hascaledVictory: false });
    }

    [Fact]
    public void The_victory_waits_until_open_questions_are_answered()
    {
        Scenes.Add("VictoryViewController", () => new GameScreen<EmptyComponent>());
        Open();
        Notice.Ask("Title", "Text", world.factionIcon(), () => { });

        world.independence = 1;
        world.factionID = QVFaction.Horizon;
        world.money = 2_000_000;
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new() { population = 2 });
        world.ClearPopulationCaches();
        Step(5);
        Assert.Equal((true, nameof(GameViewController)), (world.IsVictoryPending(), Scenes.Active));

        Notice.Open.Single().Close();
        Until(() => Scenes.Active == "VictoryViewController");
    }

    public static TheoryData<string, double, bool, string, string> MissionCases => new()
    {
        { "Increase Pressure", 50000, false, "INCREASE PRESSURE", "0 / 50,000" },
        { "Increase Pressure", 1, false, "INCREASE PRESSURE", "" },
        { "Increase Pressure", 50000, true, "(Game Paused)", "" },
        { "", 0, false, "(none)", "" },
    };

    [Theory, MemberData(nameof(MissionCases))]
    public void The_header_shows_the_priority_mission(string title, double threshold, bool isPaused, string expectedText,
        string progress)
    {
        if (title != "")
        {
            world.currentMissions.Add(new() { title = "Increase Oxygen", successThreshold = 7 }); // older, so it isn't shown
            world.currentMissions.Add(new() { title = title, successThreshold = threshold });
        }
        world.paused = isPaused;
        var hub = Open();
        Assert.Equal((expectedText, progress != ""), (hub.priorityDesc!.Text, hub.priorityProgress!.Text != ""));
    }

    [Fact]
    public void Players_are_asked_to_follow_the_official_account_if_there_is_one()
    {
        Archiver.SyncSaveFile(Archiver.ArchivePath() + "PromptRecord.txt", "True\nfalse");
        new Node("record") { SurvivesSceneChanges = true }.Add<PromptRecord>().Init();
        var area = Open().headerLabel!.Node.frame();
        Assert.Null(Scenes.FindComponent<GameViewController>()!.rewardButtonObject);

        Device.Settings.Set("Official account", "@verdanova");
        var hub = Open();
        hub.rightButtonTapped();
        Step(2);
        Assert.Equal(0, hub.rewardButtonObject!.Get<CanvasGroup>()!.Alpha); // hidden in the planet view

        hub.returnFromPlanetView();
        Step(2);
        Host.Tap(HeadlessHost.CenterOf(hub.rewardButtonObject));
        Assert.EndsWith("@verdanova", Notice.Open.Single().Text);
        Assert.Equal(area, hub.headerLabel!.Node.frame());
    }

    [Fact]
    public void The_governor_button_shows_free_packs_and_possible_upgrades()
    {
        var hub = Open();
        var button = hub.hexField!.Find("bottomFarRightButton")!;
        Assert.NotNull(button.Find("RedCircle"));

        var account = QVArchiver.LoadAll().governorRoster;
        account.lastFreePackDate = Epoch.CurrentDateString();
        account.roster =
        [
            new(QVGovernorType.Common1) { shards = 6, level = 1 },
            new(QVGovernorType.Common2) { shards = 5, level = 1 },
        ];
        hub.updateHeaderStats();
        Step();
        Assert.Equal((null, "+1"), (button.Find("RedCircle"), button.Find("Label")!.Get<Label>()!.Text));
    }

    [Theory]
    [InlineData(TutorialStep.WelcomeAndTapPopulation, 141)]
    [InlineData(TutorialStep.TapResearch, 63)]
    public void The_tutorial_highlights_the_final_position_of_a_button(TutorialStep step, float x)
    {
        world.tutorialStep = step;
        Open();
        Step(2);
        Assert.Equal(new Rect(x, -225, 78, 90), Scenes.FindComponent<QVMultipleMessagePopup>()!.highlightFrame);
    }

    [Fact]
    public void Taps_are_ignored_before_the_first_tutorial_message()
    {
        world.tutorialStep = TutorialStep.WelcomeAndTapPopulation;
        var hub = Open();
        Vector2 culture = new(458, 480), speed = new(40, 660);
        for (var i = 0; i < 40; i++)
            Host.Tap(i % 2 == 0 ? culture : speed);
        Assert.Equal((false, null), (hub.buttonsOntopRow, hub.blueWheel));
        Assert.NotNull(Scenes.FindComponent<QVMultipleMessagePopup>());
    }

    [Fact]
    public void The_tutorial_waits_until_a_notice_is_closed()
    {
        world.tutorialStep = TutorialStep.ViewPlanet;
        Open();
        var notice = new Notice("Something", "It happened.").Show();
        world.tutorialStep = TutorialStep.Meteorite;
        Step(3);
        Assert.False(AppDelegate.tutorialPopup.Exists());

        notice.Close();
        Step(3);
        Assert.True(AppDelegate.tutorialPopup.Exists());
    }

    /// <summary>
    /// The reminder says that progress can't be saved during the dream. Careful players may close the game there, and must then
    /// be offered the dream again.
    /// </summary>
    [Fact]
    public void The_dream_is_offered_again_until_it_starts()
    {
        KnowAllHints();
        world.tutorialStep = TutorialStep.WorldViewPlanet;
        WaitForOffer();
        Restart();
        GameScenes.AddAll();
        WaitForOffer();
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Step(1);
        Assert.Equal(TutorialStep.TravelFar, world.tutorialStep);

        void WaitForOffer()
        {
            var hub = Open();
            Step(2);
            Host.Tap(HeadlessHost.CenterOf(hub.headerRightButtonObject!));
            for (var i = 0; i < 12 && Notice.Open.Count == 0; i++)
            {
                Step(1);
                Host.PressKey(Key.Enter);
            }
            Assert.Equal("payment", Assert.Single(Notice.Open).Name);
        }
    }

    [Fact]
    public void News_about_plants_comes_before_news_about_people()
    {
        Open();
        Step(2);
        CloseNotices();

        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.hasAchievedFlora = true;
        world.hasAchievedFauna = true; // so that no bonus points are announced

        world.incrementResources(1, 1);
        Step(1);
        foreach (var title in new[] { "LIFE TAKES ROOT", "A NEW WORLD" })
        {
            var open = Notice.Open.ToArray();
            Host.PressKey(Key.Enter);
            Step(1);
            Assert.Equal([title], open.Except(Notice.Open).Select(static notice => notice.Title));
        }
    }

    sealed class EmptyComponent : Component;
}
