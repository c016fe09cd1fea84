using System.Text;
using System.Text.Json;

namespace Verdanova.Game;

/// <summary>A version of the game that the player has used, and their answer when they were asked to rate it.</summary>
public sealed class BRRaterEntry : BRObject
{
    public string version = "";

    /// <summary>In seconds since 1970.</summary>
    public long firstInstalled;
    public RKRaterResponse response;
}

public sealed class BRRaterInfo : BRObject
{
    public List<BRRaterEntry> entries = [];

    /// <param name="mustHaveResponded">Whether to ignore the entry if the player hasn't answered yet.</param>
    public bool HasEntry(string version, bool mustHaveResponded) =>
        entries.Exists(entry => entry.version == version && (!mustHaveResponded || entry.response != RKRaterResponse.Unrated));

    /// <summary>Adds the current version.</summary>
    public BRRaterEntry AddEntry()
    {
        var entry = new BRRaterEntry { version = Device.Version, firstInstalled = Epoch.Timestamp(true, false) };
        entries.Add(entry);
        return entry;
    }

    public BRRaterEntry GetEntry(string version) => entries.Find(entry => entry.version == version) ?? AddEntry();
}

// Keeps the answers in a file of its own. The question first appears a few days after the oldest version in that file was added.
public static partial class BRRater
{
    public const string fileName = "BRRater.json";

    /// <summary>The history of answers, or null if it hasn't been read yet. Use <see cref="Info"/> to read it.</summary>
    public static BRRaterInfo? info;

    public static BRRaterInfo Info()
    {
        info ??= Read();
        if (info == null)
        {
            info = new();
            Save();
        }
        return info;
    }

    public static void Save() => Info().Save(fileName);

    public static string appStoreURL() => AppInfo.Instance?.androidURL ?? "";

    public static int DaysRequired() => Quillon.GetValue("BRRater_days_required", 3);

    public static void addCurrentVersionToHistory()
    {
        Info().GetEntry(Device.Version);
        Save();
    }

    public static bool hasRatedCurrentVersion()
    {
        addCurrentVersionToHistory();
        return Info().HasEntry(Device.Version, mustHaveResponded: true);
    }

    public static bool hasRatedAnyVersion()
    {
        addCurrentVersionToHistory();
        return Info().entries.Exists(entry => entry.response != RKRaterResponse.Unrated);
    }

    public static bool shouldShowRater()
    {
        if (!Quillon.GetValue("BRRater_enabled", true)) return false;

        addCurrentVersionToHistory();
        if (appStoreURL() == "")
        {
            Log.Debug("RKRater: NO APP STORE URL PROVIDED");
            return false;
        }
        if (hasRatedCurrentVersion() || !Device.IsOnline) return false;

        const double SecondsPerDay = 86400;
        var oldestVersion = Info().entries[0];
        var secondsInstalled = Math.Abs(Epoch.SecondsElapsed(oldestVersion.firstInstalled, validated: true));
        return Math.Round(secondsInstalled / SecondsPerDay) >= DaysRequired();
    }

    public static void RateCurrentVersion(RKRaterResponse response)
    {
        Info().GetEntry(Device.Version).response = response;
        Save();
        Tracking.Log("RKRater", RKRater.CreateAttributes(response));
    }

    /// <summary>Reads the history. Returns null if the file is missing or damaged.</summary>
    static BRRaterInfo? Read()
    {
        var path = Archiver.ArchivePath() + fileName;
        if (!File.Exists(path) || Archiver.SyncLoadFile(path) is not { } json) return null;

        try
        {
            return Records.Read<BRRaterInfo>(Encoding.UTF8.GetBytes(json));
        }
        catch (JsonException error)
        {
            Log.Error(error, fileName);
            return null;
        }
    }
}
