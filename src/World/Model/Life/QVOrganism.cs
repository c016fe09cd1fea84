using System.Numerics;

namespace Verdanova.World;

/// <summary>Each tier lives on what the one before it offers.</summary>
public enum QVOrganismTier { Micro, Plant, Herbivore, Carnivore }

public enum QVOrganismTerrainType { Sea, Land }

/// <summary>One species of a world: five genes, its health, and what it can bear.</summary>
public sealed partial class QVOrganism : IRecordHooks
{
    public QVOrganismTier tier;
    public QVOrganismGeneType kingdom = QVOrganismGeneType.Empty;
    public QVOrganismGeneType phylum = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute1 = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute2 = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute3 = QVOrganismGeneType.Empty;
    public string name = "";

    /// <summary>Percent; it may be above 100.</summary>
    public double currentHealth = 100;

    /// <summary>Above 0 the player protects the species, below 0 it is culled.</summary>
    public double conservation;
    public QVBackgroundEffects effects = new();

    // From the lowest (X) to the highest value (Y) that it can bear.
    public Vector2 heatTolerance;
    public Vector2 pressureTolerance;
    public Vector2 oxygenTolerance;
    public Vector2 waterTolerance;

    /// <summary>Native to the world, not designed by the player.</summary>
    public bool isAlienOrganism;
    public double microSupportOfferedCached;
    public double plantSupportOfferedCached;
    public double animalSupportOfferedCached;
    public double totalProjectedHealthCached;
    public long createdTimestamp;

    // What a save goes by: the ranges above once more.
    public float heatToleranceX;
    public float heatToleranceY;
    public float presToleranceX;
    public float presToleranceY;
    public float oxyToleranceX;
    public float oxyToleranceY;
    public float watToleranceX;
    public float watToleranceY;

    public QVOrganism() { }

    /// <summary>For the world in play: what it can bear goes by that.</summary>
    /// <param name="attributes">Three.</param>
    public QVOrganism(string inputName, QVOrganismTier inputTier, QVOrganismGeneType inputKingdom, QVOrganismGeneType inputPhylum,
        IReadOnlyList<QVOrganismGeneType> attributes)
    {
        (name, tier, kingdom, phylum) = (inputName, inputTier, inputKingdom, inputPhylum);
        (attribute1, attribute2, attribute3) = (attributes[0], attributes[1], attributes[2]);
        updateTolerances();
    }

    public DateTime created { get; set; } = Time.Now;

    /// <summary>It gets its name when it goes out into the world.</summary>
    public bool IsDraft => name == "";

    public QVOrganismTerrainType terrainType() =>
        kingdom > QVOrganismGeneType.KingdomSeaAnimals ? QVOrganismTerrainType.Land : QVOrganismTerrainType.Sea;

    /// <summary>What is counted when something happens to it.</summary>
    public Dictionary<string, object> Stats(string action) => new()
    {
        ["action"] = action,
        ["kingdom"] = $"{kingdom}",
        ["phylum"] = $"{phylum}",
        ["attribute1"] = $"{attribute1}",
        ["attribute2"] = $"{attribute2}",
        ["attribute3"] = $"{attribute3}",
        ["terrain_type"] = $"{terrainType()}",
        ["species_tier"] = $"{tier}",
    };

    /// <summary>What it can bear goes by what its world has always been like.</summary>
    internal void BecomeNative()
    {
        isAlienOrganism = true;
        updateTolerances();
    }

    public void OnBeforeSerialize()
    {
        createdTimestamp = FileTime.Of(created);
        (heatToleranceX, heatToleranceY) = (heatTolerance.X, heatTolerance.Y);
        (presToleranceX, presToleranceY) = (pressureTolerance.X, pressureTolerance.Y);
        (oxyToleranceX, oxyToleranceY) = (oxygenTolerance.X, oxygenTolerance.Y);
        (watToleranceX, watToleranceY) = (waterTolerance.X, waterTolerance.Y);
    }

    public void OnAfterDeserialize()
    {
        created = FileTime.ToUtc(createdTimestamp);
        heatTolerance = new(heatToleranceX, heatToleranceY);
        pressureTolerance = new(presToleranceX, presToleranceY);
        oxygenTolerance = new(oxyToleranceX, oxyToleranceY);
        waterTolerance = new(watToleranceX, watToleranceY);
    }
}
