using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests what the hub moves or hides for an open panel and for the planet view.</summary>
public sealed class HubPanelTests : HubTest
{
    readonly QVGame world;
    readonly GameViewController hub;

    public HubPanelTests()
    {
        world = World();
        hub = OpenHub(world);
    }

    SitesListTableViewController? List => Scenes.FindComponent<SitesListTableViewController>();

    static float GetOpacity(Node? view) => view!.Get<CanvasGroup>()?.Alpha ?? 1;

    [Fact]
    public void Opening_a_panel_moves_the_hexagon_buttons_aside()
    {
        var home = hub.hexField!.Children.Select(hex => hex.Box.Position).ToList();
        Tap("centerButton");
        Assert.Equal(("centerButton", true, 0f),
            (AppDelegate.hexButtonLastTapped, hub.buttonsOntopRow, GetOpacity(hub.LabelField)));

        var first = hub.hexField.Children[0];
        Assert.Equal(44 + 632f / home.Count / 3, first.Box.Position.X, 0.01f); // the buttons form an evenly spaced row
        Assert.Equal(-40, first.Box.Position.Y, 0.01f);
        Assert.Equal((0.6f, false), (first.LocalScale.X, first.Children[0].Active));

        Tap(hub.headerRightButtonObject!);
        Assert.Equal((null, false, 1f), (AppDelegate.hexButtonLastTapped, hub.buttonsOntopRow, GetOpacity(hub.LabelField)));
        Assert.Equal(home, hub.hexField.Children.Select(hex => hex.Box.Position));
        Assert.Equal((1f, true), (first.LocalScale.X, first.Children[0].Active));
        Assert.Null(List);
        Assert.False(hub.isInViewPlanetMode);
    }

    [Fact]
    public void Closing_the_list_of_places_returns_the_globe()
    {
        Tap("centerButton");
        Tap(hub.headerRightButtonObject!);
        var globe = hub.worldSphere!;
        Assert.Equal((3f, 1f, 1.5f),
            (globe.planetSphere!.LocalScale.X, globe.RotationSpeed, globe.planetSphere.Position.X));
    }

    [Fact]
    public void Only_one_panel_opens_at_a_time()
    {
        Host.Tap(HeadlessHost.CenterOf(hub.hexField!.Find("centerButton")!));
        Step(0.3);
        Host.Tap(HeadlessHost.CenterOf(hub.headerLabel!.Node));
        Assert.False(AppDelegate.menuPopup.Exists());
        Step(2);
        Host.Tap(HeadlessHost.CenterOf(hub.headerLabel.Node));
        Assert.True(AppDelegate.menuPopup.Exists());
    }

    /// <summary>The hub looks the same from the first frame on, without any animation.</summary>
    [Fact]
    public void An_open_panel_stays_open_after_visiting_another_screen()
    {
        Tap("centerButton");
        Step(1);
        var looksBefore = GetLooks(hub);
        Scenes.Load(nameof(StatsPageViewController));
        Step(1);
        Scenes.Load(nameof(GameViewController));
        Step();
        Step();
        Assert.Equal(looksBefore, GetLooks(Scenes.FindComponent<GameViewController>()!));

        (float, float, float, float, float, Vector3) GetLooks(GameViewController hub)
        {
            var globe = hub.worldSphere!.planetSphere!;
            return (GetOpacity(List!.tableView.Node), GetOpacity(hub.LabelField), GetOpacity(hub.speedButtonCurrent),
                hub.hexField!.Children[0].LocalScale.X, globe.LocalScale.X, globe.Position);
        }
    }

    [Fact]
    public void Founding_a_city_requires_credits_and_a_running_world()
    {
        world.cities.Add(new(null, 0.25, 0.5, 0.9) { name = "<b>Arcadia" });
        world.money = 4999;
        Tap("centerButton");
        Assert.Equal(5, List!.GetNumberOfRowsForTableView(List.tableView));

        hub.didSelectRowInTableViewAtIndexPath(List.tableView, new(0, 1));
        Step(0.6);
        Assert.Equal("Examine " + Label.Escape("<b>Arcadia"), hub.mainCanvas!.Node.Find("1338")!.GetInChildren<Label>()!.Text);

        var marker = hub.mainCanvas.Node.Find("SiteMark")!;
        var globe = Camera.Main!.ToScreen(hub.worldSphere!.planetSphere!.Position);
        Assert.True(Vector2.Distance(HeadlessHost.CenterOf(marker), new(globe.X, globe.Y)) < 2); // the city faces the player

        world.paused = true;
        TapFoundCity("Game Paused");
        world.paused = false;
        TapFoundCity("Not Enough Credits");
        world.money = 5000;
        var question = TapFoundCity("Found a New City");
        question.Choose(question.Yes);
        Assert.True(NewCityPlacementViewController.isCity);

        Notice TapFoundCity(string title)
        {
            hub.didSelectRowInTableViewAtIndexPath(List.tableView, new(0, 2));
            var notice = Notice.Open.Single();
            Assert.Equal(title, notice.Title);
            if (title != "Found a New City")
                notice.Close();
            return notice;
        }
    }

    [Fact]
    public void The_list_of_places_is_updated_while_the_world_runs()
    {
        var city = new QVCity(null, 0.25, 0.5, 0.9) { name = "Arcadia" };
        world.cities.Add(city);
        Tap("centerButton");
        city.name = "Utopia";
        Step(2);
        Assert.Equal("Utopia", GetShownName());

        world.paused = true;
        city.name = "Arcadia";
        Step(2);
        Assert.Equal("Utopia", GetShownName());

        string GetShownName() => ((QVBaseTableViewCell)List!.tableView.GetCellAtRow(1)!).title.Text;
    }

    [Fact]
    public void The_map_can_hide_places_and_show_the_night()
    {
        world.cities.Add(new() { name = "<b>Arcadia</b>", x = 0.3, y = 0.5 });
        Tap(hub.headerRightButtonObject!);
        Step(2);
        Tap("924");
        Step(1);
        var popup = Scenes.FindComponent<QVPopup>()!;
        var map = popup.popupView.Find("imageView")!;
        var places = map.Find("places")!;
        Assert.Contains(places.GetAllInChildren<Label>(), static label => label is { Text: "<b>Arcadia</b>", IsMarkup: false });

        var buttons = popup.titleBar.Children.Where(static view => view.Name == "IconButton").ToList();
        var placesButton = buttons[0];
        var nightButton = buttons[1];

        Host.Tap(HeadlessHost.CenterOf(placesButton));
        Host.Tap(HeadlessHost.CenterOf(placesButton)); // ignored while the places are fading out
        Step(1);
        Assert.Equal((0f, "Icon_Outpost_Outline"), (GetOpacity(places), placesButton.Get<Image>()!.Sprite!.Name));

        Tap(nightButton);
        Assert.Equal((1f, "Icon_Moon"),
            (map.Get<Image>()!.Material!.GetNumber("_Nighttime"), nightButton.Get<Image>()!.Sprite!.Name));

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal((false, true), (popup.Exists(), hub.isInViewPlanetMode));
    }

    [Fact]
    public void The_planet_view_hides_the_interface()
    {
        Tap(hub.headerRightButtonObject!);
        Step(2);
        Assert.Equal((true, 0f, 0f), (hub.isInViewPlanetMode, GetOpacity(hub.hexField), GetOpacity(hub.speedButtonCurrent)));
        Assert.Equal(0.19f, hub.worldSphere!.colliderRadius);

        var flat = hub.ViewPlanetButtonField!.Find("FlatPlanetButton")!;
        Tap(flat);
        Assert.Equal((true, true, Color.White),
            (QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled), hub.worldSphere.flatPlanetEnabled, flat.Get<Image>()!.Color));

        Tap("927");
        Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        Assert.Equal(("Icon_Pause_On", true), (hub.ViewPlanetButtonField.Find("927")!.Get<Image>()!.Sprite!.Name, world.paused));

        Step(1);

        Tap("922");
        Step(1);
        Assert.Equal((false, 1f, 1f), (hub.isInViewPlanetMode, GetOpacity(hub.hexField), GetOpacity(hub.speedButtonCurrent)));
        Assert.Null(hub.mainCanvas!.Node.Find("922"));
        Assert.Equal(0.5f, hub.worldSphere.colliderRadius);
    }

    [Fact]
    public void Escape_closes_one_view_at_a_time_and_then_asks_to_exit()
    {
        new Node("Plugin").Add<PluginZephra>();
        Tap(hub.headerRightButtonObject!);
        PressEscape();
        Assert.False(hub.isInViewPlanetMode);

        Tap("centerButton");
        PressEscape();
        Assert.Null(AppDelegate.hexButtonLastTapped);

        Tap("SpeedButton");
        PressEscape();
        Assert.Null(hub.blueWheel);
        Assert.Null(Scenes.FindComponent<RKPopupView>());

        PressEscape();
        Assert.NotNull(Scenes.FindComponent<RKPopupView>());

        void PressEscape()
        {
            Host.PressKey(Key.Escape);
            Step(2);
        }
    }

    [Fact]
    public void Leaving_the_planet_view_early_returns_the_globe()
    {
        Host.Tap(HeadlessHost.CenterOf(hub.headerRightButtonObject!));
        Step(0.5);
        Host.PressKey(Key.Escape);
        Step(4);
        Assert.Equal((0.8f, 1f, 1.5f),
            (Camera.Main!.Size, hub.worldSphere!.RotationSpeed, hub.worldSphere.planetSphere!.Position.X));
    }

    [Fact]
    public void Quick_taps_during_animations_are_handled()
    {
        Tap(hub.headerRightButtonObject!);
        Step(2);
        var close = HeadlessHost.CenterOf(hub.ViewPlanetButtonField!.Find("922")!);
        Host.Tap(close);
        Step(0.2);
        Host.Tap(close); // the second click of a double-click must not hit the button that appears there
        Host.Tap(HeadlessHost.CenterOf(hub.priorityDesc!.Node)); // still fading in, so it doesn't react
        Assert.False(hub.buttonsOntopRow || hub.isInViewPlanetMode);

        Step(0.8);
        Host.Tap(HeadlessHost.CenterOf(hub.headerRightButtonObject!));
        Step(5);
        Assert.Equal((true, 1.6f, 0f), (hub.isInViewPlanetMode, Camera.Main!.Size, hub.worldSphere!.planetSphere!.Position.X));
    }

    [Fact]
    public void Ending_a_pause_during_the_transition_returns_the_globe()
    {
        world.paused = true;
        Host.Tap(HeadlessHost.CenterOf(hub.headerRightButtonObject!));
        Step(1.3);
        Host.Tap(HeadlessHost.CenterOf(hub.ViewPlanetButtonField!.Find("927")!));
        Step(2);
        Assert.False(world.paused);
        Assert.Equal(1.5f, Scenes.FindComponent<GameViewController>()!.worldSphere!.planetSphere!.Position.X);
    }

    [Fact]
    public void The_globe_moves_smoothly_between_panels()
    {
        var city = new QVCity(null, 0.25, 0.5, 0.9);
        city.facilities.Add(new() { type = QVFacilityType.Population3Spaceport });
        world.cities.Add(city);
        Tap("centerButton");
        Host.Tap(HeadlessHost.CenterOf(hub.mainCanvas!.Node.Find("bottomLeftButton")!));

        var globe = hub.worldSphere!.planetSphere!;
        for (var i = 0; i < 90; i++)
        {
            var position = globe.Position;
            Step();
            Assert.InRange(Vector3.Distance(position, globe.Position), 0, 0.05f);
        }
        Assert.Equal(0.86f, globe.Position.X, 0.001f);
    }

    [Fact]
    public void An_asteroid_is_announced_while_no_panel_is_open()
    {
        world.StartWorldkiller();
        hub.activateWorldkillerProgressView(true);
        Tap("bottomRightButton"); // only shows a notice, because this world has no designed species
        Assert.True(IsAnnounced());

        CloseNotices();
        Step(1);

        Tap(hub.priorityDesc!.Node);
        Assert.False(IsAnnounced());

        Tap(hub.headerRightButtonObject!);
        Assert.True(IsAnnounced());

        Tap(hub.headerRightButtonObject!); // opens the planet view
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerBegun);
        Assert.False(IsAnnounced());

        bool IsAnnounced() => hub.mainCanvas!.Node.Find("45446") != null;
    }

    [Fact]
    public void The_progress_of_a_mission_is_shown()
    {
        world.airPressure = 7652;
        world.currentMissions.Add(new("", QVMissionType.ChangePressure, 610, 10_000));
        Tap(hub.priorityDesc!.Node);
        Step(1);
        var texts = Scenes.Find("2552")!.GetAllInChildren<Label>().ToDictionary(static label => label.Text);
        Assert.InRange(texts["7,652"].Node.left(), texts["610"].Node.right(), texts["10,000"].Node.left());
    }

    /// <summary>The text must fit, because it ends with a warning about what can go wrong while the player is away.</summary>
    [Fact]
    public void The_text_of_a_mission_fits_in_every_language()
    {
        world.currentMissions.Add(new("", QVMissionType.ChangePressure, 610,
            10_000)
        { description = "Mission: Increase Pressure" });

        Tap(hub.priorityDesc!.Node);
        Step(1);
        var view = Scenes.Find("2552")!.Find("ScrollTextView")!;
        var text = view.GetInChildren<Label>()!;
        var overflowing = new List<string>();
        (string Text, QVMissionType Type)[] missions =
        [
            .. from change in new[] { 1, -1 }
               from figure in new[] { QVMissionType.ChangeTemperature, QVMissionType.ChangePressure, QVMissionType.ChangeOxygen,
                   QVMissionType.ChangeWater }
               select (new QVMission("", figure, 0, change).title, figure),
            .. from reason in new[] { "Increase Biomass", "Paradise", "Hunger", "Designed Species" }
               select (reason, QVMissionType.ChangeBiomass),
            ("Stored Water", QVMissionType.ReduceIce),
        ];

        foreach (var language in QVLocalization.SupportedLanguages)
        {
            foreach (var (mission, type) in missions)
            {
                QVLocalization.currentLanguage = language;
                text.Text = new QVMission("", type, 0, QVConstants.IdealHeat) { description = $"Mission: {mission}" }.GetStory();
                if (text.PreferredHeight > view.height())
                    overflowing.Add($"{language}: {mission} {text.PreferredHeight}");
            }
        }
        Assert.Empty(overflowing);
    }

    [Fact]
    public void A_mission_can_be_pinned_until_it_is_completed()
    {
        world.currentMissions.AddRange([new("", QVMissionType.ConstructMine, 0, 1),
            new("", QVMissionType.ConstructSatellite, 0, 1)]);
        Tap(hub.priorityDesc!.Node);
        Step(1);
        var shown = Scenes.FindComponent<MissionsTableViewController>()!.mission!;
        var details = hub.mainCanvas!.Node.Find("2552")!;
        var pin = details.GetAllInChildren<Image>().Single(image => image.Sprite?.Name == "Icon_Pin_Off");
        Assert.True(details.Find("title bar")!.right() <= pin.Node.left());

        Tap(pin.Node);
        Assert.Same(shown, world.priorityMission);

        shown.CompleteMission();
        CloseNotices();
        Step(1);
        Tap(pin.Node);
        Assert.Null(world.priorityMission); // or the completed mission would stay in the header forever
    }

    void Tap(string name) => Tap(hub.mainCanvas!.Node.Find(name)!);

    void Tap(Node view)
    {
        Host.Tap(HeadlessHost.CenterOf(view));
        Step(1.6);
    }
}
