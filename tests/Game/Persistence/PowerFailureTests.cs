using System.Collections.Concurrent;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class PowerFailureTests : SaveTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_power_failure_at_any_moment_loses_nothing(bool isFirstSave)
    {
        var world = CreateStartedWorld();
        if (!isFirstSave)
        {
            for (world.money = -3; world.money < 0; world.money++)
                SaveNewGeneration(); // creates several generations of backups
            SaveNewGeneration();
        }

        var disks = new List<(string Moment, Dictionary<string, byte[]> Files)>();
        Disk.BeforeStep = (step, path) =>
        {
            var files = FilesNow();
            disks.Add(($"{step} {path}", files));
            // Data that hasn't been flushed may have reached the disk completely, in part, or not at all.
            var withoutBackups = files.ToDictionary(file => file.Key, file => file.Key.EndsWith("_backup.dat") ? [] : file.Value);
            disks.Add(($"no new backups, {step} {path}", withoutBackups));
            if (step != DiskStep.Flush) return;

            disks.Add(($"half a {step} {path}", new(files) { [path] = files[path][..(files[path].Length / 2)] }));
            disks.Add(($"no {step} {path}", new(files) { [path] = [] }));
        };

        world.money = 1;
        QVArchiver.Save("new", "setting");
        world.SaveChange();
        QVArchiver.FinishWriting();
        Disk.BeforeStep = null;

        Assert.True(disks.Count >= (isFirstSave ? 10 : 25), $"{disks.Count} moments");

        foreach (var (moment, files) in disks)
        {
            Restart();
            foreach (var file in Directory.GetFiles(Folder))
                File.Delete(file);
            foreach (var (file, content) in files)
                File.WriteAllBytes(file, content);
            var savedMoney = QVArchiver.AllGames().Select(saved => saved.game.money).ToArray();
            Assert.True(savedMoney is [0] or [1] || (isFirstSave && savedMoney is []),
                $"{moment}: {string.Join(", ", savedMoney)}");
            Assert.True(savedMoney.Length == QVArchiver.CountGames(), $"{moment}: a world is listed before it is there");
            Assert.True(QVArchiver.Load("setting") is "new" or "old" || isFirstSave, moment);

            // The game can still save.
            world.money = 2;
            world.SaveChange();
            Restart();
            Assert.Equal(2, QVArchiver.AllGames().Single().game.money);
        }

        void SaveNewGeneration()
        {
            QVArchiver.Save("old", "setting");
            world.SaveChange();
            AgeBackups();
        }
    }

    /// <summary>
    /// Tests that the game waits until the disk has all of a save. Otherwise, a power failure could leave empty files.
    /// </summary>
    [Fact]
    public void Saved_files_are_flushed_to_the_disk()
    {
        var flushToDisk = SafeFile.FlushToDisk;
        Assert.Equal(RandomAccess.FlushToDisk, flushToDisk);
        var flushedLengths = new ConcurrentBag<long>();
        SafeFile.FlushToDisk = file => flushedLengths.Add(RandomAccess.GetLength(file));
        try
        {
            CreateStartedWorld().SaveChange();
            QVArchiver.FinishWriting();
        }
        finally
        {
            SafeFile.FlushToDisk = flushToDisk;
        }

        var files = new DirectoryInfo(Folder).GetFiles().Where(static file => !file.Name.EndsWith("_backup.dat")).ToArray();
        Assert.Equal(3, files.Length); // the player, the world, and the ID of the device
        Assert.All(files, file => Assert.Contains(file.Length, flushedLengths));
    }

    [Theory]
    [InlineData("research")]
    [InlineData("lab")]
    [InlineData("building")]
    [InlineData("upgrade")]
    [InlineData("hours")]
    [InlineData("credits")]
    [InlineData("cards")]
    public void A_power_failure_during_a_purchase_leaves_points_and_goods_consistent(string offer)
    {
        var world = CreateStartedWorld();
        world.tutorialStep = TutorialStep.Infinity;
        var city = new QVCity(null, 0.5, 0.5, 0.9) { name = "Here", population = 100 };
        world.cities.Add(city);

        QVFacility working = new(city)
        {
            type = QVFacilityType.HeatIncrease1HeatingCluster,
            level = 1,
            levelMax = 1,
        }, site = new(city);
        city.facilities.AddRange([working, site]);
        working.beginUpgrade();
        site.beginConstructionOfType(QVFacilityType.HeatIncrease1HeatingCluster);
        world.beginResearchOfType(QVFacilityType.HeatIncrease2Borehole);
        QVArchiver.LoadAll().op = 1000;
        world.SaveChange();

        CutPower(Buy, AssertConsistent);
        Assert.InRange(QVArchiver.LoadAll().op, 1, 999);

        void Buy()
        {
            switch (offer)
            {
                case "research": world.research.projects[0].hurryResearch(); break;
                case "lab": world.Buy(new(Points: 75), world.research.AddSlot); break;
                case "building": site.hurryConstruction(); break;
                case "upgrade": working.hurryUpgrade(); break;
                case "hours": world.Buy(new(Points: 50), () => world.FastForward(10, watchedAd: false)); break;
                case "credits": world.Buy(new(Points: 5), () => AppDelegate.deliverProduct("credits.1000000000", true)); break;
                case "cards": world.Buy(new(Points: 75), () => AppDelegate.deliverProduct("pack.governor.2", true)); break;
            }
        }

        void AssertConsistent()
        {
            var saved = QVArchiver.LoadGame(world.gameID)!.game;
            var facilities = saved.cities[0].facilities;
            var isDelivered = offer switch
            {
                "research" => saved.research.projects.Count == 0,
                "lab" => saved.research.purchasedSlotThresholds.Count == 1,
                "building" => facilities[1].type != QVFacilityType.Empty,
                "upgrade" => facilities[0].level == 2,
                "credits" => saved.money > 0,
                "cards" => QVArchiver.LoadAll().governorRoster.roster.Sum(governor => governor.shards) == 20
                    && Goods.TimesSold("pack.governor") == 1,
                _ => saved.fastForwardHours == 10,
            };
            Assert.Equal(isDelivered, QVArchiver.LoadAll().op < 1000);
        }
    }

    [Fact]
    public void A_purchase_survives_a_power_failure_after_the_clock_was_set_back()
    {
        var world = CreateStartedWorld();
        world.tutorialStep = TutorialStep.Infinity;
        Clock.Advance(TimeSpan.FromHours(2));
        QVArchiver.LoadAll().op = 1000;
        world.SaveChange();
        Clock.SetDate(Clock.UtcNow.AddHours(-2));
        CutPower(() => world.Buy(new(Points: 100), () => world.money += 100),
            () => Assert.Equal(1000, QVArchiver.LoadAll().op + QVArchiver.LoadGame(world.gameID)!.game.money));
    }

    [Fact]
    public void Temporary_files_of_a_killed_game_are_deleted()
    {
        CreateStartedWorld().SaveChange();
        QVArchiver.Save("old", "setting");
        QVArchiver.FinishWriting();
        var record = File.ReadAllBytes(QVArchiver.DataPath(""));
        Clock.Advance(TimeSpan.FromSeconds(1));
        QVArchiver.Save("new", "setting");
        Restart();

        var files = Directory.GetFiles(Folder);
        File.WriteAllBytes(Folder + "data_temp_a1b2c3d4.dat", record); // intact, but left over from a save that failed
        foreach (var leftover in (string[])["data_temp_Mars-a_b1c2d3e4.dat", "data_temp_b1c2d3e4.dat", "data_backup.dat.new"])
            File.WriteAllText(Folder + leftover, "half a world");

        Assert.Single(QVArchiver.AllGames());
        Assert.Equal("new", QVArchiver.Load("setting"));
        Assert.Equal(files.Order(), Directory.GetFiles(Folder).Order());
    }

    [Fact]
    public void An_incomplete_file_never_replaces_a_valid_one()
    {
        QVArchiver.Save("old", "setting");
        QVArchiver.FinishWriting();
        Dictionary<string, object>? trackedAttributes = null;
        Tracking.Tracked += Listen;
        Disk.BeforeStep = (step, path) =>
        {
            if (step != DiskStep.Flush) return;

            using var file = new FileStream(path, FileMode.Truncate, FileAccess.Write, FileShare.ReadWrite);
            file.Write("It says that this is all."u8);
        };

        QVArchiver.Save("new", "setting");
        QVArchiver.FinishWriting();
        Step();
        Tracking.Tracked -= Listen;
        Assert.Equal("25", trackedAttributes?["File Length"]);
        Assert.Equal("old", QVArchiver.LoadInfoDict(QVArchiver.DataPath(""))!.ValueForKey("setting"));

        void Listen(string title, IReadOnlyDictionary<string, object> attributes)
        {
            if (title == "ERROR: Temp File Failed Validation")
                trackedAttributes = new(attributes);
        }
    }
}
