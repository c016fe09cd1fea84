using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Warns the player of dangers within the next 24 hours, without repeating the same warning too often.
public sealed partial class QVGame
{
    /// <summary>
    /// The minimum time between two warnings of the same danger, in seconds. Otherwise, a value close to its limit could cause a
    /// warning every few seconds.
    /// </summary>
    const int PauseBetweenWarnings = 3600;

    /// <summary>The minimum time between two warnings about mines, in seconds.</summary>
    const int PauseBetweenMineWarnings = 12 * 3600;

    /// <summary>
    /// If a warning came with no more than this many minutes left, it isn't repeated when the danger gets closer.
    /// </summary>
    const int MinutesLeftAtLastWarning = 30;

    /// <summary>The latest warning of each danger to people, plants, and species.</summary>
    readonly Dictionary<DangerKey, DangerWarning> lastDangerWarnings = [];

    /// <summary>
    /// When the player last received each other warning, by <see cref="News"/> or, for floods, by city, village, or outpost.
    /// Evacuations have keys of their own, so that a warning about the sea doesn't delay them.
    /// </summary>
    Dictionary<object, Stamp> lastWarnings = [];

    /// <summary>When the game last checked whether mines are running out.</summary>
    Stamp lastCheckOfMines;

    /// <summary>The list of cities in the latest notice about floods, which is needed to withdraw that notice.</summary>
    string lastFloodedCitiesText = "";

    /// <summary>Identifies a danger. Dangers with the same key count as the same danger.</summary>
    readonly record struct DangerKey(DangerTarget Target, QVFacilityZone Zone, bool IsRising);

    /// <param name="MinutesLeft">The time that was left when the player was warned.</param>
    readonly record struct DangerWarning(Stamp Time, int MinutesLeft);

    /// <summary>
    /// Shows all warnings that are due. The most urgent ones come last, because the player sees the latest notice first.
    /// </summary>
    void ShowWarnings(bool hasLostCities)
    {
        if (mustRepeatWarnings)
            WithdrawWarnings();
        WarnAboutNativesInDanger();
        WarnAboutMinesRunningOut();
        WarnAboutFloodedMines();

        // Find extinct species first, because the warnings leave them out. Announce the extinctions last.
        var newlyExtinct = UpdateExtinctions();
        if (newlyExtinct.Count > 0)
        {
            ForgetForecast(); // it counts these species among those in danger
            WithdrawSpeciesWarning();
        }

        var newDangers = TakeNewDangers();
        AnnounceDangers(newDangers, DangerTarget.Species);
        AnnounceDangers(newDangers, DangerTarget.Flora);
        if (mustRepeatWarnings || hasLostCities)
            WarnAboutFloodedCities();
        AnnounceDangers(newDangers, DangerTarget.People);
        if (newlyExtinct.Count > 0)
            AnnounceExtinctions(newlyExtinct);
        mustRepeatWarnings = false;
    }

    /// <summary>
    /// Withdraws all unread warnings and forgets when the player was last warned, so that warnings that still apply are repeated.
    /// The age of a warning can't be relied on, because the clock that measures it stops while the machine is asleep.
    /// </summary>
    void WithdrawWarnings()
    {
        ClearValueCaches(); // some values were cached before the absence
        lastDangerWarnings.Clear();
        lastWarnings.Clear();
        WithdrawAll(
            News.PeopleInDanger, News.PlantsInDanger, News.SpeciesInDanger,
            News.NativesThreatened, News.MinesRunningOut, News.OutpostsThreatened);

        // Also withdraw warnings about places that are now safe.
        foreach (var city in cities.FindAll(static city => !city.isThreatened()))
        {
            var wasThreatUnread = Withdraw(News.CityThreatened, WorldNameInSentence(), city.name);
            if (wasThreatUnread)
                city.warnedAboutDrowning = false;
            Withdraw(News.CityEvacuating, WorldNameInSentence(), city.name);
            ForgetFlood(city);
        }
        foreach (var village in natives.villages.FindAll(static village => !village.WillBeFlooded()))
        {
            Withdraw(News.VillageThreatened, WorldNameInSentence(), village.name);
            village.warnedAboutDrowning = false;
        }
    }

    /// <summary>Returns whether the player was last warned about a subject less than the given number of seconds ago.</summary>
    /// <param name="subject">A key of <see cref="lastWarnings"/>.</param>
    bool WasWarnedRecently(object subject, int seconds) => lastWarnings.GetValueOrDefault(subject).Age < seconds;

    void RememberWarning(object subject) => lastWarnings[subject] = Stamp.Now;

    /// <summary>
    /// Returns the dangers to people, plants, and species that the player has to be warned of, and marks them as known. If one
    /// danger to a target is new, all dangers to that target are included.
    /// </summary>
    List<Danger> TakeNewDangers()
    {
        // The dangers to people come first, because a warning about people also covers plants that will die from the same cause.
        var newDangers = new List<Danger>();
        foreach (var dangers in GroupByTarget(GetDangers()))
        {
            if (dangers.TrueForAll(IsKnown)) continue;

            RememberDangerWarnings(dangers);
            newDangers.AddRange(dangers);
        }
        return newDangers;
    }

    /// <summary>Shows a single notice about all dangers to a target, if there are any.</summary>
    void AnnounceDangers(List<Danger> newDangers, DangerTarget target)
    {
        var dangers = newDangers.FindAll(danger => danger.Target == target);
        if (dangers.Count == 0) return;

        var (news, values) = GetNews(dangers);
        WithdrawAll(news);
        Announce(news, values);
    }

    /// <summary>Groups the dangers to people, plants, and species by target, in this order.</summary>
    static IEnumerable<List<Danger>> GroupByTarget(IEnumerable<Danger> dangers) => dangers
        .Where(static danger => danger.Target is DangerTarget.People or DangerTarget.Flora or DangerTarget.Species)
        .GroupBy(static danger => danger.Target)
        .OrderBy(static dangersToTarget => dangersToTarget.Key)
        .Select(static dangersToTarget => dangersToTarget.ToList());

    /// <summary>
    /// Returns whether the player was warned of a danger within the last hour. A danger that has come much closer since then
    /// counts as new, which can happen at high game speed.
    /// </summary>
    bool IsKnown(Danger danger)
    {
        var lastWarning = lastDangerWarnings.GetValueOrDefault(new(danger.Target, danger.Zone, danger.IsRising));
        if (lastWarning.Time.Age >= PauseBetweenWarnings) return false;
        if (lastWarning.MinutesLeft <= MinutesLeftAtLastWarning) return true;

        var isMuchCloser = danger.MinutesLeft <= lastWarning.MinutesLeft / 4;
        return !isMuchCloser;
    }

    /// <summary>Marks all current dangers as known, because the player has just read about them in an offer.</summary>
    public void MarkDangersAsKnown()
    {
        var earlierWarnings = lastDangerWarnings.Where(static entry => entry.Value.Time.Age < PauseBetweenWarnings).ToList();

        var dangersInOffer = GetDangers().Where(static danger => danger.Target != DangerTarget.Flora);
        RememberDangerWarnings(dangersInOffer);

        // If the player already knew of a danger, keep the time of that warning, so that the offer doesn't delay the next one.
        foreach (var (key, earlierWarning) in earlierWarnings)
            lastDangerWarnings[key] = lastDangerWarnings[key] with { Time = earlierWarning.Time };
    }

    /// <param name="dangers">The dangers, soonest first.</param>
    void RememberDangerWarnings(IEnumerable<Danger> dangers)
    {
        // Go backward, so that the soonest danger overwrites the others if several species share a key.
        foreach (var danger in dangers.Reverse())
        {
            var warning = new DangerWarning(Stamp.Now, danger.MinutesLeft);
            lastDangerWarnings[new(danger.Target, danger.Zone, danger.IsRising)] = warning;
            // A warning about people or species also covers plants that will die from the same cause.
            lastDangerWarnings[new(DangerTarget.Flora, danger.Zone, danger.IsRising)] = warning;
        }
    }

    /// <summary>Forgets the latest warnings about a target, so that they can be repeated immediately.</summary>
    void ForgetDangerWarnings(DangerTarget target)
    {
        foreach (var key in lastDangerWarnings.Keys.Where(key => key.Target == target))
            lastDangerWarnings.Remove(key);
    }

    /// <summary>Warns the player of cities and villages that the sea will flood within 24 hours.</summary>
    void WarnAboutFloods()
    {
        WarnAboutThreatenedCities();
        WarnAboutThreatenedVillages();
    }

    void WarnAboutThreatenedCities()
    {
        if (mustRepeatWarnings) return; // the same step lists all cities that will drown

        var newlyThreatened = new List<QVCity>();
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            var willBeFlooded = city.WillBeFlooded();
            if (willBeFlooded && MustWarnAboutFlood(city))
                newlyThreatened.Add(city);
            else if (!willBeFlooded && !city.isThreatened())
                ForgetFlood(city);
        }

        // A single notice is easier to read. It leaves out cities that the sea will only cover for a moment.
        if (newlyThreatened.Count > 1)
            WarnAboutFloodedCities();
        foreach (var city in newlyThreatened.Where(static city => !city.IsFloodKnown))
            WarnAboutFlood(city);
    }

    void WarnAboutThreatenedVillages()
    {
        foreach (var village in natives.villages)
        {
            if (!village.WillBeFlooded())
            {
                village.warnedAboutDrowning = false;
            }
            else if (!village.warnedAboutDrowning && !WasWarnedRecently(village, PauseBetweenWarnings))
            {
                Announce(News.VillageThreatened, WorldNameInSentence(), village.name);
                village.warnedAboutDrowning = true;
                RememberWarning(village);
            }
        }
    }

    /// <summary>
    /// Returns whether the player has to be warned that the sea will flood a city. If the city was safe since the last warning,
    /// the next one waits until that is an hour old. Otherwise, warnings would pile up while the sea only just reaches the city
    /// in the forecast.
    /// </summary>
    bool MustWarnAboutFlood(QVCity city) =>
        !city.IsFloodKnown && !city.isEvacuating() && !WasWarnedRecently(city, PauseBetweenWarnings);

    /// <summary>
    /// Returns whether the player has to be told that people leave a city. Like other warnings, this happens at most once an
    /// hour.
    /// </summary>
    bool MustWarnAboutEvacuation(QVCity city) =>
        !city.warnedAboutEvacuation && !WasWarnedRecently((News.CityEvacuating, city), PauseBetweenWarnings);

    /// <summary>Makes sure that the player is warned again if a city that is safe now is in danger later.</summary>
    static void ForgetFlood(QVCity city)
    {
        city.IsFloodKnown = false;
        city.warnedAboutEvacuation = false;
    }

    /// <summary>Warns the player that the sea threatens a city. Callers make sure that this isn't repeated too soon.</summary>
    void WarnAboutFlood(QVCity city)
    {
        Announce(News.CityThreatened, WorldNameInSentence(), city.name);
        RememberFloodWarning(city);
    }

    void RememberFloodWarning(QVCity city)
    {
        city.warnedAboutDrowning = true;
        city.IsFloodKnown = true;
        RememberWarning(city);
    }

    void WarnAboutEvacuation(QVCity city)
    {
        Announce(News.CityEvacuating, WorldNameInSentence(), city.name);
        city.warnedAboutEvacuation = true;
        RememberWarning((News.CityEvacuating, city));
    }

    /// <summary>Shows a single notice about all cities that the sea will flood within 24 hours.</summary>
    void WarnAboutFloodedCities()
    {
        var forecast = GetForecast();
        Withdraw(News.CitiesThreatened, lastFloodedCitiesText);
        lastFloodedCitiesText = FormatFloodedCities(forecast);
        if (lastFloodedCitiesText == "") return;

        // This notice replaces the warnings about individual cities.
        foreach (var city in forecast.FloodedCities.Select(static danger => danger.City!))
        {
            RememberFloodWarning(city);
            Withdraw(News.CityThreatened, WorldNameInSentence(), city.name);
        }
        Announce(News.CitiesThreatened, lastFloodedCitiesText);
    }

    /// <summary>Warns the player if villages without a dome won't survive the next 24 hours, and lists the reasons.</summary>
    internal void WarnAboutNativesInDanger()
    {
        if (WasWarnedRecently(News.NativesThreatened, PauseBetweenWarnings)) return;
        if (DescribeThreatToNatives() is not { } causes) return;

        RememberWarning(News.NativesThreatened);
        WithdrawAll(News.NativesThreatened);
        Announce(News.NativesThreatened, WorldNameInSentence(), causes);
    }

    /// <summary>
    /// Returns the reasons why villages without a dome won't survive the next 24 hours, or null if they will or there are none.
    /// </summary>
    string? DescribeThreatToNatives()
    {
        if (!natives.villages.Exists(static village => !village.hasDome)) return null;

        var deadlyZones = natives.FindDeadlyZones(MinutesPerDay);
        return deadlyZones.Length > 0 ? FormatCauses(FormatZones(deadlyZones)) : null;
    }

    /// <summary>Warns the player if the sea will flood mines within 24 hours, and lists their outposts.</summary>
    void WarnAboutFloodedMines()
    {
        var floods = GetForecast().FindFloods(DangerTarget.Mines, outposts, static outpost => outpost.LowestMineHeight);
        floods.RemoveAll(danger => WasWarnedRecently(danger.Place!, PauseBetweenMineWarnings));
        if (floods.Count == 0) return;

        foreach (var danger in floods)
            RememberWarning(danger.Place!);
        Announce(News.OutpostsThreatened, WorldNameInSentence(), FormatDangers(floods));
    }

    List<Danger> FindFloodedVillages() =>
        GetForecast().FindFloods(DangerTarget.Villages, natives.villages, static village => village.heightAboveNadir());

    /// <summary>Warns the player if mines will run out within 24 hours and the income will turn into a loss.</summary>
    void WarnAboutMinesRunningOut()
    {
        const int SecondsBetweenChecks = 60;
        if (!HasCompletedTutorial || lastCheckOfMines.Age < SecondsBetweenChecks) return;
        if (WasWarnedRecently(News.MinesRunningOut, PauseBetweenMineWarnings)) return;

        lastCheckOfMines = Stamp.Now;
        var mines = FindMinesRunningOut();
        var futureIncome = ForecastGrowth(Effect.Money);
        var willMakeLoss = Numbers.Round(futureIncome * QVCurrencyModifier) < 0;
        var isMakingLoss = moneyGrowthStatus() < 0;
        if (mines.Count == 0 || isMakingLoss || !willMakeLoss) return;

        RememberWarning(News.MinesRunningOut);
        Announce(News.MinesRunningOut, WorldNameInSentence(), Numbers.Format(mines.Count), QVFormatCurrency(-futureIncome));
    }
}
