using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

/// <summary>
/// A climate value that missions are about, with the increasingly narrow ranges that the player should reach.
/// </summary>
readonly record struct ClimateGoal(QVGame World, QVFacilityZone Zone, Band FloraRange, Band FaunaRange, Band ParadiseRange)
{
    // The range of a paradise in missions, as shares of the ideal value. It is a little narrower than the one for victory, so
    // that a completed mission is enough to win.
    const float ParadiseMin = 0.96f;
    const float ParadiseMax = 1.04f;

    // How far the climate of the Sons of Hephaestus may be from the native one, as shares of the value that is ideal for people.
    const float NativeFloraReach = 0.3f;
    const float NativeFaunaReach = 0.15f;

    /// <summary>How far the native climate may be from the native value in the end, as a share of that value.</summary>
    const float NativeParadiseReach = 0.04f;

    /// <summary>The largest range that missions ask for in the end, as a share of the range for victory.</summary>
    const double ShareOfVictoryRange = 0.8;

    /// <summary>
    /// The distance from the native value that is always allowed. Without it, there would be no tolerance for native values of 0.
    /// </summary>
    const double MinParadiseReach = 5;

    /// <summary>The name of the value in the titles of missions.</summary>
    public string Name => Zone switch
    {
        QVFacilityZone.Heat => "Temperature",
        QVFacilityZone.Pressure => "Pressure",
        QVFacilityZone.Oxygen => "Oxygen",
        _ => "Sea Level",
    };

    /// <summary>The type of mission that raises or lowers the value.</summary>
    public QVMissionType ChangingMission => ChangeTemperature + (int)Zone;

    /// <summary>The type of mission that stabilizes the value.</summary>
    public QVMissionType StabilizingMission => StabilizeTemperature + (int)Zone;

    /// <summary>
    /// The value as it will be at the end of the current step. Until then, it can be negative, and there can be oxygen
    /// without any air.
    /// </summary>
    public double Value =>
        Zone == QVFacilityZone.Oxygen && World.airPressure <= 0 ? 0 : Math.Max(0, World.valueForZone(Zone));

    /// <summary>The value in 24 hours if the player changes nothing.</summary>
    public double ValueTomorrow => World.ForecastValue(QVGame.MinutesPerDay, Zone);

    /// <summary>The change per minute. Rounded, so that very slow growth counts as none.</summary>
    public double Growth => Numbers.Round(World.GetGrowth(Zone));

    /// <summary>
    /// Whether the value hardly changes. If the world is too cold for a sea, for example, its level is stable, however much
    /// water is added.
    /// </summary>
    public bool IsStable => Growth == 0 || IsLevelOfMissingSea;

    /// <summary>Whether the value is the sea level, and there is no sea, neither now nor in 24 hours.</summary>
    bool IsLevelOfMissingSea => Zone == QVFacilityZone.Water && Value == 0 && ValueTomorrow == 0;

    /// <summary>
    /// Whether animals can only just live with the value, or could no longer live with it after the next strike of an alien
    /// artifact.
    /// </summary>
    public bool IsAtEdge
    {
        get
        {
            if (!FaunaRange.Contains(Value)) return false;

            var survivalRange = World.GetSurvivalRange(Zone, forFauna: true);
            if (!survivalRange.Contains(World.GetValueAfterStrike(Zone))) return true;

            var distanceToEdge = Math.Min(Value - survivalRange.Min, survivalRange.Max - Value);
            return distanceToEdge < 0.05 * (FaunaRange.Max - FaunaRange.Min);
        }
    }

    /// <summary>Whether the value is good enough for the paradise that the world's faction wants.</summary>
    public bool IsGoodEnoughForVictory => QVGame.IsParadise(
        World.GetParadiseRange(Zone), World.factionID, Value, nativeValue: World.GetIdealValue(Zone, ofNatives: true));

    /// <summary>Returns the climate values, most important first, with the ranges that the world's faction wants.</summary>
    public static ClimateGoal[] GetAll(QVGame world) =>
        world.factionID == QVFaction.Sons ? GetNative(world) : GetHabitable(world);

    /// <summary>Returns the climate values with the ranges for plants, for animals, and for a paradise.</summary>
    public static ClimateGoal[] GetHabitable(QVGame world)
    {
        // These products can't move into Create, because the constants are multiplied in single precision, and the sea level
        // isn't.
        return
        [
            Create(QVFacilityZone.Pressure, new(IdealPressure * ParadiseMin, IdealPressure * ParadiseMax)),
            Create(QVFacilityZone.Heat, new(IdealHeat * ParadiseMin, IdealHeat * ParadiseMax)),
            Create(QVFacilityZone.Oxygen, new(IdealOxygen * ParadiseMin, IdealOxygen * ParadiseMax)),
            Create(QVFacilityZone.Water, new(world.idealSeaLevel * ParadiseMin, world.idealSeaLevel * ParadiseMax)),
        ];

        ClimateGoal Create(QVFacilityZone zone, Band paradiseRange) =>
            new(world, zone, world.GetFloraRange(zone), world.GetFaunaRange(zone), paradiseRange);
    }

    /// <summary>Returns whether the value is in a range now, but will have left it in 24 hours.</summary>
    public bool IsLeaving(Band range) => !IsStable && range.Contains(Value) && !range.Contains(ValueTomorrow);

    /// <summary>Returns the same value with the ranges in which life survives, instead of those in which it thrives.</summary>
    public ClimateGoal WithSurvivalRanges() => this with
    {
        FloraRange = World.GetSurvivalRange(Zone, forFauna: false),
        FaunaRange = World.GetSurvivalRange(Zone, forFauna: true),
    };

    /// <summary>
    /// Returns the climate values with ranges around those that the world had at the start. The Sons of Hephaestus want to get
    /// back there.
    /// </summary>
    static ClimateGoal[] GetNative(QVGame world)
    {
        var pressure = Create(QVFacilityZone.Pressure, IdealPressure * NativeFloraReach, IdealPressure * NativeFaunaReach);
        var minPressure = Math.Max(pressure.FloraRange.Min, GetMinNativePressure(world));
        return
        [
            pressure with { FloraRange = pressure.FloraRange with { Min = minPressure } },
            Create(QVFacilityZone.Heat, IdealHeat * NativeFloraReach, IdealHeat * NativeFaunaReach),
            Create(QVFacilityZone.Oxygen, IdealOxygen * NativeFloraReach, IdealOxygen * NativeFaunaReach),
            Create(QVFacilityZone.Water, world.idealSeaLevel * NativeFloraReach, world.idealSeaLevel * NativeFaunaReach),
        ];

        ClimateGoal Create(QVFacilityZone zone, double floraReach, double faunaReach)
        {
            var nativeValue = world.GetIdealValue(zone, ofNatives: true);
            // The last range is narrower than the one for victory, so that a completed mission is enough to win, even if the
            // value drifts a little.
            var maxReach = world.GetParadiseRange(zone).Drift * ShareOfVictoryRange;
            var paradiseReach = Math.Max(MinParadiseReach, Math.Min(nativeValue * NativeParadiseReach, maxReach));
            return new(world, zone, Band.Around(nativeValue, floraReach), Band.Around(nativeValue, faunaReach),
                Band.Around(nativeValue, paradiseReach));
        }
    }

    /// <summary>
    /// Returns the pressure that the native climate needs at least, because a world without air can have neither oxygen nor a
    /// sea.
    /// </summary>
    static double GetMinNativePressure(QVGame world)
    {
        var hadSea = world.baseSeaLevelNative > 0 && world.airPressureNative >= QVGame.MinPressureForSea;
        if (hadSea) return QVGame.MinPressureForSea;
        if (world.oxygenContentNative <= 0) return 0;

        var halfOfNativePressure = world.airPressureNative / 2;
        return Math.Min(world.airPressureNative, Math.Max(1, halfOfNativePressure));
    }
}
