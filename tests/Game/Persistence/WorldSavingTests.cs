namespace Verdanova.Tests;

public class WorldSavingTests : GameTest
{
    [Fact]
    public void A_saved_world_includes_a_description_for_lists()
    {
        var world = World();
        world.hasStarted = true;
        world.baseHeat = 250000.5;
        world.airPressure = 0;
        world.independence = 0.375;
        world.cities.Add(new() { population = 2500000 });

        world.SaveChange();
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
    public void The_description_depends_on_the_world()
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
    public void Changes_to_old_log_entries_are_saved()
    {
        var world = World();
        world.hasStarted = true;
        var entry = world.AddHistoryEntry("Title", "Question");
        world.SaveChange();
        Action[] changes =
        [
            () => entry.Add("message", "Question and answer"),
            () => entry.Add("message", "Another answer"), // only the value differs
            () => entry.Add("iconName", "Zone_0"),
            () => entry.Remove("year"),
            () => entry.entries[0].key = "name",
            () => entry.entries[0].value = "New title",
            () => entry.entries.Reverse(),
        ];
        foreach (var change in changes)
        {
            change();
            world.SaveChange();
            var savedEntry = QVArchiver.LoadGame(world.gameID)!.game.history.Single();
            Assert.Equal(GetTexts(entry), GetTexts(savedEntry));
        }

        static IEnumerable<(string, string)> GetTexts(QVDictionary entry) => entry.entries.Select(text => (text.key, text.value));
    }

    [Fact]
    public void A_world_that_has_not_started_is_not_saved()
    {
        var world = World();
        world.SaveChange();
        QVArchiver.FinishWriting();
        Assert.Equal((0, false), (QVArchiver.CountGames(), File.Exists(QVArchiver.DataPath(world.gameID))));
        Assert.InRange(world.saveID, 1, 99999);
    }

    [Fact]
    public void Worlds_are_listed_in_the_order_of_their_last_save()
    {
        var a = World();
        var b = World();
        a.hasStarted = b.hasStarted = true;
        foreach (var world in (QVGame[])[a, b, a])
            world.SaveChange();
        Assert.Equal([b.gameID, a.gameID], QVArchiver.LoadAll().gameIDEntries);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_that_fails_costs_nothing(bool isPartOfLargerChange)
    {
        var world = World();
        world.hasStarted = true;
        world.money = 1000;
        QVArchiver.LoadAll().op = 100;
        world.SaveChange();
        Action buy = () => world.Buy(new(Credits: 400, Points: 75), FailToDeliver);
        Action change = isPartOfLargerChange ? () => world.SaveAfter(buy) : buy;
        CutPower(() => Assert.Throws<InvalidOperationException>(change), () =>
        {
            var saved = QVArchiver.LoadGame(world.gameID)!.game;
            Assert.Equal((1000, 100, 0), (saved.money, QVArchiver.LoadAll().op, saved.orvexPointsSpent));
        });

        static void FailToDeliver()
        {
            QVArchiver.Save("half", "delivered"); // also saves the balance
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Several_changes_can_be_saved_as_one()
    {
        var world = World();
        world.hasStarted = true;
        world.money = 1;
        world.SaveChange();
        world.SaveAfter(() =>
        {
            world.money = 2;
            world.SaveChange();
            Assert.Equal(1, LoadMoney());
            world.money = 3;
        });
        Assert.Equal(3, LoadMoney());

        Assert.Throws<InvalidOperationException>(() => world.SaveAfter(() =>
        {
            world.money = 4;
            world.SaveChange();
            throw new InvalidOperationException();
        }));
        Assert.Equal(3, LoadMoney());

        world.SaveChange();
        Assert.Equal(4, LoadMoney());

        double LoadMoney() => QVArchiver.LoadGame(world.gameID)!.game.money;
    }
}
