using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What the player hears of dangers: the evening before, and not twice.
public sealed partial class QVGame
{
    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    const int PauseBetweenWarnings = 3600, HalfDay = 12 * 3600;

    /// <summary>In minutes. Whoever knows that no more are left isn't told again.</summary>
    const int LastCall = 30;

    /// <summary>What the player has been told, and how many minutes were left: by news, by outpost, or by who can't bear which figure.</summary>
    readonly Dictionary<object, (Stamp When, int Minutes)> told = [];
    Stamp lastLookAtMines;

    /// <summary>Cities that will drown, as the player was told of them together.</summary>
    string drowning = "";

    /// <summary>The last is read first.</summary>
    void TellWhatThreatens(bool hasLostCities)
    {
        if (isBack) ForgetWarnings();
        WarnOfNatives();
        WarnOfEndingMines();
        WarnOfDrowningMines();
        if (isBack || hasLostCities) TellOfDrowningCities();
        isBack = false;
        var lost = FindExtinct();
        WarnOfTomorrow();
        TellOfExtinction(lost);
    }

    /// <summary>
    /// Whoever comes back to a world, or has skipped hours, hears of all that threatens it now, and of nothing that threatened it then.
    /// The clock of a machine that slept says that no time has passed.
    /// </summary>
    void ForgetWarnings()
    {
        ForgetFigures(); // some are still those of the evening
        TakeBackAll(livesInDanger, plantsInDanger, speciesInDanger, nativesThreatened, minesEnding, outpostsThreatened);
        // What nobody has read can be told again.
        foreach (var city in cities.FindAll(static city => !city.isThreatened()))
        {
            if (TakeBack(cityThreatened, NameWithin(), city.name)) city.warnedAboutDrowning = false;
            if (TakeBack(cityEvacuating, NameWithin(), city.name)) city.warnedAboutEvacuation = false;
        }
        foreach (var village in natives.villages.FindAll(static village => !village.WillDrown()))
            if (TakeBack(villageThreatened, NameWithin(), village.name)) village.warnedAboutDrowning = false;
        told.Clear();
    }

    /// <summary>The player was told of it less than so many seconds ago.</summary>
    bool Knows(object what, int seconds) => told.GetValueOrDefault(what).When.Age < seconds;

    void Remember(object what, int minutes = 0) => told[what] = (Stamp.Now, minutes);

    /// <summary>
    /// Of what people, plants and species can't bear: if it hasn't been told for a while, or comes much sooner by now, as in a world
    /// at high speed.
    /// </summary>
    void WarnOfTomorrow()
    {
        foreach (var dangers in DangersByNews().Where(IsNew).Reverse()) // the last is read first
        {
            var (news, values) = Wording(dangers);
            TakeBackAll(news);
            Tell(news, values);
        }

        // Those of people are asked first: who was warned for them knows what plants can't bear.
        bool IsNew(List<Danger> dangers)
        {
            if (dangers.TrueForAll(IsKnown)) return false;
            Note(dangers);
            return true;
        }

        bool IsKnown(Danger danger) => told.GetValueOrDefault((danger.Who, danger.Zone, danger.IsRising)) is var (when, minutes)
            && when.Age < PauseBetweenWarnings && (danger.Minutes > minutes / 4 || minutes <= LastCall);
    }

    public void NoteDangers()
    {
        var known = told.Where(static one => one.Value.When.Age < PauseBetweenWarnings).ToList();
        Note(Dangers().Where(static danger => danger.Who != Endangered.Plants)); // no offer speaks of these
        foreach (var (what, (when, _)) in known) told[what] = told[what] with { When = when }; // what there was before is due as ever
    }

    void Note(IEnumerable<Danger> dangers)
    {
        foreach (var danger in dangers.Reverse()) // of several species the first counts
            foreach (var who in (Endangered[])[danger.Who, Endangered.Plants]) // who was warned for people knows
                Remember((who, danger.Zone, danger.IsRising), danger.Minutes);
    }

    /// <summary>Each is told of once, when it becomes so.</summary>
    void WarnOfSea(QVCity city)
    {
        if (city.warnedAboutDrowning || !city.isThreatened() && !city.WillDrown()) return;
        Tell(cityThreatened, NameWithin(), city.name);
        city.warnedAboutDrowning = true;
    }

    /// <inheritdoc cref="WarnOfSea(QVCity)"/>
    void WarnOfSea(QVVillage village)
    {
        if (village.warnedAboutDrowning || !village.WillDrown()) return;
        Tell(villageThreatened, NameWithin(), village.name);
        village.warnedAboutDrowning = true;
    }

    /// <summary>Once for all, to whoever comes back or has lost one.</summary>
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

    /// <summary>Cities that the sea will reach within a day, with the time that is left.</summary>
    internal string DrowningCities() => FirstFew([.. Drowning.Select(static danger => $"{danger.City!.name} ({danger.Left})")]);

    IEnumerable<Danger> Drowning => Ahead().LostCities.Where(static danger => danger.Zone == QVFacilityZone.Water);

    /// <summary>The player hears what the villages won't be able to live with.</summary>
    internal void WarnOfNatives()
    {
        if (Knows(nativesThreatened, PauseBetweenWarnings) || !natives.villages.Exists(static village => !village.hasDome)) return;
        if (natives.Unbearable(Day) is not [_, ..] needs) return;
        Remember(nativesThreatened);
        Tell(nativesThreatened, NameWithin(), Unbearable(Listed(needs)));
    }

    /// <summary>Of what the sea will reach within a day, once an evening for each outpost.</summary>
    void WarnOfDrowningMines()
    {
        var ahead = Ahead();
        var reached = outposts.FindAll(outpost => !Knows(outpost, HalfDay) && outpost.LowestMine < ahead.HighestSea());
        if (reached.Count == 0) return;
        foreach (var outpost in reached) Remember(outpost);
        var names = reached.OrderBy(static outpost => outpost.LowestMine)
            .Select(outpost => $"{outpost.name} ({RKConstants.Duration(60 * ahead.SeaReaches(outpost.LowestMine))})");
        Tell(outpostsThreatened, NameWithin(), string.Join(QVLocalization.Comma, names));
    }

    /// <summary>Once an evening, if mines end and today's income will be a loss.</summary>
    void WarnOfEndingMines()
    {
        const int Minute = 60;
        if (lastLookAtMines.Age < Minute || Knows(minesEnding, HalfDay) || !HasCompletedTutorial) return;
        lastLookAtMines = Stamp.Now;
        var (mines, left) = (EndingMines(), GrowthAhead(Effect.Money));
        if (mines.Count == 0 || moneyGrowthStatus() < 0 || Numbers.Round(left * QVCurrencyModifier) >= 0) return;
        Remember(minesEnding);
        Tell(minesEnding, NameWithin(), Numbers.Shown(mines.Count), QVFormatCurrency(-left));
    }

    /// <summary>All that somebody can't bear, in the words of the news, or nothing.</summary>
    internal string DangerLine() => string.Join("\n\n", DangersByNews().Select(DangerLine));

    internal string DangerLine(List<Danger> dangers) => Wording(dangers) is var (news, values) ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>The figures alone, those of people first, or nothing.</summary>
    internal string DangerList() => DangersByNews().FirstOrDefault() is { } dangers
        ? QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey(livesInDanger.Title), Listed(dangers)) : "";

    /// <summary>Those of people, of plants, and of designed species.</summary>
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
}
