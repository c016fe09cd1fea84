namespace Verdanova.World;

// Adds what some worlds have before the player arrives: cities, facilities, natives, and lasting effects.
public sealed partial class QVGame
{
    static readonly (string Name, double X, double Y)[] ghostTowns =
    [
        ("Doreduzud", 0.427957, 0.339785),
        ("New Mumbai", 0.436559, 0.610753),
        ("Devizida", 0.560215, 0.847312),
        ("Ravuz", 0.188172, 0.548387),
        ("Apollo", 0.878495, 0.886022),
        ("Dod", 0.772043, 0.210753),
        ("Neo Tokyo", 0.627957, 0.350538),
        ("Metropolis", 0.094624, 0.096774),
        ("Ruzav", 0.270968, 0.886022),
    ];

    /// <summary>
    /// The natives of Chibania. Their villages appear under the names of the places where their fossils will be found one day,
    /// such as "Omo Kibish" for "Sapiens".
    /// </summary>
    static readonly (string Name, string Species, float X, float Y, float Elevation)[] firstPeoples =
    [
        ("Neanderthals", "Homo neanderthalensis", 0.55228f, 0.23775f, 0.63137f),
        ("Denisovans", "Homo denisova", 0.84907f, 0.33391f, 0.6196f),
        ("Sapiens", "Homo sapiens", 0.55279f, 0.49879f, 0.64313f),
    ];

    /// <summary>A city of Earth, which stands for a whole region.</summary>
    /// <param name="Changes">What the lasting effect changes per minute.</param>
    /// <param name="Effect">The name of the lasting effect that the city has from the start, if any.</param>
    sealed record Region(
        string Name, double X, double Y, double Population, double Elevation, Change[] Changes, string? Effect = null);

    void SetupEarth()
    {
        AddEffect(effects, "Climate Change", new Change(Effect.Heat, 10));
        foreach (var region in Table.Read<Region>("EarthRegions.txt"))
        {
            var cityName = QVLocalization.stringForKey(region.Name);
            var city = new QVCity(cityName, region.X, region.Y, region.Elevation, mustKeepName: true)
            {
                population = region.Population,
                warnedAboutDrowning = true, // because a single notice lists all cities that will drown
            };
            if (region.Effect != null)
                AddEffect(city.effects, region.Effect, region.Changes);
            cities.Add(city);
        }
    }

    void SetupRagnarok()
    {
        AddEffect(effects, "Fissure Vents", new(Effect.Pressure, 100), new(Effect.Oxygen, -80), new(Effect.Water, -50));
        AddEffect(effects, "Toxic Atmosphere", new Change(Effect.Biomass, -150));
    }

    void SetupLethe()
    {
        foreach (var (name, x, y) in ghostTowns)
            cities.Add(new QVCity(QVLocalization.stringForKey(name), x, y, mustKeepName: true));
        foreach (var city in cities)
            AddRandomFacilities(city);
    }

    /// <summary>Adds up to five facilities for the climate, as the former inhabitants have left them behind.</summary>
    static void AddRandomFacilities(QVCity city)
    {
        const int FirstType = (int)QVFacilityType.HeatDecrease1CoolingPlant;
        const int LastType = (int)QVFacilityType.BiomassIncrease3ForestStand;
        var count = RKConstants.RKRand(5);
        for (var index = 0; index < count; index++)
        {
            var type = (QVFacilityType)RKConstants.RKRandBetween(FirstType, LastType);
            var level = RKConstants.RKRandBetween(1, 3);
            city.addFacilityOfLevel(type, level);
        }
    }

    void SetupChibania()
    {
        natives.PopulateNatives(this, shouldAddVillages: false);
        foreach (var (name, species, x, y, elevation) in firstPeoples)
        {
            var village = new QVVillage(QVLocalization.stringForKey(name), x, y, elevation)
            {
                techLevel = NativeTechnologyLevel.StoneAge,
                religionType = NativeReligionType.Animism,
                population = RKConstants.RKRandBetween(5000, 10000),
                scientificName = species,
            };
            village.originalPopulation = village.population;
            natives.villages.Add(village);
        }

        natives.speciesName = "Homo";
        natives.speciesScientificName = "Homininae Hominini";
        natives.speciesType = NativeSpeciesType.Mammalian;
        natives.originalVillageCount = natives.villages.Count;
        natives.originalNativePopulation = natives.totalPopulation();
    }

    /// <summary>Adds a lasting effect to a world or a place.</summary>
    /// <param name="changes">The changes per minute.</param>
    static void AddEffect(QVBackgroundEffects effects, string name, params ReadOnlySpan<Change> changes)
    {
        var entry = new QVDictionary();
        foreach (var (effect, amount) in changes)
            entry.Add(effect.ToKey(), Numbers.ToInvariantString(amount));
        effects.addEntryWithEffects(name, entry);
    }
}
