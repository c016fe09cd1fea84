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

        var forecast = world.GetForecastForAbsence();
        var lines = new List<string>
        {
            DescribeAsteroid(world), DescribeFloodedCities(forecast), DescribeFloodedOutposts(world, forecast),
            DescribePlacesNearLava(world, forecast),
        };
        lines.AddRange(forecast.Dangers.Select(danger => DescribeDanger(world, danger, forecast)));
        lines.AddRange(world.DescribeDangersToNatives(forecast).Select(FormatWarning));
        if (forecast.FindLaterDanger() is { } laterDanger)
            lines.Add(FormatDeadline(laterDanger));
        lines.Add(DescribeLossWhileAway(world, forecast));
        lines.Add(DescribeEmptyMines(world, forecast));

        // Several dangers can have the same text.
        return string.Join("\n", lines.Where(static line => line != "").Distinct()).Trim();
    }

    /// <summary>Returns a warning if an asteroid is approaching, even if a mission is on its way, because it may fail.</summary>
    static string DescribeAsteroid(QVGame world)
    {
        if (!world.worldkillerTimer.isActive()) return "";

        var minutesLeft = Math.Max(1, (int)(world.worldkillerTimer.SecondsLeft() / 60));
        var timeLeft = RKConstants.Duration(minutesLeft * 60);
        var impact = QVLocalization.stringForKey("Impact in @time").Replace("@time", timeLeft);
        return FormatWarning($"{QVLocalization.stringForKey("Incoming Asteroid!")} {impact}");
    }

    static string DescribeFloodedCities(QVGame.WorldForecast forecast)
    {
        var cities = QVGame.FormatFloodedCities(forecast);
        return cities == "" ? "" : FormatWarning(QVLocalization.stringForKey("Cities will drown within a day", cities));
    }

    static string DescribeFloodedOutposts(QVGame world, QVGame.WorldForecast forecast)
    {
        var outposts = world.FormatFloodedOutposts(forecast);
        if (outposts == "") return "";

        var title = QVLocalization.stringForKey("Outposts in Danger");
        return FormatWarning(QVLocalization.stringForKey("%@: %@", title, outposts));
    }

    static string DescribePlacesNearLava(QVGame world, QVGame.WorldForecast forecast)
    {
        var dangers = world.FindPlacesNearLava(forecast);
        return dangers.Count == 0 ? "" : FormatWarning(world.GetText(dangers));
    }

    /// <summary>
    /// Describes a danger to a place by the climate value that causes it. All dangers to people, plants, and species have the
    /// same text, which lists them together.
    /// </summary>
    static string DescribeDanger(QVGame world, QVGame.Danger danger, QVGame.WorldForecast forecast)
    {
        var threatensPlace = danger.Target is QVGame.DangerTarget.Cities or QVGame.DangerTarget.Mines;
        return threatensPlace
            ? "\n" + DescribeTomorrow(world, danger.Zone, forecast).Line
            : FormatWarning(world.DescribeDangers(forecast.Dangers));
    }

    /// <summary>Returns a warning that tells the player how soon they have to be back.</summary>
    static string FormatDeadline(QVGame.Danger danger)
    {
        var text = danger.Target == QVGame.DangerTarget.Flora
            ? "Plants will die after more than a day"
            : "People will die after more than a day";
        return FormatWarning(QVLocalization.stringForKey(text, danger.TimeLeftText, QVGame.FormatChange(danger)));
    }

    static string DescribeLossWhileAway(QVGame world, QVGame.WorldForecast forecast)
    {
        if (world.money <= 0) return "";

        // Even if the world earns money on average, everything can be lost at first.
        if (forecast.FindMinuteWithoutMoney() is { } minutes)
        {
            var timeLeft = RKConstants.Duration(minutes * 60);
            return FormatLoss("You will lose all that you have", -forecast.GetAverageIncome(minutes), timeLeft);
        }
        var loss = -forecast.GetAverageIncome(QVGame.MinutesPerDay);
        return FormatLoss("While you are gone, you will lose %@ a minute.", loss);
    }

    /// <summary>
    /// Returns a warning if mines will run out and the world will then lose money. This loss only begins when the player is back,
    /// because mines pay during the whole absence.
    /// </summary>
    static string DescribeEmptyMines(QVGame world, QVGame.WorldForecast forecast)
    {
        var willMinesRunOut = world.FindMinesRunningOut().Count > 0;
        var isMakingLoss = world.moneyGrowthStatus() < 0;
        if (!willMinesRunOut || isMakingLoss) return "";
        return FormatLoss("Mines will be empty when you are back", -forecast.GetGrowth(Effect.Money));
    }
}
