using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class MakersTests : GameTest
{
    [Fact]
    public void Programs_for_players_have_no_tools()
    {
        Makers.AreHere = false;
        try
        {
            Assert.Null(Makers.Open(["globes"]));
            var recording = new Node("Recording").Add<ScreensaverMode>();
            Step();
            Assert.False(recording.Node.Exists());
        }
        finally
        {
            Makers.AreHere = true;
        }
    }

    [Fact]
    public void A_recording_brings_first_air_then_water_then_life()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var world = World();
        (world.tutorialStep, world.firstTimeInGame, world.paused) = (TutorialStep.Infinity, false, true);
        Makers.Open(["recording", "0:08"]);
        Step(1);
        Assert.Equal(610, world.airPressure); // it waits for the hub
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
        Assert.False(Scenes.First<ScreensaverMode>()!.terraforming);
    }

    [Fact]
    public void Globes_are_saved_without_what_is_behind_them()
    {
        Screen.Resize(160, 90);
        Host.Open(Makers.Open(["globes"])!);
        var tool = Scenes.First<Utility_ScreenshotRenderer>()!;
        tool.folder = Device.DataFolder;
        tool.ResetPlanet("Europa");
        Host.Push(Key.Space);
        var picture = Texture.FromPng(File.ReadAllBytes(Directory.GetFiles(tool.folder, "VerdanovaPlanetRender_2030-1-1 at 12.0.*.png").Single()))!;
        Assert.Equal((160, 90, 0, 255), (picture.Width, picture.Height, picture[5, 5].Alpha, picture[70, 45].Alpha));
        Assert.Single(Scenes.All<WorldSphere>());
    }

    [Theory]
    [InlineData(0xFF204060, 0xFF204060, 0xFF204060)] // nothing comes through
    [InlineData(0xFF000000, 0xFFFFFFFF, 0)]
    [InlineData(0xFF402000, 0xFFBF9F7F, 0x807F3F00)]
    [InlineData(0xFF000000, 0xFFFF0000, 0)]
    public void What_comes_through_is_not_there(uint onBlack, uint onWhite, uint picture) =>
        Assert.Equal(new SKColor(picture), zzTransparencyCapture.Uncover(new(onBlack), new(onWhite)));
}
