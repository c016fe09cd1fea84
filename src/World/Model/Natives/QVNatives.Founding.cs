using System.Numerics;

namespace Verdanova.World;

// Where a species comes from, and where it settles.
public sealed partial class QVNatives
{
    const int PlacesAcross = 100;

    /// <summary>Gives the world its species, once.</summary>
    public void PopulateNatives(QVGame game, bool shouldAddVillages)
    {
        if (hasPopulated) return;
        game.startedWithNatives = hasPopulated = true;
        speciesType = (NativeSpeciesType)RKConstants.RKRand(4);
        speciesName = SpeciesName(game, true);
        speciesScientificName = WordGenerator.NewSpecies();
        heatTolerance = Around(game.baseHeatNative);
        pressureTolerance = Around(game.airPressureNative);
        oxygenTolerance = Around(game.oxygenContentNative, 1000000);
        waterTolerance = Around(game.baseSeaLevelNative, (float)game.elevationRange);
        if (!shouldAddVillages) return;
        for (var count = SeededRandom.Shared.Integer(1, 4) * (int)game.planetSize; count > 0 && AddVillage(game) != null; count--) { }
        (originalVillageCount, originalNativePopulation) = (villages.Count, totalPopulation());
    }

    /// <summary>"Venusians" live on Venus.</summary>
    public string SpeciesName(QVGame game, bool isPlural) =>
        game.planetName.TrimEnd('a', 'e', 'i', 'o', 'u', 'y') + (isPlural ? "ians" : "ian");

    /// <summary>They have always lived on Earth, and nobody knew.</summary>
    public void BecomeHuman() => (speciesType, speciesName, speciesScientificName) =
        (NativeSpeciesType.Mammalian, "Human", "Homo sapiens");

    /// <summary>None where no place is left.</summary>
    public QVVillage? AddVillage(QVGame game)
    {
        PopulateNatives(game, false);
        return FoundVillage(game, Places());
    }

    /// <summary>At the first of these places that is free.</summary>
    internal QVVillage? FoundVillage(QVGame game, IEnumerable<int> places)
    {
        if (!game.HasLand) return null; // nowhere would take long to find
        foreach (var place in places)
        {
            var (x, y) = (place % PlacesAcross / (double)PlacesAcross, place / PlacesAcross / (double)PlacesAcross);
            if (game.canFoundSiteAtCoordinatesXAndY(x, y, false) != 0) continue;
            var village = new QVVillage(WordGenerator.NewName(), x, y, QVSite.elevationForXPositionAndYPosition(x, y, game));
            villages.Add(village);
            if (game == QVGame.Current) UserInterface.Current.RefreshCityLights();
            return village;
        }
        return null;
    }

    /// <summary>Draws, and when a thousand have led to nothing, every place once.</summary>
    public static IEnumerable<int> Places()
    {
        const int All = PlacesAcross * PlacesAcross;
        for (var draw = 0; draw < 1000; draw++) yield return SeededRandom.Shared.Integer(0, All);
        foreach (var place in Enumerable.Range(0, All).shuffledArray()) yield return place;
    }

    /// <summary>As the natives were when they were found, for another game on the same world.</summary>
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

    static Vector2 Around(double native, float most = float.PositiveInfinity)
    {
        var value = (float)native;
        var distance = RKConstants.RKRandBetween(20, 40) / 100f * value;
        return new(Math.Max(0, value - distance), Math.Min(most, value + distance));
    }
}
