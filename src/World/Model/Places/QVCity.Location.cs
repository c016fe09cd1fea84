namespace Verdanova.World;

// What depends on the location of a city: the danger from the sea, the space elevator, and the size of the city on a map.
public partial class QVCity
{
    /// <summary>The minimum height above a rising sea at which nobody has to leave the city, in centimeters.</summary>
    const double EvacuationHeight = 10_000;

    /// <summary>The minimum height above a rising sea at which the player isn't warned, in centimeters.</summary>
    const double WarningHeight = 50_000;

    /// <summary>
    /// The elevation range below which a world counts as flat, in centimeters. The minimum heights are then a part of that range,
    /// and the player isn't warned before the evacuation.
    /// </summary>
    const double FlatWorldElevationRange = 100_000;

    /// <summary>The largest population that makes a difference to the size and the lights of a city on a map.</summary>
    const float MaxPopulationOnMap = 100_000_000_000f;

    /// <summary>The range of <see cref="QVSite.y"/> that is close enough to the equator for a space elevator.</summary>
    internal static readonly (double North, double South) EquatorialBelt = (0.48, 0.52);

    public bool isEquatorial() => RKConstants.RKIsBetween(EquatorialBelt.North, y, EquatorialBelt.South);

    /// <summary>Whether a finished space elevator is anchored in this city.</summary>
    public bool HasSpaceElevator => World.orbit is { hasBuiltSpaceElevator: true } orbit && orbit.elevatorBase == siteID;

    /// <summary>Returns whether the sea has come so close that people leave the city.</summary>
    public bool isEvacuating() => IsRisingSeaWithin(EvacuationHeight, flatWorldDivisor: 10);

    /// <summary>Whether people are leaving the city because the sea has come close.</summary>
    internal bool IsBeingEvacuated => IsInhabited && isEvacuating();

    /// <summary>Returns how many people per minute leave a city that is being evacuated.</summary>
    public double evacuationGroupSize() => population * 0.01;

    /// <summary>Returns whether the sea has come so close that the player is warned.</summary>
    public bool isThreatened() => IsRisingSeaWithin(WarningHeight, flatWorldDivisor: 20);

    /// <summary>Returns whether the sea is rising, and the city is less than a given height above it.</summary>
    /// <param name="height">The height in centimeters. On flat worlds, a part of the elevation range is used instead.</param>
    /// <param name="flatWorldDivisor">The number by which the elevation range of a flat world is divided.</param>
    bool IsRisingSeaWithin(double height, double flatWorldDivisor)
    {
        var isFlatWorld = World.elevationRange < FlatWorldElevationRange;
        var limit = isFlatWorld ? World.elevationRange / flatWorldDivisor : height;

        var hasSea = World.seaLevel() > 0; // the sea level is 0 while all water is ice
        return hasSea && heightAboveSeaLevel() < limit && World.waterGrowthStatus() > 0;
    }

    public override double mapRadius() => MapScale * MathF.Ceiling(MathF.Pow((float)PopulationOnMap, 0.3125f));

    public override double mapLightCount() => MathF.Ceiling(MathF.Pow((float)(MapScale * PopulationOnMap), 0.45f));

    double MapScale => QVConstants.QVPlanetSizeModifier(World.planetSize);

    double PopulationOnMap => Math.Min(population, MaxPopulationOnMap);
}
