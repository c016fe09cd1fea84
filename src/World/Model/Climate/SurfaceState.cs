namespace Verdanova.World;

/// <summary>The values that determine how high the sea and lava are.</summary>
/// <param name="TotalWater">The amount of water, including ice and vapor.</param>
readonly record struct SurfaceState(double Heat, double Pressure, double TotalWater)
{
    public double SeaLevel => QVGame.seaLevel(Heat, Pressure, TotalWater);

    /// <summary>Returns the level of the sea or lava, whichever is higher, as a share of the elevation range.</summary>
    public double GetFloodLevel(double elevationRange) => Math.Max(SeaLevel / elevationRange, QVGame.lavaRatio(Heat));

    /// <param name="position">From 0 for the first state to 1 for the second one. Can be higher, to extrapolate.</param>
    public static SurfaceState Interpolate(SurfaceState first, SurfaceState second, double position)
    {
        return new(
            Interpolate(first.Heat, second.Heat),
            Interpolate(first.Pressure, second.Pressure),
            Interpolate(first.TotalWater, second.TotalWater));

        double Interpolate(double before, double after) => before + (after - before) * position;
    }
}
