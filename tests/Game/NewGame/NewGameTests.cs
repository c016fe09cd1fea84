using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests choosing a world, starting a game on it, and winning it.</summary>
public class NewGameTests : GameTest
{
    public NewGameTests()
    {
        QVArchiver.Save(["Mars", "Mercury", "Moon"], "QVAvailablePlanets");
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
    }

    [Fact]
    public void A_new_game_can_be_started_with_taps()
    {
        Open(nameof(BundleListViewController));
        Step(0.5);
        Host.Tap("Moon");
        AssertScreen(nameof(OrbitSelectionViewController));

        Tap("New Game");
        AssertScreen(nameof(NewGameFactionSelectionViewController));

        Host.Tap("Horizon");
        Tap("Choose Horizon");
        AssertScreen(nameof(NewGameDetailsViewController));

        Host.Tap("Expert");
        Tap("Begin Game");
        AssertScreen(nameof(GameViewController));

        var world = AppDelegate.currentGame;
        Assert.Equal(("Moon", QVFaction.Horizon, QVGameDifficulty.Expert, true),
            (world.planetName, world.factionID, world.difficulty, world.hasStarted));
        Assert.True(world.baseHeatNative > 0 && world.currentMissions.Count > 0);
    }

    [Fact]
    public void A_game_with_a_biosphere_starts_with_the_original_species()
    {
        NewGame.planetName = "Earth";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(nameof(NewGameDetailsViewController));
        Host.Tap("Biosphere");
        Tap("Begin Game");
        AssertScreen(nameof(GameViewController));

        var world = AppDelegate.currentGame;
        Assert.True(world.isUsingBiospheres);
        Assert.Equal(78, world.biosphere.allOrganisms().Count);
        Assert.Equal("Automated Nursery", new QVFacility { type = QVFacilityType.BiomassIncrease1SoilFarm }.name(true));
    }

    [Fact]
    public void A_new_game_can_be_started_with_the_Enter_key()
    {
        OrbitSelectionViewController.planetName = "Moon";
        Open(nameof(OrbitSelectionViewController));
        foreach (var scene in new[]
        {
            nameof(NewGameFactionSelectionViewController), nameof(NewGameDetailsViewController), nameof(GameViewController),
        })
        {
            Host.PressKey(Key.Enter);
            AssertScreen(scene);
        }
        Assert.True(AppDelegate.currentGame.hasStarted);
    }

    [Fact]
    public void Going_back_keeps_the_chosen_faction()
    {
        NewGame.planetName = "Mars";
        NewGame.ChooseFaction(QVFaction.UNSA);
        Open(nameof(NewGameDetailsViewController));
        Host.PressKey(Key.Escape);
        AssertScreen(nameof(NewGameFactionSelectionViewController));
        Host.PressKey(Key.Enter);
        AssertScreen(nameof(NewGameDetailsViewController));
        Assert.Equal(QVFaction.UNSA, AppDelegate.currentGame.factionID);
    }

    [Fact]
    public void Escape_returns_to_the_previous_screen()
    {
        OrbitSelectionViewController.planetName = NewGame.planetName = "Mars";
        AppDelegate.fromRandomPlanet = false;
        NewGame.ChooseFaction(QVFaction.UNSA);
        new Node("Publisher").Add<PluginZephra>(); // would show the exit prompt if a screen didn't handle Escape

        Open(nameof(NewGameDetailsViewController));
        foreach (var scene in new[]
        {
            nameof(NewGameFactionSelectionViewController), nameof(OrbitSelectionViewController), nameof(BundleListViewController),
            nameof(MainMenu),
        })
        {
            Host.PressKey(Key.Escape);
            AssertScreen(scene);
        }
        Assert.Equal(0, QVArchiver.CountGames()); // no game has started
    }

    [Fact]
    public void A_newly_purchased_world_can_be_played_at_once()
    {
        OrbitSelectionViewController.planetName = "Venus";
        Open(nameof(OrbitSelectionViewController));
        var title = Scenes.FindComponent<OrbitSelectionViewController>()!.newGameButton!.Node.GetInChildren<Label>()!;
        Assert.Equal("Get It Free", title.Text);
        Assert.Matches("Mars, .*Terrestrial", OrbitSelectionViewController.UnlockHint("Venus"));
        Assert.Contains("Moons of Saturn", OrbitSelectionViewController.UnlockHint("Titan"));

        AppDelegate.addPlanetAndShowPopup("Venus", false, false);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        Assert.Equal("New Game", title.Text);
    }

    [Fact]
    public void Each_world_can_be_purchased_on_its_screen()
    {
        foreach (var world in StartingWorlds.All.Select(static world => world.Name)
            .Where(static name => !AppDelegate.HasPurchasedPlanet(name)))
        {
            OrbitSelectionViewController.planetName = world;
            Open(nameof(OrbitSelectionViewController));
            Tap("Get It Free");
            Assert.True(AppDelegate.HasPurchasedPlanet(world), world);
            CloseNotices();
            Tap("New Game");
            AssertScreen(nameof(NewGameFactionSelectionViewController));
        }
        Assert.Empty(AppDelegate.UnpurchasedWorlds());
    }

    [Fact]
    public void The_player_can_return_to_a_previously_generated_world()
    {
        Open(nameof(RandomPlanetViewController));
        Tap("Another Planet");
        var name = GetPlanetName();
        Tap("Another Planet");
        Assert.NotEqual(name, GetPlanetName());

        Tap("<");
        Assert.Equal(name, GetPlanetName());

        string GetPlanetName()
        {
            Step(0.5);
            return Scenes.FindComponent<WorldSphere>()!.planetName;
        }
    }

    [Fact]
    public void The_list_of_worlds_keeps_its_scroll_position()
    {
        Open(nameof(BundleListViewController));
        Scenes.FindComponent<TableView>()!.scrollY = 500;
        Step(0.5);
        Open(nameof(OrbitSelectionViewController));
        Host.PressKey(Key.Escape);
        Step(0.5);
        Assert.Equal((nameof(BundleListViewController), 500), (Scenes.Active, Scenes.FindComponent<TableView>()!.scrollY));
    }

    [Fact]
    public void Saved_games_can_be_continued_or_deleted()
    {
        var first = CreateSavedGame(QVFaction.Gaians);
        var second = CreateSavedGame(QVFaction.FFI);
        AppDelegate.currentGame = new();
        OrbitSelectionViewController.planetName = "Mars";
        Open(nameof(OrbitSelectionViewController));

        Host.Tap($"{second}/Delete");
        Step(0.6);
        Host.PressKey(Key.Escape);
        Step(0.3);
        Assert.Empty(Notice.Open);

        Host.Tap($"{second}/Delete");
        Assert.Equal(2, QVArchiver.CountGames());

        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Step(0.1);
        Assert.Null(Scenes.Find(second));

        Host.Tap(first);
        AssertScreen(nameof(GameViewController));
        Assert.Equal((first, 1), (AppDelegate.currentGame.gameID, QVArchiver.CountGames()));
    }

    [Fact]
    public void Saved_games_changed_by_the_cloud_copy_are_reloaded()
    {
        var continuedGame = CreateSavedGame(QVFaction.Gaians);
        var deletedGame = CreateSavedGame(QVFaction.FFI);
        var missingGame = CreateSavedGame(QVFaction.UNSA);
        AppDelegate.currentGame = new();
        OrbitSelectionViewController.planetName = "Mars";
        Open(nameof(OrbitSelectionViewController));

        var cloudCopy = QVArchiver.LoadGame(continuedGame)!;
        cloudCopy.game.increments = 5000;
        QVArchiver.Save(cloudCopy, continuedGame);
        QVArchiver.DeleteGame(deletedGame);

        Host.Tap(deletedGame);
        AssertScreen(nameof(OrbitSelectionViewController));
        Assert.Null(Scenes.Find(deletedGame));

        Step(0.2); // the reloaded screen fades in
        QVArchiver.FinishWriting();
        foreach (var file in QVArchiver.PathsWithBackups(missingGame))
            File.Delete(file);
        Host.Tap(missingGame);
        AssertScreen(nameof(OrbitSelectionViewController));
        Assert.Null(Scenes.Find(missingGame));

        Step(0.2); // the reloaded screen fades in
        Host.Tap(continuedGame);
        AssertScreen(nameof(GameViewController));
        Assert.InRange(AppDelegate.currentGame.increments, 5000, 5010);
    }

    [Fact]
    public void Changing_the_faction_resets_its_research()
    {
        NewGame.planetName = "Mars";
        NewGame.ChooseFaction(QVFaction.Sons);
        NewGame.ChooseFaction(QVFaction.Gaians);
        Assert.Contains(QVFacilityType.HeatIncrease1HeatingCluster, AppDelegate.currentGame.researchLog);
    }

    [Fact]
    public void Historical_Earths_begin_with_a_story()
    {
        NewGame.planetName = "Dania";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(QVGameDifficulty.Normal));
        Assert.Equal(nameof(HistoricalEarthsNarrativeViewController), Scenes.Active);

        Tap("Begin Game"); // shows the rest of the story at once
        Assert.EndsWith("Now it hangs on you, too.", Scenes.FindComponent<QVTypingText>()!.Text);

        Clock.Advance(TimeSpan.FromMinutes(10)); // time spent reading doesn't count
        Tap("Begin Game");
        AssertScreen(nameof(GameViewController));

        AppDelegate.currentGame.incrementResourcesFromLast();
        Assert.True(AppDelegate.currentGame.hasStarted);
        Assert.InRange(AppDelegate.currentGame.increments, 0, 2);
        Assert.Contains("Duvu wants to leave a world as it is",
            Assert.Single(Scenes.FindComponents<QVPopup>()).summaryLabel.Text);
    }

    /// <summary>The player goes one screen further each time, and then back to the first one. No choice may be lost.</summary>
    [Fact]
    public void Choices_are_kept_when_the_player_goes_back()
    {
        string[] screens =
        [
            nameof(OrbitSelectionViewController), nameof(NewGameFactionSelectionViewController),
            nameof(NewGameDetailsViewController), nameof(HistoricalEarthsNarrativeViewController),
        ];

        OrbitSelectionViewController.planetName = "Dania";
        AppDelegate.fromRandomPlanet = false;
        AppDelegate.addPlanetAndShowPopup("Dania", false, false);
        Open(screens[0]);

        for (var end = 1; end < screens.Length; end++)
        {
            for (var i = 1; i <= end; i++)
                PressKeyAndExpect(Key.Enter, screens[i]);
            if (end == 1)
                Host.Tap("FFI");
            if (end == 2)
                Host.Tap("Expert");
            if (end == 2)
                Host.Tap("Biosphere");
            for (var i = end - 1; i >= 0; i--)
                PressKeyAndExpect(Key.Escape, screens[i]);
            Assert.Empty(AppDelegate.currentGame.biosphere.allOrganisms()); // going back also removes the species
        }

        for (var i = 1; i < screens.Length; i++)
            PressKeyAndExpect(Key.Enter, screens[i]);
        var world = AppDelegate.currentGame;
        Assert.Equal((QVFaction.FFI, QVGameDifficulty.Expert, true),
            (world.factionID, world.difficulty, world.isUsingBiospheres));

        void PressKeyAndExpect(Key key, string screen)
        {
            Host.PressKey(key);
            AssertScreen(screen);
        }
    }

    [Fact]
    public void The_first_notice_mentions_natives()
    {
        NewGame.planetName = "Colin";
        NewGame.ChooseFaction(QVFaction.Gaians);
        AppDelegate.currentGame.natives.villages.Add(new("Ofel", 0.5, 0.5, 0.9) { population = 1462 });
        Open(NewGame.Begin(QVGameDifficulty.Normal));
        Assert.Contains("1,462 natives", Assert.Single(Scenes.FindComponents<QVPopup>()).summaryLabel.Text);
    }

    /// <summary>
    /// Tests that the first notice on Earth tells the truth about how many hours are left if the player does nothing. Time in
    /// which the world is paused doesn't count.
    /// </summary>
    [Theory]
    [InlineData(QVGameDifficulty.Beginner, false)]
    [InlineData(QVGameDifficulty.Normal, false)]
    [InlineData(QVGameDifficulty.Expert, false)]
    [InlineData(QVGameDifficulty.Normal, true)]
    [InlineData(QVGameDifficulty.Expert, true)]
    public void The_notice_on_Earth_says_when_everybody_will_be_dead(QVGameDifficulty difficulty, bool isUsingBiospheres)
    {
        const int StepMinutes = 10;
        NewGame.planetName = "Earth";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(difficulty, isUsingBiospheres));
        var world = AppDelegate.currentGame;
        var promisedHours = NewGame.HoursUntilExtinction(world);
        var notice = Assert.Single(Scenes.FindComponents<QVPopup>()).summaryLabel.Text;
        Assert.Contains($"if you do nothing: {promisedHours}.", notice);

        world.paused = true;
        for (var minutes = 0; minutes < promisedHours * 60; minutes += StepMinutes)
            PassStep();
        Assert.True(world.population() > 7e9, "People died while the world was paused.");

        world.paused = false;
        var actualMinutes = 0;
        while (world.population() > 0 && actualMinutes < 48 * 60)
        {
            PassStep();
            actualMinutes += StepMinutes;
        }
        var actualHours = actualMinutes / 60.0;
        Assert.True(actualHours > 0.8 * promisedHours && actualHours <= promisedHours,
            $"The notice says that everybody on Earth will be dead in {promisedHours} hours, but it takes {actualHours:0.0}. " +
            "If a rule of the simulation has changed on purpose, correct NewGame.HoursUntilExtinction.");

        void PassStep()
        {
            Clock.Advance(TimeSpan.FromMinutes(StepMinutes));
            world.incrementResourcesFromLast();
        }
    }

    [Fact]
    public void All_games_on_a_generated_world_start_the_same()
    {
        QVArchiver.SaveListEntry("Random", "QVAvailablePlanets");
        Open(nameof(RandomPlanetViewController));
        Tap("New Game");
        AssertScreen(nameof(NewGameFactionSelectionViewController));

        var generated = Assert.Single(QVArchiver.AllWorlds());
        NewGame.ChooseFaction(QVFaction.Gaians);
        var first = AppDelegate.currentGame;
        NewGame.ChooseFaction(QVFaction.Gaians);
        var second = AppDelegate.currentGame;
        Assert.Equal((generated.planetName, generated.baseHeat, generated.elevationRange, generated.planetSize),
            (second.planetName, second.baseHeat, second.elevationRange, second.planetSize));
        Assert.Equal(generated.moons.Select(moon => moon.name), second.orbit.moons.Select(moon => moon.name));
        Assert.Empty(first.orbit.moons.Intersect(second.orbit.moons));
        Assert.Contains(QVFacilityType.Habitations1HabUnit, second.researchLog);
    }

    [Fact]
    public void Generated_worlds_only_have_life_that_can_exist_there()
    {
        World("Ragnarok"); // the world in play, whose much deeper seas must not affect the result
        var generatedWorlds = Enumerable.Range(0, 1000).Select(_ => RandomWorld.Generate()).ToArray();
        Assert.Contains(generatedWorlds, world => world.hasAchievedFlora);

        foreach (var world in generatedWorlds)
        {
            var game = World(world.planetName);
            RandomWorld.Apply(world, game);
            Assert.Equal((game.canSupportFlora(), game.canSupportFauna()), (world.hasAchievedFlora, world.hasAchievedFauna));
        }
    }

    [Fact]
    public void All_games_on_a_generated_world_have_the_same_natives()
    {
        var generated = Enumerable.Range(0, 1000).Select(_ => RandomWorld.Generate()).First(RandomWorld.HasNatives);
        RandomWorld.AddNatives(generated);
        QVArchiver.Save(generated, NewGame.planetName = generated.planetName);
        NewGame.ChooseFaction(QVFaction.Gaians);
        AppDelegate.currentGame.natives.villages[0].Remove();
        NewGame.ChooseFaction(QVFaction.Gaians);

        var natives = AppDelegate.currentGame.natives;
        Assert.True(AppDelegate.currentGame.startedWithNatives);
        Assert.Equal(generated.natives.villages.Select(village => (village.name, village.x, village.y,
            village.originalPopulation)),
            natives.villages.Select(village => (village.name, village.x, village.y, village.population)));

        natives.IncrementWithCount(1);
        Assert.Equal(natives.originalVillageCount, natives.villages.Count); // no village has died out
    }

    [Fact]
    public void A_generated_world_is_kept_until_a_game_starts_there()
    {
        QVArchiver.SaveListEntry("Random", "QVAvailablePlanets");
        Open(nameof(RandomPlanetViewController));
        Tap("New Game");
        AssertScreen(nameof(NewGameFactionSelectionViewController));

        var generatedName = QVArchiver.AllWorlds().Single().planetName;
        Host.PressKey(Key.Escape);
        AssertScreen(nameof(RandomPlanetViewController));
        Assert.Contains(Scenes.FindComponents<Label>(), label => label.Text == generatedName);

        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(QVGameDifficulty.Normal));
        AppDelegate.currentGame.saveGame(false);
        Open(nameof(RandomPlanetViewController));
        Assert.DoesNotContain(Scenes.FindComponents<Label>(), label => label.Text == generatedName);
    }

    [Fact]
    public void A_victory_counts_once_and_unlocks_the_next_world()
    {
        CreateSavedGame(QVFaction.UNSA);
        for (var visit = 0; visit < 2; visit++)
        {
            Open(nameof(VictoryViewController));
            Assert.Equal((1, true), (AppDelegate.victoryCount(), AppDelegate.currentGame.hasBeenVictorious));
            Tap("Keep Playing");
            AssertScreen(nameof(GameViewController));
        }
        Assert.Equal(QVFaction.UNSA, QVArchiver.VictoryHistory().history[0].faction);
        Assert.True(AppDelegate.HasPurchasedPlanet("Venus"));

        Open(nameof(VictoryViewController));
        Tap("Next World");
        AssertScreen(nameof(BundleListViewController));
        Assert.Equal("", AppDelegate.currentGame.planetName);
    }

    [Theory]
    [InlineData("Mars", "The ink is dry")]
    [InlineData("Earth", "By morning, the children")]
    [InlineData("Lethe", "Every city has the cure")]
    [InlineData("Damu", "The last sign")]
    [InlineData("Vaalbara", "This Earth has proved Red right")]
    [InlineData("Chibania", "This Earth has proved Duvu right")]
    [InlineData("Chibania", "This Earth has proved nobody right", 2)]
    [InlineData("Cretacea", "Rozor was right", 1, true)]
    public void The_victory_story_depends_on_the_world(string planet, string expectedBeginning, double pressureFactor = 1,
        bool isParadise = false)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        world.independence = 1;
        world.airPressure *= pressureFactor;
        if (isParadise)
        {
            world.baseHeat = 287000;
            world.airPressure = 100000;
            world.oxygenContent = 210000;
            world.baseSeaLevel = world.idealSeaLevel * 1.08;
            world.biomass = 900000;
        }

        Step(2.1); // until the cached values have expired
        Open(nameof(VictoryViewController));
        var story = Assert.Single(Scenes.FindComponents<Label>(), label => label.Text.StartsWith(expectedBeginning)).Text;
        Assert.Equal(planet == "Chibania", story.Contains("before us")); // only Chibania has natives
    }

    /// <summary>The victory screen takes over the planet in the hub's sky: Earth, Jupiter, or Saturn with its rings.</summary>
    [Theory]
    [InlineData("Moon")]
    [InlineData("Io")]
    [InlineData("Tethys")]
    public void The_planet_in_the_sky_does_not_cover_text_on_the_victory_screen(string planet)
    {
        World(planet).tutorialStep = TutorialStep.Infinity;
        Open(nameof(GameViewController));
        var hub = Scenes.FindComponent<GameViewController>()!;
        hub.StartCoroutine(hub.loadVictory());
        Until(static () => Scenes.Active == nameof(VictoryViewController));
        Step(1);

        var body = Scenes.Find("parentPlane")!.Children[0];
        var radius = body.WorldScale.X / 2 * (body.GetInChildren<Rings>() == null ? 1 : Rings.Outer);
        var edge = Camera.Main!.ToScreen(body.Position - new Vector3(radius, 0, 0)).X;
        Assert.All(Scenes.FindComponents<Label>(),
            label => Assert.True(label.Node.Box.ToScreen(label.Node.Box.Size).X <= edge, label.Text));
    }

    [Theory]
    [InlineData(0.32, 0.52)]
    [InlineData(0.9, 0.2)]
    public void The_view_from_orbit_is_centered_on_the_place(double x, double y)
    {
        CreateSavedGame(QVFaction.Gaians);
        AppDelegate.segueObjectValues["FromOrbitViewController.site"] = new QVCity("Kasei", x, y);
        Open(nameof(FromOrbitViewController));
        var planet = AppDelegate.currentPlanetSphere!;
        var center = planet.Get<Sphere>()!.Intersect(new Ray(planet.Position - new Vector3(0, 0, 9), Vector3.UnitZ))!.Value;
        Assert.Equal((x, 1 - y), (center.X, center.Y), AreClose);

        Host.PressKey(Key.Escape);
        AssertScreen(nameof(ExamineCityViewController));

        static bool AreClose((double X, double Y) a, (double X, double Y) b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y) < 0.01;
    }

    [Fact]
    public void The_ship_on_the_victory_screen_flies_away()
    {
        CreateSavedGame(QVFaction.Gaians);
        Open(nameof(VictoryViewController));
        var flight = Scenes.FindComponent<MoveAlongPath>()!;
        Step(3);
        Assert.Equal((1, 1), (flight.currentWayPointID, flight.Node.LocalScale.X));
        Step(10);
        Assert.Equal((2, 1), (flight.currentWayPointID, flight.speed));
        Assert.InRange(flight.Node.LocalScale.X, 0.5f, 0.95f);
    }

    static string CreateSavedGame(QVFaction faction)
    {
        var world = World();
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
        world.hasStarted = true;
        world.saveGame(false);
        return world.gameID;
    }

    void Open(string scene)
    {
        Host.Open(scene);
        Step(0.3);
    }

    /// <summary>Taps the button with the specified text.</summary>
    void Tap(string text) =>
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<RKButton>()
        .Find(button => button.Node.GetInChildren<Label>()?.Text == text)!.Node));

    void AssertScreen(string scene)
    {
        Step(0.1);
        Assert.Equal(scene, Scenes.Active);
    }
}
