using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Finds everything that the player has to be warned of. DangerWarning decides when to show a notice about it.
public sealed partial class QVGame
{
    readonly Dictionary<DangerTarget, DangerWarning> warnings =
        Enum.GetValues<DangerTarget>().ToDictionary(static target => target, static _ => new DangerWarning());

    /// <summary>Shows all warnings that are due, and updates or closes those that the player hasn't read yet.</summary>
    void ShowWarnings()
    {
        ExplainCloseSea();
        var dangers = FindDangersForWarnings().ToLookup(static danger => danger.Target);
        foreach (var target in Enum.GetValues<DangerTarget>())
            warnings[target].Update(this, [.. dangers[target]]);
    }

    /// <summary>Makes the next step show all warnings that apply, even if the player has already seen them.</summary>
    void RepeatWarnings()
    {
        foreach (var warning in warnings.Values)
            warning.ForgetAll(this);
    }

    /// <summary>
    /// Prevents warnings of the current dangers to people and species, which the player has just read about in an offer. The
    /// offer doesn't say how much time is left, so the player is still warned if a danger is urgent.
    /// </summary>
    public void MarkDangersAsKnown()
    {
        var dangersInOffer = GetDangers().Where(static danger => danger.MinutesLeft > DangerWarning.UrgentMinutes).ToList();
        foreach (var target in (DangerTarget[])[DangerTarget.People, DangerTarget.Species])
            warnings[target].MarkAsKnown(dangersInOffer.FindAll(danger => danger.Target == target));
    }

    /// <summary>Returns everything that the player has to be warned of, soonest first for each target.</summary>
    IEnumerable<Danger> FindDangersForWarnings()
    {
        var forecast = GetForecastAtCurrentSpeed();
        return
        [
            .. FindDangersToLife(forecast),
            .. forecast.FindFloods(DangerTarget.Cities, cities, static city => city.heightAboveNadir()),
            .. FindFloodedVillages(forecast),
            .. FindPlacesNearLava(forecast),
            .. forecast.FindFloods(DangerTarget.Mines, outposts, static outpost => outpost.LowestMineHeight),
            .. FindEvacuations(),
            .. FindDangersToNatives(forecast),
            .. FindDangersToIncome(),
        ];
    }

    /// <summary>
    /// Returns the dangers to people, plants, and species. Leaves out plants that will die from the same cause as people, because
    /// the warning about people covers them.
    /// </summary>
    static IEnumerable<Danger> FindDangersToLife(WorldForecast forecast)
    {
        var dangersToPeople = forecast.Dangers.Where(static danger => danger.Target == DangerTarget.People);
        var causesForPeople = dangersToPeople.Select(static danger => danger.Cause).ToList();
        return forecast.Dangers
            .Where(static danger => danger.Target is DangerTarget.People or DangerTarget.Flora or DangerTarget.Species)
            .Where(danger => danger.Target != DangerTarget.Flora || !causesForPeople.Contains(danger.Cause));
    }

    internal List<Danger> FindFloodedVillages(WorldForecast forecast) =>
        forecast.FindFloods(DangerTarget.Villages, natives.villages, static village => village.heightAboveNadir());

    /// <summary>Returns the cities, outposts, and villages that lava will reach within 24 hours, soonest first.</summary>
    internal List<Danger> FindPlacesNearLava(WorldForecast forecast)
    {
        if (FindMinuteOfLava(elevation: 0) == null) return []; // there will be no lava

        var dangers = new List<Danger>();
        foreach (var place in allSites().Concat(natives.villages))
        {
            if (FindMinuteOfLava(place.elevation) is { } minutesLeft)
                dangers.Add(new(DangerTarget.PlacesNearLava, QVFacilityZone.Heat, IsRising: true, minutesLeft, Place: place));
        }
        return [.. dangers.OrderBy(static danger => danger.MinutesLeft)];

        int? FindMinuteOfLava(double elevation) =>
            forecast.FindFirstMinute(minute => lavaRatio(forecast.GetValue(minute, QVFacilityZone.Heat)) > elevation);
    }

    /// <summary>Returns the cities that people are leaving because the sea has come close.</summary>
    IEnumerable<Danger> FindEvacuations() => cities
        .Where(static city => city.IsBeingEvacuated)
        .Select(static city =>
            new Danger(DangerTarget.EvacuatedCities, QVFacilityZone.Water, IsRising: true, MinutesLeft: 0, Place: city));

    /// <summary>Returns the climate values that won't let villages without a dome survive the next 24 hours.</summary>
    List<Danger> FindDangersToNatives(WorldForecast forecast)
    {
        var areVillagesExposed = natives.villages.Exists(static village => !village.hasDome);
        return areVillagesExposed ? natives.FindDangers(forecast, MinutesPerDay) : [];
    }

    /// <summary>Returns a danger if mines will run out within 24 hours and the income will turn into a loss.</summary>
    IEnumerable<Danger> FindDangersToIncome()
    {
        var isMakingLoss = moneyGrowthStatus() < 0;
        if (!HasCompletedTutorial || isMakingLoss || FindMinesRunningOut().Count == 0) return [];

        var willMakeLoss = Numbers.Round(ForecastGrowth(Effect.Money) * QVCurrencyModifier) < 0;
        return willMakeLoss ? [new(DangerTarget.Income, Zone: default, IsRising: false, MinutesPerDay)] : [];
    }

    /// <summary>Shows a single notice about dangers to the same target.</summary>
    Notice? AnnounceDangers(List<Danger> dangers)
    {
        var (news, _) = GetNews(dangers);
        return AnnounceText(news with { Urgency = (int)dangers[0].Target }, GetText(dangers));
    }

    /// <summary>Makes an open notice, and its entry in the log, say what is in danger now.</summary>
    void UpdateWarning(Notice notice, List<Danger> dangers)
    {
        var text = GetText(dangers);
        if (text == notice.Text) return;

        RemoveFromLog(notice.Text);
        notificationHistory.Add(CreateEntry(notice.Title, text, notice.Icon));
        notice.ChangeText(text);
    }

    /// <summary>
    /// Tells the player what a rising sea does to cities when it comes close to one that they haven't been warned of. This
    /// happens only once for each city, because the sea may take days or never get there.
    /// </summary>
    void ExplainCloseSea()
    {
        foreach (var city in cities)
        {
            if (city.warnedAboutDrowning || !IsSeaOnlyClose(city)) continue;

            var notice = Announce(News.CityThreatened, WorldNameInSentence(), city.name)!;
            notice.IsStillRelevant = () => cities.Contains(city) && IsSeaOnlyClose(city);
            city.warnedAboutDrowning = true;
        }

        // If the city is in danger, another warning says more.
        static bool IsSeaOnlyClose(QVCity city) => city.isThreatened() && !city.IsBeingEvacuated && !city.WillBeFlooded();
    }
}
