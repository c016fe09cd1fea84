using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What will end lives within a day if nobody does anything: the player hears of it the evening before.
public sealed partial class QVGame
{
    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    internal const int PauseBetweenWarnings = 3600;

    readonly Dictionary<(Endangered, QVFacilityZone), Stamp> warnings = [];
    Stamp lastLookAtMines, lastWarningOfMines;

    internal enum Endangered
    {
        Cities,
        People,
        Plants,
    }

    /// <param name="Who">Sea or lava comes to cities; people who live outside, or else plants, can't bear the figure.</param>
    /// <param name="Minutes">From now.</param>
    internal readonly record struct Danger(Endangered Who, QVFacilityZone Zone, int Minutes);

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>The soonest first.</summary>
    internal IEnumerable<Danger> Dangers()
    {
        List<Danger> dangers = [];
        Look(Endangered.Cities, QVFacilityZone.Heat, minutes => Reaches(lavaRatio(ValueIn(minutes, QVFacilityZone.Heat)) * elevationRange));
        Look(Endangered.Cities, QVFacilityZone.Water, minutes => Reaches(HighestSea(minutes, [])));
        if (canSupportFauna() && Homeless >= 1)
        {
            LookOutside(Endangered.People);
            Look(Endangered.People, QVFacilityZone.Biomass, WillBeHungry);
        }
        else if (canSupportFlora()) LookOutside(Endangered.Plants);
        return dangers.OrderBy(static danger => danger.Minutes);

        void LookOutside(Endangered who)
        {
            for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            {
                var (figure, need) = (zone, Need(zone, ofAnimals: who == Endangered.People));
                Look(who, zone, minutes => !need.Has(ValueIn(minutes, figure)));
            }
        }

        void Look(Endangered who, QVFacilityZone zone, Func<int, bool> hasCome)
        {
            if (!hasCome(Day)) return;
            var (before, then) = (0, Day);
            while (then - before > 1)
            {
                var between = (before + then) / 2;
                if (hasCome(between)) then = between;
                else before = between;
            }
            dangers.Add(new(who, zone, then));
        }
    }

    bool Reaches(double level) => cities.Exists(city => city.heightAboveNadir() < level);

    /// <summary>By then people will have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool WillBeHungry(int minutes) => NeedsPlants && FoodIn(minutes) < QVToleranceFaunaBiomassMinimum(planetSize);

    /// <summary>Of what hasn't been told for a while, and whenever the player comes back to it. Cities hear of theirs one by one.</summary>
    void WarnOfTomorrow()
    {
        var dangers = DangersOutside();
        if (dangers.TrueForAll(danger => warnings.GetValueOrDefault((danger.Who, danger.Zone)).Age < PauseBetweenWarnings)) return;
        foreach (var (who, zone, _) in dangers)
            warnings[(who, zone)] = warnings[(Endangered.Plants, zone)] = Stamp.Now; // who was warned for people knows
        var (news, values) = Wording(dangers);
        Tell(news, values);
    }

    /// <summary>The same in the words of the news, or nothing.</summary>
    internal string DangerLine() => DangersOutside() is { Count: > 0 } dangers && Wording(dangers) is var (news, values)
        ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>The figures alone, or nothing.</summary>
    internal string DangerList() => DangersOutside() is { Count: > 0 } dangers
        ? QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey(livesInDanger.Title), Listed(dangers)) : "";

    List<Danger> DangersOutside() => [.. Dangers().Where(static danger => danger.Who != Endangered.Cities)];

    (News News, string[] Values) Wording(List<Danger> dangers) => dangers[0].Who == Endangered.People
        ? (livesInDanger, [NameWithin(), QVFormatPopulation(Homeless), Unbearable(Listed(dangers))])
        : (plantsInDanger, [NameWithin(), Unbearable(Listed(dangers))]);

    string Listed(List<Danger> dangers) => Listed(dangers.Select(static danger => danger.Zone));

    /// <summary>A line below the news.</summary>
    static string Unbearable(string figures) => "\n\n" + QVLocalization.stringForKey("What they can't bear: %@", figures);

    /// <summary>Once an evening, if mines end and today's income will be a loss.</summary>
    void WarnOfMines()
    {
        const int Minute = 60, HalfDay = 12 * 3600;
        if (lastLookAtMines.Age < Minute || lastWarningOfMines.Age < HalfDay || !HasCompletedTutorial) return;
        lastLookAtMines = Stamp.Now;
        var (mines, left) = (EndingMines(), GrowthAhead(Effect.Money));
        if (mines.Count == 0 || moneyGrowthStatus() < 0 || Numbers.Round(left * QVCurrencyModifier) >= 0) return;
        lastWarningOfMines = Stamp.Now;
        Tell(minesEnding, NameWithin(), Numbers.Shown(mines.Count), QVFormatCurrency(-left));
    }
}
