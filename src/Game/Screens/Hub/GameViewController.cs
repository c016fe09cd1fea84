namespace Verdanova.Game;

/// <summary>
/// The main screen ("the hub"), which all other screens return to. It shows the globe in space, a header, the state of the world,
/// and buttons for everything else. The hub sets the speed of the simulation but doesn't run it.
/// </summary>
public sealed partial class GameViewController : Component
{
    /// <summary>The radius of the globe's collider in the hub and in the planet view.</summary>
    const float ColliderRadius = 0.5f, PlanetViewColliderRadius = 0.19f;

    /// <summary>Whether to reopen the interface size popup after the hub reloads to apply a new size.</summary>
    public static bool ResolutionPopup;

    /// <summary>The canvas that fills the screen, and the canvas within the safe area that holds all controls.</summary>
    public Canvas screenCanvas = null!, mainCanvas = null!;

    /// <summary>The world shown in the hub.</summary>
    public QVGame QVCurrentGame = null!;

    /// <summary>The duration of the animations that open and close panels, in seconds.</summary>
    internal float transitionDuration = 0.5f;

    /// <summary>Whether the back key (Escape) is enabled. It's disabled for a second after a panel opens.</summary>
    public bool canUseEsc;

    /// <summary>Whether to animate the next panel as it opens. False while the hub reopens the previous panel.</summary>
    public bool isAnimated;

    // The size of the safe area, in interface units.
    internal static float Width => QVConstants.ScreenWidth("SafeArea");

    internal static float Height => QVConstants.ScreenHeight("SafeArea");

    protected override void OnStart()
    {
        if (!AppDelegate.TryOpenWorld(BuildScreen)) return; // an error popup takes the player back to the main menu

        RestoreRotations();
        Trace("Animating menus");
        StartCoroutine(AppDelegate.CheckForFreeSwrvePlanets());
        Trace("Checking for free swrve planets");

        // Set these before restoring the last view, because a reopened panel uses both values.
        isAnimated = true;
        bottomOfHexButtons = datePill.bottom() - SmallHexRowHeight;
        RestoreLastView();

        ShowPendingMessages();
        if (AppDelegate.isTesterDevice)
            SetUpTesterDevice();
        RefreshShortcuts();
        CityLightsRenderer.Refresh();
        InviteToEvent();
        CheckEventEnd(allowCollectPopup: true);
        AppDelegate.hasGameScreenFinishedFirstLaunch = true;
    }

    /// <summary>Builds the screen. The order matters: later steps measure, move, or cover what earlier steps added.</summary>
    void BuildScreen()
    {
        Initialize();
        ShowCloudID();
        AddHeader();
        AddStatus();
        AddHexButtons();
        StartRefreshing();
        ShowGlobe();
        RefreshRoads();
        ResumeFinalTutorialStep();
        ShowControls();
    }

    void Initialize()
    {
        Scenes.ActiveChanged += SceneChanged;
        Trace("GameViewController.Start");
        ResetSharedState();
        SetUpCanvases();
        StartWorld();
    }

    /// <summary>Resets settings that other screens, photo mode, or the previous hub may have changed.</summary>
    void ResetSharedState()
    {
        canUseEsc = true;
        Input.MultiTouch = false;
        AppDelegate.isInPhotoMode = false;
        AppDelegate.showFactionBackButton = true;
        if (RKPopupView.popupBlur.Exists())
            RKPopupView.popupBlur.Node.Destroy();
    }

    void SetUpCanvases()
    {
        screenCanvas.Resolution = AppDelegate.ScreenResolution().X;
        AppDelegate.setSafeArea(mainCanvas.Node);
        Trace("Setting safe area");
    }

    void StartWorld()
    {
        QVCurrentGame = AppDelegate.currentGame;
        QVCurrentGame.Start();

        // The last panel may have been opened in another world, and not every world has every panel.
        if (IsPanelUnavailable(PanelToReopen))
            PanelToReopen = null;
        ExamineCityViewController.ReturnScreen = nameof(GameViewController);
        Trace("Setting lastviewcontroller");
    }

    /// <summary>Shows the world's globe at its usual size. Other screens share the globe and may have changed it.</summary>
    void ShowGlobe()
    {
        UpdateGlobe();
        Trace("GameViewController.updatePlanetNode");
        if (GlobeNode is { } globeNode)
            globeNode.Active = true;
        globe!.Node.Active = true;
        globe.Resize(GlobePlace.AtEdge.Scale);
        globe.colliderRadius = ColliderRadius;
        Trace("Resizing current world sphere");
    }

    /// <summary>Starts drawing the roads between cities on the globe, unless this world's roads are already there.</summary>
    void RefreshRoads()
    {
        var world = QVCurrentGame;
        if (WorldSphere.highwayGameID == world.gameID) return;

        WorldSphere.highwayGameID = world.gameID;
        UserInterface.Current.RefreshRoads();
    }

    /// <summary>Slides in the controls. In a new world, the flight there plays first.</summary>
    void ShowControls()
    {
        var isTutorialStarting = AppDelegate.tutorialCurrentStep() <= TutorialStep.WelcomeAndTapPopulation;
        if (isTutorialStarting)
            SetInputEnabled(mainCanvas.Node, false); // until the first tutorial message appears

        if (WillPlayOpening)
        {
            PlayOpening();
            return;
        }

        SkipOpening();
        if (isTutorialStarting)
            ShowTutorialOpening();

        var willReopenPanel = !string.IsNullOrEmpty(PanelToReopen);
        var isReloaded = AppDelegate.segueObjectValues.ContainsKey(SavedRotationsKey);
        if (!willReopenPanel && !isReloaded)
            SlideInControls(duration: 0.15f, delay: 0);
    }

    /// <summary>Slides in all controls, each from its own side of the screen.</summary>
    void SlideInControls(float duration, float delay)
    {
        const float LongestRandomDelay = 0.8f; // each animation adds a random delay of its own
        LockControls(delay + duration + LongestRandomDelay);

        foreach (var button in hexLayer.Children)
            StartCoroutine(UIKit.animateInFromBottom(duration, button, delay: delay));
        foreach (var view in statusLayer.Children)
        {
            var isAtRightEdge = view == offersTable?.Node || view == shortcutsShade?.Node;
            StartCoroutine(isAtRightEdge
                ? UIKit.animateInFromRight(duration, view, delay: delay)
                : UIKit.animateInFromLeft(duration, view, delay: delay));
        }

        StartCoroutine(UIKit.animateInFromTop(duration, headerBar, delay: delay));
        StartCoroutine(UIKit.animateInFromTop(duration, pointsLabel.Node, delay: delay));
        StartCoroutine(UIKit.animateInFromTop(duration, creditsLabel.Node, delay: delay));
        StartCoroutine(UIKit.animateInFromBottom(duration, speedButton, delay: delay));
        StartCoroutine(UIKit.animateInFromRight(duration, cornerButton, delay: delay));
        StartCoroutine(UIKit.animateInFromLeft(duration, statisticsButton, delay: delay));
    }

    /// <summary>Reopens the planet view or the panel that was open when the player left the hub.</summary>
    void RestoreLastView()
    {
        AppDelegate.segueObjectValues.Remove(SavedPlanetViewKey, out var wasInPlanetView);
        if (wasInPlanetView is true)
            ViewPlanet(duration: 0);
        else if (!string.IsNullOrEmpty(PanelToReopen))
            ReopenPanel(PanelToReopen);
    }

    /// <summary>Opens a panel without animating it.</summary>
    void ReopenPanel(string button)
    {
        isAnimated = false;
        UIKit.setOpacity(statusLayer, 0);
        OpenPanel(button);
    }

    /// <summary>Shows any pending popups and tutorial messages, and the countdown if an asteroid is approaching.</summary>
    void ShowPendingMessages()
    {
        // Use a coroutine so that an error in this popup doesn't prevent the others from opening.
        if (ResolutionPopup)
            StartCoroutine(RunWithDelay(0, AppDelegate.SelectResolutionTapped));
        ResolutionPopup = false;

        AppDelegate.showTutorialStep(TutorialStep.TapResearch, "Research & Culture", ["Tutorial: open research"],
            GetRestFrame(HexNames.Research), completionBlock: null, FramePosition.BottomRight);

        var isPanelReopened = PanelToReopen != null;
        if (!isPanelReopened)
            ShowAsteroidCountdown(showTimer: true);

        if (!QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey))
            AppDelegate.ShowGDPRPopup(static () => { });

        var isWelcomeBackPending = AppDelegate.advancedWelcombackPopup != null; // suspended while the player was in the store
        if (isWelcomeBackPending)
            AppDelegate.advancedWelcomBackAction?.Invoke();
    }
}
