using System.Collections;

namespace Verdanova.Game;

// Starts the game, after the splash screen and before the first real screen.
public sealed partial class AppDelegate
{
    /// <summary>Whether the steps of the start are logged.</summary>
    public static bool starScreenExtraVerboseLogs = true;

    public static bool startFinished;

    public static bool saveErrorDebugStatements
    {
        get => QVArchiver.isVerbose;
        set => QVArchiver.isVerbose = value;
    }

    public static BRDownloader? downloader;

    static IEnumerator StartUp()
    {
        starScreenExtraVerboseLogs = Quillon.GetValue("raru_logs_enabled", true);
        Trace("AppDelegate Start", true);
        SaveDefaultValues();
        PromptRecord.Instanc?.Init();
        GlobalCoroutines.Start(QVLimitedTimeEvent.DeliverPendingRewards());
        Achievement.IninAchievementState();
        Input.MultiTouch = false;
        hasPassedWelcomeBack = true;
        shouldHideWelcomePopup = false;
        adManager = new();
        adManager.startRewardTimer();

        // The order matters: each of these steps needs the previous one.
        StoreContent.LoadJson();
        VNRemoteResources.Instance.DefineResources();
        Trace("VNRemoteResources.DefineResources", true);
        VNProductManager.Instance.Initialize();
        Trace("VNProductManager about to Initialize", true);
        yield return Wait.Until(() => VNProductManager.Instance.Initialized);
        Trace("VNProductManager.Initialized", true);
        StorePageViewController.UpdateOPSaleTracking();

        saveErrorDebugStatements = NXUtils.GetValue(VNRemoteResources.Instance.Performance, "save_error_debug_messages", false);
        if (NXUtils.GetValue(VNRemoteResources.Instance.TesterMode, "property_editor", false))
            isTesterDevice = QVArchiver.LoadBool("QVTesterDevice");
        clearTexturesAndSaveFiles();
        Trace("ClearTexturesWithOverrideAndPopup", true);
        downloader = Instance.Node.Add<BRDownloader>();
        ResetLocalNotifications();
        PluginZephra.CorvaneLogin(); // without this, nothing could be restored from the cloud
        startFinished = true;
        LoadNextScene(false, true);
    }

    internal static void Trace(string step, bool withMemory = false)
    {
        if (starScreenExtraVerboseLogs)
            Ashgrove.Log($"RARU: {step}", withMemory);
    }
}
