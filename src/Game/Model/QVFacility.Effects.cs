namespace Verdanova.Game;

// What it does to the world a minute, how many people it houses, how many species it has a place for.
public sealed partial class QVFacility
{
    Stamp heatUpdated, airPressureUpdated, oxygenContentUpdated, seaLevelUpdated, biomassUpdated, aquaticSpeciesUpdated,
        terrestrialSpeciesUpdated, habitationsUpdated, populationUpdated, moneyUpdated;

    /// <summary>Where nobody lives, nothing works.</summary>
    bool IsAbandoned => city()?.isErisable() != true;

    public static float LevelModifier(int level) => 1 + 0.5f * (level - 1);
    public static float LevelSpeciesModifier(int level) => level;
    public double levelModifier() => LevelModifier(level);
    public double nextLevelModifier() => LevelModifier(levelMax + 1);
    public double levelSpeciesModifier() => LevelSpeciesModifier(level);
    public double nextLevelSpeciesModifier() => LevelSpeciesModifier(levelMax + 1);

    public double heatIgnoreDisabling(bool ignoreDisabling) => Value("heat", ignoreDisabling, ref heatCached, ref heatUpdated);
    public double airPressureIgnoreDisabling(bool ignoreDisabling) =>
        Value("pressure", ignoreDisabling, ref airPressureCached, ref airPressureUpdated);
    public double oxygenContentIgnoreDisabling(bool ignoreDisabling) =>
        Value("oxygen", ignoreDisabling, ref oxygenContentCached, ref oxygenContentUpdated);
    public double seaLevelIgnoreDisabling(bool ignoreDisabling) =>
        Value("water", ignoreDisabling, ref seaLevelCached, ref seaLevelUpdated);
    public double biomassIgnoreDisabling(bool ignoreDisabling) =>
        Value("biomass", ignoreDisabling, ref biomassCached, ref biomassUpdated);
    public double aquaticSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        Value("aquatic species", ignoreDisabling, ref aquaticSpeciesCached, ref aquaticSpeciesUpdated);
    public double terrestrialSpeciesIgnoreDisabling(bool ignoreDisabling) =>
        Value("terrestrial species", ignoreDisabling, ref terrestrialSpeciesCached, ref terrestrialSpeciesUpdated);
    public double habitationsIgnoreDisabling(bool ignoreDisabling) =>
        Value("habitations", ignoreDisabling, ref habitationsCached, ref habitationsUpdated);
    public double populationIgnoreDisabling(bool ignoreDisabling) =>
        Value("population", ignoreDisabling, ref populationCached, ref populationUpdated);
    public double moneyIgnoreDisabling(bool ignoreDisabling) =>
        Value("money", ignoreDisabling, ref moneyCached, ref moneyUpdated);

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

    public void clearValueCaches() =>
        heatUpdated = airPressureUpdated = oxygenContentUpdated = seaLevelUpdated = biomassUpdated = aquaticSpeciesUpdated =
            terrestrialSpeciesUpdated = habitationsUpdated = populationUpdated = moneyUpdated = default;

    /// <summary>Kept for four seconds.</summary>
    double Value(string effect, bool ignoreDisabling, ref double cached, ref Stamp updated)
    {
        if (isDisabled && !ignoreDisabling) return 0;
        if (IsAbandoned && effect != "habitations") return 0; // houses are there before the people
        if (isOnMoon && IsForPlanet(effect)) return 0;
        if (updated.Age >= 4) (cached, updated) = (Compute(effect), Stamp.Now);
        return cached;
    }

    double Compute(string effect)
    {
        var amount = Listed(type, effect);
        if (amount == 0) return 0;
        var (first, second) = CultureFactors(effect);
        var value = effect == "money"
            ? amount * levelModifier() * first * second
            : Numbers.Round(AtLevel(effect, level) * amount * (float)first * (float)second);
        return effect == "biomass" && value <= 0
            ? value // no governor softens a loss of life
            : value * (Governor?.ModifierForEffectAndValue(effect, value) ?? 1);
    }

    static bool IsForSpecies(string effect) => effect.EndsWith("species");

    /// <summary>A moon colony does nothing to the planet below.</summary>
    static bool IsForPlanet(string effect) => effect is not ("habitations" or "population" or "money");

    static float AtLevel(string effect, int level) => IsForSpecies(effect) ? LevelSpeciesModifier(level) : LevelModifier(level);

    /// <summary>What the ways of the people in the world in play make of an effect.</summary>
    static (double First, double Second) CultureFactors(string effect)
    {
        var world = AppDelegate.currentGame;
        return effect switch
        {
            "biomass" => (More(world.environmentalism), Less(world.economy)),
            "habitations" => (Less(world.environmentalism), 1),
            "population" => (Less(world.politics), 1),
            "money" => (More(world.politics), Less(world.values)),
            _ => (1, 1),
        };

        static double More(double slider) => 1 + QVConstants.QVCultureEffectRange * slider;
        static double Less(double slider) => 1 - QVConstants.QVCultureEffectRange * slider;
    }
}
