namespace Verdanova.Game;

// What grows is what people outside eat.
public sealed partial class QVGame
{
    /// <summary>Neither farms in orbit nor designed species feed them.</summary>
    internal bool NeedsPlants => !orbit.hasBuiltSkyFarm && !isUsingBiospheres;

    /// <summary>The biomass then, if nothing but hunger takes it.</summary>
    /// <param name="minutes">From now.</param>
    /// <param name="more">What might be ordered besides.</param>
    internal double FoodIn(double minutes, params IReadOnlyCollection<QVFacility.Work> more)
    {
        var natural = naturalBiomassGrowthRate() * minutes;
        var left = biomass + GrowthAhead(Effect.Biomass, more) * minutes - natural;
        return left <= 0 ? 0 : left + natural * Math.Min(1, left / biomass); // what is eaten doesn't grow any more
    }
}
