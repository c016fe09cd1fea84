using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What goes on, comes and ends within a day if nobody changes anything.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    /// <inheritdoc cref="Outlook.In"/>
    internal double ValueIn(double minutes, QVFacilityZone zone) => Ahead().In(minutes, zone);

    /// <summary>Growth a minute, money in thousands, when all that is under way is finished, and what might be ordered besides. Mines and boosts end.</summary>
    internal double GrowthAhead(Effect effect, params IReadOnlyCollection<QVFacility.Work> more) =>
        Growth(effect, isBase: true) + Coming(effect, more).Sum(static change => change.Amount)
        - (effect == Effect.Money ? EndingIncome().Sum(static income => income.Amount) : 0);

    /// <summary>Thousands of credits a minute, on average until tomorrow: what ends before brings something until then, what is being built nothing yet.</summary>
    internal double IncomeOfTheDay() => IncomeAhead()(Day) / Day;

    /// <summary>In minutes, until nothing is left; a day if there is enough for one.</summary>
    internal int MoneyLasts()
    {
        var income = IncomeAhead();
        return Enumerable.Range(1, Day).FirstOrDefault(minutes => money + income(minutes) <= 0, Day);
    }

    /// <summary>Thousands of credits that come within so many minutes from now.</summary>
    Func<double, double> IncomeAhead()
    {
        var rate = GrowthAhead(Effect.Money);
        (double Amount, double Minutes)[] before = [.. EndingIncome(), .. Coming(Effect.Money).Select(static income => (-income.Amount, income.Minutes))];
        return minutes => rate * minutes + before.Sum(income => income.Amount * Math.Min(minutes, income.Minutes));
    }

    /// <summary>What is being built, or might be ordered besides, will change so much a minute, but not yet for so many.</summary>
    IEnumerable<(double Amount, double Minutes)> Coming(Effect effect, params IReadOnlyCollection<QVFacility.Work> more)
    {
        foreach (var work in more.Concat(UnderWay)) yield return (work.Change(effect), work.Minutes);
        if (effect == Effect.Money && orbit.constructSpaceElevator is var elevator && elevator.isActive())
            yield return (QVOrbitSpaceElevatorBaseMoneyBonus, elevator.SecondsLeft() / 60);
    }

    /// <summary>All that is being built.</summary>
    IEnumerable<QVFacility.Work> UnderWay => allCitiesAndMoons(onlySettledMoons: false)
        .SelectMany(static city => city.facilities).Select(static facility => facility.UnderWay).OfType<QVFacility.Work>();

    /// <summary>What brings money today and won't tomorrow: boosts, as none lasts a day, and mines, without those.</summary>
    IEnumerable<(double Amount, double Minutes)> EndingIncome()
    {
        return [.. Boosted(Cause.Mines, MineBoost, mineBoostSecondsRemaining), .. Boosted(Cause.Events, CultureBoost, cultureBoostSecondsRemaining),
            .. EndingMines().Select(static mine => (mine.LastingReturnAt(mine.level), (double)Day))]; // they are paid for all of an absence

        IEnumerable<(double, double)> Boosted(Cause cause, double boost, int left) => boost == 1 ? []
            : Influences(Effect.Money).Where(income => income.Cause == cause).Select(income => (income.Amount * (1 - 1 / boost), left / 60.0));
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

    /// <summary>With arrows for what rises or falls within a day.</summary>
    internal string Listed(IEnumerable<QVFacilityZone> zones)
    {
        return string.Join(QVLocalization.Comma, zones.Select(zone => NameWithinLine(zone) + Trend(zone)));

        string Trend(QVFacilityZone zone) => Numbers.Round(ValueIn(Day, zone) - valueForZone(zone)) switch { > 0 => " ↑", < 0 => " ↓", _ => "" };
    }

    static string NameWithinLine(QVFacilityZone zone)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return QVLocalization.WithinLine(QVLocalization.stringForKey(names[(int)zone]));
    }
}
