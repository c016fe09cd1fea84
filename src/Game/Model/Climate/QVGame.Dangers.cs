using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What will end lives within a day if nobody does anything: the player hears of it the evening before.
public sealed partial class QVGame
{
    /// <summary>In seconds. What wavers about a limit is no news each time.</summary>
    internal const int PauseBetweenWarnings = 3600;

    readonly Dictionary<(Endangered, QVFacilityZone, bool), (Stamp Told, int Minutes)> warnings = [];
    Stamp lastLookAtMines, lastWarningOfMines, lookedAhead;
    Dictionary<QVOrganism, Danger>? dying;

    /// <summary>As the player was told of them together.</summary>
    string drowning = "";

    internal enum Endangered
    {
        Cities,
        Mines,
        People,
        Plants,
        Species,
    }

    /// <param name="Who">Sea or lava comes to cities and mines; people who live outside, or else plants, can't bear the figure.</param>
    /// <param name="IsRising">There will be too much of it.</param>
    /// <param name="Minutes">From now.</param>
    /// <param name="Species">Where they are designed, each is asked.</param>
    /// <param name="City">The first of them.</param>
    internal readonly record struct Danger(Endangered Who, QVFacilityZone Zone, bool IsRising, int Minutes, QVOrganism? Species = null, QVCity? City = null)
    {
        public char Arrow => IsRising ? '↑' : '↓';
        public string Left => RKConstants.Duration(Minutes * 60);
    }

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>The soonest first. What comes back within the day counts, too.</summary>
    internal IReadOnlyList<Danger> Dangers() => Ahead().Dangers;

    List<Danger> FindDangers(Outlook ahead)
    {
        if (IsLost) return [];
        var (dangers, lowestMine) = (new List<Danger>(), LowestMine);
        var hungry = Math.Min(Day, orbit.FarmsAhead ?? Day); // farms in orbit do instead of water and plants
        dangers.AddRange(ahead.LostCities.DistinctBy(static danger => danger.Zone));
        Find(Endangered.Mines, QVFacilityZone.Water, minutes => lowestMine < ahead.SeaAround(minutes));
        if (canSupportFauna())
        {
            FindOutside(Endangered.People);
            if (!orbit.hasBuiltSkyFarm) Find(Endangered.People, QVFacilityZone.Biomass, minutes => IsHunger(ahead.Food(minutes)), hungry);
        }
        if (isUsingBiospheres) FindSpecies();
        else if (canSupportFlora() && !dangers.Exists(static danger => danger.Who == Endangered.People)) FindOutside(Endangered.Plants);
        return [.. dangers.OrderBy(static danger => danger.Minutes)];

        void FindOutside(Endangered who)
        {
            for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            {
                var (figure, need) = (zone, Need(zone, ofAnimals: who == Endangered.People));
                Find(who, zone, minutes => !need.Has(ahead.In(minutes, figure)), (who, zone) == (Endangered.People, QVFacilityZone.Water) ? hungry : Day);
            }
        }

        // Each is named with what it can't bear, or else with what it lives on.
        void FindSpecies()
        {
            foreach (var (species, end) in ahead.LostSpecies)
            {
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && species.CanBear(zone, ahead.In(end, zone))) zone++;
                var minutes = end;
                for (var earlier = Outlook.Part / 2 + 1; earlier > 0 && zone < QVFacilityZone.Biomass; earlier /= 2)
                    if (minutes - earlier > end - Outlook.Part && !species.CanBear(zone, ahead.In(minutes - earlier, zone))) minutes -= earlier;
                dangers.Add(new(Endangered.Species, zone, zone < QVFacilityZone.Biomass && ahead.In(minutes, zone) > valueForZone(zone), minutes, species));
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

    /// <summary>
    /// What else kills people first, or plants, if the player is away for up to three days; also where people could live outside for a
    /// while only. Nobody goes hungry in an absence of more than a day.
    /// </summary>
    /// <returns>With an hour to spare.</returns>
    internal Danger? DangerOfDays()
    {
        const int Hour = 60, Days = 3 * Day;
        if (IsLost || cities.Count == 0) return null;
        var (ahead, lowest, liveOutside) = (Ahead(), cities.Min(static city => city.heightAboveNadir()), canSupportFauna());
        var areHomeless = liveOutside ? ahead.Homeless(Day) >= 1 : cities.Exists(static city => city.IsFull) && HasFoodOutside;
        var (haveGrown, canGrow) = (!isUsingBiospheres && canSupportFlora() && !ahead.Dangers.Exists(static danger => danger.Who == Endangered.Plants), true);
        for (var left = 0; left < Days; left += Hour)
        {
            var then = left + Hour;
            if (then > Day && ahead.LostCities.Count == 0 && Math.Max(ahead.SeaAround(then), ahead.Lava(then)) > lowest)
                return new(Endangered.Cities, ahead.Lava(then) > lowest ? QVFacilityZone.Heat : QVFacilityZone.Water, IsRising: true, left);
            if (areHomeless && Ends(Endangered.People, ref liveOutside) is { } death) return death;
            if (haveGrown && Ends(Endangered.Plants, ref canGrow) is { } withering) return withering;

            Danger? Ends(Endangered who, ref bool areAlive)
            {
                var (wereAlive, ofAnimals) = (areAlive, who == Endangered.People);
                areAlive = AreMet(ofAnimals, ahead, then);
                if (!wereAlive || areAlive) return null;
                var zone = QVFacilityZone.Heat;
                while (Need(zone, ofAnimals, then).Has(ahead.In(then, zone))) zone++;
                return new(who, zone, ahead.In(then, zone) > ahead.In(left, zone), left);
            }
        }
        return null;
    }

    /// <summary>Who will die out within a day, looked up once for all that is shown at once.</summary>
    internal Danger? DangerTo(QVOrganism species)
    {
        if (dying == null || lookedAhead.Age > 2)
            (dying, lookedAhead) = (Dangers().Where(static danger => danger.Species != null).ToDictionary(static danger => danger.Species!), Stamp.Now);
        return dying.TryGetValue(species, out var danger) ? danger : null;
    }

    /// <summary>People have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool IsHunger(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);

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
