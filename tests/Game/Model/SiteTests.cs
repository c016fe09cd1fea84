using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class SiteTests : GameTest
{
    const QVFacilityType Heater = HeatIncrease1HeatingCluster;
    const int Free = 0, UnderWater = 1, NearSite = 2, NearVillage = 3, UnderLava = 4;

    /// <summary>
    /// Creates a world without air. It has no sea, so a new place can only be refused because it is too close to others.
    /// </summary>
    static QVGame DryWorld(QVPlanetSize size = QVPlanetSize.Normal)
    {
        var world = World("Moon");
        world.planetSize = size;
        return world;
    }

    [Theory]
    // Distances continue across the left and right edges of the map. Vertical distances only count half.
    [InlineData(0.01, 0.5, 0.99, 0.5, NearSite)]
    [InlineData(0.99, 0.5, 0.01, 0.5, NearSite)]
    [InlineData(0.5, 0.5, 0.5, 0.65, NearSite)]
    [InlineData(0.5, 0.5, 0.5, 0.67, Free)]
    [InlineData(0.5, 0.5, 0.58, 0.58, Free)]
    public void Cities_must_keep_a_distance(double x, double y, double newX, double newY, int expected)
    {
        var world = DryWorld();
        world.cities.Add(new QVCity { x = x, y = y });
        Assert.Equal(expected, world.canFoundSiteAtCoordinatesXAndY(newX, newY, true));
    }

    [Theory]
    [InlineData(QVPlanetSize.Normal, 0.06, false, Free)]
    [InlineData(QVPlanetSize.Normal, 0.06, true, NearSite)]
    [InlineData(QVPlanetSize.Tiny, 0.14, false, NearSite)]
    [InlineData(QVPlanetSize.Huge, 0.04, false, Free)]
    [InlineData(QVPlanetSize.Huge, 0.04, true, NearSite)]
    public void The_required_distance_depends_on_the_type_of_place_and_the_size_of_the_planet(QVPlanetSize size, double distance,
        bool isCity, int expected)
    {
        var world = DryWorld(size);
        world.outposts.Add(new QVOutpost { x = 0.5, y = 0.5 });
        Assert.Equal(expected, world.canFoundSiteAtCoordinatesXAndY(0.5 + distance, 0.5, isCity));
    }

    [Theory]
    [InlineData(0.57, 0.57, true, NearVillage)]
    [InlineData(0.57, 0.57, false, Free)]
    [InlineData(0.57, 0.59, true, Free)]
    public void No_city_can_be_founded_near_a_village(double x, double y, bool isCity, int expected)
    {
        var world = DryWorld();
        world.natives.villages.Add(new QVVillage { x = 0.5, y = 0.5 });
        Assert.Equal(expected, world.canFoundSiteAtCoordinatesXAndY(x, y, isCity));
    }

    [Fact]
    public void Nothing_can_be_founded_under_water_or_lava()
    {
        var world = World("Mars");
        var ground = QVSite.elevationForXPositionAndYPosition(0.3, 0.4, world);
        world.airPressure = 1000;
        world.elevationRange = 1;
        world.baseSeaLevel = ground;
        world.SetHeat(300000);
        Assert.Equal(Free, world.canFoundSiteAtCoordinatesXAndY(0.3, 0.4, true)); // the shore is dry

        world.baseSeaLevel = ground + 0.001;
        Assert.Equal(UnderWater, world.canFoundSiteAtCoordinatesXAndY(0.3, 0.4, true));

        world.airPressure = 0;
        world.baseHeat = 2000000;
        Assert.Equal(UnderLava, world.canFoundSiteAtCoordinatesXAndY(0.3, 0.4, true));
    }

    [Theory]
    [InlineData(1000, 1 / 18.75)]
    [InlineData(1e11, 0.5)] // the full height of the map
    public void The_map_of_a_large_city_shows_a_larger_area(double population, double share)
    {
        DryWorld(QVPlanetSize.Tiny);
        var width = WorldSphere.HeightMap("Moon", "").Width;
        var map = new QVCity { x = 0.9, y = 0.9, population = population }.heightMap();
        Assert.Equal(map.Width, map.Height);
        Assert.Equal(share, (double)map.Width / width, 0.001);
    }

    public static IEnumerable<object[]> Languages =>
        QVLocalization.SupportedLanguages.Select(static language => new object[] { language });

    [Theory, MemberData(nameof(Languages))]
    public void Suggested_city_names_are_unused(string language)
    {
        QVLocalization.currentLanguage = language;
        var world = World("Pluto");
        var names = new HashSet<string>();
        while (world.cityNameSuggestion() is { } name)
        {
            Assert.True(names.Add(name), name);
            world.outposts.Add(new QVOutpost { name = name });
        }
        Assert.Equal(333 + 2, names.Count);
        Assert.Contains(QVLocalization.stringForKey("Tombaugh"), names);
        Assert.DoesNotContain(QVLocalization.stringForKey("Ares"), names);
    }

    [Fact]
    public void Places_and_facilities_can_be_counted_and_drawn_at_random()
    {
        var world = World();
        Assert.Null(world.biggestCity());
        Assert.Null(world.randomCity(true));
        Assert.Equal((0, 1000), (world.newCityPrice(), world.newOutpostPrice()));

        QVCity[] cities =
        [
            new() { siteID = "a", y = 0.2, population = 500 }, new() { siteID = "b", y = 0.51, population = 100 },
            new() { siteID = "c", y = 0.48, population = 100 }, new() { siteID = "d", y = 0.5 },
        ];
        world.cities.AddRange(cities);
        world.outposts.Add(new QVOutpost());
        Assert.Equal((cities[0], cities[1]), (world.biggestCity(), world.equatorialCity()));
        Assert.Equal((20000, 2000), (world.newCityPrice(), world.newOutpostPrice()));
        for (var i = 0; i < 20; i++)
            Assert.NotSame(cities[3], world.randomCity(false)); // nobody lives there

        foreach (var city in cities)
            city.facilities = [CreateFacility(city, Heater), CreateFacility(city, Heater, isDisabled: true),
                CreateFacility(city, Empty)];
        Assert.Equal((3, 3, 0),
            (world.totalFacilities(Heater), world.totalFacilities(Empty), world.totalFacilities(Population1ChildrensCreche)));
        Assert.Equal(6, world.allFacilities().Count);
        Assert.Equal((true, false), (world.randomFacility(true)!.isDisabled, world.randomFacility(false)!.isDisabled));
    }

    [Fact]
    public void A_place_near_the_equator_is_found_between_other_places()
    {
        var world = World();
        world.planetSize = QVPlanetSize.Normal;
        for (var x = 0.0; x < 1; x += 0.005)
            world.outposts.Add(new() { x = x, y = 0.358 });
        Assert.NotEqual(0, world.canFoundSiteAtCoordinatesXAndY(0.5, 0.517, isCity: true));
        Assert.Equal([], world.FindEquatorialObstacles());
        world.outposts.ForEach(static outpost => outpost.y += 0.004);
        Assert.NotEqual([], world.FindEquatorialObstacles());
    }

    static QVFacility CreateFacility(QVCity city, QVFacilityType type, bool isDisabled = false) =>
        new(city) { type = type, level = 1, isDisabled = isDisabled };
}
