using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Warns the player of dangers up to a day ahead, without repeating the same warning all the time.
public sealed partial class QVGame
{
    /// <summary>
    /// The shortest times between two warnings of the same danger, in seconds. They keep a value that wavers around its limit
    /// from causing one warning after another.
    /// </summary>
    const int PauseBetweenWarnings = 3600, HalfDay = 12 * 3600;

    /// <summary>In minutes. A warning that left no more time than this isn't repeated when the danger gets closer.</summary>
    const int LastCall = 30;

    /// <summary>
    /// When the player was last warned of each danger, and how many minutes were left then. The key is the news, the outpost, or
    /// a tuple of who is in danger, the zone, and whether its value is rising.
    /// </summary>
    readonly Dictionary<object, (Stamp When, int Minutes)> lastWarnings = [];
    Stamp lastLookAtMines;

    /// <summary>The cities that the latest notice about drowning cities lists. The notice is found again by this text.</summary>
    string lastFloodedCitiesText = "";

    /// <summary>
    /// Gives all warnings that are due. The most urgent come last, because the player reads the latest notice first.
    /// </summary>
    void ShowWarnings(bool hasLostCities)
    {
        if (wasAway) ForgetWarnings();
        WarnAboutNativesInDanger();
        WarnAboutMinesRunningOut();
        WarnAboutFloodedMines();
        if (wasAway || hasLostCities) WarnAboutFloodedCities();
        wasAway = false;
        var lost = FindExtinct();
        WarnAboutDangers();
        AnnounceExtinction(lost);
    }

    /// <summary>
    /// Withdraws old warnings and allows new ones, so that a player who was away or skipped hours only reads what threatens now.
    /// The age of a warning isn't reliable here, because its clock stops while the machine sleeps.
    /// </summary>
    void ForgetWarnings()
    {
        ClearValueCaches(); // some were cached before the absence
        TakeBackAll(livesInDanger, plantsInDanger, speciesInDanger, nativesThreatened, minesEnding, outpostsThreatened);
        // A place whose warning is withdrawn unread may get a new one later.
        foreach (var city in cities.FindAll(static city => !city.isThreatened()))
        {
            if (TakeBack(cityThreatened, NameInSentence(), city.name)) city.warnedAboutDrowning = false;
            if (TakeBack(cityEvacuating, NameInSentence(), city.name)) city.warnedAboutEvacuation = false;
        }
        foreach (var village in natives.villages.FindAll(static village => !village.WillBeFlooded()))
            if (TakeBack(villageThreatened, NameInSentence(), village.name)) village.warnedAboutDrowning = false;
        lastWarnings.Clear();
    }

    /// <summary>Whether the player was told about something less than the given number of seconds ago.</summary>
    bool WasWarnedRecently(object what, int seconds) => lastWarnings.GetValueOrDefault(what).When.Age < seconds;

    void Remember(object what, int minutes = 0) => lastWarnings[what] = (Stamp.Now, minutes);

    /// <summary>
    /// Warns of values that people, plants or species won't survive. A warning is repeated after a pause, or sooner if the danger
    /// has come much closer, as it can at high speed.
    /// </summary>
    void WarnAboutDangers()
    {
        foreach (var dangers in DangersByNews().Where(IsNew).Reverse()) // the player reads the latest notice first
        {
            var (news, values) = Wording(dangers);
            TakeBackAll(news);
            Announce(news, values);
        }

        // Called for people before plants, because a warning about people also covers plants that die of the same value.
        bool IsNew(List<Danger> dangers)
        {
            if (dangers.TrueForAll(IsKnown)) return false;
            RememberWarnings(dangers);
            return true;
        }

        bool IsKnown(Danger danger) => lastWarnings.GetValueOrDefault((danger.Who, danger.Zone, danger.IsRising)) is var (when, minutes)
            && when.Age < PauseBetweenWarnings && (danger.Minutes > minutes / 4 || minutes <= LastCall);
    }

    /// <summary>Marks all current dangers as known, because the player has just read about them in an offer.</summary>
    public void MarkDangersAsKnown()
    {
        var known = lastWarnings.Where(static one => one.Value.When.Age < PauseBetweenWarnings).ToList();
        RememberWarnings(Dangers().Where(static danger => danger.Who != Endangered.Plants)); // offers don't mention plants
        // Dangers that were known before the offer keep their time, so that their warnings are repeated as usual.
        foreach (var (what, (when, _)) in known) lastWarnings[what] = lastWarnings[what] with { When = when };
    }

    void RememberWarnings(IEnumerable<Danger> dangers)
    {
        foreach (var danger in dangers.Reverse()) // in reverse, so that the soonest of several species is kept
            foreach (var who in (Endangered[])[danger.Who, Endangered.Plants]) // a warning about people covers plants, too
                Remember((who, danger.Zone, danger.IsRising), danger.Minutes);
    }

    /// <summary>Warns the player once for each place that the sea threatens.</summary>
    void WarnAboutFlood(QVCity city)
    {
        if (city.warnedAboutDrowning || !city.isThreatened() && !city.WillBeFlooded()) return;
        Announce(cityThreatened, NameInSentence(), city.name);
        city.warnedAboutDrowning = true;
    }

    /// <inheritdoc cref="WarnAboutFlood(QVCity)"/>
    void WarnAboutFlood(QVVillage village)
    {
        if (village.warnedAboutDrowning || !village.WillBeFlooded()) return;
        Announce(villageThreatened, NameInSentence(), village.name);
        village.warnedAboutDrowning = true;
    }

    /// <summary>
    /// Lists all cities that will drown within a day in one notice, for a player who was away or has just lost a city.
    /// </summary>
    void WarnAboutFloodedCities()
    {
        TakeBack(citiesThreatened, lastFloodedCitiesText);
        lastFloodedCitiesText = FloodedCitiesText();
        if (lastFloodedCitiesText == "") return;
        foreach (var city in FloodDangers.Select(static danger => danger.City!))
        {
            city.warnedAboutDrowning = true;
            TakeBack(cityThreatened, NameInSentence(), city.name);
        }
        Announce(citiesThreatened, lastFloodedCitiesText);
    }

    /// <summary>Returns the names of the cities that the sea will reach within a day, with the time left for each.</summary>
    internal string FloodedCitiesText() => FirstFew([.. FloodDangers.Select(static danger => $"{danger.City!.name} ({danger.Left})")]);

    IEnumerable<Danger> FloodDangers => GetForecast().LostCities.Where(static danger => danger.Zone == QVFacilityZone.Water);

    /// <summary>
    /// Warns the player if villages without a dome won't survive the next day, and says which values are to blame.
    /// </summary>
    internal void WarnAboutNativesInDanger()
    {
        if (WasWarnedRecently(nativesThreatened, PauseBetweenWarnings) || !natives.villages.Exists(static village => !village.hasDome)) return;
        if (natives.Unbearable(Day) is not [_, ..] needs) return;
        Remember(nativesThreatened);
        Announce(nativesThreatened, NameInSentence(), Unbearable(FormatList(needs)));
    }

    /// <summary>
    /// Warns of outposts with mines that the sea will reach within a day, at most every twelve hours for each outpost.
    /// </summary>
    void WarnAboutFloodedMines()
    {
        var ahead = GetForecast();
        var reached = outposts.FindAll(outpost => !WasWarnedRecently(outpost, HalfDay) && outpost.LowestMine < ahead.HighestSea());
        if (reached.Count == 0) return;
        foreach (var outpost in reached) Remember(outpost);
        var names = reached.OrderBy(static outpost => outpost.LowestMine)
            .Select(outpost => $"{outpost.name} ({RKConstants.Duration(60 * ahead.MinutesUntilSeaReaches(outpost.LowestMine))})");
        Announce(outpostsThreatened, NameInSentence(), string.Join(QVLocalization.ListSeparator, names));
    }

    /// <summary>
    /// Warns the player if mines will run out within a day and the income will become a loss, at most every twelve hours.
    /// </summary>
    void WarnAboutMinesRunningOut()
    {
        const int Minute = 60;
        if (lastLookAtMines.Age < Minute || WasWarnedRecently(minesEnding, HalfDay) || !HasCompletedTutorial) return;
        lastLookAtMines = Stamp.Now;
        var (mines, left) = (MinesRunningOut(), ForecastGrowth(Effect.Money));
        if (mines.Count == 0 || moneyGrowthStatus() < 0 || Numbers.Round(left * QVCurrencyModifier) >= 0) return;
        Remember(minesEnding);
        Announce(minesEnding, NameInSentence(), Numbers.Format(mines.Count), QVFormatCurrency(-left));
    }

    /// <summary>
    /// Returns all warnings about people, plants and species, in the same words as the notices. Empty if there are none.
    /// </summary>
    internal string DangerText() => string.Join("\n\n", DangersByNews().Select(DangerText));

    internal string DangerText(List<Danger> dangers) => Wording(dangers) is var (news, values) ? QVLocalization.stringForKey(news.Text, values) : "";

    /// <summary>
    /// Returns a short list of what threatens people or, if they are safe, plants or species. Empty if there is nothing.
    /// </summary>
    internal string DangerList() => DangersByNews().FirstOrDefault() is { } dangers
        ? QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey(livesInDanger.Title), FormatList(dangers)) : "";

    /// <summary>Returns the dangers to people, plants and species, in this order, as one list for each notice.</summary>
    IEnumerable<List<Danger>> DangersByNews() => Dangers().Where(static danger => danger.Who >= Endangered.People)
        .GroupBy(static danger => danger.Who).OrderBy(static dangers => dangers.Key).Select(static dangers => dangers.ToList());

    (News News, string[] Values) Wording(List<Danger> dangers) => dangers[0].Who switch
    {
        Endangered.People => (livesInDanger, [NameInSentence(), QVFormatPopulation(GetForecast().CountHomeless(dangers[0].Minutes)), Unbearable(FormatList(dangers))]),
        Endangered.Plants => (plantsInDanger, [NameInSentence(), Unbearable(FormatList(dangers))]),
        _ => (speciesInDanger, [NameInSentence(), FormatList(dangers)]),
    };

    /// <summary>Returns the first few dangers as text, with the time left for each.</summary>
    static string FormatList(List<Danger> dangers) => FirstFew(dangers.ConvertAll(static danger => danger.Species is { name: var name }
        ? $"{name} ({Change(danger)}{QVLocalization.ListSeparator}{danger.Left})"
        : $"{Change(danger)} ({danger.Left})"));

    internal static string Change(Danger danger) => $"{ZoneNameInSentence(danger.Zone)} {danger.Arrow}";

    /// <summary>Returns the first few names as text, followed by the number of those left out.</summary>
    internal static string FirstFew(List<string> names)
    {
        const int Few = 5;
        return string.Join(QVLocalization.ListSeparator, names.Count <= Few ? names : [.. names.Take(Few - 1), $"+{Numbers.Format(names.Count - Few + 1)}"]);
    }

    /// <summary>Returns the last paragraph of a warning, which lists the values that can't be survived.</summary>
    static string Unbearable(string figures) => "\n\n" + QVLocalization.stringForKey("What they can't bear: %@", figures);
}
