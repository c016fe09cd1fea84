using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ReliefTests : GameTest
{
    [Fact]
    public void The_cities_of_Earth_have_the_elevation_on_its_map()
    {
        var world = World("Earth");
        world.SetupPlanetSpecifics();
        Assert.All(world.cities, city => Assert.Equal(city.elevation, city.calculateElevation(), 0.03));
        Assert.InRange(GetShareBelow(0.6245, "Earth"), 0.66, 0.74);
    }

    [Theory]
    // The longitude and latitude of a well-known high place, followed by those of a low one.
    [InlineData("Mars", -134, 18.6, 70, -42)] // Olympus Mons, Hellas
    [InlineData("Mars", 10, -30, 0, 60)] // the southern highlands, the northern plains
    [InlineData("Moon", -5, -40, -17, 34)] // the highlands, Mare Imbrium
    [InlineData("Venus", 3, 65, -20, 40)] // Maxwell Montes, Guinevere Planitia
    [InlineData("Pluto", -140, 70, 178, 20)] // the north, the heart-shaped plain
    [InlineData("Chibania", 87, 33, -30, 30)] // Tibet, the Atlantic
    public void The_relief_of_known_worlds_is_realistic(string planet, double highLongitude, double highLatitude,
        double lowLongitude, double lowLatitude)
    {
        var heights = Relief.CalculateHeights(planet, 256);
        Assert.True(GetHeight(highLongitude, highLatitude) > GetHeight(lowLongitude, lowLatitude) + 0.05);

        double GetHeight(double longitude, double latitude) =>
            heights[(int)((latitude / 180 + 0.5) * 128) * 256 + (int)((longitude / 360 + 0.5) * 256)];
    }

    [Fact]
    public void All_named_worlds_have_land_and_sea_at_the_ideal_sea_level() => Assert.All(StartingWorlds.All, world =>
        Assert.InRange(GetShareBelow(world.IdealSeaLevel / world.ElevationRange, world.Name), 0.1, 0.92));

    [Fact]
    public void Original_cities_are_above_the_sea()
    {
        var world = World("Lethe");
        world.SetupPlanetSpecifics();
        Assert.All(world.cities, city => Assert.True(city.heightAboveSeaLevel() > 10000, city.name));
    }

    [Fact]
    public void Height_maps_have_no_seam_at_their_edge()
    {
        var heights = Relief.CalculateHeights("Bacchus", 512);
        var steps = new double[3];
        for (var row = 0; row < heights.Length; row += 512)
        {
            for (var i = 0; i < 3; i++)
                steps[i] += Math.Abs(heights[row + (i + 511) % 512] - heights[row + (i + 510) % 512]);
        }
        Assert.InRange(steps[1], 0, (steps[0] + steps[2]) * 0.75);
    }

    [Fact]
    public void Height_maps_of_unknown_planets_depend_on_their_names_and_are_cached()
    {
        Assert.Equal(Relief.CalculateHeights("Andromeda", 64), Relief.CalculateHeights("Andromeo", 64));
        Assert.NotEqual(Relief.CalculateHeights("Andromeda", 64), Relief.CalculateHeights("Kepler", 64));

        var map = WorldSphere.HeightMap("Andromeda", "").GetGrayValues();
        Assert.True(File.Exists(TextureFiles.Folder + "Planet_Andromeda_Height.png"));

        // In one of the games, the ground of the planet has melted. That must not affect the others.
        var melted = new Texture(4, 2, gray: true);
        TextureFiles.Write("Planet_Andromeda_Height_a1b2.png", melted);
        Assert.Equal(4, WorldSphere.HeightMap("Andromeda", "a1b2").Width);
        Assert.Equal(map, WorldSphere.HeightMap("Andromeda", "c3d4").GetGrayValues());

        TextureFiles.Write("Planet_Andromeda_Height_a1b2.png", new Texture(4, 4, gray: true)); // wrong proportions for a globe
        Assert.Equal(map, WorldSphere.HeightMap("Andromeda", "a1b2").GetGrayValues());
    }

    [Theory]
    [InlineData("Kepler", "Glow", "", "Planet_Kepler_Glow.png")]
    [InlineData("Kepler", "Height", "g7", "Planet_Kepler_Height_g7.png")]
    [InlineData("Новая Земля-2", "Height", null, "Planet_Новая Земля-2_Height.png")]
    [InlineData("../../x", "Height", "", "Planet_%2E%2E%2F%2E%2E%2Fx_Height.png")]
    [InlineData("𝒜_Height", "Height", "%5F", "Planet_𝒜%5FHeight_Height_%255F.png")]
    public void File_names_of_maps_are_unique_and_stay_in_their_folder(string planet, string map, string? gameID, string file) =>
        Assert.Equal(file, WorldSphere.TextureNameForPlanetAndMap(planet, map, gameID));

    static double GetShareBelow(double sea, string planet)
    {
        var heights = Relief.CalculateHeights(planet, 256);
        var areaBelow = 0.0;
        var totalArea = 0.0;
        for (var i = 0; i < heights.Length; i++)
        {
            var width = Math.Cos(((i / 256 + 0.5) / 128 - 0.5) * Math.PI);
            totalArea += width;
            if (heights[i] < sea)
                areaBelow += width;
        }
        return areaBelow / totalArea;
    }
}
