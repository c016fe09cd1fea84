namespace Verdanova.World;

/// <summary>A facility in a city or on a moon, from the start of construction. Its level is 1 to 5, or 10 for a wonder.</summary>
public sealed partial class QVFacility : WorldPart, IRecordHooks
{
    public string facilityID = "";

    /// <summary>The type of the facility, or <see cref="QVFacilityType.Empty"/> during its construction.</summary>
    public QVFacilityType type;

    /// <summary>The level at which the facility works. The player can set it lower than <see cref="levelMax"/>.</summary>
    public int level;

    /// <summary>The level to which the facility is built.</summary>
    public int levelMax;

    /// <summary>Whether the player has switched the facility off.</summary>
    public bool isDisabled;
    public bool isOnMoon;
    public string cityID = "";

    /// <summary>The type that the facility will have after its construction.</summary>
    public QVFacilityType constructionType;
    public RKCountdown constructionTimer = new();
    public RKCountdown upgradeTimer = new();

    // The latest effects, see QVFacility.Values.cs.
    public double heatCached;
    public double airPressureCached;
    public double oxygenContentCached;
    public double seaLevelCached;
    public double biomassCached;
    public double aquaticSpeciesCached;
    public double terrestrialSpeciesCached;
    public double habitationsCached;
    public double populationCached;
    public double moneyCached;

    public QVFacility() { }

    protected override void OnCopied()
    {
        constructionTimer = constructionTimer.Copy(finishConstruction);
        upgradeTimer = upgradeTimer.Copy(finishUpgrade);
    }
}
