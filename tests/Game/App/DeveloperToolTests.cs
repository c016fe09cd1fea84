using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class DeveloperToolTests : GameTest
{
    [Fact]
    public void The_published_game_has_no_developer_tools()
    {
        DeveloperTools.AreEnabled = false;
        try
        {
            Assert.Null(DeveloperTools.StartTool(["globes"]));
            var recording = new Node("Recording").Add<ScreensaverMode>();
            Step();
            Assert.False(recording.Node.Exists());
        }
        finally
        {
            DeveloperTools.AreEnabled = true;
        }
    }

    [Fact]
    public void A_terraforming_recording_adds_air_water_and_life_in_this_order()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.firstTimeInGame = false;
        world.paused = true;
        DeveloperTools.StartTool(["recording", "0:08"]);
        Step(1);
        Assert.Equal(610, world.airPressure); // the recording only starts in the hub

        Host.Open(nameof(GameViewController));
        Step(2);
        Assert.InRange(world.airPressure, 40_000, 60_000);

        Step(2);
        Assert.Equal((287_000, 100_000, 210_000), (world.baseHeat, world.airPressure, world.oxygenContent));
        Assert.Equal(0, world.biomass);

        Step(2.1);
        Assert.Equal(world.idealSeaLevel, world.baseSeaLevel);

        Step(2);
        Assert.Equal(600_000, world.biomass, 0.1);
        Assert.False(Scenes.FindComponent<ScreensaverMode>()!.terraforming);
    }

    [Fact]
    public void Pictures_of_globes_are_saved_with_a_transparent_background()
    {
        Screen.Resize(160, 90);
        Host.Open(DeveloperTools.StartTool(["globes"])!);
        var tool = Scenes.FindComponent<Utility_ScreenshotRenderer>()!;
        tool.folder = Device.DataFolder;
        tool.ResetPlanet("Europa");

        Host.PressKey(Key.Space);
        var picture = Texture.FromPng(File.ReadAllBytes(Directory.GetFiles(tool.folder,
            "VerdanovaPlanetRender_2030-1-1 at 12.0.*.png").Single()))!;
        Assert.Equal((160, 90, 0, 255), (picture.Width, picture.Height, picture[5, 5].Alpha, picture[70, 45].Alpha));
        Assert.Single(Scenes.FindComponents<WorldSphere>());
    }

    [Theory]
    [InlineData(0xFF204060, 0xFF204060, 0xFF204060)] // opaque, so the background makes no difference
    [InlineData(0xFF000000, 0xFFFFFFFF, 0)]
    [InlineData(0xFF402000, 0xFFBF9F7F, 0x807F3F00)]
    [InlineData(0xFF000000, 0xFFFF0000, 0)]
    public void Transparency_is_calculated_from_pictures_on_black_and_white(uint onBlack, uint onWhite, uint expected) =>
        Assert.Equal(new SKColor(expected), zzTransparencyCapture.Uncover(new(onBlack), new(onWhite)));

    [Theory]
    [InlineData("Credits", "5000000", "5,000,000")]
    [InlineData("Orvex Points", "3", "3")]
    [InlineData("Culture Points", "7", "7")]
    [InlineData("ECONOMY", "-100", "-100% INDUSTRIAL")]
    [InlineData("Independence", "95", "95%")]
    [InlineData("Temperature", "250000", "250,000 mK")]
    [InlineData("Water", "120.5", "120 cm with ice and vapor")]
    [InlineData("Oxygen", "1000001", "210,000 ppm", 1)]
    [InlineData("Oxygen", "NaN", "210,000 ppm", 1)]
    [InlineData("Oxygen", "", "210,000 ppm", 1)]
    public void Testers_can_set_values_within_their_bounds(string title, string typed, string expectedText, int refusals = 0)
    {
        var world = OpenEditor(isLate: true);
        var row = Array.Find(Scenes.FindComponents<DeveloperToolsTable>()[0].rows, row => row.Title == title)!;
        row.Tapped();
        Step(1);
        Scenes.FindComponent<InputField>()!.Text = typed;
        Host.PressKey(Key.Enter);
        Step(1);
        Assert.Equal(expectedText, row.State());
        Assert.Equal(refusals, Notice.Open.Count);

        QVArchiver.FinishWriting();
        AppDelegate.currentGame = QVArchiver.LoadGame(world.gameID)!.game;
        Assert.Equal(expectedText, row.State());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Testers_can_trigger_any_event(bool isLate)
    {
        using var log = new LogRecorder();
        var world = OpenEditor(isLate);
        var table = Scenes.FindComponents<DeveloperToolsTable>()[1];

        foreach (var row in Enumerable.Range(0, table.rows.Length))
        {
            table.didSelectRowInTableViewAtIndexPath(table.tableView, new(0, row));
            Assert.Equal(table.rows[row].State() == "Has happened", Notice.Open.Count > 0);
            Step();
            CloseNotices();
        }

        world.incrementResources(1, 1);
        Assert.Empty(log.Errors);
        Assert.Contains(table.rows, static row => row.State() == "Has happened");
    }

    [Fact]
    public void Testing_the_cloud_does_not_overwrite_the_backup()
    {
        var copy = Path.Combine(Directory.CreateDirectory(CloudFolder.Folder).FullName, "Saves.txt");
        File.WriteAllText(copy, "worlds");
        Host.Open(DeveloperTools.StartTool(["plugin"])!);
        Scenes.FindComponent<DemoButtonClick>()!.UploadGameData();
        Until(static () => Notice.Open.Count > 0);
        Assert.Equal("worlds", File.ReadAllText(copy));
    }

    QVGame OpenEditor(bool isLate)
    {
        var world = AppDelegate.currentGame = isLate ? LateWorld.Create() : new("Mars");
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.oxygenContent = 210_000;
        world.SaveChange();
        Host.Open(nameof(PropertyEditorViewController));
        return world;
    }
}
