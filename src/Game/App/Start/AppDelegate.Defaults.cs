using System.Globalization;

namespace Verdanova.Game;

// The initial settings of a new installation. Settings that already exist are never changed.
public sealed partial class AppDelegate
{
    static (string Key, object Value)[] Defaults =>
    [
        (QVConstants.AutoSyncEnabledKey, true),
        (QVConstants.QVScreenResolution, 720),
        (QVConstants.QVMusicPreferenceUDKey, true),
        (QVConstants.QVBeepsPreferenceUDKey, true),
        (QVConstants.QVHasBoughtSoundtrackUDKey, true),
        (QVConstants.QVShouldSigninToGooglePlay, true),
        (QVConstants.QVHasLikedOnFacebookUDKey, false),
        (QVConstants.QVHasLikedBROnFacebookUDKey, false),
        (QVConstants.QVHasLikedRKOnFacebookUDKey, false),
        (QVConstants.QVHasFollowedOnTwitterUDKey, false),
        (QVConstants.QVHasFollowedBROnTwitterUDKey, false),
        (QVConstants.QVHasFollowedRKOnTwitterUDKey, false),
        (QVConstants.QVHasFollowedOnInstagramUDKey, false),
        (QVConstants.QVHasFollowedBROnInstagramUDKey, false),
        (QVConstants.QVHasFollowedOnDiscordUDKey, false),
        (QVConstants.QVHasFollowedOnNewYouTubeUDKey, false),
        (QVConstants.QVHasFollowedOnRedditUDKey, false),
        (QVConstants.QVHasGoneThroughBioSphereTutorial, false),
        (QVConstants.QVFlatEarthEnabled, false),
        ("QVTesterDevice", false),
        (QVConstants.QVHasVisitedStoreUDKey, false),
        (QVConstants.QVMusicPlaybackIndex, 0),
        (QVConstants.QVVideosWatchedUDKey, 0),
        (QVConstants.QVFastForwardVideosWatchedToday, 0),
        (QVConstants.QVFastForwardTokens, QVConstants.QVStartingFastForwardHours),
        (QVConstants.QVOfferwallTotal, 0),
        (QVConstants.QVFastForwardHours, 0),
        (QVConstants.QVPromoCodesHistoryUDKey, new List<string>()),
        (QVConstants.QVToday, Time.Now.ToString("d")),
        (QVConstants.QVPreferredResourceUDKey, 0),
        (QVConstants.QVLanguageSelectionUDKey, QVLocalization.SystemLanguage()),
        (QVConstants.QVPatronsList, ""),
        (QVConstants.QVAvailablePlanets, new List<string> { "Mars", "Mercury", "Moon" }),
        (QVConstants.QVPurchaseHistoryUDKey, new List<string>()),
        (QVConstants.HasSeenFirebaseIDNotification, false),
        (QVConstants.ExpiredLimitedTimeEvents, new List<string>()),
        (QVConstants.CompletedLimitedTimeEvents, new List<string>()),
        (QVConstants.StartedLimitedTimeEvents, new List<string>()),
        (QVConstants.QVHasGivenGDPRConsentUDKey, false),
    ];

    /// <summary>
    /// Returns whether all numbers and Booleans in the settings of a record can be read. An invalid one would keep the game
    /// from ever opening again.
    /// </summary>
    internal static bool HasValidSettings(QVData record) =>
        Array.TrueForAll(Defaults, setting => IsValid(record.ValueForKey(setting.Key), setting.Value));

    /// <summary>Returns whether the text of a setting is empty, or can be read as the type of the default value.</summary>
    static bool IsValid(string? text, object defaultValue)
    {
        if (string.IsNullOrEmpty(text)) return true;

        return defaultValue switch
        {
            bool => bool.TryParse(text, out _),
            int => int.TryParse(text, CultureInfo.InvariantCulture, out _),
            _ => true,
        };
    }

    /// <summary>
    /// Prepares what a new installation needs: the player's ID, the date and the version of the installation, and all settings.
    /// </summary>
    public static void SaveDefaultValues()
    {
        Trace("SaveDefaultValues", withMemory: true);
        Carrow.UpdateFAQ();
        playerID = Archiver.PlayerID(QVArchiver.Load(QVConstants.QVPlayerIDUDKey)) ?? "";
        RecordInstallation(QVArchiver.LoadAll());
        SaveMissingSettings();
    }

    static void RecordInstallation(QVData record)
    {
        if (record.firstInstalled == 0)
            record.firstInstalled = FileTime.FromDate(Time.UtcNow);
        if (record.firstVersion == "")
            record.firstVersion = Device.Version;
    }

    static void SaveMissingSettings()
    {
        foreach (var (key, value) in Defaults)
        {
            if (value is List<string> list)
                QVArchiver.SaveDefault(list, key);
            else
                QVArchiver.SaveDefault(Convert.ToString(value, CultureInfo.InvariantCulture)!, key);
        }
    }
}
