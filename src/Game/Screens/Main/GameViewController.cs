namespace Verdanova.Game;

/// <summary>
/// The hub, to which every other screen returns: the world in space, its header and state, and the ways to everything else.
/// It never advances the world; it reads it and sets its speed.
/// </summary>
public sealed partial class GameViewController : Component
{
    /// <summary>The player is choosing the size of the interface, and has opened the hub anew by it.</summary>
    public static bool ResolutionPopup;

    /// <summary>The whole screen, and the part within the safe area that carries all controls.</summary>
    public Canvas? screenCanvas, mainCanvas;

    public QVGame? QVCurrentGame;

    /// <summary>How long panels and buttons take to change places, in seconds.</summary>
    public float transitionSpeed = 0.5f;

    /// <summary>The back key may act.</summary>
    public bool canUseEsc;

    /// <summary>The state of the world is shown, and not hidden for a panel.</summary>
    public bool isAnimated;

    // Of the safe area.
    internal static float Width => QVConstants.ScreenWidth("SafeArea");
    internal static float Height => QVConstants.ScreenHeight("SafeArea");

    protected override void OnStart()
    {
        if (!AppDelegate.OrGiveUp(PutUp)) return;
        TurnAsBefore();
        Trace("Animating menus");
        StartRoutine(AppDelegate.CheckForFreeSwrvePlanets());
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

    /// <summary>The order counts: what comes later measures, moves or covers what is there already.</summary>
    void PutUp()
    {
        TakeOver();
        ShowCloudID();
        AddHeader();
        AddStatus();
        setupDefaultButtons();
        Repeat(updateHeaderStats, 0, RefreshTime);
        updateMenuStats(); // the first picture shows this world
        Repeat(updateMenuStats, RefreshTime, RefreshTime);
        Repeat(PassSilentSteps, RefreshTime, RefreshTime);
        ShowPlanet();
        WishLuck();
        Open();
    }

    void TakeOver()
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
        if (!HasPanel(AppDelegate.hexButtonLastTapped)) AppDelegate.hexButtonLastTapped = null; // it was another world's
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

    void WishLuck()
    {
        if (QVCurrentGame!.tutorialStep != TutorialStep.GoodLuck) return;
        AppDelegate.hexButtonLastTapped = null; // what was learnt last stays closed
        SayGoodbye();
    }

    static void SayGoodbye() => AppDelegate.showTutorialStep(TutorialStep.GoodLuck, "New Beginnings",
        ["Tutorial: time goes on", "Good luck!"], null, FramePosition.BottomRight);

    /// <summary>With the flight to a new world, or at once.</summary>
    void Open()
    {
        var isFirstTime = AppDelegate.tutorialCurrentStep() <= TutorialStep.WelcomeAndTapPopulation;
        if (isFirstTime) SetInput(mainCanvas!.Node, false); // until the guide has spoken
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

    /// <summary>All that is on the screen comes in from its side.</summary>
    void SlideIn(float duration, float delay)
    {
        ClickDelay(delay + duration + 0.8f); // they don't come all together
        foreach (var button in hexField!.Children) StartRoutine(UIKit.animateInFromBottom(duration, button, delay: delay));
        foreach (var label in LabelField!.Children)
            StartRoutine(label == offersTable?.Node || label == offersShade?.Node
                ? UIKit.animateInFromRight(duration, label, delay: delay)
                : UIKit.animateInFromLeft(duration, label, delay: delay));
        foreach (var view in new[] { headerBar, headerRightLabel!.Node, headerLeftLabel!.Node })
            StartRoutine(UIKit.animateInFromTop(duration, view, delay: delay));
        StartRoutine(UIKit.animateInFromBottom(duration, speedButtonCurrent, delay: delay));
        StartRoutine(UIKit.animateInFromRight(duration, headerRightButtonObject, delay: delay));
        StartRoutine(UIKit.animateInFromLeft(duration, headerLeftButtonObject, delay: delay));
    }

    /// <summary>The player comes back to the panel that was open.</summary>
    void ReopenPanel(string button)
    {
        isAnimated = false;
        UIKit.setOpacity(LabelField!, 0);
        OpenPanel(button);
    }

    void ShowPopups()
    {
        if (ResolutionPopup) StartRoutine(RunWithDelay(0, AppDelegate.SelectResolutionTapped)); // if it fails, the rest goes on
        ResolutionPopup = false;
        AppDelegate.showTutorialStep(TutorialStep.TapResearch, "Research & Culture",
            ["Tutorial: open research"],
            HomeOf("leftButton"), null, FramePosition.BottomRight);
        if (AppDelegate.hexButtonLastTapped == null) activateWorldkillerProgressView(true);
        if (!QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey)) AppDelegate.ShowGDPRPopup(static () => { });
        if (AppDelegate.advancedWelcombackPopup != null) AppDelegate.advancedWelcomBackAction?.Invoke(); // it comes back
        if (AppDelegate.isTesterDevice) SetUpTesterDevice();
    }
}
