using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Where the world will be in a day if nobody changes anything. What is being built counts as built.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    Cached seaTomorrow;

    /// <summary>Its highest level within a day: between ice and vapor there is a moment when all water is in it.</summary>
    internal double SeaTomorrow() => seaTomorrow.Of(this, static world => world.HighestSea());

    /// <inheritdoc cref="SeaTomorrow"/>
    /// <param name="more">What might be ordered besides.</param>
    internal double HighestSea(params IReadOnlyCollection<QVFacility.Work> more) => HighestSea(Day, more);

    double HighestSea(double minutes, IReadOnlyCollection<QVFacility.Work> more)
    {
        var isAllLiquid = airPressure >= LeastPressureForSea && heat() < SeaHeat != ValueIn(minutes, QVFacilityZone.Heat, more) < SeaHeat;
        return Math.Max(isAllLiquid ? baseSeaLevel : 0, ValueIn(minutes, QVFacilityZone.Water, more));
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
                : Math.Clamp(biomass + Comes(Effect.Biomass), 0, QVGameMaximumBiomass(planetSize));
        var pressure = Math.Max(0, airPressure + Comes(Effect.Pressure));
        if (zone == QVFacilityZone.Pressure) return pressure;
        if (zone == QVFacilityZone.Oxygen) return pressure <= 0 ? 0 : Math.Clamp(oxygenContent + Comes(Effect.Oxygen), 0, 1_000_000); // a share of the air
        var heating = Comes(Effect.Heat) + naturalHeatFromPressure(pressure) - naturalHeatFromPressure();
        // Mirrors stand still where they give as much as all else takes: short of their goal, or beyond it.
        var warmth = Math.Max(0, orbit.HeatAhead + heating / minutes / QVOrbitSolettaPercentPerMinute ?? heat() + heating);
        return zone == QVFacilityZone.Heat ? warmth : seaLevel(warmth, pressure, WaterIn(minutes, more));

        double Comes(Effect effect) => GrowthAhead(effect, more) * minutes;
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
    /// <param name="warmth">What it does to the heat: only the direction counts.</param>
    internal string FloodLine(double warmth)
    {
        var isReleased = warmth > 0 ? heat() < SeaHeat : warmth < 0 && heat() > SeaHeat;
        return isReleased && cities.Exists(city => city.heightAboveNadir() < baseSeaLevel)
            ? QVLocalization.stringForKey("Hidden water would drown cities", Numbers.Shown(baseSeaLevel - seaLevel())) : "";
    }

    /// <summary>Those that will be empty within a day.</summary>
    internal List<QVMine> EndingMines() =>
        [.. outposts.SelectMany(static outpost => outpost.modules).Where(static mine => !mine.isDepleted && mine.MinutesLeft(mine.level) < Day)];

    /// <summary>With arrows for what rises or falls.</summary>
    internal string Listed(IEnumerable<QVFacilityZone> zones)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return string.Join(QVLocalization.Comma, zones.Select(zone => QVLocalization.stringForKey(names[(int)zone]) + Trend(zone)));

        string Trend(QVFacilityZone zone) => Numbers.Round(ValueIn(Day, zone) - valueForZone(zone)) switch { > 0 => " ↑", < 0 => " ↓", _ => "" };
    }
}
