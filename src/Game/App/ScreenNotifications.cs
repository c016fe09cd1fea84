namespace Verdanova.Game;

/// <summary>Updates the current screen when the model sends a notification.</summary>
static class ScreenNotifications
{
    sealed record Reaction(string Notification, string Scene, Action Run);

    // Which screen reacts to which notification, and how.
    static readonly Reaction[] reactions =
    [
        Of<OrbitSelectionViewController>(QVConstants.QVNotificationAvailablePlanetsChanged,
            static screen => screen.updateForPurchase()),
        Of<RandomPlanetViewController>(QVConstants.QVNotificationAvailablePlanetsChanged,
            static screen => screen.updateForPurchase()),
        Of<BundleListViewController>(QVConstants.QVNotificationAvailablePlanetsChanged,
            static screen => Reload(Find<BundleListTableViewController>(screen.bundleListTable)?.tableView)),
        Of<GameViewController>(QVConstants.QVNotificationFlatPlanetUnlocked, static hub => hub.changeFlatPlanetButton()),
        Of<StatsPageViewController>(QVConstants.QVNotificationBackgroundEffectAdded, RefreshPages),
        Of<ExamineCityViewController>(QVConstants.QVNotificationFacilityChanged, static screen => screen.refreshFacilities()),
        Of<ExamineCityViewController>(QVConstants.QVNotificationSiteRemoved, static screen => screen.UpdateSwitchButtons()),
        Of<VillageViewController>(QVConstants.QVNotificationSiteRemoved, static screen => screen.UpdateSwitchButtons()),
        Of<StatsPageViewController>(QVConstants.QVNotificationFacilityChanged, RefreshPages),
        Of<StatsPageViewController>(QVConstants.QVNotificationSiteRemoved, RefreshPages),
        Of<GameViewController>(QVConstants.QVNotificationResearchChanged, static hub => hub.GetPanel<ResearchPanel>().Refresh()),
        Of<NewFacilityViewController>(QVConstants.QVNotificationResearchChanged, static screen => screen.Refresh()),
        Of<GameViewController>(QVConstants.QVNotificationSatelliteChanged,
            static hub => hub.GetPanel<SatellitesPanel>().Refresh()),
        Of<GameViewController>(QVConstants.QVNotificationGovernorChanged, static screen => screen.updateHeaderStats()),
        Of<ExamineCityViewController>(QVConstants.QVNotificationGovernorChanged, static screen => screen.RefreshGovernor()),
        Of<GameViewController>(QVConstants.QVNotificationGamePaused, static screen => screen.updateMenuStats()),
        Of<GameViewController>(QVConstants.QVNotificationSpeedChanged, static hub => hub.ShowNewSpeed()),
        Of<ExamineCityViewController>(QVConstants.QVNotificationSpeedChanged, static screen => screen.refreshFacilities()),
        Of<VillageViewController>(QVConstants.QVNotificationSpeedChanged, static screen => screen.Refresh()),
        Of<VillageViewController>(QVConstants.QVNotificationNativesMissionChanged, static screen => screen.Refresh()),
        Of<NewNativeMissionViewController>(QVConstants.QVNotificationNativesMissionChanged,
            static screen => screen.refreshFacilities()),
        Of<GameViewController>(QVConstants.QVNotificationPurchaseComplete, static _ => AppDelegate.StarterPackCleanUp()),
        Of<StorePageViewController>(QVConstants.QVNotificationPurchaseComplete, static screen => screen.Refresh()),
        Of<GameViewController>(QVConstants.QVNotificationWorldkillerBegun,
            static screen => screen.activateWorldkillerProgressView(!screen.buttonsOntopRow)),
        Of<GameViewController>(QVConstants.QVNotificationWorldkillerEnded,
            static screen => screen.deactivateWorldkillerProgressView()),
    ];

    /// <summary>Starts to pass notifications on to the current screen.</summary>
    public static void Begin()
    {
        NSNotificationCenter.Posted -= Answer;
        NSNotificationCenter.Posted += Answer;
    }

    static void Answer(string notification) =>
        Array.Find(reactions, reaction => reaction.Notification == notification && reaction.Scene == Scenes.Active)?.Run();

    static Reaction Of<T>(string notification, Action<T> react) where T : Component
    {
        return new(notification, typeof(T).Name, Run);

        void Run()
        {
            if (Find<T>(NSNotificationCenter.GetCurrentSceneController<T>()) is { } screen)
                react(screen);
            else
                Log.Warning($"There is no {typeof(T).Name} to respond to {notification}.");
        }
    }

    static T? Find<T>(Node? view) where T : Component => view.Exists() ? view.Get<T>() : null;

    static void RefreshPages(StatsPageViewController screen)
    {
        if (Find<StatsPageCollectionViewController>(screen.statsCollection) is { } pages)
            pages.Refresh();
        else
            Log.Warning("The statistics have no pages to update.");
    }

    static void Reload(RecyclingList? list)
    {
        if (list.Exists())
            list.Reload();
        else
            Log.Warning($"{Scenes.Active} has no list to update.");
    }
}
