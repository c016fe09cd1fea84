using System.Numerics;

namespace Verdanova.World;

/// <summary>The tiers of the food chain. Each tier feeds on the one before it, and carnivores also feed on each other.</summary>
public enum QVOrganismTier { Micro, Plant, Herbivore, Carnivore }

public enum QVOrganismTerrainType { Sea, Land }

/// <summary>A species with its five genes, its health, and the values that it tolerates.</summary>
public sealed partial class QVOrganism : WorldPart, IRecordHooks
{
    public QVOrganismTier tier;

    // The five genes. A species can have its three attributes in any order.
    public QVOrganismGeneType kingdom = QVOrganismGeneType.Empty;
    public QVOrganismGeneType phylum = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute1 = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute2 = QVOrganismGeneType.Empty;
    public QVOrganismGeneType attribute3 = QVOrganismGeneType.Empty;
    public string name = "";

    /// <summary>In percent. Can be more than 100.</summary>
    public double currentHealth = 100;

    /// <summary>How much the player protects the species, from 0 to 1, or culls it, from 0 to -1.</summary>
    public double conservation;
    public QVBackgroundEffects effects = new();

    // The lowest (X) and the highest value (Y) that the species tolerates.
    public Vector2 heatTolerance;
    public Vector2 pressureTolerance;
    public Vector2 oxygenTolerance;
    public Vector2 waterTolerance;

    public bool isAlienOrganism; // see IsNative
    public double microSupportOfferedCached;
    public double plantSupportOfferedCached;
    public double animalSupportOfferedCached;
    public double totalProjectedHealthCached;
    public long createdTimestamp;

    // Copies of the tolerances above for saves. When a world is loaded, only these copies count.
    public float heatToleranceX;
    public float heatToleranceY;
    public float presToleranceX;
    public float presToleranceY;
    public float oxyToleranceX;
    public float oxyToleranceY;
    public float watToleranceX;
    public float watToleranceY;

    public QVOrganism() { }

    /// <summary>Creates a species for the current world, whose ideal values determine what the species tolerates.</summary>
    /// <param name="attributes">Three attributes.</param>
    public QVOrganism(string inputName, QVOrganismTier inputTier, QVOrganismGeneType inputKingdom, QVOrganismGeneType inputPhylum,
        IReadOnlyList<QVOrganismGeneType> attributes)
    {
        name = inputName;
        tier = inputTier;
        kingdom = inputKingdom;
        phylum = inputPhylum;
        attribute1 = attributes[0];
        attribute2 = attributes[1];
        attribute3 = attributes[2];
        updateTolerances();
    }

    public DateTime created { get; set; } = Time.Now;

    /// <summary>Whether the species is native to the world, and not designed by the player.</summary>
    public bool IsNative
    {
        get => isAlienOrganism;
        set => isAlienOrganism = value;
    }

    /// <summary>Whether the player is still designing the species. It gets its name when it is released into the world.</summary>
    public bool IsDraft => name == "";

    public QVOrganismTerrainType terrainType() =>
        kingdom > QVOrganismGeneType.KingdomSeaAnimals ? QVOrganismTerrainType.Land : QVOrganismTerrainType.Sea;

    /// <summary>Returns the data that is tracked when something happens to the species.</summary>
    public Dictionary<string, object> CreateTrackedData(string action) => new()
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

    /// <summary>
    /// Makes the species native to the current world. It then tolerates the values that the world had at the start.
    /// </summary>
    internal void BecomeNative()
    {
        IsNative = true;
        updateTolerances();
    }

    public void OnBeforeSerialize()
    {
        createdTimestamp = FileTime.FromDate(created);
        heatToleranceX = heatTolerance.X;
        heatToleranceY = heatTolerance.Y;
        presToleranceX = pressureTolerance.X;
        presToleranceY = pressureTolerance.Y;
        oxyToleranceX = oxygenTolerance.X;
        oxyToleranceY = oxygenTolerance.Y;
        watToleranceX = waterTolerance.X;
        watToleranceY = waterTolerance.Y;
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
