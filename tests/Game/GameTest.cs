using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

/// <summary>A fresh installation for every test: no saves, no notices, a clock that stands still, the same luck every time.</summary>
public abstract class GameTest : IDisposable
{
    protected GameTest()
    {
        FirstStart.Restore();
        GameScenes.AddAll();
        SeededRandom.Shared.Seed(1);
        VNRemoteResources.Instance.DefineResources();
        PluginZephra.Plugin = new();
        AppDelegate.currentGame = new QVGame();
    }

    protected HeadlessHost Host { get; } = new();

    protected ManualClock Clock => Host.Clock;

    public void Dispose()
    {
        CloseNotices();
        Disk.Next = null;
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void CloseNotices()
    {
        foreach (var notice in Notice.Open.ToArray()) notice.Close();
    }

    /// <summary>What the hub tells once has been told.</summary>
    protected static void KnowAllHints() => Archiver.SyncSaveFile(Archiver.ArchivePath() + "PromptRecord.txt", "false\nfalse");

    /// <summary>Closes the game and opens it again: what is left is on the disk.</summary>
    protected static void Restart() => Loop.Reset();

    /// <summary>What the save folder holds while the game writes to it: on Windows that takes a reader who shares.</summary>
    protected static Dictionary<string, byte[]> FilesNow() => Directory.GetFiles(QVArchiver.ArchivePath()).ToDictionary(static file => file, static file =>
    {
        using var open = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var content = new byte[open.Length];
        open.ReadExactly(content);
        return content;
    });

    /// <summary>Looks at what a start finds if the power has gone at any moment of a change, and at what it finds after it.</summary>
    /// <param name="isDiskFull">It takes nothing of it.</param>
    protected static void CutPower(Action change, Action look, bool isDiskFull = false)
    {
        var folder = QVArchiver.ArchivePath();
        var disks = new List<Dictionary<string, byte[]>>();
        QVArchiver.FinishWriting();
        Disk.Next = (step, _) =>
        {
            disks.Add(FilesNow());
            if (isDiskFull && step == DiskStep.Flush) throw new IOException("No space left on device");
        };
        change();
        QVArchiver.FinishWriting();
        Assert.NotEmpty(disks);
        isDiskFull = false;
        Disk.Next(DiskStep.Move, "");
        Disk.Next = null;
        foreach (var files in disks)
        {
            Restart();
            foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
            foreach (var (file, content) in files) File.WriteAllBytes(file, content);
            look();
        }
    }

    protected void Step(double seconds = Time.Step) => Host.Step(seconds);

    /// <summary>Taps what says so, on top of all others, and lets it take its time.</summary>
    protected void TapText(string text)
    {
        var label = Scenes.Roots.SelectMany(static root => root.GetAllInChildren<Label>()).Last(label => label.Text == text);
        Host.Tap(HeadlessHost.CenterOf(label.Node));
        Step(0.8);
    }

    protected static void Until(Func<bool> hasCome) => HeadlessHost.StepUntil(hasCome);

    /// <summary>A new world, in play.</summary>
    protected static QVGame World(string planet = "Mars") => AppDelegate.currentGame = new QVGame(planet);
}
