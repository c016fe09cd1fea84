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
    public void Achievements_of_two_devices_are_merged()
    {
        const int Here = 1, There = 2, Both = 3;
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("a", 1);
            Achievement.Unlock(There);
            Achievement.Unlock(Here);
            Achievement.MarkCollected(Both);
        });
        Save("a", 1);
        Achievement.MarkCollected(Here);
        Achievement.Unlock(Both);

        Merge(zip);
        Assert.Equal([Achievement.ClaimStatus.Received, Achievement.ClaimStatus.Available, Achievement.ClaimStatus.Received],
            new[] { Here, There, Both }.Select(Achievement.StatusOf));
    }

    /// <summary>
    /// Tests that a merge doesn't give the player the gifts again that they have claimed on another device, and that the calendar
    /// continues from there.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 2)]
    [InlineData(1, 2, 2)]
    public void Daily_gifts_are_not_given_again_on_another_device(int giftsHere, int giftsThere, int expected)
    {
        var firstDay = Clock.UtcNow;
        var zip = PlayOnAnotherDevice(() => ClaimGifts(giftsThere));
        Clock.SetDate(firstDay);
        ClaimGifts(giftsHere);

        Merge(zip);
        var calendar = MonthlySignIn.Instanc;
        Assert.Equal((expected - 1, expected), (calendar.Today, calendar.SignInState.Count(static state => state == "false")));

        void ClaimGifts(int count)
        {
            Save("a", 1);
            for (var i = 0; i < count; i++)
            {
                MonthlySignIn.Instanc.SingInThirty();
                MonthlySignIn.Instanc.OfferCurrentGift();
                MonthlySignIn.Instanc.SignIn();
                Clock.Advance(TimeSpan.FromDays(1));
            }
        }
    }

    [Theory]
    [InlineData(40, null, 55, -1, 55, 0)]
    [InlineData(40, null, 55, 1, 55, 1)]
    [InlineData(40, 2, 30, null, 40, 2)]
    [InlineData(40, 2, 55, 1, 40, 2)]
    [InlineData(40, 1, 30, 2, 30, 2)]
    public void The_latest_balance_is_kept(int localBalance, int? localChange, int cloudBalance, int? cloudChange,
        int expectedBalance, int expectedChange)
    {
        var now = BRDateTime.UtcNow;
        Merge(PlayOnAnotherDevice(() => SetBalance(cloudBalance, cloudChange)), () => SetBalance(localBalance, localChange));
        Assert.Equal((expectedBalance, now.AddSeconds(expectedChange)), (QVArchiver.LoadAll().op, QVArchiver.LoadAll().opChange));

        void SetBalance(int op, int? change)
        {
            var data = QVArchiver.LoadAll();
            data.op = op;
            data.opChange = change is { } seconds ? now.AddSeconds(seconds) : BRDateTime.MinValue;
            data.Save(false);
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
