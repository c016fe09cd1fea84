using System.Numerics;

namespace Verdanova.World;

public enum NativeSpeciesType { Mammalian, Reptilian, Insectoid, Avian, Unclassifiable, Count }

/// <summary>
/// The native species of a world, and its villages. Each tolerance is the lowest (X) and the highest value (Y) with which the
/// species can live.
/// </summary>
public sealed partial class QVNatives : WorldPart
{
    public bool hasPopulated;
    public NativeSpeciesType speciesType;
    public string speciesName = "";
    public string speciesScientificName = "";
    public Vector2 heatTolerance;
    public Vector2 pressureTolerance;
    public Vector2 oxygenTolerance;
    public Vector2 waterTolerance;

    /// <summary>The inhabited villages, starting with the oldest.</summary>
    public List<QVVillage> villages = [];

    /// <summary>The villages that no longer exist. They are kept because missions refer to them.</summary>
    public List<QVVillage> extinctVillages = [];
    public int originalVillageCount;
    public double originalNativePopulation;

    public double totalPopulation() => villages.Sum(v => v.population);

    public List<QVVillage> ContactedVillages() => villages.FindAll(village => village.hasBeenContacted);

    /// <summary>Returns the village with this ID, even if the village no longer exists.</summary>
    public QVVillage? VillageForID(string id) => villages.Concat(extinctVillages).FirstOrDefault(village => village.siteID == id);

    public void changeGlobalHappiness(float amount)
    {
        foreach (var village in villages)
            village.ChangeHappiness(amount);
    }

    public void IncrementWithCount(int iterationCount)
    {
        foreach (var village in villages.ToArray())
            village.IncrementWithCount(iterationCount); // this can remove a village
    }
}
