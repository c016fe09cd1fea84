using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Where the world will be in a day if nobody changes anything. What is being built counts as built.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    internal const int PauseBetweenWarnings = 3600;

    Cached seaTomorrow;
    Stamp lastWarning, lastLookAtMines, lastWarningOfMines;

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>Its highest level within a day: between ice and vapor there is a moment when all water is in it.</summary>
    internal double SeaTomorrow() => seaTomorrow.Of(this, static world => world.HighestSea());

    /// <inheritdoc cref="SeaTomorrow"/>
    /// <param name="more">What might be ordered besides.</param>
    internal double HighestSea(params IReadOnlyCollection<QVFacility.Work> more)
    {
        var isAllLiquid = airPressure >= LeastPressureForSea && heat() < SeaHeat != ValueIn(Day, QVFacilityZone.Heat, more) < SeaHeat;
        return Math.Max(isAllLiquid ? baseSeaLevel : 0, ValueIn(Day, QVFacilityZone.Water, more));
    }

    /// <summary>One of the five figures of its nature. Thicker air warms, and warmth melts ice. What designed life will do nobody knows.</summary>
    /// <param name="minutes">From now.</param>
    /// <param name="more">What might be ordered besides.</param>
    internal double ValueIn(double minutes, QVFacilityZone zone, params IReadOnlyCollection<QVFacility.Work> more)
    {
        if (minutes <= 0) return valueForZone(zone);
        if (zone == QVFacilityZone.Biomass)
            return NeedsOfLife().Any(need => !need.Flora.Has(ValueIn(minutes, need.Zone, more))) ? 0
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

    double EndingIncome()
    {
        var income = Influences(Effect.Money).ToLookup(static influence => influence.Cause, static influence => influence.Amount);
        return EndingMines().Sum(static mine => mine.harvestReturnWithCount(QVMine.Minute)) / MineBoost
            + income[Cause.Mines].Sum() * (1 - 1 / MineBoost) + income[Cause.Events].Sum() * (1 - 1 / CultureBoost);
    }

    /// <summary>What people can live with. A sea that reaches one of their cities is too high.</summary>
    internal Band Bearable(QVFacilityZone zone)
    {
        var band = Array.Find(NeedsOfLife(), need => need.Zone == zone).Fauna;
        return zone == QVFacilityZone.Water && cities.Count > 0 ? band with { Max = cities.Min(static city => city.heightAboveNadir()) } : band;
    }

    /// <summary>A line below an offer that melts so much ice, or lets so much vapor rain, that cities would drown; or nothing.</summary>
    /// <param name="warmth">What it does to the heat: only the direction counts.</param>
    internal string FloodLine(double warmth)
    {
        var isReleased = warmth > 0 ? heat() < SeaHeat : warmth < 0 && heat() > SeaHeat;
        return isReleased && cities.Exists(city => city.heightAboveNadir() < baseSeaLevel)
            ? QVLocalization.stringForKey("Hidden water would drown cities", Numbers.Shown(baseSeaLevel - seaLevel())) : "";
    }

    /// <summary>Again after a while, and whenever the player comes back to it.</summary>
    void WarnOfTomorrow()
    {
        if (lastWarning.Age < PauseBetweenWarnings || Danger is not var (news, values)) return;
        lastWarning = Stamp.Now;
        Tell(news, values);
    }

    /// <summary>What will end lives within a day: those of people, or else of plants.</summary>
    (News News, string[] Values)? Danger
    {
        get
        {
            var isAboutPeople = canSupportFauna() && Homeless >= 1;
            QVFacilityZone[] needs = isAboutPeople ? LeftTomorrow(static zone => zone.Fauna) : canSupportFlora() ? LeftTomorrow(static zone => zone.Flora) : [];
            if (isAboutPeople && needs.Length == 0 && WillBeHungry(Day)) needs = [QVFacilityZone.Biomass];
            return needs.Length == 0 ? null
                : isAboutPeople ? (livesInDanger, [NameWithin(), QVFormatPopulation(Homeless), Unbearable(needs)])
                : (plantsInDanger, [NameWithin(), Unbearable(needs)]);
        }
    }

    /// <summary>The same in the words of the news, or nothing.</summary>
    internal string DangerLine() => Danger is var (news, values) ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>By then people will have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool WillBeHungry(int minutes)
    {
        if (orbit.hasBuiltSkyFarm || isUsingBiospheres) return false;
        var natural = naturalBiomassGrowthRate() * minutes;
        var left = biomass + GrowthAhead(Effect.Biomass) * minutes - natural; // what is eaten doesn't grow any more
        return left + natural * left / biomass < QVToleranceFaunaBiomassMinimum(planetSize);
    }

    /// <summary>Those that will be empty within a day.</summary>
    internal List<QVMine> EndingMines() =>
        [.. outposts.SelectMany(static outpost => outpost.modules).Where(static mine => !mine.isDepleted && mine.MinutesLeft(mine.level) < Day)];

    /// <summary>Once an evening, if those that end will turn the income into a loss.</summary>
    void WarnOfMines()
    {
        const int Minute = 60, HalfDay = 12 * 3600;
        if (lastLookAtMines.Age < Minute || lastWarningOfMines.Age < HalfDay || !HasCompletedTutorial) return;
        lastLookAtMines = Stamp.Now;
        var (income, mines) = (moneyGrowthStatus(), EndingMines());
        var left = income - mines.Sum(static mine => mine.harvestReturnWithCount(QVMine.Minute));
        if (income < 0 || Numbers.Round(left * QVCurrencyModifier) >= 0) return;
        lastWarningOfMines = Stamp.Now;
        Tell(minesEnding, NameWithin(), Numbers.Shown(mines.Count), QVFormatCurrency(-left));
    }

    QVFacilityZone[] LeftTomorrow(Func<SteeredZone, Band> bearable) =>
        [.. NeedsOfLife().Where(need => !bearable(need).Has(need.Tomorrow)).Select(static need => need.Zone).Order()];

    /// <summary>A line below the news.</summary>
    string Unbearable(QVFacilityZone[] zones) => "\n\n" + QVLocalization.stringForKey("What they can't bear: %@", Listed(zones));

    /// <summary>With arrows for what rises or falls.</summary>
    internal string Listed(QVFacilityZone[] zones)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return string.Join(QVLocalization.Comma, zones.Select(zone => QVLocalization.WithinLine(QVLocalization.stringForKey(names[(int)zone])) + Trend(zone)));

        string Trend(QVFacilityZone zone) => Numbers.Round(ValueIn(Day, zone) - valueForZone(zone)) switch { > 0 => " ↑", < 0 => " ↓", _ => "" };
    }
}
