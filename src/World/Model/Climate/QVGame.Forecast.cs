using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Predicts growth, income, and floods for the next 24 hours if the player changes nothing.
public sealed partial class QVGame
{
    public const int MinutesPerDay = 24 * 60;

    /// <inheritdoc cref="WorldForecast.GetValue"/>
    public double ForecastValue(double minutes, QVFacilityZone zone) => GetForecast().GetValue(minutes, zone);

    /// <summary>
    /// Returns how fast a value will grow per minute once all construction in progress is finished. Money is in thousands of
    /// credits and excludes income that will end within 24 hours.
    /// </summary>
    /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public double ForecastGrowth(Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> proposedWork)
    {
        var growthFromWork = GetPendingGrowth(effect, proposedWork).Sum(static growth => growth.Amount);
        var growth = CalculateGrowth(effect, isBase: true) + growthFromWork;
        if (effect != Effect.Money) return growth;
        return growth - GetEndingIncome().Sum(static income => income.Amount);
    }

    /// <summary>Returns the average income per minute over the next 24 hours, in thousands of credits.</summary>
    internal double ForecastAverageIncome() => ForecastIncome().GetTotalUntil(MinutesPerDay) / MinutesPerDay;

    /// <summary>Returns the number of minutes until the money runs out, up to <see cref="MinutesPerDay"/>.</summary>
    internal int ForecastMinutesUntilBroke()
    {
        var income = ForecastIncome();
        for (var minutes = 1; minutes < MinutesPerDay; minutes++)
        {
            if (money + income.GetTotalUntil(minutes) <= 0) return minutes;
        }
        return MinutesPerDay;
    }

    IncomeForecast ForecastIncome()
    {
        var finalIncome = ForecastGrowth(Effect.Money);
        var temporaryIncome = GetEndingIncome();
        // The final income includes construction in progress, which contributes nothing until it is finished.
        foreach (var income in GetPendingGrowth(Effect.Money))
            temporaryIncome.Add(new(-income.Amount, income.MinutesLeft));
        return new(finalIncome, temporaryIncome);
    }

    /// <summary>Returns how much growth each construction project in progress will add, and when.</summary>
    /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    IEnumerable<TimedGrowth> GetPendingGrowth(
        Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> proposedWork)
    {
        foreach (var work in proposedWork.Concat(PendingLevelChanges))
            yield return new(work.GetChange(effect), work.MinutesLeft);

        var elevator = orbit.constructSpaceElevator;
        if (effect == Effect.Money && elevator.isActive())
            yield return new(QVOrbitSpaceElevatorBaseMoneyBonus, elevator.SecondsLeft() / 60);
    }

    /// <summary>All construction and upgrades in progress, in cities and on moons.</summary>
    IEnumerable<QVFacility.LevelChange> PendingLevelChanges => allCitiesAndMoons(onlySettledMoons: false)
        .SelectMany(static city => city.facilities)
        .Select(static facility => facility.PendingLevelChange)
        .OfType<QVFacility.LevelChange>();

    /// <summary>Returns the income that will end within 24 hours because a boost ends or a mine runs out.</summary>
    List<TimedGrowth> GetEndingIncome()
    {
        var endingIncome = new List<TimedGrowth>();
        endingIncome.AddRange(GetIncomeFromBoost(Cause.Mines, MineBoost, mineBoostSecondsRemaining));
        endingIncome.AddRange(GetIncomeFromBoost(Cause.Events, CultureBoost, cultureBoostSecondsRemaining));
        foreach (var mine in FindMinesRunningOut())
        {
            // A mine that runs out during an absence still pays until the player returns, so count its income for the whole day.
            endingIncome.Add(new(mine.GetIncomeWithoutBoost(mine.level), MinutesPerDay));
        }
        return endingIncome;
    }

    /// <summary>Returns the part of the income that comes from a boost.</summary>
    /// <param name="boostedCause">The source of income that the boost multiplies.</param>
    /// <param name="factor">The factor of the boost, or 1 if there is none.</param>
    IEnumerable<TimedGrowth> GetIncomeFromBoost(Cause boostedCause, double factor, int secondsLeft)
    {
        if (factor == 1) yield break;

        var shareFromBoost = 1 - 1 / factor;
        foreach (var income in GetInfluences(Effect.Money))
        {
            if (income.Cause == boostedCause)
                yield return new(income.Amount * shareFromBoost, secondsLeft / 60.0);
        }
    }

    /// <summary>Returns the mines that will run out within 24 hours.</summary>
    public List<QVMine> FindMinesRunningOut() => outposts.SelectMany(static outpost => outpost.modules)
        .Where(static mine => !mine.isDepleted && mine.GetMinutesLeft(mine.level) < MinutesPerDay).ToList();

    /// <summary>
    /// Returns a warning if an offer would turn ice or vapor into sea, and the world has enough water in total to flood cities or
    /// mines. Otherwise returns an empty string.
    /// </summary>
    /// <param name="heatIfAccepted">The temperature in 24 hours if the player accepts the offer.</param>
    /// <param name="heatIfDeclined">The temperature in 24 hours if the player declines the offer.</param>
    internal string GetFloodWarning(double heatIfAccepted, double heatIfDeclined)
    {
        // Ignore changes of up to 1%, because every change in air pressure has such a side effect.
        var addedLiquidShare = seaLevelHeatModifier(heatIfAccepted) - seaLevelHeatModifier(heatIfDeclined);
        if (addedLiquidShare <= 0.01) return "";

        var hiddenWater = Numbers.Format(baseSeaLevel - seaLevel());
        if (cities.Exists(city => city.heightAboveNadir() < baseSeaLevel))
            return QVLocalization.stringForKey("Hidden water would drown cities", hiddenWater);
        if (LowestMineHeight < baseSeaLevel)
            return QVLocalization.stringForKey("Hidden water would drown mines", hiddenWater);
        return "";
    }

    /// <summary>
    /// Returns a list of zone names, with an arrow after each zone whose value will be higher or lower in 24 hours.
    /// </summary>
    public string FormatZones(IEnumerable<QVFacilityZone> zones) =>
        string.Join(QVLocalization.ListSeparator, zones.Select(zone => ZoneNameInSentence(zone) + GetTrendArrow(zone)));

    string GetTrendArrow(QVFacilityZone zone)
    {
        var change = ForecastValue(MinutesPerDay, zone) - valueForZone(zone);
        return Numbers.Round(change) switch
        {
            > 0 => " ↑",
            < 0 => " ↓",
            _ => "",
        };
    }

    static string ZoneNameInSentence(QVFacilityZone zone)
    {
        var name = zone switch
        {
            QVFacilityZone.Heat => "Temperature",
            QVFacilityZone.Pressure => "Pressure",
            QVFacilityZone.Oxygen => "Oxygen",
            QVFacilityZone.Water => "Water",
            QVFacilityZone.Biomass => "Biomass",
            _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
        };
        return QVLocalization.ToMidSentence(QVLocalization.stringForKey(name));
    }

    /// <summary>Growth that begins or ends at a known time.</summary>
    /// <param name="Amount">The growth per minute.</param>
    /// <param name="MinutesLeft">The time until the growth begins or ends.</param>
    readonly record struct TimedGrowth(double Amount, double MinutesLeft);

    /// <param name="FinalIncome">The income per minute after all temporary income has ended.</param>
    /// <param name="TemporaryIncome">Income that is added to the final income for a limited time. Can be negative.</param>
    sealed record IncomeForecast(double FinalIncome, List<TimedGrowth> TemporaryIncome)
    {
        public double GetTotalUntil(double minutes) =>
            FinalIncome * minutes + TemporaryIncome.Sum(income => income.Amount * Math.Min(minutes, income.MinutesLeft));
    }
}
