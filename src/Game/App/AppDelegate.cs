using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The application: what lives across all screens. There is one, so its state is static; the object is
/// there to run what must outlive a screen.
/// </summary>
public sealed partial class AppDelegate : BRAppDelegate
{
    static AppDelegate? instance;

    public static QVGame currentGame
    {
        get => QVGame.Current;
        set => QVGame.Current = value;
    }

    public static AdManager adManager
    {
        get => AdManager.Current;
        set => AdManager.Current = value;
    }

    /// <summary>Who plays on this device. No log may have it.</summary>
    public static string playerID = "";

    /// <summary>Whether this device may be used to try things out.</summary>
    public static bool isTesterDevice;

    public static bool hasPassedWelcomeBack
    {
        get => QVGame.HasPassedWelcomeBack;
        set => QVGame.HasPassedWelcomeBack = value;
    }

    public static Notice? advancedWelcombackPopup => QVGame.SuspendedWelcomeBack.Notice;
    public static Action? advancedWelcomBackAction => QVGame.SuspendedWelcomeBack.Show;

    // What screens leave for each other.
    /// <summary>The hub's button whose panel is open, or opens again when the player returns to the hub.</summary>
    public static string? hexButtonLastTapped;

    public static Node? currentPlanetSphere
    {
        get => WorldSphere.ShownPlanet;
        set => WorldSphere.ShownPlanet = value;
    }

    public static WorldSphere? currentWorldSphere
    {
        get => WorldSphere.Shown;
        set => WorldSphere.Shown = value;
    }

    /// <summary>The page on which the store opens; -1 for its first one.</summary>
    public static int presetButtonTag = -1;
    public static bool fromRandomPlanet;
    public static bool showFactionBackButton = true;
    public static bool hasGameScreenFinishedFirstLaunch;

    public static bool isInPhotoMode
    {
        get => QVEris.IsSuspended;
        set => QVEris.IsSuspended = value;
    }

    /// <summary>There is a mouse, and room for more text.</summary>
    public static bool isWindows;

    /// <summary>How far the worlds of this device were when the player came back to it.</summary>
    public static List<GameInfo> cachedSaveGameIncrements = [];

    /// <summary>Nothing goes to the cloud or comes from there.</summary>
    public static bool disableCloudSave;

    /// <summary>None: this machine has no accounts of its own.</summary>
    public static AppleSignInHelper? appleSignInHelper;

    public static AppDelegate Instance => instance.Exists()
        ? instance
        : new Node(nameof(AppDelegate)).Add<AppDelegate>();

    public static void StartChildCoroutine(IEnumerator routine) => GlobalCoroutines.Start(routine);

    public static bool hasCompletedTutorial() => currentGame.HasCompletedTutorial;

    public static bool ShouldShowOpeningCinematic() =>
        NXUtils.GetValue(VNRemoteResources.Instance.Cinematics, "opening_cinematic_enabled", false);

    /// <summary>How many units the interface is wide: the player may have everything larger or smaller, but not too large for a low screen.</summary>
    public static Vector2 ScreenResolution() => new(UiWidth * MathF.Max(1, AspectRatio / StandardAspectRatio));

    public static void GoToSupportSection()
    {
        if (NXUtils.GetValue(VNRemoteResources.Instance.Carrow, "carrow_enabled", false))
        {
            Carrow.UpdateSupport(showPopup: false, downloadImmediately: true);
            CarrowViewController.Open();
        }
        LogCustom("Accessed Support");
    }

    protected override void OnCreate()
    {
        if (instance.Exists())
        {
            Node.Destroy(); // its scene was opened again
            return;
        }
        instance = this;
        base.OnCreate();
        (Carrow.OnPromoCodeValidated, Carrow.OnPromoCodeValidationFailed) = (PromoCodeValidated, PromoCodeValidationFailed);
        Carrow.OnNewSupportMessageReceived = ShowMessages;
        StartCoroutine(StarScreenDetectionCoroutine());
        StartCoroutine(ReloadAfterResize());
    }

    /// <summary>A screen that is looked at alone makes an application object, too, but no game begins there.</summary>
    protected override void OnStart()
    {
        if (instance == this && Scenes.Active == nameof(AppDelegate)) StartCoroutine(StartUp());
    }

    /// <summary>Advances the world. It is called every two seconds, whatever screen is open.</summary>
    public static void incrementGame()
    {
        if (currentGame is not { planetName: not "", hasStarted: true }) return;
        currentGame.SlowDownAfterAbsence();
        currentGame.incrementResourcesFromLast();
        Notice.CloseOutdated();
    }
}
