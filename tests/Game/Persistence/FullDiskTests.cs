using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests playing while files can't be written, usually because the disk is full.</summary>
public class FullDiskTests : SaveTest
{
    /// <summary>
    /// Tests that a purchase is either saved completely or not at all if another program keeps one of the files locked, and the
    /// game is closed in the meantime. In each session, the player pays 100 points for 100 credits.
    /// </summary>
    [Theory]
    [InlineData("world", 1)]
    [InlineData("world", 8)]
    [InlineData("record", 1)]
    [InlineData("record", 8)]
    public void A_locked_file_does_not_split_a_purchase(string lockedFile, int sessionCount)
    {
        var world = CreateStartedWorld();
        QVArchiver.LoadAll().op = 1000;
        world.SaveChange();
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, path) =>
        {
            var isWorld = Path.GetFileName(path).StartsWith($"data_temp_{world.gameID}", StringComparison.Ordinal);
            if (step == DiskStep.Move && isWorld == (lockedFile == "world")) throw new IOException("The file is in use.");
        };
        for (var session = 1; session <= sessionCount; session++)
        {
            world.Buy(new(Points: 100), () => world.money += 100);
            QVArchiver.FinishWriting();
            if (sessionCount == 1)
                Disk.BeforeStep = null; // with a single session, the file is available again at the next start
            Restart();
            AssertArePaidAndDelivered(session);
            world = AppDelegate.currentGame = QVArchiver.LoadGame(world.gameID)!.game;
        }

        // As soon as the file is available again, it is saved like any other.
        Disk.BeforeStep = null;
        Assert.True(QVArchiver.RetryAndFinish());
        Assert.Empty(Directory.GetFiles(Folder, "data_temp*")); // an old change must not replace newer files at the next start

        Restart();
        AssertArePaidAndDelivered(sessionCount);

        void AssertArePaidAndDelivered(int purchaseCount)
        {
            Assert.Equal(1000 - 100 * purchaseCount, QVArchiver.LoadAll().op);
            Assert.Equal(100 * purchaseCount, QVArchiver.LoadGame(world.gameID)!.game.money);
        }
    }

    /// <summary>
    /// Tests that the temporary files of old changes never replace newer worlds, even if the installation record is damaged. A
    /// locked file keeps two changes from being finished, and the game is killed while the temporary files of both exist.
    /// </summary>
    [Fact]
    public void An_unfinished_change_never_replaces_newer_worlds()
    {
        var world = CreateStartedWorld();
        world.SaveChange();
        QVArchiver.FinishWriting();

        Dictionary<string, byte[]> killedFiles = [];
        Disk.BeforeStep = (step, path) =>
        {
            if (step != DiskStep.Move || !path.Contains("data_temp_")) return;

            killedFiles = FilesNow();
            if (path.Contains(world.gameID)) throw new IOException("The file is in use.");
        };
        for (world.money = 1; world.money <= 2; world.money++)
        {
            world.SaveChange();
            QVArchiver.FinishWriting();
        }
        Restart();
        foreach (var (file, content) in killedFiles)
            File.WriteAllBytes(file, content);

        world = AppDelegate.currentGame = QVArchiver.LoadGame(world.gameID)!.game;
        Assert.Equal(2, world.money);
        Disk.BeforeStep = null;
        world.money = 3;
        world.SaveChange();
        Restart();
        File.WriteAllText(QVArchiver.DataPath(""), "This isn't a record.");
        Assert.Equal(3, QVArchiver.LoadGame(world.gameID)!.game.money);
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
        world.SaveChange();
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
    public void A_full_disk_is_reported_once()
    {
        using var log = new LogRecorder();
        var world = CreateStartedWorld();
        world.money = 1;
        world.SaveChange();
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, _) =>
        {
            if (step == DiskStep.Flush) throw new IOException("No space left on device");
        };

        for (world.money = 2; world.money < 5; world.money++)
            SaveAndStep();
        Assert.Single(Notice.Open);
        Assert.Single(log.WarningsAndErrors, static line => line.Contains("No space left on device"));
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
            world.SaveChange();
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
        other.SaveChange();
        if (!isNew)
            world.SaveChange();
        QVArchiver.FinishWriting();

        Disk.BeforeStep = (step, _) =>
        {
            if (step == DiskStep.Flush) throw new IOException("No space left on device");
        };

        foreach (var changed in (QVGame[])[world, other])
        {
            changed.money = 5;
            changed.SaveChange();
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
        CreateStartedWorld().SaveChange();
        Assert.Equal(("b", 1), (QVArchiver.Load("a"), QVArchiver.CountGames()));
    }
}
