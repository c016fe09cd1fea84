using System.Numerics;

namespace Verdanova.Game;

public enum NativeSpeciesType { Mammalian, Reptilian, Insectoid, Avian, Unclassifiable, Count }

/// <summary>The native species of a world and its villages. It can live between the lowest (X) and highest values (Y) here.</summary>
public sealed partial class QVNatives
{
    public bool hasPopulated;
    public NativeSpeciesType speciesType;
    public string speciesName = "";
    public string speciesScientificName = "";
    public Vector2 heatTolerance;
    public Vector2 pressureTolerance;
    public Vector2 oxygenTolerance;
    public Vector2 waterTolerance;
    public List<QVVillage> villages = [];
    public List<QVVillage> extinctVillages = [];
    public int originalVillageCount;
    public double originalNativePopulation;

    public double totalPopulation() => villages.Sum(v => v.population);

    /// <summary>Gives the world its species, once.</summary>
    public void PopulateNatives(QVGame game, bool shouldAddVillages)
    {
        if (hasPopulated) return;
        game.startedWithNatives = hasPopulated = true;
        speciesType = (NativeSpeciesType)RKConstants.RKRand(4);
        speciesName = SpeciesName(game, true);
        var words = new WordGenerator("species");
        speciesScientificName = WordGenerator.Decent(() => $"{words.name().capitalizedString()} {words.name()}");
        heatTolerance = Around(game.baseHeatNative);
        pressureTolerance = Around(game.airPressureNative);
        oxygenTolerance = Around(game.oxygenContentNative, 1000000);
        waterTolerance = Around(game.baseSeaLevelNative, (float)game.elevationRange);
        if (shouldAddVillages) throw new NotImplementedException();
    }

    /// <summary>"Venusians" live on Venus.</summary>
    public string SpeciesName(QVGame game, bool isPlural) =>
        game.planetName.TrimEnd('a', 'e', 'i', 'o', 'u', 'y') + (isPlural ? "ians" : "ian");

    /// <summary>Villages do not change yet.</summary>
    public void IncrementWithCount(int iterationCount) { }

    static Vector2 Around(double native, float most = float.PositiveInfinity)
    {
        var value = (float)native;
        var distance = RKConstants.RKRandBetween(20, 40) / 100f * value;
        return new(Math.Max(0, value - distance), Math.Min(most, value + distance));
    }
}
