using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Forecasts of growth, income and floods for the next day, if the player changes nothing.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    /// <inheritdoc cref="WorldForecast.GetValue"/>
    internal double ForecastValue(double minutes, QVFacilityZone zone) => GetForecast().GetValue(minutes, zone);

    /// <summary>
    /// Returns the growth per minute once all current construction is finished. Money is in thousands of credits, and leaves out
    /// boosts and mines that end within a day.
    /// </summary>
    /// <param name="more">Work that the player might order, to be counted as finished, too.</param>
    internal double ForecastGrowth(Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> more) =>
        Growth(effect, isBase: true) + GetPendingChanges(effect, more).Sum(static change => change.Amount)
        - (effect == Effect.Money ? EndingIncome().Sum(static income => income.Amount) : 0);

    /// <summary>
    /// Returns the average income per minute over the next day, in thousands of credits. Boosts only count until they end, and
    /// construction only from when it is finished.
    /// </summary>
    internal double AverageIncomeUntilTomorrow() => ForecastIncome()(Day) / Day;

    /// <summary>Returns how many minutes the money will last, up to a day.</summary>
    internal int MinutesUntilBroke()
    {
        var income = ForecastIncome();
        return Enumerable.Range(1, Day).FirstOrDefault(minutes => money + income(minutes) <= 0, Day);
    }

    /// <summary>Returns a function that maps a number of minutes to the income until then, in thousands of credits.</summary>
    Func<double, double> ForecastIncome()
    {
        var rate = ForecastGrowth(Effect.Money);
        (double Amount, double Minutes)[] before = [.. EndingIncome(), .. GetPendingChanges(Effect.Money).Select(static income => (-income.Amount, income.Minutes))];
        return minutes => rate * minutes + before.Sum(income => income.Amount * Math.Min(minutes, income.Minutes));
    }

    /// <summary>
    /// Returns how much each piece of construction will change the growth per minute, and how many minutes are left until it is
    /// finished.
    /// </summary>
    /// <param name="more">Work that the player might order.</param>
    IEnumerable<(double Amount, double Minutes)> GetPendingChanges(Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> more)
    {
        foreach (var work in more.Concat(PendingLevelChanges)) yield return (work.Change(effect), work.Minutes);
        if (effect == Effect.Money && orbit.constructSpaceElevator is var elevator && elevator.isActive())
            yield return (QVOrbitSpaceElevatorBaseMoneyBonus, elevator.SecondsLeft() / 60);
    }

    /// <summary>All construction and upgrades in progress, in cities and on moons.</summary>
    IEnumerable<QVFacility.LevelChange> PendingLevelChanges => allCitiesAndMoons(onlySettledMoons: false)
        .SelectMany(static city => city.facilities).Select(static facility => facility.PendingLevelChange).OfType<QVFacility.LevelChange>();

    /// <summary>
    /// Returns the income per minute that will end within a day, and how many minutes are left until then. It comes from boosts,
    /// which never last a day, and from mines that run out. The latter are counted without their boost.
    /// </summary>
    IEnumerable<(double Amount, double Minutes)> EndingIncome()
    {
        // A mine that runs out while the player is away is paid for the whole absence, so it counts for the whole day.
        return [.. Boosted(Cause.Mines, MineBoost, mineBoostSecondsRemaining), .. Boosted(Cause.Events, CultureBoost, cultureBoostSecondsRemaining),
            .. MinesRunningOut().Select(static mine => (mine.GetReturnWithoutBoost(mine.level), (double)Day))];

        IEnumerable<(double, double)> Boosted(Cause cause, double boost, int left) => boost == 1 ? []
            : Influences(Effect.Money).Where(income => income.Cause == cause).Select(income => (income.Amount * (1 - 1 / boost), left / 60.0));
    }

    /// <summary>
    /// Returns a warning to show below an offer that would turn so much ice or vapor into sea that cities or mines would drown.
    /// Empty if there is nothing to warn of.
    /// </summary>
    /// <param name="warmth">The temperature in a day if the player accepts the offer.</param>
    /// <param name="otherwise">The temperature in a day if the player declines it.</param>
    internal string FloodWarningText(double warmth, double otherwise)
    {
        // If less than 1% more water becomes liquid, it is only a side effect of a change in air pressure.
        var isReleased = seaLevelHeatModifier(warmth) - seaLevelHeatModifier(otherwise) > 0.01;
        var text = cities.Exists(city => city.heightAboveNadir() < baseSeaLevel) ? "Hidden water would drown cities"
            : LowestMine < baseSeaLevel ? "Hidden water would drown mines" : "";
        return isReleased && text != "" ? QVLocalization.stringForKey(text, Numbers.Format(baseSeaLevel - seaLevel())) : "";
    }

    /// <summary>Returns the mines that will run out within a day.</summary>
    internal List<QVMine> MinesRunningOut() =>
        [.. outposts.SelectMany(static outpost => outpost.modules).Where(static mine => !mine.isDepleted && mine.MinutesLeft(mine.level) < Day)];

    /// <summary>Returns the names of the zones as text, each with an arrow if its value will rise or fall within a day.</summary>
    internal string FormatList(IEnumerable<QVFacilityZone> zones)
    {
        return string.Join(QVLocalization.ListSeparator, zones.Select(zone => ZoneNameInSentence(zone) + Trend(zone)));

        string Trend(QVFacilityZone zone) => Numbers.Round(ForecastValue(Day, zone) - valueForZone(zone)) switch { > 0 => " ↑", < 0 => " ↓", _ => "" };
    }

    static string ZoneNameInSentence(QVFacilityZone zone)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return QVLocalization.ToMidSentence(QVLocalization.stringForKey(names[(int)zone]));
    }
}
