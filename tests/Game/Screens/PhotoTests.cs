using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed partial class PhotoTests : HubTest
{
    static string Album => Path.Combine(Device.PicturesFolder, "Verdanova");

    static bool IsVisible(Node? view) => view?.Get<CanvasGroup>() is not { Alpha: < 1 };

    GameViewController EnterPhotoMode(QVGame? world = null)
    {
        Screen.Resize(320, 180);
        var hub = OpenHub(world ?? World());
        hub.rightButtonTapped();
        Step(4);
        Host.Tap("923");
        Assert.NotNull(hub.photoMode);
        return hub;
    }

    void TakePicture()
    {
        Host.Tap("shareButton");
        Assert.Contains(Scenes.Find("card")!.GetAllInChildren<Label>(), static label => label.Text == "Saving...");
        Step(0.2);
        BackgroundTasks.Finish();
        Step(0.2);
    }

    [Fact]
    public void Pictures_are_saved_under_unique_names_and_can_be_copied()
    {
        EnterPhotoMode();
        TakePicture();
        TakePicture(); // in the same second, so both would have the same name
        var pictures = Directory.GetFiles(Album).OrderBy(static file => file.Length).ToList();
        Assert.Equal(["Verdanova01-01-2030_12-00.png", "Verdanova01-01-2030_12-00_2.png"],
            pictures.Select(file => SecondsRegex().Replace(Path.GetFileName(file), "")));
        Assert.Equal((320, 180),
            Texture.FromPng(File.ReadAllBytes(pictures[1])) is { } picture ? (picture.Width, picture.Height) : default);

        TapText("Copy Picture");
        Assert.Equal(File.ReadAllBytes(pictures[1]), Device.Platform.CopiedPicture);
        TapText("Copy Text");
        Assert.StartsWith("Watch me terraform Mars #Verdanova", Device.Clipboard);
    }

    [Fact]
    public void The_player_is_told_if_a_picture_cannot_be_saved()
    {
        var hub = EnterPhotoMode();
        File.WriteAllText(Device.PicturesFolder, "no folder");
        TakePicture();
        TapText("The picture could not be saved.");
        TapText("Copy Picture"); // copying still works
        Assert.NotNull(Device.Platform.CopiedPicture);
        Assert.True(IsVisible(hub.photoMode!.Node));

        File.Delete(Device.PicturesFolder);
        TakePicture();
        Assert.Single(Directory.GetFiles(Album));
    }

    [Fact]
    public void Escape_leaves_the_photo_mode_and_restores_the_interface()
    {
        var hub = EnterPhotoMode();
        hub.deactivatePhotoMode();
        VNRemoteResources.Instance.Rewards["incoming_transmission_ship"] = "circle_button";
        hub.showTransmissionButton();
        hub.activatePhotoMode();
        Assert.False(hub.rewardButtonObject!.IsActive);

        TapText("Star Background");
        Assert.False(Scenes.Find("Background Image")!.Get<StageSprite>()!.Enabled);
        Assert.False(IsVisible(hub.ViewPlanetButtonField));

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal((null, false, true, 10),
            (Scenes.Find("PhotoModeObj"), AppDelegate.isInPhotoMode, hub.shouldRotateSun, hub.worldSphere!.RotationSpeed));
        Assert.True(Scenes.Find("Background Image")!.Get<StageSprite>()!.Enabled);
        Assert.True(hub.isInViewPlanetMode && IsVisible(hub.ViewPlanetButtonField));

        Host.PressKey(Key.Escape);
        Step(2);
        Assert.All(hub.mainCanvas!.Node.Children, view => Assert.True(view.IsActive && IsVisible(view), view.Name));
    }

    [Theory]
    [InlineData("rotationSlider", 0.75f, -90, 0)]
    [InlineData("lightSlider", 0.25f, 0, 90)]
    [InlineData("parentSlider", 0.75f, 0, 90)]
    [InlineData("parentSlider", 0.1f, 0, -144)]
    public void Sliders_rotate_the_world_and_the_sun(string name, float value, float worldTurn, float lightTurn)
    {
        var hub = EnterPhotoMode();
        var planet = hub.worldSphere!.planetSphere!;
        var light = hub.pointLight!;
        var worldAngleBefore = planet.WorldAngles.Y;
        var lightAngleBefore = light.WorldAngles.Y;

        Scenes.Find(name)!.GetInChildren<Slider>()!.Value = value;
        Step(1);
        Assert.Equal((worldTurn, lightTurn, 180),
            (GetRotation(worldAngleBefore, planet), GetRotation(lightAngleBefore, light),
                MathF.Abs(GetRotation(light.WorldAngles.Y, hub.parentPlane!))));

        static float GetRotation(float from, Node node) => MathF.Round(MathF.IEEERemainder(node.WorldAngles.Y - from, 360), 2);
    }

    [Fact]
    public void Moving_a_planet_in_the_sky_does_not_move_the_light()
    {
        var hub = EnterPhotoMode(World("Io"));
        var light = hub.pointLight!.WorldAngles;
        var giant = hub.parentPlane!.WorldAngles;
        Scenes.Find("parentSlider")!.GetInChildren<Slider>()!.Value = 0.75f;
        Assert.Equal(light, hub.pointLight.WorldAngles);
        Assert.NotEqual(giant, hub.parentPlane.WorldAngles);
    }

    [Fact]
    public void Photo_mode_keeps_the_rotation_chosen_by_the_player()
    {
        var hub = EnterPhotoMode();
        hub.deactivatePhotoMode();
        Host.Tap("925");
        hub.worldSphere!.RotationSpeed = 0;
        hub.worldSphere.planetSphere!.WorldAngles = new(20, 130, 0);

        hub.activatePhotoMode();
        Step(1);
        Assert.False(hub.isRotatingWorld);
        Assert.Equal((0, 130),
            (MathF.Round(hub.worldSphere.planetSphere.WorldAngles.X), MathF.Round(hub.worldSphere.planetSphere.WorldAngles.Y)));
    }

    [Theory]
    [InlineData("Mars", "Sun")]
    [InlineData("Io", "Jupiter")]
    [InlineData("Damu", "TRAPPIST-1")]
    [InlineData("Moon", "Earth")]
    [InlineData("Pluto", "Charon")]
    [InlineData("Novaterra", "Sun")]
    public void The_slider_is_named_after_the_body_in_the_sky(string world, string parent) =>
    Assert.Equal(parent, GameViewController.GetSkyBodyName(world));

    [Fact]
    public void Texts_on_pictures_describe_the_world_and_escape_names()
    {
        var world = World("<size=99>Mine");
        world.orbit.moons.Add(new() { name = "<b>../Moon</b>", population = 1200 });
        world.economy = 0.1;
        world.environmentalism = 0.1;
        world.politics = 0.1;
        world.values = 0.1;
        EnterPhotoMode(world);

        var mode = Scenes.FindComponent<PhotoMode>()!;
        mode.screenCanvas = new Node("Picture").Add<Canvas>();
        mode.LeftPanelInfo();
        mode.RightPanelInfo();
        var left = Read("LeftInfo");
        var right = Read("RightInfo");
        Assert.Equal("<SIZE=99>MINE", left[0]);
        // The settled moon counts as a satellite, but is listed with the cities.
        Assert.Equal(["SATELLITES"], left.SkipWhile(static line => line != "SATELLITES"));
        Assert.Equal(["ECONOMY - Industrial", "ECO-POLICY - Transformation", "GOVERNMENT - Plutocracy", "VALUES - Knowledge", ""],
            left.SkipWhile(static line => line != "CULTURE").Skip(1).Take(5));
        Assert.Equal(["CITIES", "<b>../Moon</b> - pop. 1,200"], right);

        mode.screenCanvas.Node.DestroyNow();
        TakePicture();
        Assert.Equal(Album,
            Path.GetDirectoryName(Directory.GetFiles(Device.PicturesFolder, "*", SearchOption.AllDirectories).Single()));

        // Returns the lines of a text as the player sees them, without markup.
        static string[] Read(string name) =>
            MarkupRegex().Replace(Scenes.Find(name)!.Get<Label>()!.Text, "").Replace("\u2060", "").Split('\n');
    }

    [GeneratedRegex(@"-\d\d(?=(_2)?\.png)")]
    private static partial Regex SecondsRegex();

    [GeneratedRegex("<(?!\u2060)[^>]*>")]
    private static partial Regex MarkupRegex();
}
