using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// The base class for tests of the game. Each test starts with a new installation: no saves, no notices, a clock that only moves
/// when the test advances it, and the same random numbers.
/// </summary>
public abstract class GameTest : IDisposable
{
    protected GameTest()
    {
        InitialState.StartNewInstallation();
        AppDelegate.currentGame = new QVGame();
    }

    protected HeadlessHost Host { get; } = new();

    protected ManualClock Clock => Host.Clock;

    public void Dispose()
    {
        CloseNotices();
        Disk.BeforeStep = null;
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void CloseNotices() => Situations.CloseNotices();

    /// <summary>Marks the one-time messages of the hub as seen.</summary>
    protected static void KnowAllHints() => Archiver.SyncSaveFile(Archiver.ArchivePath() + "PromptRecord.txt", "false\nfalse");

    /// <summary>Ends the running game, so that the test can start it again. Only what is on the disk is kept.</summary>
    protected static void Restart() => Loop.Reset();

    /// <summary>
    /// Returns the content of each file in the save folder, even while the game is writing to it. On Windows, this requires
    /// shared access.
    /// </summary>
    protected static Dictionary<string, byte[]> FilesNow() =>
        Directory.GetFiles(QVArchiver.ArchivePath()).ToDictionary(static file => file, static file =>
    {
        using var open = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var content = new byte[open.Length];
        open.ReadExactly(content);
        return content;
    });

    /// <summary>
    /// Makes a change, and simulates a power failure before each step in which it is written to the disk, and after the last one.
    /// Each time, restarts the game with the files that were there at that moment, and calls <paramref name="look"/> to check the
    /// result.
    /// </summary>
    /// <param name="isDiskFull">Whether the disk is full, so that it takes nothing of the change.</param>
    protected static void CutPower(Action change, Action look, bool isDiskFull = false)
    {
        var folder = QVArchiver.ArchivePath();
        var disks = new List<Dictionary<string, byte[]>>();
        QVArchiver.FinishWriting();
        Disk.BeforeStep = (step, _) =>
        {
            disks.Add(FilesNow());
            if (isDiskFull && step == DiskStep.Flush) throw new IOException("No space left on device");
        };

        change();
        QVArchiver.FinishWriting();
        Assert.NotEmpty(disks);

        isDiskFull = false;
        Disk.BeforeStep(DiskStep.Move, "");
        Disk.BeforeStep = null;
        foreach (var files in disks)
        {
            Restart();
            foreach (var file in Directory.GetFiles(folder))
                File.Delete(file);
            foreach (var (file, content) in files)
                File.WriteAllBytes(file, content);
            look();
        }
    }

    protected void Step(double seconds = Time.Step) => Host.Step(seconds);

    /// <summary>Taps the frontmost label with this text, and gives the game time to react.</summary>
    protected void TapText(string text)
    {
        var label = Scenes.Roots.SelectMany(static root => root.GetAllInChildren<Label>()).Last(label => label.Text == text);
        Host.Tap(HeadlessHost.CenterOf(label.Node));
        Step(0.8);
    }

    protected static void Until(Func<bool> hasCome) => HeadlessHost.StepUntil(hasCome);

    /// <summary>Creates a new world and makes it the one in play.</summary>
    protected static QVGame World(string planet = "Mars") => AppDelegate.currentGame = new QVGame(planet);
}
