using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Puts dangers into words, for warnings and for screens that show the same dangers.
public sealed partial class QVGame
{
    /// <summary>Returns the texts of all warnings about people, plants and species. Empty if there are none.</summary>
    internal string DescribeDangers() => string.Join("\n\n", GetDangersByTarget().Select(DescribeDangers));

    /// <summary>Returns the text of the warning about some dangers.</summary>
    /// <param name="dangers">All of them must have the same target.</param>
    internal string DescribeDangers(List<Danger> dangers)
    {
        var (news, values) = GetNews(dangers);
        return QVLocalization.stringForKey(news.Text, values);
    }

    /// <summary>
    /// Returns a short list of the dangers to people or, if there are none, to plants or species. Empty if there are no dangers.
    /// </summary>
    internal string SummarizeDangers()
    {
        var dangers = GetDangersByTarget().FirstOrDefault();
        if (dangers == null) return "";
        var title = QVLocalization.stringForKey(News.PeopleInDanger.Title);
        return QVLocalization.stringForKey("%@: %@", title, FormatDangers(dangers));
    }

    /// <summary>Returns the news that warns of some dangers, and the values to insert into its text.</summary>
    /// <param name="dangers">Sorted by time, soonest first. All of them must have the same target.</param>
    (News News, string[] Values) GetNews(List<Danger> dangers)
    {
        var firstDanger = dangers[0];
        var dangersText = FormatDangers(dangers);
        switch (firstDanger.Target)
        {
            case DangerTarget.People:
                // Those who have no home by then will die.
                var deaths = GetForecast().CountHomeless(firstDanger.MinutesLeft);
                return (News.PeopleInDanger, [NameInSentence(), QVFormatPopulation(deaths), FormatCauses(dangersText)]);
            case DangerTarget.Plants:
                return (News.PlantsInDanger, [NameInSentence(), FormatCauses(dangersText)]);
            default:
                return (News.SpeciesInDanger, [NameInSentence(), dangersText]);
        }
    }

    /// <summary>Returns the names of the cities that the sea will flood within 24 hours, with the time left for each.</summary>
    internal string FormatFloodedCities() =>
        FormatFirstFew([.. FloodDangers.Select(static danger => $"{danger.City!.name} ({danger.TimeLeftText})")]);

    /// <summary>Returns the first few dangers as text, with the time left for each.</summary>
    static string FormatDangers(List<Danger> dangers) => FormatFirstFew(dangers.ConvertAll(FormatDanger));

    /// <summary>Returns a danger as text, such as "temperature ↑ (2h)" or "moss (temperature ↑, 2h)".</summary>
    static string FormatDanger(Danger danger)
    {
        var change = FormatChange(danger);
        if (danger.Species == null) return $"{change} ({danger.TimeLeftText})";
        return $"{danger.Species.name} ({change}{QVLocalization.ListSeparator}{danger.TimeLeftText})";
    }

    /// <summary>Returns the value that causes a danger and the direction in which it changes, such as "temperature ↑".</summary>
    internal static string FormatChange(Danger danger) => $"{ZoneNameInSentence(danger.Zone)} {danger.Arrow}";

    /// <summary>Returns the first few names as text, followed by the number of those left out.</summary>
    internal static string FormatFirstFew(List<string> names)
    {
        const int MaxLength = 5;
        if (names.Count <= MaxLength) return string.Join(QVLocalization.ListSeparator, names);

        var shownCount = MaxLength - 1;
        var hiddenCount = names.Count - shownCount;
        return string.Join(QVLocalization.ListSeparator, [.. names.Take(shownCount), $"+{Numbers.Format(hiddenCount)}"]);
    }

    /// <summary>Returns the last paragraph of a warning, which lists what will kill people, plants or natives.</summary>
    static string FormatCauses(string causes) =>
        "\n\n" + QVLocalization.stringForKey("What they can't bear: %@", causes);
}
