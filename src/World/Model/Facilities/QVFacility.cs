namespace Verdanova.World;

/// <summary>
/// The types of facilities. Each <see cref="QVFacilityZone"/> has six: two groups of three tiers. The zone and the tier are
/// calculated from the number of the type, so no others can be added. Facilities that replace these on some worlds are
/// described in tables of their own.
/// </summary>
public enum QVFacilityType
{
    Empty,
    HeatDecrease1CoolingPlant,
    HeatDecrease2AerostatPlatform,
    HeatDecrease3SolarShade,
    HeatIncrease1HeatingCluster,
    HeatIncrease2Borehole,
    HeatIncrease3OrbitalMirror,
    PressureDecrease1SequestrationPlant,
    PressureDecrease2BiofixtureLab,
    PressureDecrease3HydrogenProcessor,
    PressureIncrease1ThermalDust,
    PressureIncrease2AtmoGenSuite,
    PressureIncrease3PocketMine,
    OxygenDecrease1O2Filter,
    OxygenDecrease2CarbonFixer,
    OxygenDecrease3HydroGenerator,
    OxygenIncrease1OxygenPlant,
    OxygenIncrease2CyanoVats,
    OxygenIncrease3KelpFarm,
    WaterDecrease1GeoCistern,
    WaterDecrease2ElectrolysisPlant,
    WaterDecrease3IceLauncher,
    WaterIncrease1CloudSeeder,
    WaterIncrease2AquiferNetwork,
    WaterIncrease3CometSling,
    BiomassDecrease1AlgaeColony,
    BiomassDecrease2KelpForest,
    BiomassDecrease3CoralReef,
    BiomassIncrease1SoilFarm,
    BiomassIncrease2GrassFarm,
    BiomassIncrease3ForestStand,
    Habitations1HabUnit,
    Habitations2HabComplex,
    Habitations3HabDome,
    Population1ChildrensCreche,
    Population2TransitNetwork,
    Population3Spaceport,
    Count,
}

public enum QVFacilityZone { Heat, Pressure, Oxygen, Water, Biomass, Population }

/// <summary>A facility in a city or on a moon, from the start of construction. Its level is 1 to 5, or 10 for a wonder.</summary>
public sealed partial class QVFacility : IRecordHooks
{
    public string facilityID = "";

    /// <summary>The type of the facility, or <see cref="QVFacilityType.Empty"/> during its construction.</summary>
    public QVFacilityType type;

    /// <summary>The level at which the facility works. The player can set it lower than <see cref="levelMax"/>.</summary>
    public int level;
    public int levelMax;
    public bool isDisabled;
    public bool isOnMoon;
    public string cityID = "";
    public QVFacilityType constructionType;
    public RKCountdown constructionTimer = new();
    public RKCountdown upgradeTimer = new();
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
}
