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
        cloud.StartCoroutine(cloud.UploadSaveGames());
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    /// <summary>On a new device, where the tutorial has just begun.</summary>
    public static void CloudOffer(HeadlessHost host)
    {
        SafeArea();
        AppDelegate.currentGame = new QVGame("Mars");
        PluginZephra.CorvaneLogin();
        var cloud = CloudSaveManager.instance;
        cloud.StartCoroutine(cloud.UploadSaveGames());
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        Notice.Open[0].Close();
        cloud.StartCoroutine(cloud.RestoreArchive());
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    /// <summary>He has answered that once, and asks again.</summary>
    public static void CloudOfferAgain(HeadlessHost host)
    {
        Device.Settings.Set("HasPlayed", 1);
        CloudOffer(host);
    }

    /// <summary>The copy is where the game can't take it along when it goes.</summary>
    public static void CloudStored(HeadlessHost host)
    {
        SafeArea();
        PluginZephra.UploadGameData("c2F2ZXM=");
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    public static void CloudSync(HeadlessHost host)
    {
        SafeArea();
        CloudSaveManager.instance.syncWindow.Toggle(true);
        host.Step(0.3);
    }
}
