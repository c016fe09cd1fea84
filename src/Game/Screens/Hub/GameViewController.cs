namespace Verdanova.Game;

/// <summary>
/// The main screen ("the hub"), to which all other screens return. It shows the globe in space, a header, the state of the world
/// and buttons for everything else. It sets the speed of the simulation, but never advances it.
/// </summary>
public sealed partial class GameViewController : Component
{
    /// <summary>Whether the hub has reloaded with a new interface size, and should reopen the popup for choosing it.</summary>
    public static bool ResolutionPopup;

    /// <summary>The canvas that fills the screen, and the one within the safe area, which holds all controls.</summary>
    public Canvas? screenCanvas, mainCanvas;

    public QVGame? QVCurrentGame;

    /// <summary>The length of the animations that open and close panels, in seconds.</summary>
    public float transitionSpeed = 0.5f;

    /// <summary>Whether the back key (Escape) works. It is off for a second after a panel has been opened.</summary>
    public bool canUseEsc;

    /// <summary>Whether the next panel opens with an animation. False while the hub reopens the last panel.</summary>
    public bool isAnimated;

    // The size of the safe area, in interface units.
    internal static float Width => QVConstants.ScreenWidth("SafeArea");
    internal static float Height => QVConstants.ScreenHeight("SafeArea");

    protected override void OnStart()
    {
        if (!AppDelegate.TryOpenWorld(BuildScreen)) return;
        RestoreRotations();
        Trace("Animating menus");
        StartCoroutine(AppDelegate.CheckForFreeSwrvePlanets());
        Trace("Checking for free swrve planets");
        isAnimated = true;
        bottomOfHexButtons = datePill!.bottom() - 54;
        AppDelegate.segueObjectValues.Remove("GameViewController.isInViewPlanetMode", out var wasInViewPlanetMode);
        if (wasInViewPlanetMode is true) ViewPlanet(0);
        else if (AppDelegate.hexButtonLastTapped is { Length: > 0 } button) ReopenPanel(button);
        ShowPopups();
        RefreshOffersTable();
        CityLightsRenderer.Refresh();
        InviteToEvent();
        CheckForCompletedLTE(true);
        AppDelegate.hasGameScreenFinishedFirstLaunch = true;
    }

    /// <summary>Builds the screen. The order matters: later steps measure, move or cover what is already there.</summary>
    void BuildScreen()
    {
        Initialize();
        ShowCloudID();
        AddHeader();
        AddStatus();
        setupDefaultButtons();
        Repeat(updateHeaderStats, 0, RefreshTime);
        updateMenuStats(); // the first frame must not show placeholders
        Repeat(updateMenuStats, RefreshTime, RefreshTime);
        Repeat(PassSilentSteps, RefreshTime, RefreshTime);
        ShowPlanet();
        ResumeFinalTutorialStep();
        Open();
    }

    void Initialize()
    {
        Scenes.ActiveChanged += SceneChanged;
        Trace("GameViewController.Start");
        canUseEsc = true;
        AppDelegate.isInPhotoMode = false;
        if (RKPopupView.popupBlur.Exists()) RKPopupView.popupBlur.Node.Destroy();
        AppDelegate.showFactionBackButton = true;
        screenCanvas!.Resolution = AppDelegate.ScreenResolution().X;
        AppDelegate.setSafeArea(mainCanvas!.Node);
        Trace("Setting safe area");
        Input.MultiTouch = false;
        QVCurrentGame = AppDelegate.currentGame;
        QVCurrentGame.Start();
        if (!HasPanel(AppDelegate.hexButtonLastTapped)) AppDelegate.hexButtonLastTapped = null; // left over from another world
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
        Trace("Setting lastviewcontroller");
    }

    void ShowPlanet()
    {
        updatePlanetNode();
        Trace("GameViewController.updatePlanetNode");
        if (AppDelegate.currentPlanetSphere.Exists()) AppDelegate.currentPlanetSphere.Active = true;
        if (AppDelegate.currentWorldSphere is not { IsDestroyed: false } sphere) return;
        sphere.Node.Active = true;
        sphere.Resize(3);
        sphere.colliderRadius = 0.5f;
        Trace("Resizing current world sphere");
        if (WorldSphere.highwayGameID == QVCurrentGame!.gameID) return;
        WorldSphere.highwayGameID = QVCurrentGame.gameID;
        QVCurrentGame.ShowRoads();
    }

    void ResumeFinalTutorialStep()
    {
        if (QVCurrentGame!.tutorialStep != TutorialStep.GoodLuck) return;
        AppDelegate.hexButtonLastTapped = null; // don't reopen the panel of the last lesson
        ShowFinalTutorialStep();
    }

    static void ShowFinalTutorialStep() => AppDelegate.showTutorialStep(TutorialStep.GoodLuck, "New Beginnings",
        ["Tutorial: time goes on", "Good luck!"], null, FramePosition.BottomRight);

    /// <summary>Plays the flight if the world is new. Otherwise the controls slide in at once.</summary>
    void Open()
    {
        var isFirstTime = AppDelegate.tutorialCurrentStep() <= TutorialStep.WelcomeAndTapPopulation;
        if (isFirstTime) SetInput(mainCanvas!.Node, false); // until the first message of the tutorial appears
        if (WillPlayOpening)
        {
            PlayOpening();
            return;
        }
        foreach (var name in new[] { "TransmissionCam", "FirstTimeSun" }) Scenes.Find(name)?.Destroy();
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.OpeningCinematic) QVCurrentGame!.tutorialStep = TutorialStep.WelcomeAndTapPopulation;
        if (isFirstTime) ShowTutorialOpening();
        if (string.IsNullOrEmpty(AppDelegate.hexButtonLastTapped) && !AppDelegate.segueObjectValues.ContainsKey(Turns)) SlideIn(0.15f, 0);
    }

    /// <summary>Slides all controls in, each from its own side of the screen.</summary>
    void SlideIn(float duration, float delay)
    {
        ClickDelay(delay + duration + 0.8f); // each control waits up to 0.8 seconds longer, at random
        foreach (var button in hexField!.Children) StartCoroutine(UIKit.animateInFromBottom(duration, button, delay: delay));
        foreach (var label in LabelField!.Children)
            StartCoroutine(label == offersTable?.Node || label == offersShade?.Node
                ? UIKit.animateInFromRight(duration, label, delay: delay)
                : UIKit.animateInFromLeft(duration, label, delay: delay));
        foreach (var view in new[] { headerBar, headerRightLabel!.Node, headerLeftLabel!.Node })
            StartCoroutine(UIKit.animateInFromTop(duration, view, delay: delay));
        StartCoroutine(UIKit.animateInFromBottom(duration, speedButtonCurrent, delay: delay));
        StartCoroutine(UIKit.animateInFromRight(duration, headerRightButtonObject, delay: delay));
        StartCoroutine(UIKit.animateInFromLeft(duration, headerLeftButtonObject, delay: delay));
    }

    /// <summary>Reopens the panel that was open when the player left the hub, without an animation.</summary>
    void ReopenPanel(string button)
    {
        isAnimated = false;
        UIKit.setOpacity(LabelField!, 0);
        OpenPanel(button);
    }

    void ShowPopups()
    {
        // In a routine, so that an error in it doesn't stop the other popups.
        if (ResolutionPopup) StartCoroutine(RunWithDelay(0, AppDelegate.SelectResolutionTapped));
        ResolutionPopup = false;
        AppDelegate.showTutorialStep(TutorialStep.TapResearch, "Research & Culture",
            ["Tutorial: open research"],
            GetRestFrame("leftButton"), null, FramePosition.BottomRight);
        if (AppDelegate.hexButtonLastTapped == null) activateWorldkillerProgressView(true);
        if (!QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey)) AppDelegate.ShowGDPRPopup(static () => { });
        // The welcome-back notice was put aside while the player visited the store.
        if (AppDelegate.advancedWelcombackPopup != null) AppDelegate.advancedWelcomBackAction?.Invoke();
        if (AppDelegate.isTesterDevice) SetUpTesterDevice();
    }
}
