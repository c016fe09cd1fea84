namespace Verdanova.World;

// Calculates the effects of a facility from its type and level, the culture of its world, and the city's governor.
public sealed partial class QVFacility
{
    public static float LevelModifier(int level) => 1 + 0.5f * (level - 1);
    public static float LevelSpeciesModifier(int level) => level;
    public double levelModifier() => LevelModifier(level);

    /// <summary>
    /// Returns the factor by which eco-policy changes how many people a home can hold. People who transform their world need more
    /// room than people who adapt to it.
    /// </summary>
    /// <param name="environmentalism">From -1 (conservation) to 1 (transformation).</param>
    public static double GetHabitationFactor(double environmentalism) => 1 - QVConstants.QVCultureEffectRange * environmentalism;

    /// <summary>Returns an effect of a type of facility. Most effects are changes per minute.</summary>
    static double CalculateEffect(Effect effect, QVFacilityType type, int level, QVGovernor? governor, QVGame world)
    {
        var baseValue = GetBaseValue(type, effect.ToKey(), world);
        if (baseValue == 0) return 0;

        var value = ApplyLevelAndCulture(effect, baseValue, level, world);
        var isBiomassLoss = effect == Effect.Biomass && value <= 0;
        if (isBiomassLoss) return value; // governors don't affect it

        return value * (governor?.ModifierForEffectAndValue(effect, value) ?? 1);
    }

    /// <summary>Multiplies a value by the factors for the level and the culture. Rounds all effects except money.</summary>
    static double ApplyLevelAndCulture(Effect effect, float baseValue, int level, QVGame world)
    {
        var (firstFactor, secondFactor) = GetCultureFactors(effect, world);
        if (effect == Effect.Money) return baseValue * LevelModifier(level) * firstFactor * secondFactor;

        return Numbers.Round(GetLevelFactor(effect, level) * baseValue * (float)firstFactor * (float)secondFactor);
    }

    static float GetLevelFactor(Effect effect, int level) =>
        IsForSpecies(effect) ? LevelSpeciesModifier(level) : LevelModifier(level);

    /// <summary>Returns the two factors by which the culture of a world changes an effect.</summary>
    static (double First, double Second) GetCultureFactors(Effect effect, QVGame world)
    {
        return effect switch
        {
            Effect.Biomass => (RaisedBy(world.environmentalism), LoweredBy(world.economy)),
            Effect.Habitations => (GetHabitationFactor(world.environmentalism), 1),
            Effect.Population => (LoweredBy(world.politics), 1),
            Effect.Money => (RaisedBy(world.politics), LoweredBy(world.values)),
            _ => (1, 1),
        };

        // The culture sliders go from -1 to 1.
        static double RaisedBy(double slider) => 1 + QVConstants.QVCultureEffectRange * slider;
        static double LoweredBy(double slider) => 1 - QVConstants.QVCultureEffectRange * slider;
    }

    /// <summary>Returns whether an effect is room for designed species.</summary>
    static bool IsForSpecies(Effect effect) => effect is Effect.AquaticSpecies or Effect.TerrestrialSpecies;

    /// <summary>Returns whether an effect changes the planet. Facilities on moons have no such effects.</summary>
    static bool IsForPlanet(Effect effect) => effect is not (Effect.Habitations or Effect.Population or Effect.Money);
}
