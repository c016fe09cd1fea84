using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Creates the texts that describe dangers in warnings and on screens.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns the texts of all warnings about people, plants, and species, or an empty string if there are none.
    /// </summary>
    /// <param name="dangers">The dangers, soonest first.</param>
    internal string DescribeDangers(IEnumerable<Danger> dangers) => string.Join("\n\n", GroupByTarget(dangers).Select(GetText));

    /// <summary>Returns the text of the warning about the given dangers.</summary>
    /// <inheritdoc cref="GetNews"/>
    internal string GetText(List<Danger> dangers)
    {
        var (news, values) = GetNews(dangers);
        var text = QVLocalization.stringForKey(news.Text, values);
        return ExplainFlood(dangers) is { } explanation ? $"{explanation}\n\n{text}" : text;
    }

    /// <summary>
    /// Explains what a rising sea does to a place, if it is the only one in danger and the player hasn't been warned of it yet.
    /// Otherwise returns null. If people are already leaving, another warning explains that.
    /// </summary>
    string? ExplainFlood(List<Danger> dangers) => dangers switch
    {
        [{ Target: DangerTarget.Cities, City: { warnedAboutDrowning: false, IsBeingEvacuated: false } city }] =>
            QVLocalization.stringForKey(News.CityThreatened.Text, WorldNameInSentence(), city.name),
        [{ Target: DangerTarget.Villages, Place: QVVillage { warnedAboutDrowning: false } village }] =>
            QVLocalization.stringForKey("Village is threatened", WorldNameInSentence(), village.name),
        _ => null,
    };

    /// <summary>Groups the dangers to people, plants, and species by target, in this order.</summary>
    static IEnumerable<List<Danger>> GroupByTarget(IEnumerable<Danger> dangers) => dangers
        .Where(static danger => danger.Target is DangerTarget.People or DangerTarget.Flora or DangerTarget.Species)
        .GroupBy(static danger => danger.Target)
        .OrderByDescending(static dangersToTarget => dangersToTarget.Key)
        .Select(static dangersToTarget => dangersToTarget.ToList());

    /// <summary>
    /// Summarizes the dangers to people, or else to cities, plants, or species. Returns an empty string if there are no dangers.
    /// </summary>
    internal string SummarizeDangers()
    {
        var dangers = GroupByTarget(GetDangers()).FirstOrDefault();
        var arePeopleInDanger = dangers?[0].Target == DangerTarget.People;
        if (!arePeopleInDanger)
        {
            var floodedCities = FormatFloodedCities(GetForecast());
            if (floodedCities != "") return QVLocalization.stringForKey(News.CitiesThreatened.Text, floodedCities);
        }
        if (dangers == null) return "";

        var title = QVLocalization.stringForKey(News.PeopleInDanger.Title);
        return QVLocalization.stringForKey("%@: %@", title, FormatDangers(dangers));
    }

    /// <summary>Returns the news that warns the player of the given dangers, and the values to insert into its text.</summary>
    /// <param name="dangers">The dangers, soonest first. All of them must have the same target.</param>
    (News News, string[] Values) GetNews(List<Danger> dangers)
    {
        var world = WorldNameInSentence();
        var text = FormatDangers(dangers);
        return dangers[0].Target switch
        {
            DangerTarget.People => (News.PeopleInDanger, [world, QVFormatPopulation(dangers[0].Deaths), FormatCauses(text)]),
            DangerTarget.Flora => (News.PlantsInDanger, [world, FormatCauses(text)]),
            DangerTarget.Species => (News.SpeciesInDanger, [world, text]),
            DangerTarget.Natives => (News.NativesThreatened, [world, FormatCauses(text)]),

            DangerTarget.Cities => (News.CitiesThreatened, [text]),
            DangerTarget.Villages => (News.VillagesThreatened, [text]),
            DangerTarget.EvacuatedCities when dangers is [{ Place: { } city }] => (News.CityEvacuating, [world, city.name]),
            DangerTarget.EvacuatedCities => (News.CitiesEvacuating, [world, FormatFirstFew(dangers.ConvertAll(GetPlaceName))]),
            DangerTarget.PlacesNearLava => (News.LavaRising, [text]),
            DangerTarget.Mines => (News.OutpostsThreatened, [world, text]),
            DangerTarget.Income => (News.MinesRunningOut,
                [world, Numbers.Format(FindMinesRunningOut().Count), QVFormatCurrency(-ForecastGrowth(Effect.Money))]),
            _ => throw new ArgumentOutOfRangeException(nameof(dangers), dangers[0].Target, null),
        };

        static string GetPlaceName(Danger danger) => danger.Place!.name;
    }

    /// <summary>
    /// Returns the cities that the sea will flood within 24 hours, each with the time left, or an empty string if there are none.
    /// </summary>
    internal static string FormatFloodedCities(WorldForecast forecast) => FormatDangers([.. forecast.FloodedCities]);

    /// <summary>
    /// Returns the outposts that the sea will reach within 24 hours, soonest first and each with the time left, or an empty
    /// string if there are none. This includes outposts that will only lose mines.
    /// </summary>
    internal string FormatFloodedOutposts(WorldForecast forecast) => FormatDangers(forecast.FindFloods(
        DangerTarget.Mines, outposts, static outpost => Math.Min(outpost.heightAboveNadir(), outpost.LowestMineHeight)));

    /// <summary>Lists the first few dangers, with the time left for each.</summary>
    static string FormatDangers(List<Danger> dangers) => FormatFirstFew(dangers.ConvertAll(FormatDanger));

    /// <summary>Formats a danger as text, such as "temperature ↑ (2h)", "moss (temperature ↑, 2h)", or "Osaka (2h)".</summary>
    static string FormatDanger(Danger danger)
    {
        if (danger.Place != null) return $"{danger.Place.name} ({danger.TimeLeftText})";

        var change = FormatChange(danger);
        if (danger.Species == null) return $"{change} ({danger.TimeLeftText})";
        return $"{danger.Species.name} ({change}{QVLocalization.ListSeparator}{danger.TimeLeftText})";
    }

    /// <summary>Returns the value that causes a danger, with an arrow for its direction, such as "temperature ↑".</summary>
    internal static string FormatChange(Danger danger) => $"{ZoneNameInSentence(danger.Zone)} {danger.Arrow}";

    /// <summary>Lists the values that cause dangers, each with an arrow for its direction.</summary>
    public static string FormatChanges(List<Danger> dangers) =>
        string.Join(QVLocalization.ListSeparator, dangers.Select(FormatChange));

    /// <summary>
    /// Lists the given names. If there are more than five, the list ends with the number of those left out, such as "+3".
    /// </summary>
    internal static string FormatFirstFew(List<string> names)
    {
        const int MaxLength = 5;
        if (names.Count <= MaxLength) return string.Join(QVLocalization.ListSeparator, names);

        var shownCount = MaxLength - 1;
        var hiddenCount = names.Count - shownCount;
        return string.Join(QVLocalization.ListSeparator, [.. names.Take(shownCount), $"+{Numbers.Format(hiddenCount)}"]);
    }

    /// <summary>Returns the warnings about natives who will lose their villages within 24 hours.</summary>
    internal IEnumerable<string> DescribeDangersToNatives(WorldForecast forecast)
    {
        var floods = FindFloodedVillages(forecast);
        if (floods.Count > 0)
            yield return QVLocalization.stringForKey(News.VillagesThreatened.Text, FormatDangers(floods));
        var dangersToNatives = FindDangersToNatives(forecast);
        if (dangersToNatives.Count > 0)
            yield return GetText(dangersToNatives);
    }

    /// <summary>Returns the last paragraph of a warning, which lists what will kill people, plants, or natives.</summary>
    static string FormatCauses(string causes) =>
        "\n\n" + QVLocalization.stringForKey("What they can't bear: %@", causes);
}
