using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the lights of cities and other places on the globe at night.</summary>
public class CityLightTests : GameTest
{
    [Fact]
    public void The_reach_of_lights_depends_on_population_and_mines()
    {
        (QVSite Site, double Reach)[] cases =
        [
            (new QVCity { population = 9 }, 0),
            (new QVCity { population = 10 }, 0.003494),
            (new QVMoon { population = 1_000_000 }, 0.051352),
            (new QVVillage { population = 9 }, 0),
            (new QVVillage { population = 10 }, 0.001747),
            (new QVOutpost(), 0),
            (new QVOutpost { modules = [new(), new(), new()] }, 0.003),
        ];
        foreach (var (site, reach) in cases)
            Assert.Equal(reach, CityLightsRenderer.GetReach(site), 1e-6);
    }

    [Theory]
    [InlineData(0.5, 0.5, 0.1, 0.5, 0.5)]
    [InlineData(0.52, 0.5, 0.1, 0.5, 0.3)] // x counts double, because the map is twice as wide as it is high
    [InlineData(0.5, 0.54, 0.1, 0.5, 0.3)]
    [InlineData(0.55, 0.5, 0.1, 0.5, 0)]
    [InlineData(0.5, 0.5, 0.004, 0.5, 1)] // the center of a small light has full brightness
    [InlineData(0.5, 0.502, 0.004, 0.5, 0.25)]
    public void Lights_fade_with_distance(float x, float y, float reach, float maximum, double brightness) =>
        Assert.Equal(brightness, WorldSphere.ColorForDistanceFromCity(x, y, 0.5f, 0.5f, reach, maximum), 1e-4);

    [Fact]
    public void The_globe_gets_the_lights_of_the_latest_request()
    {
        var world = World();
        var surface = world.PrepareSharedGlobe().surfaceMaterial;
        world.cities.Add(new() { x = 0.5, y = 0.5, population = 1e6 });
        CityLightsRenderer.Refresh();
        Step();
        CityLightsRenderer.Refresh();
        world.cities[0] = new() { x = 0.001, y = 0.25, population = 1e6 }; // lights are often requested before the world changes
        Until(() => surface.GetTexture("_CityStaticMap") != null);

        var lights = surface.GetTexture("_CityStaticMap")!;
        Assert.True(GetBrightness(0.001, 0.75) > 50);
        Assert.True(GetBrightness(0.99, 0.75) > 10); // the light continues at the other edge of the map
        Assert.Equal(0, GetBrightness(0.001, 0.25));
        Assert.Equal(0, GetBrightness(0.5, 0.5));
        Assert.Null(surface.GetTexture("_VillageStaticMap")); // the world has no villages

        byte GetBrightness(double x, double y) => lights[(int)(x * lights.Width), (int)(y * lights.Height)].Red;
    }
}
