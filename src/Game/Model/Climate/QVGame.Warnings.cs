using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What the player hears of dangers: the evening before, and not twice.
public sealed partial class QVGame
{
    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    internal const int PauseBetweenWarnings = 3600;

    readonly Dictionary<(Endangered, QVFacilityZone, bool), (Stamp Told, int Minutes)> warnings = [];
    Stamp lastLookAtMines, lastWarningOfMines;

    /// <summary>Cities that will drown, as the player was told of them together.</summary>
    string drowning = "";

    /// <summary>
    /// Of what hasn't been told for a while, or comes much sooner by now, as in a world at high speed; and whenever the player comes
    /// back to it. Cities hear of theirs one by one.
    /// </summary>
    void WarnOfTomorrow()
    {
        foreach (var dangers in DangersByNews().Reverse()) // the last is read first
        {
            if (dangers.TrueForAll(IsKnown)) continue;
            Note(dangers);
            var (news, values) = Wording(dangers);
            TakeBackAll(news);
            Tell(news, values);
        }

        bool IsKnown(Danger danger) => warnings.GetValueOrDefault((danger.Who, danger.Zone, danger.IsRising)) is var (told, minutes)
            && told.Age < PauseBetweenWarnings && danger.Minutes > minutes / 4;
    }

    public void NoteDangers()
    {
        var told = warnings.Where(static warning => warning.Value.Told.Age < PauseBetweenWarnings).ToList();
        Note(Dangers());
        foreach (var (danger, (when, _)) in told) warnings[danger] = warnings[danger] with { Told = when }; // what there was before is due as ever
    }

    void Note(IEnumerable<Danger> dangers)
    {
        foreach (var danger in dangers.Reverse()) // of several species the first counts
            foreach (var who in (Endangered[])[danger.Who, Endangered.Plants]) // who was warned for people knows
                warnings[(who, danger.Zone, danger.IsRising)] = (Stamp.Now, danger.Minutes);
    }

    /// <summary>
    /// Whoever comes back to a world, or has skipped hours, hears of all that threatens it now, and of nothing that threatened it then.
    /// The clock of a machine that slept says that no time has passed.
    /// </summary>
    void ForgetWarnings()
    {
        TakeBackAll(livesInDanger, speciesInDanger, nativesThreatened, minesEnding, outpostsThreatened);
        warnings.Clear();
        lastWarningOfMines = lastExtinction = natives.LastWarning = default;
        foreach (var outpost in outposts) outpost.LastWarning = default;
    }

    /// <summary>Once for all, to whoever comes back or has lost one: each was told of alone when it became so.</summary>
    void TellOfDrowningCities()
    {
        TakeBack(citiesThreatened, drowning);
        drowning = DrowningCities();
        if (drowning == "") return;
        foreach (var city in Drowning.Select(static danger => danger.City!))
        {
            city.warnedAboutDrowning = true;
            TakeBack(cityThreatened, NameWithin(), city.name);
        }
        Tell(citiesThreatened, drowning);
    }

    /// <summary>That the sea will reach within a day, with the time that is left.</summary>
    internal string DrowningCities() => FirstFew([.. Drowning.Select(static danger => $"{danger.City!.name} ({danger.Left})")]);

    IEnumerable<Danger> Drowning => Ahead().LostCities.Where(static danger => danger.Zone == QVFacilityZone.Water);

    /// <summary>The same in the words of the news, or nothing.</summary>
    internal string DangerLine() => string.Join("\n\n", DangersByNews().Select(DangerLine));

    internal string DangerLine(List<Danger> dangers) => Wording(dangers) is var (news, values) ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>The figures alone, those of people first, or nothing.</summary>
    internal string DangerList() => DangersByNews().FirstOrDefault() is { } dangers
        ? QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey(livesInDanger.Title), Listed(dangers)) : "";

    /// <summary>Those of people, or else of plants, and then those of designed species.</summary>
    IEnumerable<List<Danger>> DangersByNews() => Dangers().Where(static danger => danger.Who >= Endangered.People)
        .GroupBy(static danger => danger.Who).OrderBy(static dangers => dangers.Key).Select(static dangers => dangers.ToList());

    (News News, string[] Values) Wording(List<Danger> dangers) => dangers[0].Who switch
    {
        Endangered.People => (livesInDanger, [NameWithin(), QVFormatPopulation(Ahead().Homeless(dangers[0].Minutes)), Unbearable(Listed(dangers))]),
        Endangered.Plants => (plantsInDanger, [NameWithin(), Unbearable(Listed(dangers))]),
        _ => (speciesInDanger, [NameWithin(), Listed(dangers)]),
    };

    /// <summary>With the time that is left.</summary>
    static string Listed(List<Danger> dangers) => FirstFew(dangers.ConvertAll(static danger => danger.Species is { name: var name }
        ? $"{name} ({Change(danger)}{QVLocalization.Comma}{danger.Left})"
        : $"{Change(danger)} ({danger.Left})"));

    internal static string Change(Danger danger) => $"{NameWithinLine(danger.Zone)} {danger.Arrow}";

    /// <summary>And how many more there are.</summary>
    internal static string FirstFew(List<string> names)
    {
        const int Few = 5;
        return string.Join(QVLocalization.Comma, names.Count <= Few ? names : [.. names.Take(Few - 1), $"+{Numbers.Shown(names.Count - Few + 1)}"]);
    }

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
