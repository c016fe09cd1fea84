using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the question before an upload replaces a cloud copy that is much larger.</summary>
    public static void CloudQuestion(HeadlessHost host)
    {
        AddSafeArea();
        QVArchiver.Save(true, "something");
        var cloud = CloudSaveManager.instance;
        cloud.firebaseUserId = "k3Xv90aPqLmB7tRz2yWs";
        CloudSave.result = new byte[3 << 20];
        PluginZephra.HasStored = true;
        cloud.StartCoroutine(cloud.UploadSaveGames());
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    /// <summary>Shows the question before an upload replaces a copy with progress from another computer.</summary>
    public static void CloudCopyOfAnotherComputer(HeadlessHost host)
    {
        AddSafeArea();
        var world = AppDelegate.currentGame = new QVGame("Mars") { hasStarted = true };
        world.SaveChange();
        var cloud = CloudSaveManager.instance;
        cloud.StartCoroutine(cloud.UploadSaveGames());
        HeadlessHost.StepUntil(() => !cloud.uploading);
        CloseNotices();

        // The world is now only in the cloud, as if it came from another computer.
        Device.Settings.Remove("LastUploadHash");
        AppDelegate.currentGame = new();
        QVArchiver.LoadAll().RemoveGame(world.gameID);
        cloud.StartCoroutine(cloud.UploadSaveGames());
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    /// <summary>Shows the offer to restore the cloud copy, on a new device where the tutorial has just begun.</summary>
    public static void CloudOffer(HeadlessHost host)
    {
        AddSafeArea();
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

    /// <summary>
    /// Shows the offer to restore or merge the cloud copy, which players get after they have answered the first offer.
    /// </summary>
    public static void CloudOfferAgain(HeadlessHost host)
    {
        Device.Settings.Set("HasPlayed", 1);
        CloudOffer(host);
    }

    /// <summary>
    /// Shows the notice after an upload, which names the folder of the copy. It isn't the game's own folder,
    /// so the copy survives if that is deleted.
    /// </summary>
    public static void CloudStored(HeadlessHost host)
    {
        AddSafeArea();
        PluginZephra.UploadGameData("c2F2ZXM=");
        HeadlessHost.StepUntil(() => Notice.Open.Count > 0);
        host.Step(0.3);
    }

    public static void CloudSync(HeadlessHost host)
    {
        AddSafeArea();
        CloudSaveManager.instance.syncWindow.Toggle(true);
        host.Step(0.3);
    }
}
