using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The application, with everything that all screens share. There is only one, so its state is static. The object itself runs the
/// timers and coroutines that must outlive a screen.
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

    /// <summary>The ID of the player on this device. It must never be logged.</summary>
    public static string playerID = "";

    /// <summary>
    /// Whether this device belongs to a tester. The hub then has a button that opens an editor for the world's values.
    /// </summary>
    public static bool isTesterDevice;

    public static bool hasPassedWelcomeBack
    {
        get => QVGame.HasPassedWelcomeBack;
        set => QVGame.HasPassedWelcomeBack = value;
    }

    public static Notice? advancedWelcombackPopup => QVGame.SuspendedWelcomeBack.Notice;
    public static Action? advancedWelcomBackAction => QVGame.SuspendedWelcomeBack.Show;

    // Values that screens leave for each other.
    /// <summary>
    /// The name of the hub button whose panel is open, or will reopen when the player returns to the hub. Null for none.
    /// </summary>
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

    /// <summary>The number of the page on which the store opens next, or -1 for its first page.</summary>
    public static int presetButtonTag = -1;
    public static bool fromRandomPlanet;
    public static bool showFactionBackButton = true;
    public static bool hasGameScreenFinishedFirstLaunch;

    public static bool isInPhotoMode
    {
        get => QVEris.IsSuspended;
        set => QVEris.IsSuspended = value;
    }

    /// <summary>Whether there is a mouse and room for more text, as on any desktop computer, not only with Windows.</summary>
    public static bool isWindows;

    /// <summary>How long the worlds on this device have been played. Cloud copies are compared with this.</summary>
    public static List<GameInfo> cachedSaveGameIncrements = [];

    /// <summary>Whether cloud saves are turned off, both uploads and downloads.</summary>
    public static bool disableCloudSave;

    /// <summary>Signs the player in with an Apple account. Always null, because desktop computers don't support this.</summary>
    public static AppleSignInHelper? appleSignInHelper;

    public static AppDelegate Instance => instance.Exists()
        ? instance
        : new Node(nameof(AppDelegate)).Add<AppDelegate>();

    public static void StartChildCoroutine(IEnumerator routine) => GlobalCoroutines.Start(routine);

    public static bool hasCompletedTutorial() => currentGame.HasCompletedTutorial;

    public static bool ShouldShowOpeningCinematic() =>
        VNRemoteResources.Instance.Cinematics.Get<bool>("opening_cinematic_enabled");

    /// <summary>
    /// Returns the width of the interface in units, as both components of the vector. The player can make everything larger or
    /// smaller, but not so large that a low screen has no room for it.
    /// </summary>
    public static Vector2 ScreenResolution() => new(UiWidth * MathF.Max(1, AspectRatio / StandardAspectRatio));

    public static void GoToSupportSection()
    {
        if (VNRemoteResources.Instance.Carrow.Get<bool>("carrow_enabled"))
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
            Node.Destroy(); // the scene was opened again, and the first object still exists
            return;
        }

        instance = this;
        base.OnCreate();
        Carrow.OnPromoCodeValidated = PromoCodeValidated;
        Carrow.OnPromoCodeValidationFailed = PromoCodeValidationFailed;
        Carrow.OnNewSupportMessageReceived = ShowMessages;

        StartCoroutine(StarScreenDetectionCoroutine());
        StartCoroutine(ReloadAfterResize());
    }

    /// <summary>
    /// Starts the game if this is the application's own scene. A screen that is opened on its own, as in tests, also creates this
    /// object, but must not start the game.
    /// </summary>
    protected override void OnStart()
    {
        if (instance == this && Scenes.Active == nameof(AppDelegate))
            StartCoroutine(StartUp());
    }

    /// <summary>Advances the current world. Called every two seconds, no matter which screen is open.</summary>
    public static void incrementGame()
    {
        if (currentGame is not { planetName: not "", hasStarted: true }) return;

        var world = currentGame;
        var speedBefore = world.speedMultiplier;
        world.SlowDownAfterAbsence();
        world.incrementResourcesFromLast();
        var hasSlowedDown = world.speedMultiplier != speedBefore;
        if (hasSlowedDown) // not before the step, because the countdowns on the screen have to include the absence
            NSNotificationCenter.postNotification(QVConstants.QVNotificationSpeedChanged);
        Notice.CloseOutdated();
    }
}
