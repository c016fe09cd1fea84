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
        var savedGames = AppDelegate.savedGamesOnPlanet(planetName);
        var lastGame = savedGames.FirstOrDefault();
        ShowGlobe(lastGame);

        var bundle = IsPredefined ? BundleOf(planetName) : QVLocalization.stringForKey("Random Planets");
        AddTitle(bundle, QVLocalization.stringForKey(planetName), WorldGuide.Describe(planetName));
        AddConditions(lastGame?.game ?? NewGame.CreateWorld(planetName));
        AddSavedGames(savedGames);
        newGameButton = AddNewGameButton();
        UIKit.AddCloseButton(Area, GoBack);
        AddWorldArrows();
    }

    /// <summary>Adds the button that starts a new game. Generated worlds are unlocked together with the generator.</summary>
    RKButton AddNewGameButton()
    {
        if (!IsPredefined)
        {
            var hint = RandomPlanetViewController.UnlockHint();
            return AddStartButton("Random", RandomPlanetViewController.Product, hint, BeginNewGame);
        }

        var bundle = StartingWorlds.ProductOf(AppDelegate.bundleForPlanet(planetName));
        return AddStartButton(planetName, bundle, UnlockHint(planetName), BeginNewGame);
    }

    protected override void GoBack() => Scenes.Load(nameof(BundleListViewController));

    /// <summary>Returns a text that says how to unlock a world.</summary>
    public static string UnlockHint(string planetName)
    {
        var bundle = BundleOf(planetName);
        var previousWorld = WorldGuide.UnlockedBy(planetName);
        if (previousWorld == null) return QVLocalization.stringForKey("World comes with a bundle", bundle);

        var previousName = QVLocalization.NameInSentence(previousWorld);
        return QVLocalization.stringForKey("World is won or comes with a bundle", previousName, bundle);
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
    void ShowGlobe(QVSavedGame? saved) => AddGlobe(GlobeX, 0, GlobeScale, globe =>
    {
        if (saved == null)
        {
            NewGame.Populate(globe, planetName);
        }
        else
        {
            globe.Create(new(planetName, saved.gameID)
            {
                Biomass = saved.biosphereLevel,
                Water = saved.oceanLevel,
                Ice = 1 - saved.heatLevel,
                Clouds = saved.atmosphereLevel,
                Oxygen = saved.atmosphereColor,
                Science = saved.scienceLevel,
                Lava = saved.lavaLevel,
                IsRetrograde = saved.retrogradeRotation,
            });
        }
    });

    /// <summary>Adds a scrolling list of the saved games.</summary>
    void AddSavedGames(List<QVSavedGame> savedGames)
    {
        const float Top = 212, RoomForButtons = 72, ScrollBarWidth = 8;
        var list = Node.View("Games", Area);
        UIKit.setToRect(new(Margin, Top, TextWidth + ScrollBarWidth, Height - Top - RoomForButtons), list);
        var content = ScrollView.AddTo(list, Axis.Vertical).Content!;
        content.Get<StackLayout>()!.Spacing = 6;
        foreach (var saved in savedGames)
            AddSavedGame(saved, content);
    }

    /// <summary>
    /// Adds a row for a saved game, with its faction on the left, its date and progress, and a button that deletes it. A tap on
    /// the row opens the game.
    /// </summary>
    void AddSavedGame(QVSavedGame saved, Node list)
    {
        const float IconSize = 30, IconMargin = 8, TextLeft = 48, RoomForDeleteButton = 42;
        var row = GlassTheme.AddButton(list, "");
        row.Node.Name = saved.gameID;
        var size = row.Node.Add<LayoutOverride>();
        size.PreferredWidth = TextWidth;
        size.PreferredHeight = GameRowHeight;
        row.Tapped += () =>
        {
            UIKit.PlayTapSound(endsLesson: true);
            AppDelegate.Open(saved.gameID);
        };

        var icon = UIKit.addImage(IconMargin, IconMargin, IconSize, IconSize, row.Node);
        icon.Sprite = Assets.Get<Sprite>($"Faction_{(int)saved.factionID}");

        var textWidth = TextWidth - TextLeft - RoomForDeleteButton;
        AddText(saved.game.localizedFactionName(), new(TextLeft, 7, textWidth, 16), 12, parent: row.Node);
        var goal = QVGame.VictoryTerm(planetName, saved.independence);
        var progress = $"{saved.game.currentDate()}   {goal} {Numbers.FormatPercent(saved.independence * 100)}";
        AddText(progress, new(TextLeft, 25, textWidth, 14), 10, QVConstants.QVColorBlueGlow, parent: row.Node);
        AddDeleteButton(row.Node, saved);
    }

    static void AddDeleteButton(Node row, QVSavedGame saved)
    {
        const float ButtonSize = 36, IconSize = 14, IconMargin = (ButtonSize - IconSize) / 2;
        var button = UIKit.addButton(TextWidth - ButtonSize, (GameRowHeight - ButtonSize) / 2, ButtonSize, ButtonSize, row);
        button.Name = "Delete";
        button.Get<RKButton>()!.Tapped += () => AskToDelete(saved);

        var icon = UIKit.addImage(IconMargin, IconMargin, IconSize, IconSize, button);
        icon.Sprite = Assets.Get<Sprite>("Icon_Delete");
        icon.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        icon.IsHitTestVisible = false;
    }

    static void AskToDelete(QVSavedGame saved)
    {
        var text = QVLocalization.stringForKey("Are you sure you want to delete this game?");
        var question = new Notice(QVLocalization.stringForKey("Delete Game"), text)
        {
            Icon = $"Faction_{(int)saved.factionID}",
            Yes = new(QVLocalization.stringForKey("Delete Game"), Delete),
            No = new(QVLocalization.stringForKey("Cancel")),
        };
        question.Show();

        void Delete()
        {
            QVArchiver.DeleteGame(saved.gameID);
            Scenes.Load(nameof(OrbitSelectionViewController));
        }
    }

    /// <summary>Adds arrows to the previous and the next world of the bundle. After the last world comes the first one.</summary>
    void AddWorldArrows()
    {
        var worlds = AppDelegate.planetsInBundleAtIndex(AppDelegate.bundleForPlanet(planetName));
        if (worlds.Count < 2) return;

        var index = worlds.ToList().IndexOf(planetName);
        var previous = worlds[(index + worlds.Count - 1) % worlds.Count];
        var next = worlds[(index + 1) % worlds.Count];
        AddArrow(isNext: false, () => ShowWorld(previous));
        AddArrow(isNext: true, () => ShowWorld(next));
    }

    /// <summary>Opens the screen of a world.</summary>
    internal static void ShowWorld(string planetName)
    {
        OrbitSelectionViewController.planetName = planetName;
        Scenes.Load(nameof(OrbitSelectionViewController));
    }
}
