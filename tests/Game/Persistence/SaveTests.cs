using System.Globalization;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class SaveTests : GameTest
{
    const string Key = "Verdanova keeps its worlds here.";

    static string Folder => QVArchiver.ArchivePath();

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
        world.saveGame(false);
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
            world.saveGame(false);
            Restart();
            Assert.Equal(2, QVArchiver.AllGames().Single().game.money);
        }

        void SaveNewGeneration()
        {
            QVArchiver.Save("old", "setting");
            world.saveGame(false);
            AgeBackups();
        }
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
        world.saveGame(false);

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
        world.saveGame(false);
        Clock.SetDate(Clock.UtcNow.AddHours(-2));
        CutPower(() => world.Buy(new(Points: 100), () => world.money += 100),
            () => Assert.Equal(1000, QVArchiver.LoadAll().op + QVArchiver.LoadGame(world.gameID)!.game.money));
    }

    /// <summary>
    /// Tests that a purchase is either saved completely or not at all if a virus scanner keeps one of the files open, and the
    /// game is closed in the meantime. The player pays 100 points for 100 credits.
    /// </summary>
    [Theory]
    [InlineData("world", false)]
    [InlineData("world", true)]
    [InlineData("record", false)]
    [InlineData("record", true)]
    public void A_locked_file_does_not_split_a_purchase(string lockedFile, bool isStillLockedAtNextStart)
    {
        var world = CreateStartedWorld();
        QVArchiver.LoadAll().op = 1000;
        world.saveGame(false);
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, path) =>
        {
            var isWorld = Path.GetFileName(path).StartsWith($"data_temp_{world.gameID}", StringComparison.Ordinal);
            if (step == DiskStep.Move && isWorld == (lockedFile == "world")) throw new IOException("The file is in use.");
        };
        world.Buy(new(Points: 100), () => world.money += 100);
        QVArchiver.FinishWriting();
        if (!isStillLockedAtNextStart)
            Disk.BeforeStep = null;
        Restart();
        AssertIsPaidAndDelivered();

        // As soon as the file is available again, it is saved like any other.
        Disk.BeforeStep = null;
        Assert.True(QVArchiver.RetryAndFinish());

        Restart();
        AssertIsPaidAndDelivered();
        Assert.Empty(Directory.GetFiles(Folder, "data_temp*"));

        void AssertIsPaidAndDelivered()
        {
            Assert.Equal(900, QVArchiver.LoadAll().op);
            Assert.Equal(100, QVArchiver.LoadGame(world.gameID)!.game.money);
        }
    }

    /// <summary>
    /// An almost full disk may still have room for the small record with the player's points, but not for the world. The points
    /// must not be spent then, because the player would get nothing for them.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_are_not_spent_if_the_goods_cannot_be_saved(bool isThereRoomLater)
    {
        var world = CreateStartedWorld();
        world.tutorialStep = TutorialStep.Infinity;
        world.beginResearchOfType(QVFacilityType.HeatIncrease2Borehole);
        QVArchiver.LoadAll().op = 1000;
        world.saveGame(false);
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, path) =>
        {
            if (step == DiskStep.Flush && path.Contains(world.gameID)) throw new IOException("No space left on device");
        };

        world.research.projects[0].hurryResearch();
        QVArchiver.FinishWriting();
        QVArchiver.Save("b", "a");
        QVArchiver.FinishWriting();
        Disk.BeforeStep = null;
        if (isThereRoomLater)
            QVArchiver.Save("c", "a");

        Restart();
        Assert.Equal((isThereRoomLater, isThereRoomLater),
            (QVArchiver.LoadAll().op < 1000, QVArchiver.LoadGame(world.gameID)!.game.research.projects.Count == 0));
    }

    [Fact]
    public void A_new_installation_creates_its_files()
    {
        Assert.Equal(20, QVArchiver.LoadAll().op);
        Assert.Equal(["data_backup.dat", "data.dat"], Directory.GetFiles(Folder).Select(Path.GetFileName).Order());
        Assert.Equal(0, new FileInfo(Folder + "data_backup.dat").Length);
        Assert.Equal("""{"name" : "Verdanova"}""", Encryption.Decrypt(File.ReadAllBytes(Folder + "data.dat"), Key));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("empty")]
    [InlineData("nearly empty")]
    [InlineData("half")]
    [InlineData("noise")]
    [InlineData("another key")]
    [InlineData("no record")]
    public void Damaged_files_are_restored_from_backups(string damage)
    {
        var world = CreateStartedWorld();
        foreach (var money in (double[])[1, 2])
        {
            world.money = money;
            QVArchiver.Save(money, "setting");
            world.saveGame(false);
            AgeBackups();
        }
        // Damages each file and its newest backup, but keeps a copy of that backup as the next older one.
        foreach (var path in (string[])["data", "data_backup", $"data_{world.gameID}", $"data_{world.gameID}_backup"])
        {
            if (path.EndsWith("_backup"))
                File.Copy($"{Folder}{path}.dat", $"{Folder}{path}_1.dat");
            Damage($"{Folder}{path}.dat");
        }
        Restart();
        Assert.Equal(1, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(1, QVArchiver.LoadDouble("setting"));

        void Damage(string path)
        {
            var content = File.ReadAllBytes(path);
            File.Delete(path);
            if (damage != "missing")
            {
                File.WriteAllBytes(path, damage switch
                {
                    "empty" => [],
                    "nearly empty" => content[..5],
                    "half" => content[..(content.Length / 2)],
                    "noise" => [.. content.Select((_, i) => (byte)(i * 37))],
                    "another key" => Encryption.Encrypt("""{"money":3}""", "another")!,
                    _ => Encryption.Encrypt("[1, 2, 3]", Key)!,
                });
            }
        }
    }

    [Theory]
    [InlineData("This is something else.")]
    [InlineData("")]
    [InlineData(null)]
    public void Worlds_are_found_even_if_the_player_data_is_damaged(string? content)
    {
        var ids = new List<string>();
        for (var i = 0; i < 3; i++, Clock.Advance(TimeSpan.FromHours(1)))
        {
            var world = CreateStartedWorld();
            world.saveGame(false);
            ids.Add(world.gameID);
        }
        Restart();
        foreach (var file in Directory.GetFiles(Folder, "data*.dat").Where(file => !file.Contains("Mars")))
        {
            if (content == null)
                File.Delete(file);
            else
                File.WriteAllText(file, content);
        }
        Assert.Equal(ids, QVArchiver.AllGames().Select(saved => saved.gameID));

        if (content is { Length: > 0 })
            Assert.Equal(content, File.ReadAllText(Folder + "data.dat.damaged"));
        QVArchiver.Save("b", "a");
        Restart();
        Assert.Equal((3, "b"), (QVArchiver.CountGames(), QVArchiver.Load("a")));
    }

    [Fact]
    public void A_single_flipped_bit_is_detected()
    {
        Archiver.DeviceID("Nothing here is left to chance.");
        AppDelegate.SaveDefaultValues();
        QVArchiver.FinishWriting();
        var path = QVArchiver.DataPath("");
        var content = File.ReadAllBytes(QVArchiver.DataPath(""));
        var record = Records.Write(QVArchiver.LoadInfoDict(path)!);

        for (var bit = 0; bit < content.Length * 8; bit += 13)
        {
            content[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(path, content);
            content[bit / 8] ^= (byte)(1 << bit % 8);
            if (QVArchiver.LoadInfoDict(path) is { } read)
                Assert.True(record.SequenceEqual(Records.Write(read)), $"bit {bit}");
        }
    }

    [Theory]
    [InlineData("a blank file")]
    [InlineData("another file")]
    [InlineData("a new beginning")]
    public void A_valid_file_in_the_wrong_place_does_not_hide_backups(string replacement)
    {
        var first = CreateStartedWorld();
        var second = CreateStartedWorld();
        foreach (var money in (double[])[1, 2])
        {
            foreach (var world in (QVGame[])[first, second])
            {
                world.money = money;
                QVArchiver.LoadAll().op = 500;
                QVArchiver.Save("b", "a");
                world.saveGame(false);
                AgeBackups();
            }
        }

        QVArchiver.DeleteGame(second.gameID);
        for (var backups = 0; backups < 2; backups++)
        {
            AgeBackups();
            QVArchiver.Save("c", "d");
        }
        Restart();

        var record = QVArchiver.DataPath("");
        if (replacement == "a new beginning")
        {
            MoveSaveFolderAway();
            AppDelegate.SaveDefaultValues();
            first = CreateStartedWorld();
            first.money = 1;
            QVArchiver.LoadAll().op = 30;
            first.saveGame(false);
            Restart();
            MoveFilesBack();
        }
        else
        {
            var other = replacement == "a blank file"
                ? Encryption.Encrypt("""{"name" : "Verdanova"}""", Key)!
                : File.ReadAllBytes(QVArchiver.DataPath(second.gameID));
            foreach (var path in (string[])[record, QVArchiver.DataPath(first.gameID)])
                File.WriteAllBytes(path, other);
        }

        for (var start = 0; start < 2; start++, Restart())
        {
            Assert.Equal((500, "b"), (QVArchiver.LoadAll().op, QVArchiver.Load("a")));
            Assert.Equal((first.gameID, 1), (QVArchiver.LastGame()!.gameID, QVArchiver.LastGame()!.game.money));
            // The deleted world stays deleted.
            Assert.Equal(replacement == "a new beginning" ? 2 : 1, QVArchiver.AllGames().Count);
            QVArchiver.Save("c", "d");
        }
    }

    [Fact]
    public void The_save_folder_can_disappear_during_the_game()
    {
        var first = CreateStartedWorld();
        var second = CreateStartedWorld();
        QVArchiver.LoadAll().op = 500;
        QVArchiver.Save("b", "a");
        foreach (var world in (QVGame[])[second, first])
            world.saveGame(false);
        QVArchiver.FinishWriting();

        MoveSaveFolderAway();
        Assert.Equal((500, "b", 2), (QVArchiver.LoadAll().op, QVArchiver.Load("a"), QVArchiver.CountGames()));
        Assert.Empty(QVArchiver.AllGames());

        first.money = 1;
        first.saveGame(false);
        QVArchiver.FinishWriting();
        MoveFilesBack();
        Restart();
        Assert.Equal((500, "b"), (QVArchiver.LoadAll().op, QVArchiver.Load("a")));
        Assert.Equal([(second.gameID, 0), (first.gameID, 1)],
            QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_save_folder_can_return_during_the_game(bool canSaveMeanwhile)
    {
        AppDelegate.SaveDefaultValues();
        var earlierWorld = CreateStartedWorld();
        QVArchiver.LoadAll().op = 500;
        QVArchiver.Save("b", "a");
        QVArchiver.Save(false, QVConstants.QVMusicPreferenceUDKey);
        QVArchiver.Save(new QVVictory { gameID = "won" });
        earlierWorld.saveGame(false);
        Restart();

        MoveSaveFolderAway();
        Clock.Advance(TimeSpan.FromHours(1));
        if (!canSaveMeanwhile)
            Disk.BeforeStep = (_, _) => throw new IOException();
        AppDelegate.SaveDefaultValues();
        var newWorld = CreateStartedWorld();
        newWorld.saveGame(false);
        QVArchiver.FinishWriting();
        Disk.BeforeStep = null;

        Directory.Delete(Folder, recursive: true);
        Directory.Move(QVArchiver.RootPath() + "/away", Folder);
        for (newWorld.money = 1; newWorld.money < 6; newWorld.money++)
        {
            newWorld.saveGame(false);
            AgeBackups();
            Step();
        }

        for (var start = 0; start < 2; start++, Restart())
        {
            Assert.Equal((500, "b", false),
                (QVArchiver.LoadAll().op, QVArchiver.Load("a"), QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey)));
            Assert.Equal("won", QVArchiver.VictoryHistory().history.Single().gameID);
            Assert.Equal([(earlierWorld.gameID, 0), (newWorld.gameID, 5)],
                QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
        }
    }

    [Fact]
    public void Temporary_files_of_a_killed_game_are_deleted()
    {
        CreateStartedWorld().saveGame(false);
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
    public void A_wrong_key_does_not_destroy_saves()
    {
        var world = CreateStartedWorld();
        world.saveGame(false);
        Restart();
        Device.Settings.Set("SaveKey", "not the one");
        Assert.Empty(QVArchiver.AllGames());
        Assert.Null(QVArchiver.LoadGame(world.gameID));

        QVArchiver.Save("b", "a");
        Restart();
        Device.Settings.Remove("SaveKey");
        Assert.Equal(world.gameID, QVArchiver.AllGames().Single().gameID);
    }

    [Fact]
    public void Backups_are_half_a_minute_apart()
    {
        var path = Folder + "data_backup";
        QVArchiver.LoadAll();
        Save("a", age: 10);
        Assert.Equal(0, new FileInfo(path + ".dat").Length);

        Save("b", age: 40);
        Save("c", age: -1e6); // as if saved while the clock was ahead
        Assert.Equal(["b", "a"], Backups());

        // An invalid backup is skipped. The next older one is copied instead of moved, so that no generation is missing.
        Save("d", age: 40);
        Save("e", age: 40);
        Assert.Equal(["d", "c", "b", "a"], Backups());

        File.WriteAllText(path + "_1.dat", "");
        Save("f", age: 40);
        Assert.Equal(["e", "d", "b", "b"], Backups());

        void Save(string value, double age)
        {
            QVArchiver.FinishWriting();
            File.SetLastWriteTimeUtc(path + ".dat", DateTime.UtcNow.AddSeconds(-age));
            QVArchiver.Save(value, "setting");
            QVArchiver.FinishWriting();
        }

        IEnumerable<string?> Backups() => ((string[])["", "_1", "_2", "_3"])
            .Where(generation => File.Exists($"{path}{generation}.dat"))
            .Select(generation => QVArchiver.LoadInfoDict($"{path}{generation}.dat")!.ValueForKey("setting"));
    }

    [Fact]
    public void A_full_disk_is_reported_once()
    {
        var world = CreateStartedWorld();
        world.money = 1;
        world.saveGame(false);
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, _) =>
        {
            if (step == DiskStep.Flush) throw new IOException("No space left on device");
        };

        for (world.money = 2; world.money < 5; world.money++)
            SaveAndStep();
        Assert.Single(Notice.Open);
        Assert.DoesNotContain(Directory.GetFiles(Folder), file => file.Contains("temp"));
        Assert.Equal(1, QVArchiver.Read<QVSavedGame>(QVArchiver.DataPath(world.gameID))!.game.money);

        Disk.BeforeStep = null;
        SaveAndStep();
        Assert.Equal(5, QVArchiver.LoadGame(world.gameID)!.game.money);

        Disk.BeforeStep = (_, _) => throw new UnauthorizedAccessException();
        SaveAndStep();
        Assert.Equal(2, Notice.Open.Count);

        void SaveAndStep()
        {
            world.saveGame(false);
            QVArchiver.FinishWriting();
            Step();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Unsaved_worlds_are_kept_in_memory_while_the_disk_is_full(bool isNew)
    {
        var world = CreateStartedWorld();
        var other = CreateStartedWorld();
        other.saveGame(false);
        if (!isNew)
            world.saveGame(false);
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, _) =>
        {
            if (step == DiskStep.Flush) throw new IOException("No space left on device");
        };

        foreach (var changed in (QVGame[])[world, other])
        {
            changed.money = 5;
            changed.saveGame(false);
            QVArchiver.FinishWriting();
        }
        Assert.Equal([(world.gameID, 5), (other.gameID, 5)],
            QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Exiting_while_the_disk_is_full_must_be_confirmed(bool makesRoom)
    {
        var world = CreateStartedWorld();
        Disk.BeforeStep = (_, _) => throw new IOException("No space left on device");
        Assert.True(AppDelegate.TryQuit()); // nothing can be lost during the opening

        AppDelegate.startFinished = true;
        AppDelegate.currentGame = world; // not saved yet
        Assert.False(AppDelegate.TryQuit());

        var question = Notice.Open.Single();
        Assert.False(AppDelegate.TryQuit()); // a double-click on the close button isn't an answer
        question.Choose(question.No!);
        Assert.False(AppDelegate.TryQuit());

        if (makesRoom)
        {
            CloseNotices();
            Disk.BeforeStep = null;
        }
        Step(2);
        // Quits, because there is room again, or because closing the window a second time confirms the prompt.
        Assert.True(AppDelegate.TryQuit());

        Restart();
        Disk.BeforeStep = null;
        Assert.Equal(makesRoom ? [world.gameID] : [], QVArchiver.AllGames().Select(static saved => saved.gameID));
    }

    [Fact]
    public void The_game_is_saved_even_without_room_for_a_backup()
    {
        QVArchiver.Save("old", "setting");
        AgeBackups();
        Disk.BeforeStep = (step, path) =>
        {
            if (step == DiskStep.Move && path.Contains("backup")) throw new IOException("No space left on device");
        };

        QVArchiver.Save("new", "setting");
        QVArchiver.FinishWriting();
        Assert.Equal("new", QVArchiver.LoadInfoDict(QVArchiver.DataPath(""))!.ValueForKey("setting"));
        Assert.DoesNotContain(Directory.GetFiles(Folder), file => file.EndsWith(".new"));
    }

    [Fact]
    public void The_game_can_be_played_without_saving_anything()
    {
        Disk.BeforeStep = (_, _) => throw new IOException();
        QVArchiver.Save("b", "a");
        CreateStartedWorld().saveGame(false);
        Assert.Equal(("b", 1), (QVArchiver.Load("a"), QVArchiver.CountGames()));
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

    [Fact]
    public void Saves_can_be_stored_as_plain_text()
    {
        QVArchiver.PlainTextSaveFile = true;
        try
        {
            QVArchiver.Save("b", "a");
            QVArchiver.SaveToFile(new BRStringEntry(), "long");
            QVArchiver.SaveToFile(new object(), "short");
            Restart();
            Assert.Equal("b", QVArchiver.Load("a"));
            Assert.Contains("\"key\":\"a\",\"value\":\"b\"", File.ReadAllText(Folder + "data.dat"));
            Assert.True(File.Exists(Folder + "data_long.dat") && !File.Exists(Folder + "data_short.dat"));
        }
        finally
        {
            QVArchiver.PlainTextSaveFile = false;
        }
    }

    [Fact]
    public void Loading_returns_the_latest_save()
    {
        var world = LateWorld.Create();
        for (var i = 0; i < 20; i++)
        {
            world.money = i;
            world.saveGame(false);
            world.money = -1;
            QVArchiver.Save(i, "count");
            if (i % 3 == 0)
                Assert.Equal(i, QVArchiver.LoadGame(world.gameID)!.game.money);
        }
        Restart();
        Assert.Equal(19, QVArchiver.LoadInt("count"));
        Assert.Equal(19, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(2000, QVArchiver.AllGames().Single().game.notificationHistory.Count);
    }

    [Theory]
    [InlineData("../../outside")]
    [InlineData("..")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    [InlineData("/etc/passwd")]
    [InlineData("a\nb")]
    public void IDs_cannot_lead_to_files_outside_of_the_save_folder(string id)
    {
        CreateStartedWorld().saveGame(false);
        QVArchiver.LoadAll().gameIDEntries.Insert(0, id);
        Assert.Single(QVArchiver.AllGames());
        Assert.Contains(Log.Recent, line => line.Text.Contains("was refused"));
        QVArchiver.Save(new QVSavedGame(), id);
        QVArchiver.FinishWriting();
        Assert.Empty(Directory.GetDirectories(Folder));
        Assert.Equal(["SavedData"], Directory.GetFileSystemEntries(QVArchiver.RootPath()).Select(Path.GetFileName));
    }

    [Fact]
    public void Deleted_worlds_are_recorded()
    {
        var world = CreateStartedWorld();
        world.saveGame(false);
        QVArchiver.Save(new QVGeneratedWorld { planetName = "Kepler" }, "generated");
        Assert.True(QVArchiver.Exists(world.gameID) && QVArchiver.Exists("generated"));

        QVArchiver.DeleteGame(world.gameID);
        QVArchiver.DeleteGeneratedWorld("generated");
        Assert.False(QVArchiver.Exists(world.gameID) || QVArchiver.Exists("generated"));

        Restart();
        Assert.Equal([world.gameID, "generated"], QVArchiver.LoadAll().deletedGames);
        Assert.True(File.Exists(QVArchiver.DataPath(world.gameID)));
    }

    [Fact]
    public void Loading_an_unknown_world_returns_an_empty_one()
    {
        Assert.Equal("", QVArchiver.LoadGame("nobody")!.planetName);
        Assert.True(QVArchiver.IsFileValid(QVArchiver.DataPath("nobody")));
        QVArchiver.LoadAll().gameIDEntries.Add("nobody");
        Assert.Empty(QVArchiver.AllGames());
    }

    [Fact]
    public void Settings_do_not_depend_on_the_culture()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            QVArchiver.Save(1234.5, "double");
            QVArchiver.Save(0.1f, "float");
            QVArchiver.Save("1,5", "German");
            Assert.Equal(("1234.5", "0.1"), (QVArchiver.Load("double"), QVArchiver.Load("float")));
            Assert.Equal((1234.5, 0.1f), (QVArchiver.LoadDouble("double"), QVArchiver.LoadFloat("float")));
            Assert.Equal(1.5, QVArchiver.LoadDouble("German"));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Defaults_do_not_overwrite_existing_settings()
    {
        QVArchiver.SaveDefault(true, "on");
        QVArchiver.SaveDefault(false, "on");
        Assert.True(QVArchiver.LoadBool("on"));

        QVArchiver.Save(false, "on");
        Assert.Equal("False", QVArchiver.Load("on"));

        QVArchiver.SaveListEntry("a", "list");
        QVArchiver.SaveListEntry("a", "list");
        QVArchiver.SaveDefault("text", "list");
        Assert.Null(QVArchiver.Load("list"));
        Assert.Equal(["a"], QVArchiver.RestListValue("list")!);
        Assert.Equal((0, false), (QVArchiver.LoadInt("nothing"), QVArchiver.LoadBool("nothing")));

        QVArchiver.Save("letters", "text");
        Assert.Throws<FormatException>(() => QVArchiver.LoadInt("text"));
    }

    static QVGame CreateStartedWorld()
    {
        var world = World();
        world.hasStarted = true;
        world.money = 0;
        return world;
    }

    static void MoveSaveFolderAway() => Directory.Move(Folder, QVArchiver.RootPath() + "/away");

    /// <summary>Moves the files back into the save folder, except those that exist there by now.</summary>
    static void MoveFilesBack()
    {
        foreach (var file in Directory.GetFiles(QVArchiver.RootPath() + "/away"))
        {
            if (!File.Exists(Folder + Path.GetFileName(file)))
                File.Move(file, Folder + Path.GetFileName(file));
        }
    }

    static void AgeBackups()
    {
        QVArchiver.FinishWriting();
        foreach (var backup in Directory.GetFiles(Folder, "*_backup.dat"))
            File.SetLastWriteTimeUtc(backup, DateTime.UtcNow.AddMinutes(-1));
    }
}
