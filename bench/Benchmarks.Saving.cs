using System.Diagnostics;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures how long it takes to save a world that has been played for months, together with the installation's record: on
    /// the main thread, where the player could notice it, and until both files are on the disk. Also measures loading.
    /// </summary>
    static string Saving()
    {
        using var host = new HeadlessHost();
        var world = AppDelegate.currentGame = LateWorld.Make();
        var noticed = Middle(() => world.saveGame(false), QVArchiver.FinishWriting);
        var whole = Middle(SaveAndWait);
        var withBackups = Middle(SaveAndWait, MakeBackupsOld);
        var loading = Middle(() => QVArchiver.LoadGame(world.gameID));
        var size = new FileInfo(QVArchiver.DataPath(world.gameID)).Length >> 10;
        return $"{size} KB take {noticed:0.0} ms of the main thread and are on the disk after {whole:0.0} ms, " +
            $"with new backups after {withBackups:0.0} ms; loaded in {loading:0.0} ms";

        void SaveAndWait()
        {
            world.saveGame(false);
            QVArchiver.FinishWriting();
        }
    }

    static void MakeBackupsOld()
    {
        foreach (var backup in Directory.EnumerateFiles(QVArchiver.ArchivePath(), "*_backup.dat"))
            File.SetLastWriteTimeUtc(backup, DateTime.UtcNow.AddMinutes(-1));
    }

    /// <summary>
    /// Returns the median duration of a call in milliseconds, after the same number of calls to warm up. The duration of
    /// <paramref name="between"/>, which runs before each call, isn't included.
    /// </summary>
    static double Middle(Action call, Action? between = null)
    {
        const int Count = 200;
        var times = new double[Count];
        for (var i = -Count; i < Count; i++)
        {
            between?.Invoke();
            var start = Stopwatch.GetTimestamp();
            call();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[Count / 2];
    }
}
