using Verdanova.Game;

namespace Verdanova.Tests;

public class WorldSavingTests : GameTest
{
    [Fact]
    public void The_lists_of_worlds_describe_a_world_without_loading_it()
    {
        var world = World();
        world.hasStarted = true;
        world.baseHeat = 250000.5;
        world.airPressure = 0;
        world.independence = 0.375;
        world.cities.Add(new() { population = 2500000 });
        world.saveGame(false);
        var saved = QVArchiver.LoadGame(world.gameID)!;
        Assert.Equal($"""
            Temp: 250,000 mK
            Pressure: 0 Pa
            Oxygen: 1,740 ppm
            Water: 0 cm
            Biomass: 0 Mt
            Population: 2,500,000

            Credits: {QVConstants.QVFormatCurrency(world.money)}
            Difficulty: Normal
            Independence: 38%
            Victory: Not Yet Achieved
            """, saved.planetDesc);
        Assert.Equal((world.gameID, "Mars", 0.0005), (saved.gameID, saved.planetName, saved.civilizationLevel));
        Assert.Equal((Clock.UtcNow, false), (saved.savedDate, saved.isPaused));
    }

    [Fact]
    public void Other_worlds_are_described_otherwise()
    {
        var world = World("Lethe");
        world.hasStarted = true;
        world.isUsingBiospheres = true;
        world.hasBeenVictorious = true;
        world.independence = 0.34;
        world.paused = true;
        var lines = QVArchiver.LoadGame(world.gameID)!.planetDesc.Split('\n');
        Assert.Equal("Biosphere: 0 species", lines[4]);
        Assert.Equal(["Cure: 34%", "Victory: Achieved", "(Game Paused)"], lines[^3..]);
    }

    [Fact]
    public void A_world_that_has_not_started_leaves_no_file()
    {
        var world = World();
        world.saveGame(false);
        QVArchiver.FinishWriting();
        Assert.Equal((0, false), (QVArchiver.CountGames(), File.Exists(QVArchiver.DataPath(world.gameID))));
        Assert.InRange(world.saveID, 1, 99999);
    }

    [Fact]
    public void The_world_saved_last_stands_last()
    {
        var a = World();
        var b = World();
        a.hasStarted = b.hasStarted = true;
        foreach (var world in (QVGame[])[a, b, a])
            world.saveGame(false);
        Assert.Equal([b.gameID, a.gameID], QVArchiver.LoadAll().gameIDEntries);
    }

    [Fact]
    public void A_change_of_many_steps_is_saved_once_and_whole()
    {
        var world = World();
        world.hasStarted = true;
        world.money = 1;
        world.saveGame(false);
        world.SaveAfter(() =>
        {
            world.money = 2;
            world.saveGame(false);
            Assert.Equal(1, Saved());
            world.money = 3;
        });
        Assert.Equal(3, Saved());

        Assert.Throws<InvalidOperationException>(() => world.SaveAfter(() =>
        {
            world.money = 4;
            world.saveGame(false);
            throw new InvalidOperationException();
        }));
        Assert.Equal(3, Saved());
        world.saveGame(false);
        Assert.Equal(4, Saved());

        double Saved() => QVArchiver.LoadGame(world.gameID)!.game.money;
    }
}
