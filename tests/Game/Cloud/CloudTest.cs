using System.IO.Compression;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The base class for tests with two devices that share a copy in the cloud.</summary>
public abstract class CloudTest : GameTest
{
    /// <summary>How the plugin handles a transfer.</summary>
    public enum PluginBehavior { Fine, Late, Silent, Refused, Half, Noise }

    protected static CloudSaveManager Cloud => CloudSaveManager.instance;

    /// <summary>
    /// Creates a world that has been played for a number of increments, and saves it. Its money shows later which copy it is.
    /// </summary>
    protected static QVGame Save(string id, long increments, double money = 0)
    {
        var world = World();
        world.gameID = id;
        world.increments = increments;
        world.money = money;
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.SaveChange();
        return world;
    }

    /// <summary>Plays on another device, and returns the copy that it would send to the cloud.</summary>
    protected static byte[] PlayOnAnotherDevice(Action play)
    {
        var usualPlatform = Device.Platform;
        var world = AppDelegate.currentGame;
        Restart();
        using var otherPlatform = Device.Platform = new Platform();
        play();
        Restart();
        var zip = CreateCopy();
        Device.Platform = usualPlatform;
        AppDelegate.currentGame = world;
        return zip;
    }

    /// <summary>Returns the copy that this device would send to the cloud.</summary>
    protected static byte[] CreateCopy()
    {
        QVArchiver.FinishWriting();
        return ZipMaster.CompressSaveGames(Directory.GetFiles(QVArchiver.ArchivePath()), CompressionLevel.Fastest).Result!;
    }

    protected static Dictionary<string, string> ReadSaves()
    {
        QVArchiver.FinishWriting();
        return Directory.GetFiles(QVArchiver.ArchivePath(), "*", SearchOption.AllDirectories)
            .ToDictionary(file => file, file => Convert.ToBase64String(File.ReadAllBytes(file)));
    }

    protected static byte[] CreateZip(params (string Name, byte[] Content)[] files)
    {
        var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
        {
            foreach (var (name, content) in files)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(content);
            }
        }
        return zip.ToArray();
    }

    protected void SetPluginBehavior(PluginBehavior behavior)
    {
        var plugin = PluginZephra.Plugin;
        plugin.IsSilent = behavior == PluginBehavior.Silent;
        if (behavior == PluginBehavior.Late)
            plugin.Delay = 2;
        if (behavior == PluginBehavior.Refused)
            plugin.Refusal = " (full)";
        if (behavior == PluginBehavior.Half)
            plugin.Transmit = payload => payload[..(payload.Length / 8 * 4)];
        if (behavior == PluginBehavior.Noise)
            plugin.Transmit = _ => "%&$";
    }

    /// <summary>Waits until the game asks whether to replace the cloud copy, and confirms that.</summary>
    protected static void ConfirmUpload()
    {
        Until(() => Notice.Open.Any(IsQuestion));
        var question = Notice.Open.Single(IsQuestion);
        question.Choose(question.No!);

        static bool IsQuestion(Notice notice) => notice.No?.Title == "Upload Local Data";
    }

    /// <summary>Waits until the current operation has ended because its requests get no answer.</summary>
    protected void WaitForTimeout() => Until(() =>
    {
        Clock.Advance(TimeSpan.FromSeconds(1));
        return !Cloud.uploading && !Cloud.gameSyncRunning && !Cloud.loginInProcess;
    });

    protected static void Upload(byte[] zip)
    {
        PluginZephra.UploadGameData(Convert.ToBase64String(zip));
        Until(() => Notice.Open.Count == 1);
        Notice.Open[0].Close();
    }
}
