namespace Verdanova.World;

// Every increment is one day of the world's calendar. All years have 365 days.
public sealed partial class QVGame
{
    static readonly Dictionary<string, long> firstYears = new()
    {
        ["Mars"] = 2035,
        ["Moon"] = 2035,
        ["Venus"] = 2061,
        ["Mercury"] = 2061,
        ["Vaalbara"] = -3600000000,
        ["Rodinia"] = -1300000000,
        ["Cambria"] = -541000000,
        ["Cretacea"] = -66000000,
        ["Dania"] = -65000000,
        ["Chibania"] = -781000,
        ["Ultima"] = 250000000,
    };

    const string AnyYear = "2019"; // a year without a leap day, to be replaced with the world's year

    public static long yearWithIncrements(long increments, string planetName)
    {
        var firstYear = planetName == "Earth" ? Time.Now.Year + 1 : firstYears.GetValueOrDefault(planetName, 2247);
        return firstYear + increments / 365;
    }

    public long yearWithIncrements(long increments) => yearWithIncrements(increments, planetName);

    public static string dateWithIncrements(long increments, string planetName)
    {
        var day = new DateTime(AnyYear.intValue(), 1, 1).AddDays(increments % 365);
        return FormatYear(yearWithIncrements(increments, planetName), day.ToLocalizedString(isLong: false));
    }

    /// <summary>Returns a year as text, alone or as part of a date. Negative years are BC.</summary>
    /// <param name="date">A date in <see cref="AnyYear"/>, whose year is replaced.</param>
    public static string FormatYear(long year, string date = AnyYear)
    {
        if (year < 0) return QVLocalization.stringForKey("%@ BC", date.Replace(AnyYear, Numbers.Format(-year)));

        var hasSeparators = year >= 100_000;
        return date.Replace(AnyYear, hasSeparators ? Numbers.Format(year) : Numbers.ToInvariantString(year));
    }

    public long currentYear() => yearWithIncrements(increments);
    public string currentDate() => dateWithIncrements(increments, planetName);
    public long missionYear() => currentYear() - yearWithIncrements(0);
}
