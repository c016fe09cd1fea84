namespace Verdanova.World;

public static partial class QVConstants
{
    // The keys of saved settings. Players would lose a setting if its key changed, so the keys don't depend on the names here.
    public const string ExpiredLimitedTimeEvents = "ExpiredLimitedTimeEvents";
    public const string CompletedLimitedTimeEvents = "CompletedLimitedTimeEvents";
    public const string StartedLimitedTimeEvents = "StartedLimitedTimeEvents";
    public const string LastLTEAutoInviteID = "LastLTEAutoInviteID";
    public const string CloudSaveResyncTimeKey = "LastResyncTime";
    public const string CloudSaveUploadTimeKey = "LastUploadTime";
    public const string LastCloudUploadSizeKey = "LastCloudUploadSize";
    public const string AutoSyncEnabledKey = "AutoSyncEnabledKey";
    public const string QVPromoCodesHistoryUDKey = "QVPromoCodesHistoryUDKey";
    public const string QVPlayerIDUDKey = "QVPlayerIDUDKey";
    public const string QVMusicPreferenceUDKey = "QVMusicPreferenceUDKey";
    public const string QVBeepsPreferenceUDKey = "QVBeepsPreferenceUDKey";
    public const string QVHasVisitedStoreUDKey = "QVHasVisitedStoreUDKey";
    public const string QVHasLikedOnFacebookUDKey = "QVHasLikedOnFacebookUDKey";
    public const string QVHasFollowedOnTwitterUDKey = "QVHasFollowedOnTwitterUDKey";
    public const string QVHasFollowedOnInstagramUDKey = "QVHasFollowedOnInstagramUDKey";
    public const string QVHasFollowedOnDiscordUDKey = "QVHasFollowedOnDiscordUDKey";
    public const string QVHasFollowedOnTwitchUDKey = "QVHasFollowedOnTwitchUDKey";
    public const string QVHasFollowedOnNewYouTubeUDKey = "QVHasFollowedOnNewYouTubeUDKey";
    public const string QVHasFollowedOnRedditUDKey = "QVHasFollowedOnRedditUDKey";
    public const string QVHasLikedBROnFacebookUDKey = "QVHasLikedBROnFacebookUDKey";
    public const string QVHasFollowedBROnTwitterUDKey = "QVHasFollowedBROnTwitterUDKey";
    public const string QVHasFollowedBROnInstagramUDKey = "QVHasFollowedBROnInstagramUDKey";
    public const string QVHasLikedRKOnFacebookUDKey = "QVHasLikedRKOnFacebookUDKey";
    public const string QVHasFollowedRKOnTwitterUDKey = "QVHasFollowedRKOnTwitterUDKey";
    public const string QVHasFollowedMarenOnInstagramUDKey = "QVHasFollowedMarenOnInstagramUDKey";
    public const string QVHasSubscribedToPodcastUDKey = "QVHasSubscribedToPodcastUDKey";
    public const string QVHasBoughtSoundtrackUDKey = "QVHasBoughtSoundtrackUDKey";
    public const string QVPreferredResourceUDKey = "QVPreferredResourceUDKey";
    public const string QVVideosWatchedUDKey = "QVVideosWatchedUDKey";
    public const string QVToday = "QVToday";
    public const string QVFastForwardVideosWatchedToday = "QVVideosWatchedToday";
    public const string QVAvailablePlanets = "QVAvailablePlanets";
    public const string QVPurchaseHistoryUDKey = "QVPurchaseHistoryUDKey";
    public const string QVFastForwardTokens = "QVFastForwardTokens";
    public const string QVFastForwardHours = "QVFastForwardHours";
    public const string QVPatronsList = "QVPatronsList";
    public const string QVScreenResolution = "QVScreenResolution";
    public const string QVMusicPlaybackIndex = "musicPlaybackIndex";
    public const string QVShouldSigninToGooglePlay = "QVShouldSigninToGooglePlay";
    public const string QVHasGivenGDPRConsentUDKey = "QVHasGivenGDPRConsentUDKey";
    public const string QVFlatEarthEnabled = "QVFlatEarthEnabled";
    public const string QVGovernorsSortStyle = "QVGovernorsSortStyle";
    public const string QVLanguageSelectionUDKey = "QVLanguageSelectionUDKey";
    public const string QVHasGoneThroughBioSphereTutorial = "QVHasGoneThroughBiosphereTutorial";
    public const string QVOfferwallTotal = "QVOfferwallTotal";
    public const string HasSeenFirebaseIDNotification = "HasSeenFirebaseIDNotification";

    // The notifications that the model sends to the screens.
    public const string QVNotificationAvailablePlanetsChanged = nameof(QVNotificationAvailablePlanetsChanged);
    public const string QVNotificationFlatPlanetUnlocked = nameof(QVNotificationFlatPlanetUnlocked);
    public const string QVNotificationBackgroundEffectAdded = nameof(QVNotificationBackgroundEffectAdded);
    public const string QVNotificationSatelliteChanged = nameof(QVNotificationSatelliteChanged);
    public const string QVNotificationGovernorChanged = nameof(QVNotificationGovernorChanged);
    public const string QVNotificationFacilityChanged = nameof(QVNotificationFacilityChanged);
    public const string QVNotificationSiteRemoved = nameof(QVNotificationSiteRemoved);
    public const string QVNotificationResearchChanged = nameof(QVNotificationResearchChanged);
    public const string QVNotificationRewardOffered = nameof(QVNotificationRewardOffered);
    public const string QVNotificationGamePaused = nameof(QVNotificationGamePaused);
    public const string QVNotificationSpeedChanged = nameof(QVNotificationSpeedChanged);
    public const string QVNotificationNativesMissionChanged = nameof(QVNotificationNativesMissionChanged);
    public const string QVNotificationPurchaseComplete = nameof(QVNotificationPurchaseComplete);
    public const string QVNotificationWorldkillerBegun = nameof(QVNotificationWorldkillerBegun);
    public const string QVNotificationWorldkillerEnded = nameof(QVNotificationWorldkillerEnded);
}
