namespace Verdanova.Game;

/// <summary>Registers the screens of the game.</summary>
public static class GameScenes
{
    /// <summary>The name of the screen that the program opens first.</summary>
    public const string First = "Opening";

    /// <summary>
    /// Registers all screens and the assets that they use. Also starts the handlers that show notices and keep the open screen up
    /// to date.
    /// </summary>
    public static void AddAll()
    {
        UserInterface.Current = new GameUserInterface();

        Pictures.AddAll();
        Templates.AddAll();
        Sounds.AddAll();
        PlanetShaders.AddAll();
        PlanetTextures.AddAll();
        Starfield.AddAll();
        GasGiants.AddAll();
        Rings.AddAll();
        Shuttle.AddAll();
        Vista.AddAll();
        PassingShip.AddAll();
        QVBiosphereExtensions.AddShader();

        NoticePopup.Begin();
        ScreenNotifications.Begin();

        Scenes.Add(nameof(AppDelegate), () => new AppDelegateScene());
        Scenes.Add("Opening", () => new OpeningScene());
        Scenes.Add("SplashScreen", () => new GameScreen<SplashScreenManager>());
        Scenes.Add(nameof(MainMenu), () => new MainMenuScene());

        Scenes.Add(nameof(BundleListViewController), () => new WorldScene<BundleListViewController>());
        Scenes.Add(nameof(OrbitSelectionViewController), () => new WorldScene<OrbitSelectionViewController>());
        Scenes.Add(nameof(NewGameFactionSelectionViewController), () => new WorldScene<NewGameFactionSelectionViewController>());
        Scenes.Add(nameof(NewGameDetailsViewController), () => new WorldScene<NewGameDetailsViewController>());
        Scenes.Add(nameof(HistoricalEarthsNarrativeViewController),
            () => new WorldScene<HistoricalEarthsNarrativeViewController>());
        Scenes.Add(nameof(RandomPlanetViewController), () => new WorldScene<RandomPlanetViewController>());
        Scenes.Add(nameof(FromOrbitViewController), () => new WorldScene<FromOrbitViewController>());
        Scenes.Add(nameof(VictoryViewController), () => new WorldScene<VictoryViewController>());

        Scenes.Add(nameof(GameViewController), () => new HubScene());
        Scenes.Add("VisualizationEarlyStage", () => new VistaScene<Visualization>(town: 1));
        Scenes.Add("VisualizationMetaphase", () => new VistaScene<Visualization>(town: 2));
        Scenes.Add("VisualizationLaterStage", () => new VistaScene<Visualization>(town: 3));
        foreach (var end in Scenery.GameOverScenery)
            Scenes.Add(end.Key, () => new VistaScene<WaterLavaAdnIce>(end.Value));

        Scenes.Add(nameof(ExamineCityViewController), () => new CityScene<ExamineCityViewController>(GlobePlace.BesideList));
        Scenes.Add(nameof(NewFacilityViewController),
            () => new CityScene<NewFacilityViewController>(GlobePlace.AtEdge, Framing.Centered));
        Scenes.Add(nameof(NewCityPlacementViewController), () => new MapScene<NewCityPlacementViewController>());
        Scenes.Add(nameof(MinePlacementViewController), () => new MapScene<MinePlacementViewController>());
        Scenes.Add(nameof(OrganismCreationViewController), () => new OrganismCreationScene());

        Scenes.Add(nameof(StorePageViewController), () => new StoreScene());
        Scenes.Add(nameof(StatsPageViewController), () => new CityScene<StatsPageViewController>(GlobePlace.AtEdge));
        Scenes.Add(nameof(HistoryViewController), () => new CityScene<HistoryViewController>(GlobePlace.AtEdge));
        Scenes.Add(nameof(EventViewController), () => new CityScene<EventViewController>(GlobePlace.AtEdge));
        Scenes.Add(nameof(VillageViewController), () => new CityScene<VillageViewController>(GlobePlace.BesideList));
        Scenes.Add(nameof(NewNativeMissionViewController),
            () => new CityScene<NewNativeMissionViewController>(GlobePlace.BesideList));
        Scenes.Add(nameof(ExchangePacketScenePage), () => new CityScene<ExchangePacketScenePage>(GlobePlace.AtEdge));

        Scenes.Add(nameof(WorldkillersViewController),
            () => new CityScene<WorldkillersViewController>(GlobePlace.AtEdge, WorldkillersViewController.GlobeFraming));
        Scenes.Add(nameof(PropertyEditorViewController), () => new CityScene<PropertyEditorViewController>(GlobePlace.AtEdge));
        Scenes.Add("VeltraStore", () => new ShopScene());
    }
}
