using System.Collections;

namespace Verdanova.Game;

// Starts the game, after the splash screen and before the first real screen.
public sealed partial class AppDelegate
{
    /// <summary>Whether the steps of the start are logged.</summary>
    static bool isStartTraced = true;

    public static bool startFinished;

    public static BRDownloader? downloader;

    /// <summary>Loads what the game needs, and then opens the first real screen. Most steps need the previous ones.</summary>
    static IEnumerator StartUp()
    {
        isStartTraced = Quillon.GetValue("raru_logs_enabled", true); // a remote setting
        Trace("AppDelegate Start", withMemory: true);
        SaveDefaultValues();
        Device.Settings.Remove("Compensate"); // nothing uses this setting
        PromptRecord.Instanc?.Init();
        GlobalCoroutines.Start(QVLimitedTimeEvent.DeliverPendingRewards());
        Achievement.Initialize();
        ResetSession();

        yield return LoadConfiguration();
        ApplyConfiguration();
        clearTexturesAndSaveFiles();
        Trace("ClearTexturesWithOverrideAndPopup", withMemory: true);
        downloader = Instance.Node.Add<BRDownloader>();
        ResetLocalNotifications();
        PluginZephra.CorvaneLogin(); // without this, nothing could be restored from the cloud
        startFinished = true;
        LoadNextScene(softRefresh: false, savePreviousGame: true);
    }

    /// <summary>Resets the values that only apply until the game is closed.</summary>
    static void ResetSession()
    {
        Input.MultiTouch = false;
        hasPassedWelcomeBack = true;
        shouldHideWelcomePopup = false;
        adManager = new();
        adManager.startRewardTimer();
    }

    /// <summary>Loads the settings of the game and the store. Each step needs the previous one.</summary>
    static IEnumerator LoadConfiguration()
    {
        StoreContent.LoadJson();
        VNRemoteResources.Instance.DefineResources();
        Trace("VNRemoteResources.DefineResources", withMemory: true);
        VNProductManager.Instance.Initialize();
        Trace("VNProductManager about to Initialize", withMemory: true);
        yield return Wait.Until(static () => VNProductManager.Instance.Initialized);
        Trace("VNProductManager.Initialized", withMemory: true);
        PointPacks.RefreshSale();
    }

    static void ApplyConfiguration()
    {
        QVArchiver.isVerbose = VNRemoteResources.Instance.Performance.Get<bool>("save_error_debug_messages");
        if (VNRemoteResources.Instance.TesterMode.Get<bool>("property_editor"))
            isTesterDevice = QVArchiver.LoadBool("QVTesterDevice");
    }

    /// <summary>
    /// Logs a step of the start, so that customer support can see where it has failed. The names of the steps stay the same even
    /// if methods are renamed.
    /// </summary>
    internal static void Trace(string step, bool withMemory = false)
    {
        if (isStartTraced)
            Ashgrove.Log($"RARU: {step}", withMemory);
    }
}
