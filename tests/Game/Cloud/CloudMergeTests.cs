using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class CloudMergeTests : CloudTest
{
    [Theory]
    [InlineData(5, 5, 1)]
    [InlineData(6, 5, 1)]
    [InlineData(5, 6, 2)]
    [InlineData(5, null, 1)]
    [InlineData(null, 5, 2)]
    public void The_copy_that_was_played_longer_is_kept(int? localIncrements, int? cloudIncrements, double money)
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("other", 1);
            if (cloudIncrements != null)
                Save("a", cloudIncrements.Value, money: 2);
        });
        Save("own", 1);
        if (localIncrements != null)
            Save("a", localIncrements.Value, money: 1);
        Assert.Equal((cloudIncrements > localIncrements, false), Merge(zip));
        Assert.Equal(localIncrements != null ? ["own", "a", "other"] : ["own", "other", "a"],
            QVArchiver.AllGames().Select(world => world.gameID));
        Assert.Equal(money, QVArchiver.LoadGame("a")!.game.money);
    }

    [Fact]
    public void Worlds_deleted_on_any_device_are_deleted()
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            foreach (var id in (string[])["stays", "deleted here", "deleted there"])
                Save(id, 9, money: 2);
            QVArchiver.DeleteGame("deleted there");
            QVArchiver.Save(new QVGeneratedWorld(), "Kepler");
        });
        foreach (var id in (string[])["deleted here", "deleted there"])
            Save(id, 1, money: 1);
        QVArchiver.DeleteGame("deleted here");
        QVArchiver.DeleteGeneratedWorld("Kepler");

        Assert.Equal((false, true), Merge(zip));
        Assert.Equal(["stays"], QVArchiver.LoadAll().gameIDEntries);
        Assert.Equal(["deleted here", "Kepler", "deleted there"], QVArchiver.LoadAll().deletedGames);
        Assert.Equal((0, 1), (QVArchiver.CountWorlds(), QVArchiver.LoadGame("deleted here")!.game.money));
    }

    [Fact]
    public void The_current_world_stays_the_one_to_open_next()
    {
        var zip = PlayOnAnotherDevice(() => Save("cloud", 1));
        Clock.Advance(TimeSpan.FromHours(1));
        Save("own", 1);
        Merge(zip);
        Assert.Equal(["own", "cloud"], QVArchiver.LoadAll().gameIDEntries);
        Assert.Equal("AppDelegate", AppDelegate.Instance.Node.Name);
        Loop.Quit();
        Assert.Equal("own", QVArchiver.LastGame()!.gameID);
    }

    [Fact]
    public void New_and_damaged_worlds_survive_a_merge()
    {
        var zip = PlayOnAnotherDevice(() => Save("cloud", 1));
        Save("damaged", 5);
        Save("old", 5);
        Restart();
        foreach (var file in Directory.GetFiles(QVArchiver.ArchivePath(), "data_damaged*"))
            File.WriteAllText(file, "This is something else.");

        CloudMerger.CacheLocalSaveGameIncrements();
        Save("new", 1);
        DownloadedCopy.Unpack([.. zip]);
        CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements);
        Assert.Equal(["damaged", "old", "new", "cloud"], QVArchiver.LoadAll().gameIDEntries);
        Assert.Equal("This is something else.", File.ReadAllText(QVArchiver.DataPath("damaged")));
    }

    [Fact]
    public void A_restored_save_folder_keeps_its_player_data()
    {
        var zip = PlayOnAnotherDevice(() => Save("cloud", 1));
        var folder = QVArchiver.ArchivePath();
        var movedFolder = QVArchiver.RootPath() + "/away";
        AppDelegate.SaveDefaultValues();
        Save("former", 1);
        QVArchiver.LoadAll().op = 500;
        QVArchiver.Save("b", "a");

        Restart();
        Directory.Move(folder, movedFolder);
        Clock.Advance(TimeSpan.FromHours(1));
        AppDelegate.SaveDefaultValues();
        Save("begun", 1);
        QVArchiver.FinishWriting();

        Directory.Delete(folder, recursive: true);
        Directory.Move(movedFolder, folder);
        Merge(zip);
        Restart();
        Assert.Equal((500, "b"), (QVArchiver.LoadAll().op, QVArchiver.Load("a")));
        Assert.Equal(["begun", "cloud", "former"], QVArchiver.LoadAll().gameIDEntries.Order());
    }

    /// <summary>
    /// Tests that a world from another device wins if it has been played longer there, even though this device has caught up on a
    /// whole day since then.
    /// </summary>
    [Fact]
    public void Time_away_does_not_count_as_played_longer()
    {
        var zip = PlayOnAnotherDevice(() => Save("a", 100, money: 2));
        var world = Save("a", 10, money: 1);
        world.AdvanceHours(24);
        world.SaveChange();
        Assert.False(DownloadedCopy.IsBehind([.. zip]));
        Merge(zip);
        Assert.Equal(2, QVArchiver.LoadGame("a")!.game.money);
    }

    [Fact]
    public void Settings_lists_and_victories_are_merged()
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            QVArchiver.Save("True", "on there");
            QVArchiver.Save("False", "on here");
            QVArchiver.Save("true", "small");
            QVArchiver.Save("there", "text");
            QVArchiver.Save("True", "new");
            QVArchiver.Save("player", QVConstants.QVPlayerIDUDKey);
            QVArchiver.Save(["b", "c"], "list");
            QVArchiver.Save(["bought"], "QVPurchaseHistoryUDKey");
            foreach (var world in (string[])["a", "b"])
                QVArchiver.Save(new QVVictory { gameID = world, planetName = "there" });
            QVArchiver.Save(new QVGeneratedWorld { planetName = "there" }, "Kepler");
            QVArchiver.Save(new QVGeneratedWorld(), "Tycho");
        });

        QVArchiver.Save("False", "on there");
        QVArchiver.Save("True", "on here");
        QVArchiver.Save("False", "small");
        QVArchiver.Save("here", "text");
        QVArchiver.Save("nobody", QVConstants.QVPlayerIDUDKey);
        QVArchiver.Save(["a", "b", "a"], "list");
        QVArchiver.Save(["x", "x"], QVConstants.QVPromoCodesHistoryUDKey);
        QVArchiver.Save(new QVVictory { gameID = "a", planetName = "here" });
        QVArchiver.Save(new QVGeneratedWorld { planetName = "here" }, "Kepler");
        QVArchiver.LoadAll().firstVersion = "not written yet";

        Merge(zip);

        Assert.Equal(["True", "True", "False", "here", "True", "player"],
            ((string[])["on there", "on here", "small", "text", "new", QVConstants.QVPlayerIDUDKey]).Select(QVArchiver.Load));
        Assert.Equal(["a", "b", "c"], QVArchiver.LoadList("list")!);
        Assert.Equal(["x", "x"], QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey)!);
        Assert.Equal(["bought"], QVArchiver.LoadList("QVPurchaseHistoryUDKey")!);
        Assert.Equal(["here", "there"], QVArchiver.VictoryHistory().history.Select(victory => victory.planetName));
        Assert.Equal(["here", ""], QVArchiver.AllWorlds().Select(world => world.planetName));
        Assert.Equal("not written yet", QVArchiver.LoadAll().firstVersion);
    }

    [Fact]
    public void Gifts_and_achievements_of_two_devices_are_merged()
    {
        const int Here = 1, There = 2;
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("a", 1);
            Achievement.Unlock(Here);
            Achievement.MarkCollected(There);
            DailyCheck.Instanc.UpdateToday();
            DailyCheck.Instanc.DailyReward(DailyCheck.manyDay.one);
            Clock.Advance(TimeSpan.FromDays(1));
            MonthlySignIn.Instanc.SingInThirty();
            MonthlySignIn.Instanc.OfferCurrentGift();
            MonthlySignIn.Instanc.SignIn();
        });
        Save("a", 1);
        Achievement.MarkCollected(Here);
        Achievement.Unlock(There);
        DailyCheck.Instanc.UpdateToday();
        DailyCheck.Instanc.DailyReward(DailyCheck.manyDay.two);

        Merge(zip);
        Assert.Equal((Achievement.ClaimStatus.Received, Achievement.ClaimStatus.Received),
            (Achievement.StatusOf(Here), Achievement.StatusOf(There)));
        Assert.Equal([DailyCheck.manyDay.three],
            new[] { DailyCheck.manyDay.one, DailyCheck.manyDay.two, DailyCheck.manyDay.three }.Where(DailyCheck.Instanc.IsOpen));
        Assert.False(MonthlySignIn.Instanc.CanClaimTodaysGift);
    }

    /// <summary>
    /// Tests that the player loses no points or hours if the other device has an old version of the game, which only knows the
    /// balance.
    /// </summary>
    [Theory]
    [InlineData(55, 40)]
    [InlineData(40, 55)]
    public void Without_a_ledger_the_larger_balance_counts(int balanceHere, int balanceThere)
    {
        var hoursThere = $$"""{"key":"{{QVConstants.QVFastForwardTokens}}","value":"{{balanceThere}}"}""";
        var oldRecord = $$"""{"op":{{balanceThere}},"stringEntries":[{{hoursThere}}]}""";
        AppDelegate.SaveDefaultValues();
        QVArchiver.LoadAll().ChangeBalance(balanceHere - QVArchiver.LoadAll().op);
        Goods.DeliverHours(balanceHere - QVArchiver.LoadInt(QVConstants.QVFastForwardTokens), showPopup: false);

        Merge(CreateZip(("data.dat", Encryption.Encrypt(oldRecord, Key)!)));
        Assert.Equal((55, 55), (QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
    }

    /// <summary>
    /// Tests that nothing is lost or paid twice if the player has gained and spent points and hours on two devices without
    /// synchronizing them. They have played longer in world "a" on this device, and in world "b" on the other one.
    /// </summary>
    [Fact]
    public void Balances_of_two_devices_are_added_up()
    {
        AppDelegate.SaveDefaultValues();
        Save("b", 1);
        Save("a", 1);
        ChangeBalances("a", 1000);
        var commonCopy = CreateCopy();
        var otherCopy = PlayOnAnotherDevice(() =>
        {
            AppDelegate.SaveDefaultValues();
            Merge(commonCopy);
            ChangeBalances("a", 500);
            ChangeBalances("a", -7); // lost with this version of the world
            ChangeBalances("b", -40, increments: 9);
        });
        var initialHours = QVConstants.QVStartingFastForwardHours;

        ChangeBalances("b", -7); // lost with this version of the world
        ChangeBalances("a", -300, increments: 9);
        for (var i = 0; i < 2; i++)
        {
            Merge(otherCopy);
            Merge(commonCopy);
            Assert.Equal((20 + 1000 + 500 - 300 - 40, initialHours + 1000 + 500 - 300 - 40),
                (QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
        }

        static void ChangeBalances(string id, int amount, int increments = 0)
        {
            var world = AppDelegate.currentGame = QVArchiver.LoadGame(id)!.game;
            world.increments += increments;
            world.changeOrvexPoints(amount);
            Goods.DeliverHours(amount, showPopup: false);
        }
    }

    /// <summary>
    /// Tests that a copy from a time when the clock was ahead doesn't replace the premium points that were earned after that.
    /// </summary>
    [Fact]
    public void A_clock_that_was_ahead_does_not_cost_points()
    {
        var world = Save("a", 1);
        Clock.Advance(TimeSpan.FromDays(1000));
        world.changeOrvexPoints(85);
        var earlierCopy = CreateCopy();
        Clock.Advance(TimeSpan.FromDays(-1000));
        world.changeOrvexPoints(500);
        var laterCopy = CreateCopy();
        Merge(earlierCopy);
        Assert.Equal(605, QVArchiver.LoadAll().op);

        PlayOnAnotherDevice(() =>
        {
            Merge(earlierCopy);
            Merge(laterCopy);
            Assert.Equal(605, QVArchiver.LoadAll().op);
        });
    }

    [Fact]
    public void Governors_are_merged_by_type()
    {
        var zip = PlayOnAnotherDevice(() => SetRoster((QVGovernorType.Rare1, 3, 4), (QVGovernorType.Common1, 4, 9),
            (QVGovernorType.Epic1, 1, 1)));
        Merge(zip, () => SetRoster((QVGovernorType.Common1, 5, 1), (QVGovernorType.Common2, 1, 0), (QVGovernorType.Rare1, 3, 2),
            (QVGovernorType.Epic2, 0, 0)));
        Assert.Equal(
            [(QVGovernorType.Common1, 5, 1), (QVGovernorType.Common2, 1, 0), (QVGovernorType.Rare1, 3, 4),
                (QVGovernorType.Epic1, 1, 1)],
            QVArchiver.LoadAll().governorRoster.roster.Where(governor => governor.shards > 0)
            .Select(governor => (governor.type, governor.shards, governor.level)));

        static void SetRoster(params (QVGovernorType Type, int Shards, int Level)[] governors)
        {
            var data = QVArchiver.LoadAll();
            data.governorRoster.roster = [.. governors.Select(g => new QVGovernor(g.Type)
            {
                shards = g.Shards,
                level = g.Level,
            })];
            data.Save(false);
        }
    }

    [Fact]
    public void The_balance_can_change_after_a_date_of_the_maximum_value()
    {
        QVArchiver.LoadAll().opChange = new(DateTime.MaxValue);
        QVArchiver.LoadAll().ChangeBalance(-5);
        Assert.Equal(15, QVArchiver.LoadAll().op);
    }

    [Fact]
    public void A_power_failure_during_a_merge_loses_nothing()
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("a", 9, money: 2);
            Save("b", 9, money: 2);
        });

        Save("a", 1, money: 1);
        QVArchiver.Save("b", "a");
        var before = ReadSaves();
        var isCut = true;

        for (var cut = 0; isCut; cut++)
        {
            Restart();
            foreach (var file in Directory.GetFiles(QVArchiver.ArchivePath()))
                File.Delete(file);
            foreach (var (file, content) in before)
                File.WriteAllBytes(file, Convert.FromBase64String(content));

            var steps = 0;
            Disk.BeforeStep = (_, _) =>
            {
                if (steps++ >= cut) throw new IOException("The power is gone.");
            };

            CloudMerger.CacheLocalSaveGameIncrements();
            DownloadedCopy.Unpack([.. zip]);
            var isReplaced = CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements) is (refreshNeeded: true, _);
            Disk.BeforeStep = null;
            isCut = steps > cut;

            Restart();
            var money = QVArchiver.LoadGame("a")!.game.money;
            Assert.True(money == 1 || (money == 2 && isReplaced), "The world in play would be saved over its better copy.");
            Assert.Equal("b", QVArchiver.Load("a"));
            Assert.Equal(QVArchiver.CountGames(), QVArchiver.AllGames().Count);
        }
        Assert.Equal(2, QVArchiver.CountGames());
    }

    [Fact]
    public void Unsaved_changes_survive_a_failed_merge()
    {
        var zip = PlayOnAnotherDevice(() => Save("a", 100));
        Save("a", 1, money: 1);
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, _) =>
        {
            if (step == DiskStep.Flush) throw new IOException("No space left on device");
        };
        Save("a", 50, money: 50);

        CloudMerger.CacheLocalSaveGameIncrements();
        DownloadedCopy.Unpack([.. zip]);
        CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements);
        Assert.Equal(50, QVArchiver.LoadGame("a")!.game.money);
    }

    /// <summary>
    /// Tests that changes for which the disk was too full are saved before a merge. Premium points and what was bought with them
    /// must reach the disk together.
    /// </summary>
    [Fact]
    public void Unsaved_changes_are_saved_before_a_merge()
    {
        var zip = PlayOnAnotherDevice(() => Save("b", 1));
        var world = Save("a", 1);
        QVArchiver.LoadAll().op = 1000;
        world.SaveChange();
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (_, _) => throw new IOException("No space left on device");
        world.Buy(new(Points: 100), () => world.money += 100);
        QVArchiver.FinishWriting();

        CloudMerger.CacheLocalSaveGameIncrements();
        DownloadedCopy.Unpack([.. zip]);
        CutPower(() => CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements),
            () => Assert.Equal(1000, QVArchiver.LoadAll().op + QVArchiver.LoadGame("a")!.game.money));
        Assert.Equal(2, QVArchiver.CountGames());
    }

    [Fact]
    public void A_power_failure_during_a_restore_loses_nothing()
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("a", 9, money: 2);
            QVArchiver.Save("2", "copy");
        });
        Clock.Advance(TimeSpan.FromHours(1));
        Save("a", 1, money: 1);
        QVArchiver.Save("1", "copy");
        CutPower(() => Assert.True(DownloadedCopy.Restore([.. zip])),
            () => Assert.Equal(QVArchiver.LoadInt("copy"), QVArchiver.LoadGame("a")!.game.money));
    }

    static (bool, bool)? Merge(byte[] zip, Action? changeLocalData = null)
    {
        changeLocalData?.Invoke();
        CloudMerger.CacheLocalSaveGameIncrements();
        Assert.True(DownloadedCopy.Unpack([.. zip]));
        var result = CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements);
        Restart();
        return result;
    }
}
