namespace Verdanova.World;

/// <summary>
/// Its number says what it is: six to a <see cref="QVFacilityZone"/>, in two families of three tiers. One more would belong to no
/// zone, and no screen would show it. What another world builds in its place is a row in a table of its own.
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

/// <summary>A slot of a city: first a building site, then a working facility of a level from 1 to 5.</summary>
public sealed partial class QVFacility : IRecordHooks
{
    public string facilityID = "";

    /// <summary><see cref="QVFacilityType.Empty"/> while it is being built.</summary>
    public QVFacilityType type;

    /// <summary>The level at which it works, at most <see cref="levelMax"/>.</summary>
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
