using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests how globes look and turn, and how lava changes their ground.</summary>
public class GlobeTests : GameTest
{
    [Theory]
    [InlineData("Venus", 2, 1, true)] // the clouds are clamped to the maximum
    [InlineData("Aja", 2, 1.013, false)]
    [InlineData("Earth", 1, 1.025, false)]
    [InlineData("Kepler", 0, 1, false)]
    public void Globes_have_default_looks(string planet, double clouds, double glow, bool isRetrograde)
    {
        var globe = new Node("WorldSphere").Add<WorldSphere>();
        globe.PopulateWithDefaultValues(planet);
        Assert.Equal(clouds, globe.surfaceMaterial.GetNumber("CloudLevel"), 1e-6);
        Assert.Equal(glow, globe.outerGlowMaterial.GetNumber("_GlowGrow"), 1e-6);
        Assert.Equal(isRetrograde, globe.retrogradeRotation);
    }

    [Fact]
    public void Globes_can_be_shown_partly_terraformed()
    {
        var globe = new Node("WorldSphere").Add<WorldSphere>();
        globe.PopulateWithPercentOfIdeal("Mars", 0.5f);
        var levels = new[] { "WaterLevel", "BioOpacity", "IceLevel", "CloudLevel",
            "OxygenLevel" }.Select(globe.surfaceMaterial.GetNumber);
        Assert.Equal([0.1f, 0.5f, 0.935f, 0.5f, 0.1f], levels);
        globe.PopulateWithPercentOfIdeal("Titan", 0);
        globe.SetScaleForPlanet(0.3f, true);
        Assert.Equal(0.555f, globe.planetSphere!.LocalScale.X, 1e-6f);
    }

    [Fact]
    public void Snow_and_ice_are_white_with_a_touch_of_blue()
    {
        Screen.Resize(64, 36);
        new Node("Main Camera").Add<Camera>().Size = 0.3f;
        var world = World();
        world.baseSeaLevel = 4 * world.elevationRange;

        world.SetHeat(100_000); // all water is frozen
        var globe = world.PrepareSharedGlobe();
        AssertIsWhite();

        world.airPressure = 10_000;
        world.SetHeat(250_000); // half of the water is a sea that is covered with ice
        globe.shouldUpdatePlanet = true;
        Step();
        AssertIsWhite();

        void AssertIsWhite()
        {
            globe.surfaceMaterial.Set("CloudLevel", 0); // clouds are white, too
            using var picture = Host.TakeScreenshot();
            picture.GetPixel(picture.Width / 2, picture.Height / 2).ToHsv(out var hue, out var saturation, out var brightness);
            Assert.InRange(hue, 190, 230);
            Assert.InRange(saturation, 0, 25);
            Assert.InRange(brightness, 80, 100);
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1.2, 1.03)]
    [InlineData(1.5, 1.0375)]
    [InlineData(2, 1)]
    public void The_glow_grows_with_the_clouds_until_they_cover_everything(float clouds, double glow) =>
        Assert.Equal(clouds == 0 ? 1 : glow, WorldSphere.GlowGrow(clouds), 1e-6);

    [Fact]
    public void Colors_are_interpolated()
    {
        Color[] colors = [Color.Black, Color.White, new(0, 0, 1)];
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), WorldSphere.ColorAtPositionBetweenColors(colors, 0.25f));
        Assert.Equal(Color.White, WorldSphere.ColorAtPositionBetweenColors(colors, 0.5f));
        Assert.Equal(colors[2], WorldSphere.ColorAtPositionBetweenColors(colors, 7));
        Assert.Equal(colors[0], WorldSphere.ColorAtPositionBetweenColors(colors, -1));
    }

    [Fact]
    public void There_is_only_one_globe()
    {
        var venus = World("Venus").PrepareSharedGlobe();
        var mars = World().PrepareSharedGlobe();
        Step();
        Assert.False(venus.Exists() || venus.planetSphere.Exists());
        Assert.Equal(3, mars.planetSphere!.LocalScale.Y);

        // Another world on the same planet uses the same globe.
        var first = mars.gameID;
        Assert.Same(mars, World().PrepareSharedGlobe());
        Assert.NotEqual(first, mars.gameID);
        Assert.Equal(AppDelegate.currentGame.gameID, mars.gameID);

        // Other screens hide the globe and stop its animation, so that it stays in place for the next screen that shows it.
        mars.StartCoroutine(mars.animatePosition(1, 0, 0, 1));
        Host.Open(nameof(MainMenu));
        var position = mars.planetSphere.Position;
        Step(0.5);
        Assert.True(mars.Exists());
        Assert.False(mars.planetSphere.IsActive || mars.Node.IsActive);
        Assert.Equal(position, mars.planetSphere.Position);
    }

    [Theory]
    [InlineData(false, -1)]
    [InlineData(true, 1)]
    public void Globes_rotate_and_reflect_changes_of_the_world(bool isRetrograde, int sign)
    {
        var world = World();
        world.retrogradeRotation = isRetrograde;
        var globe = world.PrepareSharedGlobe();
        globe.shouldUpdatePlanet = true;

        world.airPressure = 260_000;
        world.researchLog.AddRange(Enumerable.Repeat(QVFacilityType.Habitations1HabUnit, 1000));
        Step(1);
        Assert.Equal(sign * 10, (globe.planetSphere!.LocalAngles.Y + 180) % 360 - 180, 0.2f);
        Assert.Equal(2, globe.surfaceMaterial.GetNumber("CloudLevel"));
        Assert.Equal(31 / 255f, globe.surfaceMaterial.GetNumber("_CitiesColor")); // the color of the lights after all research
    }

    [Theory]
    [InlineData(0.3, 0.7, 0.3)] // at or above the lava's level, the ground doesn't change
    [InlineData(0.25, 0.5, 0.2)] // halfway between the old ground and the waves of the lava
    [InlineData(0.1, 0.5, 0.15)]
    public void Ground_below_the_lava_becomes_waves(float height, float wave, float molten) =>
        Assert.Equal(molten, WorldSphere.Melt(height, wave, lava: 0.3f), 1e-6f);

    [Fact]
    public void Lava_changes_the_height_map()
    {
        var world = World("Moon");
        var globe = world.PrepareSharedGlobe();
        var heightsBefore = WorldSphere.HeightMap("Moon", world.gameID);
        var file = $"{TextureFiles.Folder}Planet_Moon_Diffuse_{world.gameID}.png";
        AppDelegate.StartChildCoroutine(WorldSphere.GenerateLavaTextures("Moon", world.gameID, 0.4f));
        Step();
        Assert.True(WorldSphere.isGeneratingLavaTextures);

        var second = AppDelegate.Instance.StartCoroutine(WorldSphere.GenerateLavaTextures("Moon", world.gameID, 1));
        Step();
        Assert.False(second.IsRunning);

        Until(() => world.highestLavaPercentage > 0);

        Assert.Equal(0.4f, world.highestLavaPercentage);
        Assert.True(File.Exists(file));

        var heightsAfter = WorldSphere.HeightMap("Moon", world.gameID);
        Assert.NotEqual(heightsBefore.GetGrayValues(), heightsAfter.GetGrayValues());
        Assert.Equal(heightsBefore.GetGrayValues(), WorldSphere.HeightMap("Moon", "").GetGrayValues());

        Until(() => globe.IsFinished);
        Assert.Same(heightsAfter, globe.surfaceMaterial.GetTexture("_HeightMap"));
    }
}
