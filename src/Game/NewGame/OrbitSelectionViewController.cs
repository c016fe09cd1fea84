namespace Verdanova.Game;

/// <summary>Shows a world from orbit. The player can continue a saved game there, or start a new one.</summary>
public sealed class OrbitSelectionViewController : WorldScreen
{
    const float GameRowHeight = 46;

    public static string planetName = "Mars";

    public RKButton? newGameButton;

    /// <summary>Whether the world is predefined rather than generated.</summary>
    static bool IsPredefined => StartingWorlds.Find(planetName) != null;

    protected override void Build()
    {
        var games = AppDelegate.savedGamesOnPlanet(planetName);
        var lastGame = games.FirstOrDefault();
        ShowGlobe(lastGame);
        AddTitle(IsPredefined ? BundleOf(planetName) : QVLocalization.stringForKey("Random Planets"),
            QVLocalization.stringForKey(planetName), WorldGuide.Describe(planetName));
        AddConditions(lastGame?.game ?? NewGame.CreateWorld(planetName));
        AddGames(games);

        if (IsPredefined)
        {
            var product = StorePageViewController.ProductOf(AppDelegate.bundleForPlanet(planetName));
            newGameButton = AddStartButton(planetName, product, UnlockHint(planetName), BeginNewGame);
        }
        else
        {
            newGameButton = AddStartButton(
                "Random", RandomPlanetViewController.Product, RandomPlanetViewController.UnlockHint(), BeginNewGame);
        }

        UIKit.AddCloseButton(Area, GoBack);
        AddWorldArrows();
    }

    protected override void GoBack() => Scenes.Load(nameof(BundleListViewController));

    /// <summary>Returns a text that says how to unlock a world.</summary>
    public static string UnlockHint(string planetName)
    {
        var bundle = BundleOf(planetName);
        var previousWorld = WorldGuide.UnlockedBy(planetName);
        return previousWorld == null
            ? QVLocalization.stringForKey("World comes with a bundle", bundle)
            : QVLocalization.stringForKey("World is won or comes with a bundle", QVLocalization.NameInSentence(previousWorld),
                bundle);
    }

    static string BundleOf(string planetName) =>
        QVLocalization.stringForKey(AppDelegate.BundleDisplayNames()[(int)AppDelegate.bundleForPlanet(planetName)]);

    void BeginNewGame()
    {
        NewGame.planetName = planetName;
        AppDelegate.fromRandomPlanet = false;
        Scenes.Load(nameof(NewGameFactionSelectionViewController));
    }

    /// <summary>
    /// Adds a globe that shows the world as it is in the most recently saved game, or in its original state if there is no saved
    /// game.
    /// </summary>
    void ShowGlobe(QVSavedGame? saved) => AddGlobe(0.78f, 0, 1.5f, globe =>
    {
        if (saved == null)
        {
            NewGame.Populate(globe, planetName);
        }
        else
        {
            globe.Populate(planetName, saved.biosphereLevel, 1, saved.oceanLevel, 1 - saved.heatLevel, saved.atmosphereLevel,
                saved.atmosphereColor, saved.scienceLevel, saved.lavaLevel, [], [], saved.retrogradeRotation, false,
                saved.gameID);
        }
    });

    /// <summary>Adds a scrolling list of the saved games.</summary>
    void AddGames(List<QVSavedGame> games)
    {
        var list = Node.View("Games", Area);
        UIKit.setToRect(new(Margin, 212, TextWidth + 8, Height - 212 - 72), list);
        var content = ScrollView.AddTo(list, Axis.Vertical).Content!;
        content.Get<StackLayout>()!.Spacing = 6;
        foreach (var saved in games)
            AddGame(saved, content);
    }

    void AddGame(QVSavedGame saved, Node list)
    {
        var row = GlassTheme.AddButton(list, "");
        row.Node.Name = saved.gameID;
        var size = row.Node.Add<LayoutOverride>();
        size.PreferredWidth = TextWidth;
        size.PreferredHeight = GameRowHeight;

        row.Tapped += () =>
        {
            AppDelegate.audioBlip(true);
            AppDelegate.Open(saved.gameID);
        };

        UIKit.addImage(8, 8, 30, 30, row.Node).Sprite = Assets.Get<Sprite>($"Faction_{(int)saved.factionID}");
        AddText(saved.game.localizedFactionName(), new(48, 7, TextWidth - 90, 16), 12, parent: row.Node);
        var progress = $"{QVGame.VictoryTerm(planetName, saved.independence)} {Numbers.FormatPercent(saved.independence * 100)}";
        AddText($"{saved.game.currentDate()}   {progress}", new(48, 25, TextWidth - 90, 14), 10, QVConstants.QVColorBlueGlow,
            parent: row.Node);

        var delete = UIKit.addButton(TextWidth - 36, 5, 36, 36, row.Node);
        delete.Name = "Delete";
        var icon = UIKit.addImage(11, 11, 14, 14, delete);
        icon.Sprite = Assets.Get<Sprite>("Icon_Delete");
        icon.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        icon.IsHitTestVisible = false;
        delete.Get<RKButton>()!.Tapped += () => AskToDelete(saved);
    }

    static void AskToDelete(QVSavedGame saved) =>
        new Notice(QVLocalization.stringForKey("Delete Game"),
            QVLocalization.stringForKey("Are you sure you want to delete this game?"))
        {
            Icon = $"Faction_{(int)saved.factionID}",
            Yes = new(QVLocalization.stringForKey("Delete Game"), () =>
            {
                QVArchiver.DeleteGame(saved.gameID);
                Scenes.Load(nameof(OrbitSelectionViewController));
            }),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();

    /// <summary>Adds arrows to the previous and the next world of the same bundle.</summary>
    void AddWorldArrows()
    {
        var worlds = AppDelegate.planetsInBundleAtIndex(AppDelegate.bundleForPlanet(planetName));
        if (worlds.Count < 2) return;

        var index = worlds.ToList().IndexOf(planetName);
        AddArrow(isNext: false, () => Show(index + worlds.Count - 1));
        AddArrow(isNext: true, () => Show(index + 1));

        void Show(int newIndex)
        {
            planetName = worlds[newIndex % worlds.Count];
            Scenes.Load(nameof(OrbitSelectionViewController));
        }
    }
}
