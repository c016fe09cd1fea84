using System.Numerics;

namespace Verdanova.World;

// Creates the native species of a world, and founds its villages.
public sealed partial class QVNatives
{
    /// <summary>The number of rows and columns in the grid of places where a village can be founded.</summary>
    const int PlacesAcross = 100;

    /// <summary>Creates the native species of the world, unless it already exists.</summary>
    public void PopulateNatives(QVGame game, bool shouldAddVillages)
    {
        if (hasPopulated) return;

        hasPopulated = true;
        game.startedWithNatives = true;
        speciesType = (NativeSpeciesType)RKConstants.RKRand((int)NativeSpeciesType.Count - 1);
        speciesName = SpeciesName(game, isPlural: true);
        speciesScientificName = WordGenerator.NewSpecies();
        heatTolerance = PickTolerance(game.baseHeatNative);
        pressureTolerance = PickTolerance(game.airPressureNative);
        oxygenTolerance = PickTolerance(game.oxygenContentNative, maximum: 1_000_000);
        waterTolerance = PickTolerance(game.baseSeaLevelNative, maximum: (float)game.elevationRange);
        if (!shouldAddVillages) return;

        var count = SeededRandom.Shared.Integer(1, 4) * (int)game.planetSize;
        for (var i = 0; i < count; i++)
        {
            if (AddVillage(game) == null) break; // no place is free
        }
        originalVillageCount = villages.Count;
        originalNativePopulation = totalPopulation();
    }

    /// <summary>Returns the name of the natives, such as "Venusians" for Venus.</summary>
    public string SpeciesName(QVGame game, bool isPlural) =>
        game.planetName.TrimEnd('a', 'e', 'i', 'o', 'u', 'y') + (isPlural ? "ians" : "ian");

    /// <summary>Makes the natives human. Used when a village is discovered on Earth.</summary>
    public void BecomeHuman()
    {
        speciesType = NativeSpeciesType.Mammalian;
        speciesName = "Human";
        speciesScientificName = "Homo sapiens";
    }

    /// <summary>
    /// Founds a village at a random place, and creates the native species if there is none. Returns null if no place is free.
    /// </summary>
    public QVVillage? AddVillage(QVGame game)
    {
        PopulateNatives(game, shouldAddVillages: false);
        return FoundVillage(game, PickPlaces());
    }

    /// <summary>Founds a village at the first of these places that is free. Returns null if none of them is.</summary>
    /// <param name="places">Places from <see cref="PickPlaces"/>.</param>
    internal QVVillage? FoundVillage(QVGame game, IEnumerable<int> places)
    {
        if (!game.HasLand) return null; // saves a long search

        foreach (var index in places)
        {
            var x = index % PlacesAcross / (double)PlacesAcross;
            var y = index / PlacesAcross / (double)PlacesAcross;
            var isFree = game.FindFoundingObstacle(new(x, y), isCity: false) == FoundingObstacle.None;
            if (!isFree) continue;

            var village = new QVVillage(WordGenerator.NewName(), x, y, QVSite.elevationForXPositionAndYPosition(x, y, game));
            villages.Add(village);
            if (game.IsInPlay)
                UserInterface.Current.RefreshCityLights();
            return village;
        }
        return null;
    }

    /// <summary>
    /// Returns a thousand random places. After that, returns every place once, because the random ones may not have been free.
    /// Each place is the index of a cell in a grid that covers the map.
    /// </summary>
    public static IEnumerable<int> PickPlaces()
    {
        const int PlaceCount = PlacesAcross * PlacesAcross;
        for (var i = 0; i < 1000; i++)
            yield return SeededRandom.Shared.Integer(0, PlaceCount);
        foreach (var index in Enumerable.Range(0, PlaceCount).shuffledArray())
            yield return index;
    }

    /// <summary>
    /// Returns a copy of the natives for another game on the same world. Lost villages exist again, and all villages have their
    /// original population.
    /// </summary>
    public QVNatives FreshCopy() => new()
    {
        hasPopulated = hasPopulated,
        speciesType = speciesType,
        speciesName = speciesName,
        speciesScientificName = speciesScientificName,
        heatTolerance = heatTolerance,
        pressureTolerance = pressureTolerance,
        oxygenTolerance = oxygenTolerance,
        waterTolerance = waterTolerance,
        villages = [.. villages.Concat(extinctVillages).Select(village => village.FreshCopy())],
        originalVillageCount = originalVillageCount,
        originalNativePopulation = originalNativePopulation,
    };

    /// <summary>Returns a range that reaches 20% to 40% below and above a value of the original climate.</summary>
    static Vector2 PickTolerance(double originalValue, float maximum = float.PositiveInfinity)
    {
        var value = (float)originalValue;
        var distance = RKConstants.RKRandBetween(20, 40) / 100f * value;
        return new(Math.Max(0, value - distance), Math.Min(maximum, value + distance));
    }
}
