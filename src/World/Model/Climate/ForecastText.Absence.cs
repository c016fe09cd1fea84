namespace Verdanova.World;

// Describes what will happen while the player is away.
public static partial class ForecastText
{
    /// <summary>
    /// Returns warnings of what will go wrong in the world while the player is away. Empty if nothing will, or if the world is
    /// paused, hasn't started, or is still in the tutorial.
    /// </summary>
    public static string DescribeAbsence()
    {
        var world = QVGame.Current;
        var isRunning = world.hasStarted && !world.paused;
        if (!isRunning || !world.HasCompletedTutorial) return "";

        var dangers = world.GetDangers();
        var lines = new List<string> { WarnAboutFloodedCities(world) };
        lines.AddRange(dangers.Select(danger => DescribeDanger(world, danger)));
        var willPeopleDieToday = dangers.Any(static danger => danger.Target == QVGame.DangerTarget.People);
        if (!willPeopleDieToday && world.FindFirstDangerWhileAway() is { } laterDanger)
            lines.Add(FormatDeadline(laterDanger));
        lines.Add(WarnAboutLossWhileAway(world));
        return string.Join("\n", lines.Where(static line => line != "").Distinct()).Trim();
    }

    static string WarnAboutFloodedCities(QVGame world)
    {
        var cities = world.FormatFloodedCities();
        return cities == "" ? "" : FormatWarning(QVLocalization.stringForKey("Cities will drown within a day", cities));
    }

    /// <summary>
    /// Describes a danger to a place by the climate value that causes it. All dangers to people, plants, and species have the
    /// same text, which lists them together.
    /// </summary>
    static string DescribeDanger(QVGame world, QVGame.Danger danger)
    {
        var threatensPlace = danger.Target is QVGame.DangerTarget.Cities or QVGame.DangerTarget.Mines;
        return threatensPlace ? "\n" + DescribeTomorrow(world, danger.Zone).Line : FormatWarning(world.DescribeDangers());
    }

    /// <summary>Returns a warning that tells the player how soon they have to be back.</summary>
    static string FormatDeadline(QVGame.Danger danger)
    {
        var text = danger.Target == QVGame.DangerTarget.Flora
            ? "Plants will die after more than a day"
            : "People will die after more than a day";
        return FormatWarning(QVLocalization.stringForKey(text, danger.TimeLeftText, QVGame.FormatChange(danger)));
    }

    static string WarnAboutLossWhileAway(QVGame world)
    {
        if (world.money <= 0) return "";

        var forecast = world.GetForecast();
        var loss = -forecast.AverageIncome;
        var minutesUntilBroke = forecast.MinutesUntilBroke;
        return minutesUntilBroke < QVGame.MinutesPerDay
            ? FormatLoss("You will lose all that you have", loss, RKConstants.Duration(minutesUntilBroke * 60))
            : FormatLoss("While you are gone, you will lose %@ a minute.", loss);
    }
}
