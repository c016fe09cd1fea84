using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class HubViewTests : GameTest
{
    GameViewController Open(string planet, bool isNew = false)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        GameScenes.AddAll();
        AppDelegate.currentGame = new(planet) { tutorialStep = isNew ? TutorialStep.OpeningCinematic : TutorialStep.Infinity };
        Host.Open(nameof(GameViewController));
        return Scenes.FindComponent<GameViewController>()!;
    }

    [Theory]
    [InlineData("Mercury", true, 1f)]
    [InlineData("Earth", true, 0.8f)]
    [InlineData("Ceres", true, 0.2f)]
    [InlineData("Cambria", true, 0.6f)]
    [InlineData("Novaterra", true, 0.6f)]
    [InlineData("Io", false, 1f)]
    [InlineData("Callisto", false, 0.125f)]
    [InlineData("Triton", false, 1f)]
    public void The_sky_depends_on_the_world(string planet, bool hasSun, float brightnessOrSize)
    {
        var hub = new Node("Hub").Add<GameViewController>();
        hub.parentPlane = new("parentPlane");
        hub.parentPlanet = new("parentPlanet", hub.parentPlane);
        hub.parentPlanet.Add<Sphere>().Material = new Material("Giant");
        hub.ShowSkyBody(planet);
        Assert.Equal(hasSun, hub.parentIsSun);
        Assert.Equal(brightnessOrSize, hasSun ? hub.parentPlanet.Get<Flare>()!.Brightness : hub.parentPlanet.LocalScale.X,
            0.001f);
        Assert.Equal(planet is "Io" or "Callisto" or "Triton",
            hub.parentPlanet.Get<Sphere>() is { Enabled: true, Material.Texture: not null });
    }

    [Fact]
    public void The_sky_of_the_Moon_contains_the_Earth()
    {
        var hub = Open("Moon");
        Assert.Equal("Earth", hub.parentPlanet!.Name);
        Assert.Equal(0.3f, hub.parentPlanet.WorldScale.X, 0.001f);
        Assert.NotEqual("Earth", hub.worldSphere!.planetName);
    }

    [Fact]
    public void The_globe_can_be_rotated_by_dragging_when_enabled()
    {
        var hub = Open("Mars");
        hub.worldSphere!.RotationSpeed = 0;
        var globe = hub.worldSphere.planetSphere!;
        Host.Drag(new(900, 300), new(1000, 300));
        Assert.Equal(Quaternion.Identity.Y, globe.Rotation.Y, 0.01f);

        globe.Rotation = Quaternion.Identity;
        hub.toggleTouchRotation(AddButton());
        Host.PressMouse(new(900, 300));
        Host.MoveTo(new(910, 300));
        Assert.Equal(350, globe.WorldAngles.Y, 0.01f);

        Host.ReleaseMouse();
        var angleAtRelease = globe.WorldAngles.Y;
        Host.Step(0.1);
        Assert.InRange(globe.WorldAngles.Y, 300, angleAtRelease - 1);

        Host.Step(5);
        var restingAngle = globe.WorldAngles.Y;
        Host.Step(1);
        Assert.Equal(restingAngle, globe.WorldAngles.Y, 0.001f);

        new Notice("", "").Show(); // a drag on a popup doesn't turn the globe
        Host.Drag(new(900, 300), new(1000, 300));
        Assert.Equal(restingAngle, globe.WorldAngles.Y, 0.001f);
    }

    [Fact]
    public void Pinching_zooms_within_bounds_and_moves_the_globe()
    {
        var hub = Open("Mars");
        hub.toggleTouchRotation(AddButton());
        var camera = Camera.Main!;
        camera.Size = 1;

        Host.Touch(1, TouchPhase.Began, new(400, 360));
        Host.Touch(2, TouchPhase.Began, new(600, 360));
        var before = hub.worldSphere!.planetSphere!.Position;
        Host.Touch(2, TouchPhase.Moved, new(500, 360)); // 100 pixels closer, which counts once per finger
        Assert.Equal(1.1f, camera.Size, 0.0001f);
        Assert.True(hub.worldSphere.planetSphere.Position.X < before.X);

        for (var i = 0; i < 40; i++)
            Host.Touch(2, TouchPhase.Moved, new(i % 2 == 0 ? 1200 : 1210 + i * 40, 360));
        Assert.InRange(camera.Size, 0.3f, 1.6f);
    }

    [Fact]
    public void Turning_the_mouse_wheel_away_from_the_player_zooms_in()
    {
        Open("Mars").toggleTouchRotation(AddButton());
        Camera.Main!.Size = 1;
        Host.TurnWheel(1);
        Assert.InRange(Camera.Main.Size, 0.9f, 0.99f);
    }

    [Fact]
    public void Disabling_rotation_by_touch_restores_the_usual_rotation()
    {
        var hub = Open("Mars");
        var globe = hub.worldSphere!.planetSphere!;
        hub.toggleTouchRotation(AddButton());
        hub.worldSphere.RotationSpeed = 10;
        globe.WorldAngles = new(40, 90, 0);
        hub.disableTouchRotation();
        Assert.Equal(1.6f, Camera.Main!.Size);

        Host.Step(1);
        Assert.Equal(0, globe.WorldAngles.X, 0.01f);

        var yaw = globe.WorldAngles.Y;
        Host.Step(1);
        Assert.Equal(10, MathF.Abs(MathF.IEEERemainder(globe.WorldAngles.Y - yaw, 360)), 0.1f);
    }

    [Fact]
    public void Escape_closes_the_topmost_popup_first()
    {
        var hub = Open("Mars");
        AppDelegate.hexButtonLastTapped = "leftButton";
        var popup = new Node("QVPopup").Add<QVPopup>();
        popup.init();
        popup.show();
        Host.Step(1);

        Host.PressKey(Key.Escape);
        Host.Step(0.5);
        Assert.False(popup.Exists());
        Assert.Equal("leftButton", AppDelegate.hexButtonLastTapped);

        hub.StartCoroutine(hub.EscDelay());
        Assert.False(hub.canUseEsc);
        Host.Step(1.1);
        Assert.True(hub.canUseEsc);
    }

    /// <summary>
    /// The notice has only one answer, and the back key gives it. A tap outside the notice is ignored, because it was meant for
    /// the hub.
    /// </summary>
    [Fact]
    public void Escape_accepts_the_notice_about_losses()
    {
        Open("Mars");
        var world = AppDelegate.currentGame;
        world.effects.AddEvent("Strike", Effect.Money, -5);
        world.AdvanceMinutes(10);
        Host.Step(2);
        Host.Tap(new Vector2(5, 5));
        Host.Step(0.5);
        Assert.Contains(Notice.Open, static notice => notice.Name == "WelcomeBackPopup");

        Host.PressKey(Key.Escape);
        Host.Step(0.5);
        Assert.Equal((0, 0), (Notice.Open.Count, world.unclaimedWelcomeBackMoney));
    }

    /// <summary>Neither a tap outside the notice nor a change of screens closes it, but leaving the world does.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void News_about_a_disaster_stays_until_the_player_closes_it(bool isImpact)
    {
        Open("Mars");
        if (isImpact)
            AppDelegate.currentGame.WorldkillerImpact();
        else
            QVGame.newTrappistPopup("A strike", "", NoticeKind.Threatening);
        Host.Step(2);
        Host.Tap(new Vector2(5, 5));
        Host.Step(0.5);
        var news = Assert.Single(Notice.Open);

        Host.Open(nameof(StatsPageViewController));
        Host.Step(2);
        Assert.Equal([news], Notice.Open);

        Host.PressKey(Key.Escape);
        Host.Step(0.5);
        Assert.Equal((0, false), (Notice.Open.Count, RKPopupView.IsAnyOpen));

        AppDelegate.currentGame.WorldkillerImpact();
        AppDelegate.LeaveWorld();
        Assert.Empty(Notice.Open);
    }

    [Fact]
    public void Escape_does_not_close_a_busy_notice()
    {
        Open("Mars");
        var work = new Notice("", "") { IsBusy = true }.Show();
        Host.Step(1);
        Host.PressKey(Key.Escape);
        Host.Step(1);
        Assert.True(work.IsOpen);

        work.Close();
        Host.Step(1);
        Assert.Null(Scenes.FindComponent<RKPopupView>());
    }

    [Theory]
    [InlineData("929")]
    [InlineData("928")]
    public void The_log_and_the_store_return_to_the_planet_view(string button)
    {
        var hub = Open("Mars");
        Host.Step(2);
        hub.rightButtonTapped();
        Host.Step(5);
        Host.Tap(HeadlessHost.CenterOf(hub.ViewPlanetButtonField!.Find(button)!));
        Host.Step(1);
        Assert.NotEqual(nameof(GameViewController), Scenes.Active);

        Scenes.FindComponent<IBackNavigation>()!.goBack();
        Host.Step();
        Host.Step(); // the planet view is there without an animation
        hub = Scenes.FindComponent<GameViewController>()!;
        Assert.Equal((1.6f, 0f, true, 0f),
            (Camera.Main!.Size, hub.worldSphere!.planetSphere!.Position.X, hub.isInViewPlanetMode,
                hub.hexField!.Get<CanvasGroup>()!.Alpha));

        Host.Step(2);
        hub.returnFromPlanetView();
        Host.Step(2);
        Assert.Equal((0.8f, 1f), (Camera.Main.Size, hub.hexField.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void Escape_leaves_the_planet_view()
    {
        var hub = Open("Mars");
        Host.Step(2);
        hub.rightButtonTapped();
        Host.Step(5);
        Assert.Equal((1.6f, true), (Camera.Main!.Size, hub.isInViewPlanetMode));

        Host.PressKey(Key.Escape);
        Host.Step(0.5);
        Assert.False(hub.hexField!.Get<CanvasGroup>()!.IsHitTestVisible);

        Host.Step(4);
        Assert.Equal((0.8f, false), (Camera.Main.Size, hub.isInViewPlanetMode));
        Assert.Equal(1.5f, hub.worldSphere!.planetSphere!.Position.X);
        Assert.Equal((1f, true), (hub.hexField!.Get<CanvasGroup>()!.Alpha, hub.hexField.Get<CanvasGroup>()!.IsHitTestVisible));
        Assert.False(hub.ViewPlanetButtonField.Exists());
    }

    [Fact]
    public void The_opening_cinematic_is_shown_once()
    {
        VNRemoteResources.Instance.Cinematics["opening_cinematic_enabled"] = true;
        var hub = Open("Mars", isNew: true);
        Assert.True(hub.firstTimeShip.Exists());
        Assert.False(AppDelegate.currentGame.firstTimeInGame);

        Host.Step(10);
        Assert.True(hub.headerBar!.top() > 0, "the header is outside");

        Host.Step(9);
        Assert.Equal(0, hub.headerBar!.top(), 0.01f);
        Assert.Equal(0, Camera.Main!.Node.WorldAngles.Y, 0.001f);

        Host.Step(10);
        Assert.False(hub.firstTimeShip.Exists());
        Assert.Null(Scenes.Find("FirstTimeSun"));
        Assert.Null(Camera.Main.Sky);
        Assert.Equal(1, Scenes.Find("Background Image")!.Get<StageSprite>()!.Color.A);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Key.Space)]
    public void The_opening_cinematic_can_be_skipped(Key? key)
    {
        VNRemoteResources.Instance.Cinematics["opening_cinematic_enabled"] = true;
        Assert.True(Open("Mars", isNew: true).firstTimeShip.Exists());

        Step(3);
        if (key is { } pressed)
            Host.PressKey(pressed);
        else
            Host.Tap(new Vector2(300, 200));
        Step(2);
        var hub = Scenes.FindComponent<GameViewController>()!;
        Assert.Equal((false, 0), (hub.firstTimeShip.Exists(), MathF.Round(hub.headerBar!.top())));
        Assert.NotNull(Scenes.FindComponent<QVMultipleMessagePopup>()); // the tutorial begins
    }

    [Fact]
    public void The_cloud_ID_is_shown_once_and_kept_out_of_the_log()
    {
        const string CloudId = "<b>my cloud"; // has a space, because the log contains random IDs of letters and digits
        using var log = new LogRecorder();
        CloudSaveManager.instance.firebaseLabel = CloudId;
        try
        {
            Open("Mars");
            var popup = Scenes.Find("CloudIDScreenshotPopup");
            Assert.Contains(popup!.GetAllInChildren<Label>(),
                label => label.Text == $"<color=red>{Label.Escape(CloudId)}</color>");
            Host.Open(nameof(GameViewController));
            Assert.Null(Scenes.Find(popup.Name));
        }
        finally
        {
            CloudSaveManager.instance.firebaseLabel = "NOT SIGNED IN";
        }
        Assert.DoesNotContain(log.Lines, static line => line.Contains("my cloud"));
    }

    [Fact]
    public void A_globe_can_be_scaled_and_rotated()
    {
        var globe = new Node("Globe").Add<WorldSphere>();
        globe.Resize(2); // has no effect, because there is nothing to scale yet
        globe.planetSphere = new("Planet");
        globe.flatPlanetEnabled = true;
        globe.Resize(3);
        Assert.Equal(new(3, 3, 0.01f), globe.planetSphere.LocalScale);

        globe.setFlatPlanet(false);
        Assert.Equal(new(3), globe.planetSphere.LocalScale);

        globe.BackupPlanetScale(2);
        globe.RestorePlanetScale();
        globe.Resize(1);
        globe.RestorePlanetScale();
        Assert.Equal(Vector3.One, globe.planetSphere.LocalScale);

        globe.Rotate(30, 45, 0);
        Assert.Equal(0, globe.planetSphere.WorldAngles.X, 0.001f);
    }

    [Fact]
    public void A_minimap_shows_the_same_section_of_each_layer()
    {
        var image = Node.View("Map").Add<Image>();
        WorldSphere.CreateMiniMap("Mars", "", [], image, 0, 1, 0, 1, 0, 0, 0, 0, new(2000, 50, 200, 100));
        var ground = image.Material!.Texture!;
        var humidity = image.Material.GetTexture("_HumidityMap")!;
        Assert.Equal((200, 100), (ground.Width, ground.Height));
        var whole = WorldSphere.DiffuseMap("Mars", "");
        Assert.Equal(whole[whole.Width - 200, 50], ground[0, 0]); // the section is moved inside the map, not wrapped around
        Assert.True(humidity.Width is > 50 and <= 200, "as large a part of it");
    }

    static RKButton AddButton()
    {
        var view = Node.View("Touch", Scenes.Find("SafeArea"));
        view.Add<Image>();
        return view.Add<RKButton>();
    }
}
