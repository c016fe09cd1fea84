using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Where the world will be in a day if nobody changes anything. What is being built counts as built.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    Cached seaTomorrow;

    /// <summary>The highest level of the sea within a day, which needn't be the last: between ice and vapor all water is in it.</summary>
    internal double SeaTomorrow() => seaTomorrow.Of(this, static world => world.HighestSea());

    /// <inheritdoc cref="SeaTomorrow"/>
    /// <param name="more">What might be ordered besides.</param>
    internal double HighestSea(params IReadOnlyCollection<QVFacility.Work> more) => HighestSea(Day, more);

    double HighestSea(double minutes, IReadOnlyCollection<QVFacility.Work> more)
    {
        const int Hour = 60;
        double[] growth = [.. Enumerable.Range(0, 4).Select(effect => GrowthAhead((Effect)effect, more))]; // once for all hours
        var (highest, warmth) = (0.0, heat());
        for (var passed = 0; passed < minutes; passed += Hour)
        {
            var (before, pressure) = (warmth, Then(QVFacilityZone.Pressure));
            warmth = Then(QVFacilityZone.Heat);
            var isAllLiquid = pressure >= LeastPressureForSea && before < SeaHeat != warmth < SeaHeat;
            highest = Math.Max(highest, isAllLiquid ? baseSeaLevel + growth[(int)Effect.Water] * passed : Then(QVFacilityZone.Water));

            double Then(QVFacilityZone zone) => ValueIn(Math.Min(passed + Hour, minutes), zone, effect => growth[(int)effect]);
        }
        return highest;
    }

    /// <summary>One of the five figures of its nature. Thicker air warms, and warmth melts ice. What designed life will do nobody knows.</summary>
    /// <param name="minutes">From now.</param>
    /// <param name="more">What might be ordered besides.</param>
    internal double ValueIn(double minutes, QVFacilityZone zone, params IReadOnlyCollection<QVFacility.Work> more)
    {
        if (minutes <= 0) return valueForZone(zone);
        if (zone == QVFacilityZone.Biomass)
            return !AreMet(ofAnimals: false, minutes, more) ? 0
                : isUsingBiospheres || !canSupportFlora() ? biomass
                : Math.Min(FoodIn(minutes, more), QVGameMaximumBiomass(planetSize));
        return ValueIn(minutes, zone, effect => GrowthAhead(effect, more));
    }

    /// <summary>Of air, warmth and sea.</summary>
    double ValueIn(double minutes, QVFacilityZone zone, Func<Effect, double> growth)
    {
        var pressure = Math.Max(0, airPressure + Comes(Effect.Pressure));
        if (zone == QVFacilityZone.Pressure) return pressure;
        if (zone == QVFacilityZone.Oxygen) return pressure <= 0 ? 0 : Math.Clamp(oxygenContent + Comes(Effect.Oxygen), 0, 1_000_000); // a share of the air
        var heating = Comes(Effect.Heat) + naturalHeatFromPressure(pressure) - naturalHeatFromPressure();
        // Mirrors stand still where they give as much as all else takes: short of their goal, or beyond it.
        var warmth = Math.Max(0, orbit.HeatAhead + heating / minutes / QVOrbitSolettaPercentPerMinute ?? heat() + heating);
        return zone == QVFacilityZone.Heat ? warmth : seaLevel(warmth, pressure, Math.Max(0, baseSeaLevel + Comes(Effect.Water)));

        double Comes(Effect effect) => growth(effect) * minutes;
    }

    /// <summary>All of it, also what is ice or vapor.</summary>
    internal double WaterIn(double minutes, params IReadOnlyCollection<QVFacility.Work> more) =>
        Math.Max(0, baseSeaLevel + GrowthAhead(Effect.Water, more) * minutes);

    /// <summary>There is too little sea today and tomorrow, as most water is ice or vapor. Then all water counts: it can become sea.</summary>
    internal bool IsWaterBound(params IReadOnlyCollection<QVFacility.Work> more) =>
        Math.Max(seaLevel(), ValueIn(Day, QVFacilityZone.Water, more)) <= Bearable(QVFacilityZone.Water).Min
        && seaLevel(ValueIn(Day, QVFacilityZone.Heat, more), ValueIn(Day, QVFacilityZone.Pressure, more), 1) < 0.5;

    /// <summary>A minute, money in thousands, when all that is under way is finished, and what might be ordered besides. Mines and boosts end.</summary>
    internal double GrowthAhead(Effect effect, params IReadOnlyCollection<QVFacility.Work> more) =>
        Growth(effect, isBase: true) + more.Sum(work => work.Change(effect))
        + allCitiesAndMoons(onlySettledMoons: false).Sum(city => city.facilities.Sum(facility => facility.Coming(effect)))
        - (effect == Effect.Money ? EndingIncome() : 0);

    /// <summary>What boosts add today, as none lasts a day, and what the mines that end bring without them.</summary>
    double EndingIncome()
    {
        return Influences(Effect.Money).Sum(income => income.Amount * (1 - 1 / BoostOf(income.Cause)))
            + EndingMines().Sum(static mine => mine.harvestReturnWithCount(QVMine.Minute)) / MineBoost;

        double BoostOf(Cause cause) => cause switch { Cause.Mines => MineBoost, Cause.Events => CultureBoost, _ => 1 };
    }

    /// <summary>A line below an offer that melts so much ice, or lets so much vapor rain, that cities would drown; or nothing.</summary>
    /// <param name="warmth">Where it leads by tomorrow.</param>
    /// <param name="otherwise">The heat then without it.</param>
    internal string FloodLine(double warmth, double otherwise)
    {
        var isReleased = seaLevelHeatModifier(warmth) - seaLevelHeatModifier(otherwise) > 0.01; // what melts less is a side effect of the air
        var text = cities.Exists(city => city.heightAboveNadir() < baseSeaLevel) ? "Hidden water would drown cities"
            : LowestMine < baseSeaLevel ? "Hidden water would drown mines" : "";
        return isReleased && text != "" ? QVLocalization.stringForKey(text, Numbers.Shown(baseSeaLevel - seaLevel())) : "";
    }

    /// <summary>Those that will be empty within a day.</summary>
    internal List<QVMine> EndingMines() =>
        [.. outposts.SelectMany(static outpost => outpost.modules).Where(static mine => !mine.isDepleted && mine.MinutesLeft(mine.level) < Day)];

    /// <summary>With arrows for what rises or falls.</summary>
    internal string Listed(IEnumerable<QVFacilityZone> zones)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return string.Join(QVLocalization.Comma, zones.Select(zone => QVLocalization.WithinLine(QVLocalization.stringForKey(names[(int)zone])) + Trend(zone)));

        string Trend(QVFacilityZone zone) => Numbers.Round(ValueIn(Day, zone) - valueForZone(zone)) switch { > 0 => " ↑", < 0 => " ↓", _ => "" };
    }
}
