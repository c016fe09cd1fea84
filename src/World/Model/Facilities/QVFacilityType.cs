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
