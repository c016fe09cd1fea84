namespace Verdanova.World;

// The effects of a facility: how it changes the world per minute, and how many people and species it has room for.
public sealed partial class QVFacility
{
    Stamp heatUpdated, airPressureUpdated, oxygenContentUpdated, seaLevelUpdated, biomassUpdated, aquaticSpeciesUpdated,
        terrestrialSpeciesUpdated, habitationsUpdated, populationUpdated, moneyUpdated;

    /// <summary>Whether nobody lives in the city. Without people, facilities don't work.</summary>
    bool IsAbandoned => city()?.isErisable() != true;

    public static float LevelModifier(int level) => 1 + 0.5f * (level - 1);
    public static float LevelSpeciesModifier(int level) => level;
    public double levelModifier() => LevelModifier(level);

    public double heatIgnoreDisabling(bool ignoreDisabling) => Value(Effect.Heat, ignoreDisabling, ref heatCached, ref heatUpdated);
    public double airPressureIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Pressure, ignoreDisabling, ref airPressureCached, ref airPressureUpdated);
    public double oxygenContentIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Oxygen, ignoreDisabling, ref oxygenContentCached, ref oxygenContentUpdated);
    public double seaLevelIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Water, ignoreDisabling, ref seaLevelCached, ref seaLevelUpdated);
    public double biomassIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Biomass, ignoreDisabling, ref biomassCached, ref biomassUpdated);
    public double aquaticSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.AquaticSpecies, ignoreDisabling, ref aquaticSpeciesCached, ref aquaticSpeciesUpdated);
    public double terrestrialSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.TerrestrialSpecies, ignoreDisabling, ref terrestrialSpeciesCached, ref terrestrialSpeciesUpdated);
    public double habitationsIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Habitations, ignoreDisabling, ref habitationsCached, ref habitationsUpdated);
    public double populationIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Population, ignoreDisabling, ref populationCached, ref populationUpdated);
    public double moneyIgnoreDisabling(bool ignoreDisabling) =>
        Value(Effect.Money, ignoreDisabling, ref moneyCached, ref moneyUpdated);

    public double heat() => heatIgnoreDisabling(false);
    public double airPressure() => airPressureIgnoreDisabling(false);
    public double oxygenContent() => oxygenContentIgnoreDisabling(false);
    public double seaLevel() => seaLevelIgnoreDisabling(false);
    public double biomass() => biomassIgnoreDisabling(false);
    public double aquaticSpecies() => aquaticSpeciesIgnoreDisabling(false);
    public double terrestrialSpecies() => terrestrialSpeciesIgnoreDisabling(false);
    public double habitations() => habitationsIgnoreDisabling(false);
    public double population() => populationIgnoreDisabling(false);
    public double money() => moneyIgnoreDisabling(false);

    /// <summary>Returns the effect per minute on heat, pressure, oxygen, water, biomass, population, or money.</summary>
    public double Amount(Effect effect, bool ignoreDisabling = false) => effect switch
    {
        Effect.Heat => heatIgnoreDisabling(ignoreDisabling),
        Effect.Pressure => airPressureIgnoreDisabling(ignoreDisabling),
        Effect.Oxygen => oxygenContentIgnoreDisabling(ignoreDisabling),
        Effect.Water => seaLevelIgnoreDisabling(ignoreDisabling),
        Effect.Biomass => biomassIgnoreDisabling(ignoreDisabling),
        Effect.Population => populationIgnoreDisabling(ignoreDisabling),
        Effect.Money => moneyIgnoreDisabling(ignoreDisabling),
        _ => throw new ArgumentOutOfRangeException(nameof(effect)),
    };

    public void clearValueCaches() =>
        heatUpdated = airPressureUpdated = oxygenContentUpdated = seaLevelUpdated = biomassUpdated = aquaticSpeciesUpdated =
            terrestrialSpeciesUpdated = habitationsUpdated = populationUpdated = moneyUpdated = default;

    /// <summary>Returns an effect of the facility, which is cached for four seconds.</summary>
    double Value(Effect effect, bool ignoreDisabling, ref double cached, ref Stamp updated)
    {
        if (isDisabled && !ignoreDisabling) return 0;
        if (IsAbandoned && effect != Effect.Habitations) return 0; // homes are there before people move in
        if (isOnMoon && IsForPlanet(effect)) return 0;
        if (updated.Age >= 4) (cached, updated) = (Compute(effect, type, level, Governor), Stamp.Now);
        return cached;
    }

    static double Compute(Effect effect, QVFacilityType type, int level, QVGovernor? governor)
    {
        var amount = GetBaseValue(type, effect.ToKey());
        if (amount == 0) return 0;
        var (first, second) = CultureFactors(effect);
        var value = effect == Effect.Money
            ? amount * LevelModifier(level) * first * second
            : Numbers.Round(AtLevel(effect, level) * amount * (float)first * (float)second);
        return effect == Effect.Biomass && value <= 0
            ? value // governors don't affect losses of biomass
            : value * (governor?.ModifierForEffectAndValue(effect, value) ?? 1);
    }

    static bool IsForSpecies(Effect effect) => effect is Effect.AquaticSpecies or Effect.TerrestrialSpecies;

    /// <summary>Returns whether an effect changes the planet. Facilities on moons have no such effects.</summary>
    static bool IsForPlanet(Effect effect) => effect is not (Effect.Habitations or Effect.Population or Effect.Money);

    static float AtLevel(Effect effect, int level) => IsForSpecies(effect) ? LevelSpeciesModifier(level) : LevelModifier(level);

    /// <summary>
    /// Returns the factor by which eco-policy changes how many people a home can hold. People who transform their world need more
    /// room than people who adapt to it.
    /// </summary>
    /// <param name="environmentalism">From -1 (conservation) to 1 (transformation).</param>
    public static double GetHabitationFactor(double environmentalism) => 1 - QVConstants.QVCultureEffectRange * environmentalism;

    /// <summary>Returns the two factors by which the culture of the world in play changes an effect.</summary>
    static (double First, double Second) CultureFactors(Effect effect)
    {
        var world = QVGame.Current;
        return effect switch
        {
            Effect.Biomass => (More(world.environmentalism), Less(world.economy)),
            Effect.Habitations => (GetHabitationFactor(world.environmentalism), 1),
            Effect.Population => (Less(world.politics), 1),
            Effect.Money => (More(world.politics), Less(world.values)),
            _ => (1, 1),
        };

        static double More(double slider) => 1 + QVConstants.QVCultureEffectRange * slider;
        static double Less(double slider) => 1 - QVConstants.QVCultureEffectRange * slider;
    }
}
