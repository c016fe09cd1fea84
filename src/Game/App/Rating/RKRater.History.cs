using System.Globalization;

namespace Verdanova.Game;

/// <summary>The player's answer when they were asked to rate the game. Unrated means that they haven't answered yet.</summary>
public enum RKRaterResponse { Unrated, UnhappyDeclined, UnhappyAccepted, HappyDeclined, HappyAccepted }

// Asks about each version once, a few days after the player first used it. The answers are kept in the game's settings.
public sealed partial class RKRater
{
    const string History = "RKRater", RatedAnyVersion = "hasRatedAnyVersion", Reviewed = "HasReviewed";

    static string InstalledKey => Device.Version + "_Installed";

    public static string appName() => "Verdanova";

    public static string appStoreURL() => AppInfo.StorePage;

    public static QVDictionary RKRaterInfo()
    {
        if (QVArchiver.LoadDict(History) is { } history) return history;

        history = new("firstVersion", Device.Version);
        history.Add(RatedAnyVersion, bool.FalseString);
        saveRKRaterInfo(history);
        return history;
    }

    public static void saveRKRaterInfo(QVDictionary dictionary) => QVArchiver.Save(dictionary, History);

    /// <summary>Adds the current version and today's date to the history, unless the version is already there.</summary>
    public static void addCurrentVersionToHistory()
    {
        var history = RKRaterInfo();
        if (history.ContainsKey(Device.Version)) return;

        history.Add(Device.Version, Numbers.ToInvariantString((int)RKRaterResponse.Unrated));
        history.Add(InstalledKey, Numbers.ToInvariantString(FileTime.FromDate(Time.UtcNow)));
        saveRKRaterInfo(history);
    }

    public static int DaysRequired() => Quillon.GetValue("RKRater_days_required", 3);

    public static bool hasRatedApp() => RKRaterInfo().ValueForKey(RatedAnyVersion).boolValue();

    public static bool hasRatedCurrentVersion()
    {
        addCurrentVersionToHistory();
        return RKRaterInfo().ValueForKey(Device.Version).intValue() > 0;
    }

    /// <summary>Returns when the player first used this version, in UTC.</summary>
    public static DateTime currentVersionStartDate()
    {
        addCurrentVersionToHistory();
        return FileTime.ToUtc(RKRaterInfo().ValueForKey(InstalledKey).longValue());
    }

    public static bool shouldShowRater()
    {
        if (!Quillon.GetValue("RKRater_enabled", true)) return false;
        if (appStoreURL() == "") return false;

        var hasReviewed = RKRaterInfo().ValueForKey(Reviewed) == "1";
        if (hasReviewed || hasRatedCurrentVersion() || !Device.IsOnline) return false;
        return DaysSince(currentVersionStartDate()) >= DaysRequired();
    }

    public static void ratedCurrentVersion(RKRaterResponse response)
    {
        addCurrentVersionToHistory();
        var history = RKRaterInfo();
        history.Add(Device.Version, Numbers.ToInvariantString((int)response));
        if (response == RKRaterResponse.HappyAccepted)
            history.Add(Reviewed, "1");
        saveRKRaterInfo(history);
        var attributes = CreateAttributes(response);
        attributes["Days Since Install"] = FormatDaysSince(QVArchiver.firstInstalled());
        attributes["Days Since Update"] = FormatDaysSince(currentVersionStartDate());
        Tracking.Log("RKRater", attributes);
    }

    internal static Dictionary<string, object> CreateAttributes(RKRaterResponse response) => new()
    {
        ["Response"] = response.ToString(),
        ["Call to Action"] = response switch
        {
            RKRaterResponse.HappyAccepted or RKRaterResponse.UnhappyAccepted => "Accepted",
            RKRaterResponse.HappyDeclined or RKRaterResponse.UnhappyDeclined => "Declined",
            _ => "Unknown",
        },
        ["Satisfaction"] = response switch
        {
            RKRaterResponse.HappyAccepted or RKRaterResponse.HappyDeclined => "Happy",
            RKRaterResponse.UnhappyAccepted or RKRaterResponse.UnhappyDeclined => "Unhappy",
            _ => "Unknown",
        },
    };

    static string FormatDaysSince(DateTime date) => DaysSince(date).ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns how many days lie between a date and now, rounded to the nearest day. Dates in the future count, too, because the
    /// clock may have been set back.
    /// </summary>
    static double DaysSince(DateTime date) => Math.Round(Math.Abs(date.TimeIntervalSinceNow()) / 86400);
}
