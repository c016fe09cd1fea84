using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Tests many problems in random order: a full disk, changes to the clock, merged and restored copies, and power failures.
/// </summary>
public sealed class MishapTests : CloudTest
{
    /// <summary>The copies that this device has made, from oldest to newest.</summary>
    readonly List<byte[]> copies = [];

    /// <summary>
    /// Tests that premium points and what was bought with them always match. Two worlds exchange points for the same amount of
    /// money, so the total must never change.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Points_and_purchases_stay_consistent(int seed)
    {
        var random = new Random(seed);
        Save("b", 1);
        Save("a", 1);
        QVArchiver.LoadAll().ChangeBalance(1000 - QVArchiver.LoadAll().op);
        QVGame.Current.SaveChange();
        copies.Add(CreateCopy());
        var isFull = false;
        for (var i = 0; i < 150; i++)
        {
            var disks = new List<Dictionary<string, byte[]>>();
            var failsNow = random.Next(4) == 0;
            Disk.BeforeStep = (step, _) =>
            {
                if (failsNow)
                    disks.Add(FilesNow());
                if (isFull && step != DiskStep.Move) throw new IOException("No space left on device");
            };

            var mishap = random.Next(12);
            if (mishap == 0)
                isFull = !isFull;
            else if (mishap == 1)
                Clock.SetDate(Clock.UtcNow.AddMinutes(random.Next(-60, 120)));
            else if (mishap == 2 && !isFull && !failsNow)
                copies.Add(CreateCopy()); // only if the latest changes can't be lost
            else if (mishap == 3)
                Merge(copies[random.Next(copies.Count)]);
            else if (mishap == 4)
                Restore(random.Next(copies.Count));
            else if (mishap == 5)
                SwitchTo(QVGame.Current.gameID == "a" ? "b" : "a");
            else
                Buy();

            AssertTotalIsUnchanged($"step {i}, mishap {mishap}");
            if (!failsNow) continue;

            QVArchiver.FinishWriting();
            disks.Add(FilesNow());
            Disk.BeforeStep = null;
            isFull = false;
            Restart();
            foreach (var file in Directory.GetFiles(QVArchiver.ArchivePath()))
                File.Delete(file);
            foreach (var (file, content) in disks[random.Next(disks.Count)])
                File.WriteAllBytes(file, content);
            AssertTotalIsUnchanged($"step {i}, mishap {mishap}, and the power has gone");
            AppDelegate.currentGame = QVArchiver.LastGame()!.game;
        }

        static void AssertTotalIsUnchanged(string when) => Assert.Equal((when, 2, 1000),
            (when, QVArchiver.AllGames().Count, QVArchiver.LoadAll().op + QVArchiver.AllGames().Sum(saved => saved.game.money)));
    }

    static void Buy()
    {
        var world = QVGame.Current;
        world.increments++;
        world.Buy(new(Points: 1), () => world.money++);
    }

    static void SwitchTo(string id) => AppDelegate.setCurrentGame(QVArchiver.LoadGame(id)!.game, true);

    static void Merge(byte[] copy)
    {
        CloudMerger.CacheLocalSaveGameIncrements();
        DownloadedCopy.Unpack([.. copy]);
        if (CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements) is (refreshNeeded: true, _))
            SwitchTo(QVGame.Current.gameID);
    }

    void Restore(int age)
    {
        if (!DownloadedCopy.Restore([.. copies[age]])) return;

        copies.RemoveRange(age + 1, copies.Count - age - 1); // they contain what the restore has undone
        AppDelegate.setCurrentGame(QVArchiver.LastGame()!.game, false);
    }
}
