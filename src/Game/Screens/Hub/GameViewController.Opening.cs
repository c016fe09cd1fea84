namespace Verdanova.Game;

// The flight to a new world.
public sealed partial class GameViewController
{
    /// <summary>How long the flight plays before the controls appear, in seconds.</summary>
    const float FlightDuration = 17;

    /// <summary>The ship that is currently flying, and the ship that flies to a new world.</summary>
    public Node? mainShip, firstTimeShip;

    /// <summary>The layer on which a tap or key press skips the flight. Removed when the controls appear.</summary>
    FlightLayer? flightLayer;

    internal static bool WillPlayOpening => AppDelegate.currentGame.firstTimeInGame && AppDelegate.ShouldShowOpeningCinematic();

    /// <summary>Removes the objects needed only for the flight and skips the flight's step in the tutorial.</summary>
    void SkipOpening()
    {
        Scenes.Find(HubScene.FlightCamera)?.Destroy();
        Scenes.Find(HubScene.FlightSun)?.Destroy();
        if (QVCurrentGame.tutorialStep == TutorialStep.OpeningCinematic)
            QVCurrentGame.tutorialStep = TutorialStep.WelcomeAndTapPopulation;
    }

    /// <summary>
    /// Plays the flight to a new world. The controls slide in when the flight is over, and the tutorial starts two seconds later.
    /// </summary>
    void PlayOpening()
    {
        AppDelegate.logTutorialStep("Opening Cinematic", TutorialStep.OpeningCinematic);
        AppDelegate.currentGame.firstTimeInGame = false;

        var camera = Scenes.Find(HubScene.MainCamera)!.Get<Camera>()!;
        camera.Sky = Assets.Get<Engine.Material>(Starfield.SkyboxMaterial);
        ShowFlightSun();
        var ship = LaunchShip();
        flightLayer = Node.View("Flight", screenCanvas.Node).Add<FlightLayer>();

        // Everything else waits until the flight is over.
        StartCoroutine(RunWithDelay(FlightDuration, flightLayer.Node.Destroy));
        SlideInControls(duration: 0.5f, delay: FlightDuration);
        // Also fade these in. The date hangs below the header bar and would otherwise show while the bar waits above the screen.
        StartCoroutine(UIKit.FadeIn(headerBar, duration: 0.5f, delay: FlightDuration));
        StartCoroutine(UIKit.FadeIn(speedButton, duration: 0.5f, delay: FlightDuration));
        FadeToBackground(camera);
        StartCoroutine(RunWithDelay(FlightDuration + 2, () => BeginTutorialAfterFlight(ship)));
    }

    void BeginTutorialAfterFlight(MoveAlongPath ship)
    {
        ShowTutorialOpening();
        if (ship.Exists())
            ship.shouldSpeedUp = true;
    }

    /// <summary>Adds the ship and sends it past the camera toward the globe.</summary>
    MoveAlongPath LaunchShip()
    {
        firstTimeShip = Assets.Instantiate("Ship_SpaceShuttle");
        mainShip = firstTimeShip;
        var flight = firstTimeShip.Add<MoveAlongPath>();
        flight.pathToFollow = Scenes.Find(HubScene.Waypoints)!.Get<PathScript>();
        flight.NewPlanetSetup();
        return flight;
    }

    /// <summary>Fades in the hub's flat background, and then removes the skybox that was used for the flight.</summary>
    void FadeToBackground(Camera camera)
    {
        const float Delay = FlightDuration * 1.5f, Duration = 2;
        StartCoroutine(UIKit.FadeInOutSprite(Background, Duration, Delay, fadeIn: true, shouldDestroy: false));
        StartCoroutine(RunWithDelay(Delay + Duration, () =>
        {
            camera.Sky = null;
            Starfield.ReleaseSkybox();
        }));
    }

    /// <summary>An invisible layer over the screen. A tap or any key press reloads the hub without the flight.</summary>
    sealed class FlightLayer : Component, ITapHandler, IKeyHandler
    {
        protected override void OnCreate()
        {
            Node.Box.Fill();
            Node.Add<Image>().Color = Color.Clear;
        }

        void ITapHandler.Tapped(PointerEvent e) => SkipFlight();

        bool IKeyHandler.KeyPressed(Key key)
        {
            SkipFlight();
            return true;
        }

        static void SkipFlight()
        {
            Starfield.ReleaseSkybox();
            Scenes.Load(nameof(GameViewController));
        }
    }
}
