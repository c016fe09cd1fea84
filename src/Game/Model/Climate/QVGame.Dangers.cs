using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What will end lives within a day if nobody does anything: the player hears of it the evening before.
public sealed partial class QVGame
{
    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    internal const int PauseBetweenWarnings = 3600;

    readonly Dictionary<(Endangered, QVFacilityZone, bool), Stamp> warnings = [];
    Stamp lastLookAtMines, lastWarningOfMines;

    internal enum Endangered
    {
        Cities,
        Mines,
        People,
        Plants,
    }

    /// <param name="Who">Sea or lava comes to cities and mines; people who live outside, or else plants, can't bear the figure.</param>
    /// <param name="IsRising">There will be too much of it.</param>
    /// <param name="Minutes">From now.</param>
    internal readonly record struct Danger(Endangered Who, QVFacilityZone Zone, bool IsRising, int Minutes);

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>The soonest first. What comes back within the day counts, too.</summary>
    internal IEnumerable<Danger> Dangers() => Dangers(Ahead());

    /// <inheritdoc cref="Dangers()"/>
    internal IEnumerable<Danger> Dangers(Outlook ahead)
    {
        if (IsLost) return [];
        var (dangers, lowestMine) = (new List<Danger>(), LowestMine);
        var hungry = Math.Min(Day, orbit.FarmsAhead ?? Day); // farms in orbit do instead of water and plants
        Find(Endangered.Cities, QVFacilityZone.Heat, minutes => Reaches(lavaRatio(ahead.In(minutes, QVFacilityZone.Heat)) * elevationRange));
        Find(Endangered.Cities, QVFacilityZone.Water, minutes => Reaches(ahead.SeaAround(minutes)));
        Find(Endangered.Mines, QVFacilityZone.Water, minutes => lowestMine < ahead.SeaAround(minutes));
        if (canSupportFauna())
        {
            FindOutside(Endangered.People);
            if (NeedsPlants) Find(Endangered.People, QVFacilityZone.Biomass, minutes => IsHunger(ahead.Food(minutes)), hungry);
        }
        if (canSupportFlora() && !dangers.Exists(static danger => danger.Who == Endangered.People)) FindOutside(Endangered.Plants);
        return dangers.OrderBy(static danger => danger.Minutes);

        void FindOutside(Endangered who)
        {
            for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            {
                var (figure, need) = (zone, Need(zone, ofAnimals: who == Endangered.People));
                Find(who, zone, minutes => !need.Has(ahead.In(minutes, figure)), (who, zone) == (Endangered.People, QVFacilityZone.Water) ? hungry : Day);
            }
        }

        void Find(Endangered who, QVFacilityZone zone, Predicate<int> hasCome, double end = Day)
        {
            for (var part = Outlook.Part; part < end + Outlook.Part; part += Outlook.Part)
            {
                var minutes = (int)Math.Min(part, end);
                if (!IsThere(minutes)) continue;
                while (minutes > 1 && IsThere(minutes - 1)) minutes--; // who has little time reads how much
                dangers.Add(new(who, zone, who < Endangered.People || ahead.In(minutes, zone) > valueForZone(zone), minutes));
                return;
            }

            bool IsThere(int minutes) => hasCome(minutes) && (who != Endangered.People || ahead.Homeless(minutes) >= 1);
        }
    }

    bool Reaches(double level) => cities.Exists(city => city.heightAboveNadir() < level);

    /// <summary>People have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool IsHunger(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);

    /// <summary>Of what hasn't been told for a while, and whenever the player comes back to it. Cities hear of theirs one by one.</summary>
    void WarnOfTomorrow()
    {
        var dangers = DangersOutside();
        if (dangers.TrueForAll(danger => warnings.GetValueOrDefault((danger.Who, danger.Zone, danger.IsRising)).Age < PauseBetweenWarnings)) return;
        foreach (var (who, zone, isRising, _) in dangers)
            warnings[(who, zone, isRising)] = warnings[(Endangered.Plants, zone, isRising)] = Stamp.Now; // who was warned for people knows
        var (news, values) = Wording(dangers);
        var title = QVLocalization.stringForKey(news.Title);
        newsPopups.FindAll(notice => notice.Title == title).ForEach(static notice => notice.Close()); // whoever comes back after hours reads the latest alone
        Tell(news, values);
    }

    /// <summary>The same in the words of the news, or nothing.</summary>
    internal string DangerLine() => DangersOutside() is { Count: > 0 } dangers && Wording(dangers) is var (news, values)
        ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>The figures alone, or nothing.</summary>
    internal string DangerList() => DangersOutside() is { Count: > 0 } dangers
        ? QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey(livesInDanger.Title), Listed(dangers)) : "";

    List<Danger> DangersOutside() => [.. Dangers().Where(static danger => danger.Who >= Endangered.People)];

    (News News, string[] Values) Wording(List<Danger> dangers) => dangers[0].Who == Endangered.People
        ? (livesInDanger, [NameWithin(), QVFormatPopulation(Ahead().Homeless(dangers[0].Minutes)), Unbearable(Listed(dangers))])
        : (plantsInDanger, [NameWithin(), Unbearable(Listed(dangers))]);

    /// <summary>With the time that is left.</summary>
    string Listed(List<Danger> dangers) => string.Join(QVLocalization.Comma, dangers.Select(danger => $"{Listed([danger.Zone], danger.Minutes)} ({RKConstants.Duration(danger.Minutes * 60)})"));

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
