namespace Verdanova.World;

// The current effects of a facility, which are cached: how it changes the world per minute, and how many people and species it
// has room for. A facility that is switched off has no effects, unless a caller ignores that.
public sealed partial class QVFacility
{
    /// <summary>How long an effect is cached, in seconds.</summary>
    const double EffectCacheDuration = 4;

    Stamp heatUpdated;
    Stamp airPressureUpdated;
    Stamp oxygenContentUpdated;
    Stamp seaLevelUpdated;
    Stamp biomassUpdated;
    Stamp aquaticSpeciesUpdated;
    Stamp terrestrialSpeciesUpdated;
    Stamp habitationsUpdated;
    Stamp populationUpdated;
    Stamp moneyUpdated;

    /// <summary>Whether the facility is finished, switched on, and in an inhabited city.</summary>
    public bool IsWorking => !IsAbandoned && type > QVFacilityType.Empty && !isDisabled;

    /// <summary>Whether nobody lives in the city. Without people, facilities don't work.</summary>
    bool IsAbandoned => city()?.IsInhabited != true;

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

    public double heatIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Heat, ignoreDisabling, ref heatCached, ref heatUpdated);

    public double airPressureIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Pressure, ignoreDisabling, ref airPressureCached, ref airPressureUpdated);

    public double oxygenContentIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Oxygen, ignoreDisabling, ref oxygenContentCached, ref oxygenContentUpdated);

    public double seaLevelIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Water, ignoreDisabling, ref seaLevelCached, ref seaLevelUpdated);

    public double biomassIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Biomass, ignoreDisabling, ref biomassCached, ref biomassUpdated);

    public double aquaticSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.AquaticSpecies, ignoreDisabling, ref aquaticSpeciesCached, ref aquaticSpeciesUpdated);

    public double terrestrialSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.TerrestrialSpecies, ignoreDisabling, ref terrestrialSpeciesCached, ref terrestrialSpeciesUpdated);

    public double habitationsIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Habitations, ignoreDisabling, ref habitationsCached, ref habitationsUpdated);

    public double populationIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Population, ignoreDisabling, ref populationCached, ref populationUpdated);

    public double moneyIgnoreDisabling(bool ignoreDisabling) =>
        GetCachedEffect(Effect.Money, ignoreDisabling, ref moneyCached, ref moneyUpdated);

    /// <summary>Returns the effect per minute on heat, pressure, oxygen, water, biomass, population, or money.</summary>
    public double GetEffect(Effect effect, bool ignoreDisabling = false) => effect switch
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

    /// <summary>
    /// Makes all effects, and the forecast that depends on them, be calculated again when they are next needed.
    /// </summary>
    public void clearValueCaches()
    {
        World.ForgetForecast();
        heatUpdated = default;
        airPressureUpdated = default;
        oxygenContentUpdated = default;
        seaLevelUpdated = default;
        biomassUpdated = default;
        aquaticSpeciesUpdated = default;
        terrestrialSpeciesUpdated = default;
        habitationsUpdated = default;
        populationUpdated = default;
        moneyUpdated = default;
    }

    /// <summary>Returns an effect of the facility, or 0 if the facility has none at the moment.</summary>
    double GetCachedEffect(Effect effect, bool ignoreDisabling, ref double cachedValue, ref Stamp updated)
    {
        if (!CanHave(effect, type)) return 0;
        if (isDisabled && !ignoreDisabling) return 0;
        if (IsAbandoned && effect != Effect.Habitations) return 0; // homes are there before people move in
        if (isOnMoon && IsForPlanet(effect)) return 0;

        if (updated.Age >= EffectCacheDuration)
        {
            cachedValue = CalculateEffect(effect, type, level, Governor, World);
            updated = Stamp.Now;
        }
        return cachedValue;
    }
}
