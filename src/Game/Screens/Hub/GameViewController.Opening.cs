namespace Verdanova.Game;

// The flight to a new world, and two popups that appear only once: the cloud ID and the invitation to a limited-time event.
public sealed partial class GameViewController
{
    /// <summary>The time before the controls appear, in seconds. Until then, only the ship is shown.</summary>
    const float FlightTime = 17;

    public Node? mainShip, firstTimeShip;

    /// <summary>The layer on which a tap or a key skips the flight. It is removed when the controls appear.</summary>
    FlightPane? flight;

    internal static bool WillPlayOpening => AppDelegate.currentGame.firstTimeInGame && AppDelegate.ShouldShowOpeningCinematic();

    /// <summary>Asks signed-in players once to take a screenshot of their cloud ID, which can recover their games.</summary>
    void ShowCloudID()
    {
        const string Seen = "HasSeenFirebaseIDNotification";
        var id = CloudSaveManager.instance.firebaseLabel;
        if (id == "NOT SIGNED IN" || !AppDelegate.hasCompletedTutorial() || QVArchiver.LoadBool(Seen)) return;

        var popup = new Node("CloudIDScreenshotPopup").Add<QVPermissionPopup>();
        if (!QVLocalization.CurrentLanguageIsLatinBased()) popup.OverrideScrollView();
        popup.init();
        var (image, text) = (popup.imageView.Node, popup.Body);
        text.setHeight(image.height() * 7 / 8 - 10);
        popup.setTitle(QVLocalization.stringForKey("Important Cloud Save Info"));
        popup.setImage(Assets.Get<Sprite>("Icon_Camera"));
        popup.imageView.Color = QVConstants.QVColorBlueGlow;
        popup.setSummary(QVLocalization.stringForKey("What Cloud Save is"));

        var title = AddLine(QVLocalization.stringForKey("Cloud ID: "), image.right() + 10, text.width() / 8 + 10);
        var value = AddLine($"<color=red>{Label.Escape(id)}</color>", title.Node.right() + 5, text.width() * 7 / 8 - 15);
        UIKit.setLabelFont(value, "FiraCode-Light");
        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        popup.hideNoButton();
        popup.setDismissable(false);
        popup.show();
        QVArchiver.Save(true, Seen);

        Label AddLine(string line, float left, float width)
        {
            var label = UIKit.addLabel(left, -text.bottom() + 5, width, image.height() / 8 + 5, popup.popupView);
            (label.Text, label.Color, label.Alignment, label.LetterSpacing) = (line, Color.White, Alignment.MiddleLeft, 0);
            (label.BestFit, label.BestFitMax) = (true, 20);
            return label;
        }
    }

    /// <summary>Plays the flight to a new world. The controls slide in after it.</summary>
    void PlayOpening()
    {
        var (eye, stars) = (Scenes.Find("Main Camera")!.Get<Camera>()!, Scenes.Find("Background Image"));
        eye.Sky = Assets.Get<Engine.Material>(Starfield.SkyboxMaterial);
        AppDelegate.logTutorialStep("Opening Cinematic", TutorialStep.OpeningCinematic);
        AppDelegate.currentGame.firstTimeInGame = false;
        setupSunFirstTime();

        mainShip = firstTimeShip = Assets.Instantiate("Ship_SpaceShuttle");
        var path = mainShip.Add<MoveAlongPath>();
        path.pathToFollow = Scenes.Find("waypoints")!.Get<PathScript>();
        path.NewPlanetSetup();

        flight = Node.View("Flight", screenCanvas!.Node).Add<FlightPane>();
        StartCoroutine(RunWithDelay(FlightTime, flight.Node.Destroy));
        SlideIn(0.5f, FlightTime);
        // These also fade in. Parked above the screen, the header bar would still show the date, which hangs below it.
        foreach (var view in (Node?[])[headerBar, speedButtonCurrent]) StartCoroutine(UIKit.FadeIn(view, 0.5f, FlightTime));
        StartCoroutine(UIKit.FadeInOutSprite(stars, 2, FlightTime * 1.5f, fadeIn: true, shouldDestroy: false));
        StartCoroutine(RunWithDelay(FlightTime * 1.5f + 2, () =>
        {
            eye.Sky = null;
            Starfield.ReleaseSkybox();
        }));
        StartCoroutine(RunWithDelay(FlightTime + 2, () =>
        {
            ShowTutorialOpening();
            if (path.Exists()) path.shouldSpeedUp = true;
        }));
    }

    /// <summary>An invisible layer over the screen. A tap or any key reloads the hub, which then skips the flight.</summary>
    sealed class FlightPane : Component, ITapHandler, IKeyHandler
    {
        protected override void OnCreate()
        {
            Node.Box.Fill();
            Node.Add<Image>().Color = Color.Clear;
        }

        void ITapHandler.Tapped(PointerEvent e) => End();

        bool IKeyHandler.KeyPressed(Key key)
        {
            End();
            return true;
        }

        static void End()
        {
            Starfield.ReleaseSkybox();
            Scenes.Load(nameof(GameViewController));
        }
    }

    /// <summary>Shows the invitation to the current limited-time event, once for each event.</summary>
    void InviteToEvent()
    {
        const string Last = "LastLTEAutoInviteID";
        var world = AppDelegate.currentGame;
        if (flight.Exists() || AppDelegate.hasGameScreenFinishedFirstLaunch || !QVLimitedTimeEvent.IsOffered(true) || QVLimitedTimeEvent.HasStartedEvent(null)
            || world.isLTE || world.tutorialStep < TutorialStep.WelcomeToBiosphere) return;
        if (QVArchiver.Load(Last) == QVLimitedTimeEvent.EventID()) return;
        OnLimitedTimeEventIconClicked();
        QVArchiver.Save(QVLimitedTimeEvent.EventID(), Last);
    }
}
