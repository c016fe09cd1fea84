using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class GeneratedWorldTests : NewGameTest
{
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
        AppDelegate.currentGame.SaveChange();
        Open(nameof(RandomPlanetViewController));
        Assert.DoesNotContain(Scenes.FindComponents<Label>(), label => label.Text == generatedName);
    }
}
