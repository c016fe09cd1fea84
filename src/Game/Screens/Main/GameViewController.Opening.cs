namespace Verdanova.Game;

// A new world is reached by ship; and what is told at the start.
public sealed partial class GameViewController
{
    /// <summary>How long the ship has the screen to itself, in seconds.</summary>
    const float FlightTime = 17;

    public Node? mainShip, firstTimeShip;

    /// <summary>As long as the ship has the screen to itself.</summary>
    FlightPane? flight;

    internal static bool WillPlayOpening => AppDelegate.currentGame.firstTimeInGame && AppDelegate.ShouldShowOpeningCinematic();

    /// <summary>A player who is signed in is asked once to note down what recovers the games.</summary>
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

    /// <summary>The first time on a new world. The menus come in after it.</summary>
    void PlayOpening()
    {
        var (eye, stars) = (Scenes.Find("Main Camera")!.Get<Camera>()!, Scenes.Find("Background Image"));
        eye.Sky = Assets.Get<Engine.Material>(Starfield.AllAround);
        AppDelegate.logTutorialStep("Opening Cinematic", TutorialStep.OpeningCinematic);
        AppDelegate.currentGame.firstTimeInGame = false;
        setupSunFirstTime();

        mainShip = firstTimeShip = Assets.Copy("Ship_SpaceShuttle");
        var path = mainShip.Add<MoveAlongPath>();
        path.pathToFollow = Scenes.Find("waypoints")!.Get<PathScript>();
        path.NewPlanetSetup();

        flight = Node.View("Flight", screenCanvas!.Node).Add<FlightPane>();
        StartRoutine(RunWithDelay(FlightTime, flight.Node.Destroy));
        SlideIn(0.5f, FlightTime);
        // What hangs below the bar or never slides would be seen.
        foreach (var view in (Node?[])[headerBar, speedButtonCurrent]) StartRoutine(UIKit.FadeIn(view, 0.5f, FlightTime));
        StartRoutine(UIKit.FadeInOutSprite(stars, 2, FlightTime * 1.5f, fadeIn: true, shouldDestroy: false));
        StartRoutine(RunWithDelay(FlightTime * 1.5f + 2, () =>
        {
            eye.Sky = null;
            Starfield.ReleaseAllAround();
        }));
        StartRoutine(RunWithDelay(FlightTime + 2, () =>
        {
            ShowTutorialOpening();
            if (path.Exists()) path.shouldSpeedUp = true;
        }));
    }

    /// <summary>All over the screen: a tap or any key ends the flight, and the hub opens anew without it.</summary>
    sealed class FlightPane : Component, ITakesTap, ITakesKeys
    {
        protected override void OnCreate()
        {
            Node.Box.Fill();
            Node.Add<Image>().Color = Color.Clear;
        }

        void ITakesTap.Tapped(PointerEvent e) => End();

        bool ITakesKeys.KeyPressed(Key key)
        {
            End();
            return true;
        }

        static void End()
        {
            Starfield.ReleaseAllAround();
            Scenes.Load(nameof(GameViewController));
        }
    }

    /// <summary>To the event of these days, once.</summary>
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
