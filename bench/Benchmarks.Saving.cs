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
    static string MeasureSaving()
    {
        using var host = new HeadlessHost();
        var world = AppDelegate.currentGame = LateWorld.Create();
        var mainThreadTime = MeasureMedian(() => world.SaveChange(), QVArchiver.FinishWriting);
        var totalTime = MeasureMedian(SaveAndWait);
        var totalTimeWithBackups = MeasureMedian(SaveAndWait, MakeBackupsOutdated);
        var loadingTime = MeasureMedian(() => QVArchiver.LoadGame(world.gameID));
        var size = new FileInfo(QVArchiver.DataPath(world.gameID)).Length >> 10;
        return $"{size} KB take {mainThreadTime:0.0} ms of the main thread and are on the disk after {totalTime:0.0} ms, " +
            $"with new backups after {totalTimeWithBackups:0.0} ms; loaded in {loadingTime:0.0} ms";

        void SaveAndWait()
        {
            world.SaveChange();
            QVArchiver.FinishWriting();
        }
    }

    static void MakeBackupsOutdated()
    {
        foreach (var backup in Directory.EnumerateFiles(QVArchiver.ArchivePath(), "*_backup.dat"))
            File.SetLastWriteTimeUtc(backup, DateTime.UtcNow.AddMinutes(-1));
    }

    /// <summary>
    /// Returns the median duration of a call in milliseconds, after the same number of calls to warm up. The duration of
    /// <paramref name="prepare"/>, which runs before each call, isn't included.
    /// </summary>
    static double MeasureMedian(Action action, Action? prepare = null)
    {
        const int Count = 200;
        var times = new double[Count];
        for (var i = -Count; i < Count; i++)
        {
            prepare?.Invoke();
            var start = Stopwatch.GetTimestamp();
            action();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[Count / 2];
    }
}
