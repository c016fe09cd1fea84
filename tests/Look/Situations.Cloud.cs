using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>An upload would replace more than it brings.</summary>
    public static void CloudQuestion(HeadlessHost host)
    {
        SafeArea();
        QVArchiver.Save(true, "something");
        var cloud = CloudSaveManager.instance;
        cloud.firebaseUserId = "k3Xv90aPqLmB7tRz2yWs";
        CloudSave.result = new byte[3 << 20];
        PluginZephra.HasStored = true;
        cloud.StartRoutine(cloud.UploadSaveGames());
        WaitForNotice();
        host.Step(0.3);
    }

    /// <summary>On a new device, where the tutorial has just begun.</summary>
    public static void CloudOffer(HeadlessHost host)
    {
        SafeArea();
        AppDelegate.currentGame = new QVGame("Mars");
        PluginZephra.CorvaneLogin();
        PluginZephra.UploadGameData("c2F2ZXM=");
        WaitForNotice();
        Notice.Open[0].Close();
        CloudSaveManager.instance.StartRoutine(CloudSaveManager.instance.RestoreArchive());
        WaitForNotice();
        host.Step(0.3);
    }

    public static void CloudSync(HeadlessHost host)
    {
        SafeArea();
        CloudSaveManager.instance.syncWindow.Toggle(true);
        host.Step(0.3);
    }

    /// <summary>It depends on work behind the main thread, for which the clock stands still.</summary>
    static void WaitForNotice()
    {
        for (var tries = 0; Notice.Open.Count == 0 && tries < 10000; tries++)
        {
            Loop.Step();
            Thread.Sleep(1);
        }
    }
}
