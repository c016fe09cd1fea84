namespace Verdanova.Game;

/// <summary>Updates the screens and the globe for the simulation, and tells it what the player sees.</summary>
sealed class GameUserInterface : UserInterface
{
    // Random events wait while the statistics (StatsPageViewController) are open. No scene of the game has the second name below.
    // It is kept for code outside this repository.
    public override bool IsWorldVisible =>
        Scenes.Active is nameof(GameViewController) or nameof(StatsPageCollectionViewController);

    public override bool IsWorldOpening => Scenes.Active is nameof(AppDelegate) or nameof(NewGameDetailsViewController)
        or nameof(NewGameFactionSelectionViewController) or nameof(HistoricalEarthsNarrativeViewController);

    public override bool IsMainMenuOpen => Scenes.Active == nameof(MainMenu);
    public override bool IsStoreOpen => Scenes.Active == nameof(StorePageViewController);

    public override bool AreWorldsVisible => Scenes.Active is nameof(GameViewController) or nameof(MainMenu)
        or nameof(BundleListViewController) or nameof(OrbitSelectionViewController);

    public override bool IsGeneratorVisible => Scenes.Active is nameof(MainMenu) or nameof(OrbitSelectionViewController)
        or nameof(RandomPlanetViewController);

    public override void RefreshCityLights() => CityLightsRenderer.Refresh();
    public override void RefreshRoads() => GlobalCoroutines.Start(WorldSphere.RefreshHighwayLights());

    public override void RefreshLava(QVGame world, float level) =>
        GlobalCoroutines.Start(WorldSphere.GenerateLavaTextures(world.planetName, world.gameID, level));

    public override string GetPictureOfGround(QVGame world) => GroundPicture.Add(world);
    public override void ShowGovernorCards(QVGovernorRoster roster) => GovernorCardsPopup.Show(roster);

    public override void ShowMilestones(QVLimitedTimeEvent limitedTimeEvent, bool onlyIfOpen) =>
        MilestonesPopup.Show(limitedTimeEvent, onlyIfOpen);

    public override void LeaveEventWorld(QVLimitedTimeEvent limitedTimeEvent)
    {
        AppDelegate.hexButtonLastTapped = null;

        var next = QVArchiver.LastGame(except: limitedTimeEvent.parentGameId);
        QVArchiver.WriteAfter(() =>
        {
            // The event's world is no longer in play when the event ends, so that nothing saves it again.
            if (next != null)
                AppDelegate.Open(next.game, savePreviousGame: false);
            else
                AppDelegate.currentGame = new();
            limitedTimeEvent.End();
        });

        if (next == null)
            AppDelegate.LoadNextScene(softRefresh: false, savePreviousGame: false);
    }

    public override void ShowStore(StorePage page) => AppDelegate.showStore(page);

    public override void ClosePlanetaryDefense()
    {
        if (Scenes.Active == nameof(WorldkillersViewController))
            Scenes.Load(nameof(GameViewController));
    }

    public override void PlayRewardedVideo() =>
        PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.transmittingInformation, "Transmit advertising");
}
