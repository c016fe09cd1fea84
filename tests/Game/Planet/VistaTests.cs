using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class VistaTests : GameTest
{
    /// <summary>News can show the ground in the middle of a step, when the air pressure may be below 0.</summary>
    [Fact]
    public void A_negative_air_pressure_counts_as_0()
    {
        var world = World();
        world.airPressure = 0;
        var airless = Scenery.Of(world, town: 1);
        world.airPressure = -5000;
        Assert.Equal(airless, Scenery.Of(world, town: 1));
    }

    /// <summary>
    /// The view from the ground matches the globe. Even the thinnest air holds dust, but only oxygen makes the sky blue.
    /// </summary>
    [Theory]
    [InlineData("Moon", 0, 0, 0, "black sky")]
    [InlineData("Mars", 610, 1700, 0, "dusty sky")]
    [InlineData("Mars", 100000, 210000, 0.4, "blue sky, sea, trees")]
    [InlineData("Mars", 100000, 210000, 0, "blue sky, trees")]
    public void The_landscape_depends_on_the_climate(string planet, double pressure, double oxygen, double sea, string expected)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        world.airPressure = pressure;
        world.oxygenContent = oxygen;
        world.baseSeaLevel = world.elevationRange * sea;
        if (pressure > 1000)
        {
            world.baseHeat = world.baseHeat + 290000 - world.heat();
            world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize);
        }

        var scenery = Scenery.Of(world, town: 1);
        var sky = scenery.Air < 0.1f ? "black" : scenery.Horizon.Z > scenery.Horizon.X ? "blue" : "dusty";
        Assert.Equal(expected, $"{sky} sky{(scenery.Sea > -100 ? ", sea" : "")}{(scenery.Green > 0.6f ? ", trees" : "")}");
    }

    /// <summary>On a world with designed species, plants may be able to live before there are any.</summary>
    [Fact]
    public void Pictures_in_the_news_only_show_plants_that_exist()
    {
        var world = World();
        world.isUsingBiospheres = true;
        world.baseHeat = 282400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = world.idealSeaLevel;
        Assert.InRange(CountGreen(), 0, 1000); // a few green pixels come from lamps

        world.biosphere.landPlants.Add(new() { tier = QVOrganismTier.Plant });
        Assert.InRange(CountGreen(), 10_000, 160_000);

        int CountGreen()
        {
            var picture = Assets.Get<Sprite>(UserInterface.Current.GetPictureOfGround(world))!;
            Until(() => picture.AlphaAt(new(0.5f)) > 0);
            return picture.ToTexture().GetPixels().Count(static color => color.Green > color.Red && color.Green > color.Blue);
        }
    }

    [Fact]
    public void Water_is_animated_and_the_sky_is_transparent()
    {
        var dry = VistaPainter.Paint(new() { Town = 1 }, 90);
        var drowned = VistaPainter.Paint(Scenery.GameOverScenery["Flood"], 90);
        Assert.DoesNotContain(dry.Tides.GetGrayValues(), static tide => tide > 0);
        Assert.InRange(drowned.Tides.GetGrayValues().Count(static tide => tide > 200)
            / (float)(drowned.Land.Width * drowned.Land.Height),
            drowned.Horizon * 0.9f, drowned.Horizon);
        foreach (var picture in new[] { dry, drowned })
            Assert.Equal((0, 255), (picture.Land[0, picture.Land.Height - 1].Alpha, picture.Land[0, 0].Alpha));
        Assert.Same(drowned, VistaPainter.Paint(Scenery.GameOverScenery["Flood"], 90)); // unchanged, so it isn't painted again
    }
}
