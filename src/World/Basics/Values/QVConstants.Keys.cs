namespace Verdanova.World;

public static partial class QVConstants
{
    // The keys of saved settings.
    public const string ExpiredLimitedTimeEvents = nameof(ExpiredLimitedTimeEvents);
    public const string CompletedLimitedTimeEvents = nameof(CompletedLimitedTimeEvents);
    public const string StartedLimitedTimeEvents = nameof(StartedLimitedTimeEvents);
    public const string LastLTEAutoInviteID = nameof(LastLTEAutoInviteID);
    public const string CloudSaveResyncTimeKey = "LastResyncTime";
    public const string CloudSaveUploadTimeKey = "LastUploadTime";
    public const string LastCloudUploadSizeKey = "LastCloudUploadSize";
    public const string AutoSyncEnabledKey = nameof(AutoSyncEnabledKey);
    public const string QVPromoCodesHistoryUDKey = nameof(QVPromoCodesHistoryUDKey);
    public const string QVPlayerIDUDKey = nameof(QVPlayerIDUDKey);
    public const string QVMusicPreferenceUDKey = nameof(QVMusicPreferenceUDKey);
    public const string QVBeepsPreferenceUDKey = nameof(QVBeepsPreferenceUDKey);
    public const string QVHasVisitedStoreUDKey = nameof(QVHasVisitedStoreUDKey);
    public const string QVHasLikedOnFacebookUDKey = nameof(QVHasLikedOnFacebookUDKey);
    public const string QVHasFollowedOnTwitterUDKey = nameof(QVHasFollowedOnTwitterUDKey);
    public const string QVHasFollowedOnInstagramUDKey = nameof(QVHasFollowedOnInstagramUDKey);
    public const string QVHasFollowedOnDiscordUDKey = nameof(QVHasFollowedOnDiscordUDKey);
    public const string QVHasFollowedOnTwitchUDKey = nameof(QVHasFollowedOnTwitchUDKey);
    public const string QVHasFollowedOnNewYouTubeUDKey = nameof(QVHasFollowedOnNewYouTubeUDKey);
    public const string QVHasFollowedOnRedditUDKey = nameof(QVHasFollowedOnRedditUDKey);
    public const string QVHasLikedBROnFacebookUDKey = nameof(QVHasLikedBROnFacebookUDKey);
    public const string QVHasFollowedBROnTwitterUDKey = nameof(QVHasFollowedBROnTwitterUDKey);
    public const string QVHasFollowedBROnInstagramUDKey = nameof(QVHasFollowedBROnInstagramUDKey);
    public const string QVHasLikedRKOnFacebookUDKey = nameof(QVHasLikedRKOnFacebookUDKey);
    public const string QVHasFollowedRKOnTwitterUDKey = nameof(QVHasFollowedRKOnTwitterUDKey);
    public const string QVHasFollowedMarenOnInstagramUDKey = nameof(QVHasFollowedMarenOnInstagramUDKey);
    public const string QVHasSubscribedToPodcastUDKey = nameof(QVHasSubscribedToPodcastUDKey);
    public const string QVHasBoughtSoundtrackUDKey = nameof(QVHasBoughtSoundtrackUDKey);
    public const string QVPreferredResourceUDKey = nameof(QVPreferredResourceUDKey);
    public const string QVVideosWatchedUDKey = nameof(QVVideosWatchedUDKey);
    public const string QVToday = nameof(QVToday);
    public const string QVFastForwardVideosWatchedToday = "QVVideosWatchedToday";
    public const string QVAvailablePlanets = nameof(QVAvailablePlanets);
    public const string QVPurchaseHistoryUDKey = nameof(QVPurchaseHistoryUDKey);
    public const string QVFastForwardTokens = nameof(QVFastForwardTokens);
    public const string QVFastForwardHours = nameof(QVFastForwardHours);
    public const string QVPatronsList = nameof(QVPatronsList);
    public const string QVScreenResolution = nameof(QVScreenResolution);
    public const string QVMusicPlaybackIndex = "musicPlaybackIndex";
    public const string QVShouldSigninToGooglePlay = nameof(QVShouldSigninToGooglePlay);
    public const string QVHasGivenGDPRConsentUDKey = nameof(QVHasGivenGDPRConsentUDKey);
    public const string QVFlatEarthEnabled = nameof(QVFlatEarthEnabled);
    public const string QVGovernorsSortStyle = nameof(QVGovernorsSortStyle);
    public const string QVLanguageSelectionUDKey = nameof(QVLanguageSelectionUDKey);
    public const string QVHasGoneThroughBioSphereTutorial = "QVHasGoneThroughBiosphereTutorial";
    public const string QVOfferwallTotal = nameof(QVOfferwallTotal);
    public const string HasSeenFirebaseIDNotification = nameof(HasSeenFirebaseIDNotification);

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
