using System.Numerics;

namespace Verdanova.World;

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

    /// <summary>Where people live, the oldest first.</summary>
    public List<QVVillage> villages = [];

    /// <summary>A village that is gone stands here: missions still know it.</summary>
    public List<QVVillage> extinctVillages = [];
    public int originalVillageCount;
    public double originalNativePopulation;

    public double totalPopulation() => villages.Sum(v => v.population);

    public List<QVVillage> ContactedVillages() => villages.FindAll(village => village.hasBeenContacted);

    /// <summary>Also one that is gone.</summary>
    public QVVillage? VillageForID(string id) => villages.Concat(extinctVillages).FirstOrDefault(village => village.siteID == id);

    public void changeGlobalHappiness(float amount)
    {
        foreach (var village in villages) village.ChangeHappiness(amount);
    }

    public void IncrementWithCount(int iterationCount)
    {
        foreach (var village in villages.ToArray()) village.IncrementWithCount(iterationCount); // some may go
    }
}
