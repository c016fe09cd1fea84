using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests that no world is lost if files are damaged, or if the whole save folder is missing for a while.</summary>
public class DamagedSaveTests : SaveTest
{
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
            world.SaveChange();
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

    /// <summary>
    /// Tests that the game waits for a file that another program has locked for a moment. It must not treat the file as damaged,
    /// and use a backup or initial values instead.
    /// </summary>
    [Theory]
    [InlineData("record")]
    [InlineData("world")]
    [InlineData("text")]
    public void A_locked_file_is_read_as_soon_as_it_is_released(string kind)
    {
        var world = CreateStartedWorld();
        foreach (var value in (string[])["1", "2"])
        {
            world.money = value.doubleValue();
            QVArchiver.Save(value, "setting");
            CreateTextFile()[0] = value;
            world.SaveChange();
            AgeBackups();
        }
        Restart();

        var path = kind == "text" ? Folder + "text.txt" : QVArchiver.DataPath(kind == "world" ? world.gameID : "");
        var locked = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Task.Delay(100).ContinueWith(_ => locked.Dispose());
        Assert.Equal("2", kind switch
        {
            "record" => QVArchiver.Load("setting"),
            "world" => $"{QVArchiver.LoadGame(world.gameID)!.game.money}",
            _ => CreateTextFile()[0],
        });

        static LineFile CreateTextFile() => new("text.txt", LineFile.LineType.Number(0));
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
            world.SaveChange();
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
                world.SaveChange();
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
            first.SaveChange();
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
            world.SaveChange();
        QVArchiver.FinishWriting();

        MoveSaveFolderAway();
        Assert.Equal((500, "b", 2), (QVArchiver.LoadAll().op, QVArchiver.Load("a"), QVArchiver.CountGames()));
        Assert.Empty(QVArchiver.AllGames());

        first.money = 1;
        first.SaveChange();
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
        Achievement.Unlock(Achievement.Crime);
        earlierWorld.SaveChange();
        Restart();

        MoveSaveFolderAway();
        Achievement.ReloadOrCreate();
        Clock.Advance(TimeSpan.FromHours(1));
        if (!canSaveMeanwhile)
            Disk.BeforeStep = (_, _) => throw new IOException();
        AppDelegate.SaveDefaultValues();
        var newWorld = CreateStartedWorld();
        newWorld.SaveChange();
        QVArchiver.FinishWriting();

        Directory.Delete(Folder, recursive: true);
        Directory.Move(QVArchiver.RootPath() + "/away", Folder);
        Achievement.Unlock(Achievement.Rhodium);
        var newFile = new LineFile("New.txt", LineFile.LineType.Flag(false));
        newFile[0] = "true";
        QVArchiver.FinishWriting(); // the first change after the return doesn't include the installation record
        Disk.BeforeStep = null;
        Step();
        for (newWorld.money = 1; newWorld.money < 6; newWorld.money++)
        {
            newWorld.SaveChange();
            AgeBackups();
            Step();
        }
        Achievement.Unlock(Achievement.Meteor);

        for (var start = 0; start < 2; start++, Restart())
        {
            Achievement.ReloadOrCreate();
            Assert.Equal((Achievement.Crime, "true"), (Achievement.FirstUnclaimed, newFile[0]));
            Assert.Equal((500, "b", false),
                (QVArchiver.LoadAll().op, QVArchiver.Load("a"), QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey)));
            Assert.Equal("won", QVArchiver.VictoryHistory().history.Single().gameID);
            Assert.Equal([(earlierWorld.gameID, 0), (newWorld.gameID, 5)],
                QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
        }
    }

    [Fact]
    public void The_save_folder_can_return_right_before_the_player_quits()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save("b", "a");
        Restart();

        MoveSaveFolderAway();
        Clock.Advance(TimeSpan.FromHours(1));
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(new QVVictory { gameID = "won" });
        QVArchiver.FinishWriting();
        Directory.Delete(Folder, recursive: true);
        Directory.Move(QVArchiver.RootPath() + "/away", Folder);
        AppDelegate.startFinished = true;
        Assert.True(AppDelegate.TryQuit());

        Restart();
        Assert.Equal(("b", "won"), (QVArchiver.Load("a"), QVArchiver.VictoryHistory().history.Single().gameID));
    }

    /// <summary>Tests that the player can leave if the drive with the save folder fails, such as a network drive.</summary>
    [Fact]
    public void The_player_can_quit_after_the_drive_has_failed()
    {
        AppDelegate.SaveDefaultValues();
        AppDelegate.currentGame = CreateStartedWorld();
        AppDelegate.currentGame.SaveChange();
        QVArchiver.FinishWriting();

        MoveSaveFolderAway();
        var path = Path.TrimEndingDirectorySeparator(Folder);
        Directory.CreateSymbolicLink(path, path); // a link to itself, so that the system reports an error for each file
        AppDelegate.startFinished = true;
        Assert.False(AppDelegate.TryQuit()); // asks whether to exit without saving
        Step(2);
        Assert.True(AppDelegate.TryQuit());
    }

    [Fact]
    public void A_wrong_key_does_not_destroy_saves()
    {
        var world = CreateStartedWorld();
        world.SaveChange();
        Restart();
        Device.Settings.Set("SaveKey", "not the one");
        Assert.Empty(QVArchiver.AllGames());
        Assert.Null(QVArchiver.LoadGame(world.gameID));

        QVArchiver.Save("b", "a");
        Restart();
        Device.Settings.Remove("SaveKey");
        Assert.Equal(world.gameID, QVArchiver.AllGames().Single().gameID);
    }
}
