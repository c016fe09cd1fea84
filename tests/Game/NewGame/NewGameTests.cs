using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests choosing a world, starting a game on it, and winning it.</summary>
public class NewGameTests : NewGameTest
{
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
    public void The_list_of_worlds_shows_where_the_player_has_won()
    {
        QVArchiver.VictoryHistory().Add(new() { planetName = "Mars" });
        Open(nameof(BundleListViewController));
        Assert.Equal(["Planet_Mars_Icon", "Icon_Flag"], GetPictures("Mars"));
        Assert.Equal(["Planet_Moon_Icon"], GetPictures("Moon"));

        static IEnumerable<string?> GetPictures(string world) => Scenes.Find(world)!.GetAllInChildren<Image>()
            .Where(static image => image.Sprite != null).Select(static image => image.Sprite!.Name);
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
    /// Tests that a player on Earth learns at once which cities will drown. Otherwise, the first ones would be lost within hours.
    /// </summary>
    [Theory]
    [InlineData(QVGameDifficulty.Normal, false)]
    [InlineData(QVGameDifficulty.Expert, true)]
    public void A_single_notice_on_Earth_lists_the_cities_that_will_drown(QVGameDifficulty difficulty, bool isUsingBiospheres)
    {
        NewGame.planetName = "Earth";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(difficulty, isUsingBiospheres));
        Clock.Advance(TimeSpan.FromSeconds(2));
        AppDelegate.currentGame.incrementResourcesFromLast();

        var warning = Assert.Single(Notice.Open, static notice => notice.Title == "City Threatened");
        Assert.StartsWith("Under water within a day: Eastern Asia (2h", warning.Text);
    }

    /// <summary>
    /// On Earth, the first mission is to grow biomass. It is chosen before the player decides to design species, and names
    /// facilities that don't exist in that case.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_mission_on_Earth_is_to_grow_biomass_unless_the_player_designs_species(bool isUsingBiospheres)
    {
        NewGame.planetName = "Earth";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(QVGameDifficulty.Expert, isUsingBiospheres));
        AppDelegate.currentGame.AdvanceMinutes(1);
        var missions = AppDelegate.currentGame.currentMissions.Select(static mission => mission.title);
        Assert.Equal(!isUsingBiospheres, missions.Contains("Increase Biomass"));
    }

    /// <summary>
    /// Tests the order of the first notices on Earth with designed species, where cities and species are in danger from the first
    /// step on. The last popup is in front.
    /// </summary>
    [Fact]
    public void Warnings_wait_until_the_player_has_read_the_first_notice_and_begin_with_the_cities()
    {
        NewGame.planetName = "Earth";
        NewGame.ChooseFaction(QVFaction.Gaians);
        Open(NewGame.Begin(QVGameDifficulty.Expert, isUsingBiospheres: true));
        AppDelegate.currentGame.AdvanceMinutes(1);
        Step(1);
        Assert.Equal(["Species in Danger", "City Threatened", "Earth"],
            Scenes.FindComponents<TitledPopup>().Select(static popup => popup.titleLabel.Text));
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
}
