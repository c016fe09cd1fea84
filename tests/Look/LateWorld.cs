using static Verdanova.World.QVOrganismTier;

namespace Verdanova.Look;

/// <summary>
/// A world that has been played for months: 20 cities with 300 facilities, 10 outposts with 40 mines, 80 species, and three logs
/// with 2,000 entries each. Benchmarks and tests use it as a large world.
/// </summary>
public static class LateWorld
{
    /// <param name="cityCount">The number of cities, each with 15 facilities.</param>
    public static QVGame Create(int cityCount = 20)
    {
        var world = new QVGame("Mars") { hasStarted = true, increments = 3_000_000 };
        for (var i = 0; i < cityCount; i++)
            world.cities.Add(CreateCity($"City {i}"));
        for (var i = 0; i < 10; i++)
        {
            world.outposts.Add(new()
            {
                siteID = CreateId(),
                name = $"Outpost {i}",
                x = i / 10.0,
                y = 0.5,
                elevation = 0.62,
                modules = Repeat(4, CreateMine),
            });
        }

        world.biosphere = CreateBiosphere();
        world.history = Repeat(2000, CreateLogEntry);
        world.transmissionEvents = Repeat(2000, CreateLogEntry);
        world.notificationHistory = Repeat(2000, CreateLogEntry);
        world.currentMissions = Repeat(10, () => new QVMission { title = "Increase Pressure", successThreshold = 50000 });
        return world;
    }

    /// <summary>Creates eight food chains, half of them in the sea.</summary>
    static QVBiosphere CreateBiosphere()
    {
        QVOrganismTier[] chain = [Micro, Micro, Micro, Micro, Plant, Plant, Plant, Herbivore, Herbivore, Carnivore];
        var biosphere = new QVBiosphere();
        for (var i = 0; i < 80; i++)
        {
            var tier = chain[i % chain.Length];
            var kingdom = QVOrganism.KingdomOf((QVOrganismTerrainType)(i / chain.Length % 2), tier);
            var phyla = QVOrganism.PhylaOf(kingdom);
            var attributes = QVOrganism.AttributesOf(kingdom);
            var species = new QVOrganism($"Species {i}", tier, kingdom, phyla[i % phyla.Count],
                [attributes[i % attributes.Count], attributes[(i + 8) % attributes.Count], QVOrganismGeneType.AttributeLarge]);
            biosphere.addOrganism(species);
            species.currentHealth = 80 + i / 3.0;
        }
        return biosphere;
    }

    static QVCity CreateCity(string name)
    {
        var city = new QVCity
        {
            siteID = CreateId(),
            name = name,
            x = 0.3123,
            y = 0.4456,
            elevation = 0.6352941176,
            population = 123456789.123,
        };
        city.facilities = Repeat(15, () => new QVFacility
        {
            facilityID = CreateId(),
            cityID = city.siteID,
            type = QVFacilityType.Habitations3HabDome,
            level = 5,
            levelMax = 5,
            habitationsCached = 150000,
            moneyCached = -1.25,
        });
        return city;
    }

    static QVMine CreateMine() =>
        new()
        {
            moduleID = CreateId(),
            outpostID = CreateId(),
            elevation = 0.62,
            level = 3,
            resourceQuantity = 612345.678,
            Richness = 0.61234,
        };

    static QVDictionary CreateLogEntry()
    {
        var entry = new QVDictionary("title", "Construction Complete");
        entry.Add("message", "The New Mumbai Orbital Mirror has finished construction.");
        entry.Add("iconName", "Zone_0");
        entry.Add("timestamp", "Tuesday, January 1, 2030 12:00 PM");
        entry.Add("year", "2147");
        return entry;
    }

    static string CreateId() => GraphicExtensions.RandomStringOfLength(32);

    static List<T> Repeat<T>(int count, Func<T> create) => [.. Enumerable.Range(0, count).Select(_ => create())];
}
