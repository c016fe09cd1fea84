namespace Verdanova.Game;

// The planet view, which shows only the globe and a few buttons. The button in the upper-right corner opens it.
public sealed partial class GameViewController
{
    /// <summary>The names that code and tests use to find the buttons of the planet view.</summary>
    static class PlanetButtonNames
    {
        public const string Close = "922";
        public const string Photo = "923";
        public const string Map = "924";
        public const string Rotation = "925";
        public const string ControlPanel = "926";
        public const string EventLog = "926"; // same name as above, because neither button is ever looked up
        public const string Pause = "927";
        public const string Store = "928";
        public const string History = "929";
        public const string Ground = "930";
        public const string FlatPlanet = "FlatPlanetButton";
    }

    /// <summary>Defines the appearance and action of a button in the planet view.</summary>
    /// <param name="IsBlue">Whether the icon is tinted blue. Some icons have their own colors.</param>
    sealed record PlanetButtonDefinition(
        string Name, string Sprite, Action<GameViewController, RKButton> Tapped, bool IsBlue = true)
    {
        /// <summary>Returns whether the button is shown.</summary>
        public Func<bool> IsShown { get; init; } = static () => true;
    }

    const float PlanetButtonSize = 44;

    /// <summary>The key used to save whether the planet view is open.</summary>
    const string SavedPlanetViewKey = "GameViewController.isInViewPlanetMode";

    /// <summary>The buttons along the bottom edge, from right to left.</summary>
    static readonly PlanetButtonDefinition[] lowerButtons =
    [
        new(PlanetButtonNames.Rotation, "Button_Touch_Off", static (hub, button) => hub.ToggleRotation(button), IsBlue: false),
        new(PlanetButtonNames.Map, "Icon_Map", static (hub, _) => hub.OpenMap(), IsBlue: false),
        new(PlanetButtonNames.Photo, "Button_Share", static (hub, _) => hub.activatePhotoMode(), IsBlue: false),
        new(PlanetButtonNames.History, "Button_History", static (hub, _) => hub.OpenLog(nameof(HistoryViewController))),
        new(PlanetButtonNames.FlatPlanet, "Button_FlatPlanet", static (hub, button) => hub.ToggleFlatPlanet(button)),
        new(PlanetButtonNames.EventLog, "VIP-on2", static (hub, _) => hub.OpenLog(nameof(EventViewController)), IsBlue: false)
        {
            IsShown = static () => AppDelegate.HasSignalTower,
        },
    ];

    /// <summary>The buttons along the top edge, from left to right.</summary>
    static readonly PlanetButtonDefinition[] upperButtons =
    [
        new(PlanetButtonNames.ControlPanel, "Icon_Gear", static (_, _) => AppDelegate.headerTapped(), IsBlue: false),
        new(PlanetButtonNames.Store, "Icon_Store", static (hub, _) => hub.ShowStore()),
        new(PlanetButtonNames.Ground, "visualization_ui", static (hub, _) => hub.StartCoroutine(hub.EnterGroundView())),
    ];

    /// <summary>The layer that contains all buttons of the planet view.</summary>
    Node? planetViewLayer;

    public bool isInViewPlanetMode;

    /// <summary>The distance from the top of the screen to the buttons along the bottom edge.</summary>
    static float LowerPlanetButtonTop => Height - PlanetButtonSize - 2;

    /// <summary>The controls that are hidden in the planet view.</summary>
    Node?[] HubControls =>
    [
        headerBar, statisticsButton, cornerButton, rewardButton, statusLayer, hexLayer, speedButton,
    ];

    /// <summary>Opens the planet view. The controls change first, and then the globe moves to the center.</summary>
    /// <param name="duration">The duration of each animation in seconds, or 0 when returning from another screen.</param>
    void ViewPlanet(float duration)
    {
        TrackAction("world");
        isInViewPlanetMode = true;
        if (globe.Exists())
            globe.colliderRadius = PlanetViewColliderRadius;

        AddPlanetButtonLayer();
        HideHubControls(duration);
        Fade(planetViewLayer, isIn: true, duration);
        SetInputEnabled(planetViewLayer, false); // until the globe moves
        if (duration > 0)
            Animate(nameof(ViewPlanet), RunWithDelay(duration, () => CenterGlobe(duration)));
        else
            CenterGlobe(duration);
    }

    /// <summary>Adds the layer with the buttons of the planet view. The layer is initially invisible.</summary>
    void AddPlanetButtonLayer()
    {
        planetViewLayer?.Destroy(); // the previous layer may still be fading out
        planetViewLayer = AddLayer("ViewPlanetButtonField", new(0, 0, Width, Height), mainCanvas.Node);
        UIKit.setOpacity(planetViewLayer, 0);
        AddPlanetButtons();
    }

    void AddPlanetButtons()
    {
        var closeButton = UIKit.AddCloseButton(planetViewLayer!, CloseButtonTapped);
        closeButton.Name = PlanetButtonNames.Close;

        var right = Width;
        foreach (var definition in lowerButtons.Where(static definition => definition.IsShown()))
        {
            AddPlanetButton(definition, right - PlanetButtonSize, LowerPlanetButtonTop);
            right -= PlanetButtonSize;
        }

        var left = 0f;
        foreach (var definition in upperButtons.Where(static definition => definition.IsShown()))
        {
            AddPlanetButton(definition, left, 0);
            left += PlanetButtonSize;
        }

        UpdatePauseButtons();
        if (globe is { flatPlanetEnabled: true })
            planetViewLayer!.Find(PlanetButtonNames.FlatPlanet)!.Get<Image>()!.Color = Color.White;
    }

    Node AddPlanetButton(PlanetButtonDefinition definition, float x, float y)
    {
        var view = UIKit.addIconButton(x, y, PlanetButtonSize, PlanetButtonSize, planetViewLayer!);
        view.Name = definition.Name;
        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(definition.Sprite);
        if (definition.IsBlue)
            image.Color = QVConstants.QVColorBlueGlow;
        var button = view.Get<RKButton>()!;
        button.Tapped += () => definition.Tapped(this, button);
        return view;
    }

    /// <summary>Disables the hub's controls and fades them out.</summary>
    void HideHubControls(float duration)
    {
        SetInputEnabled(headerButtonLayer, false);
        SetNavigationEnabled(false, delay: 0);
        HideAsteroidCountdown();
        SpecialAdvertisement.Show(false);
        foreach (var view in HubControls)
            Fade(view, isIn: false, duration);
    }

    /// <summary>Moves the globe to the center of the screen and enables the buttons of the planet view.</summary>
    void CenterGlobe(float duration)
    {
        if (!isInViewPlanetMode) return; // the player has already left by pressing the back key

        SetInputEnabled(planetViewLayer, true);
        AnimateCameraAndGlobe(LargestCameraSize, globeX: 0, duration);
        SetGlobeSpin(PlanetViewGlobeSpin);
        SetNavigationEnabled(true, delay: duration);
    }

    void CloseButtonTapped()
    {
        if (!AppDelegate.hasCompletedTutorial())
        {
            TrackAction("onClickX");
            Log.Error("onClickX");
        }
        returnFromPlanetView();
        if (globe.Exists())
            globe.colliderRadius = ColliderRadius;
    }

    /// <summary>Closes the planet view, restores the hub's controls, and returns the globe to its side of the screen.</summary>
    public void returnFromPlanetView()
    {
        const float Duration = 1;
        if (isRotatingWorld)
            disableTouchRotation();
        isInViewPlanetMode = false;

        SetInputEnabled(headerButtonLayer, true);
        ShowAsteroidCountdown(showTimer: true);
        foreach (var view in HubControls)
            Fade(view, isIn: true, Duration);
        LockControls(Duration); // no taps until the controls are visible
        Fade(planetViewLayer, isIn: false, Duration, shouldDestroy: true);

        AnimateCameraAndGlobe(HubScene.CameraSize, GlobePlace.AtEdge.X, Duration);
        if (mainLight.Exists())
            Animate(mainLight, mainLight.animateRotation(new(0, 100, 0), Duration));
        SetGlobeSpin(GlobeSpin);
    }

    /// <summary>Animates the size of the camera and the stars, and the x position of the globe.</summary>
    void AnimateCameraAndGlobe(float cameraSize, float globeX, float duration)
    {
        if (Scenes.Find(HubScene.MainCamera)?.Get<Camera>() is { } camera)
            Animate(camera, camera.animateCameraScale(cameraSize, duration));
        if (Background is { } stars)
            Animate(stars, stars.animateScale(cameraSize, duration));
        if (globe.Exists())
            StartCoroutine(globe.animatePosition(globeX, 0, 0, duration));
    }

    /// <summary>Turns touch rotation on or off, and resets the globe to its usual size in either case.</summary>
    void ToggleRotation(RKButton button)
    {
        toggleTouchRotation(button);
        if (globe.Exists())
            globe.Resize(GlobePlace.AtEdge.Scale);
    }

    /// <summary>Updates the speed and pause buttons to show whether the world is paused.</summary>
    void UpdatePauseButtons()
    {
        UpdateSpeedButton();
        if (!isInViewPlanetMode) return;

        var pauseButton = planetViewLayer!.Find(PlanetButtonNames.Pause) ?? AddPauseButton();
        pauseButton.Get<Image>()!.Sprite = AppDelegate.PauseIcon(AppDelegate.currentGame.paused);
    }

    Node AddPauseButton()
    {
        var definition = new PlanetButtonDefinition(PlanetButtonNames.Pause, "Icon_Gear", static (hub, button) =>
        {
            AppDelegate.togglePausedMode(button);
            hub.UpdatePauseButtons();
        });
        return AddPlanetButton(definition, 0, LowerPlanetButtonTop);
    }

    /// <summary>Turns flat-planet mode on or off for all worlds, and saves the setting.</summary>
    void ToggleFlatPlanet(RKButton button) => ToggleFlatPlanet(button.Node.Get<Image>()!);

    /// <param name="icon">The button's icon, which is white while flat-planet mode is on.</param>
    void ToggleFlatPlanet(Image icon)
    {
        var isFlat = !QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
        QVArchiver.Save(isFlat, QVConstants.QVFlatEarthEnabled);
        foreach (var shownGlobe in Scenes.FindComponents<WorldSphere>())
            shownGlobe.activateFlatPlanet(isFlat);
        icon.Color = globe is { flatPlanetEnabled: true } ? Color.White : QVConstants.QVColorBlueGlow;
    }

    /// <summary>Resets the icon and action of the flat-planet button after flat-planet mode is unlocked.</summary>
    public void changeFlatPlanetButton()
    {
        if (Scenes.Find(PlanetButtonNames.FlatPlanet) is not { } button) return;

        var image = button.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>("Button_FlatPlanet");
        image.Color = QVConstants.QVColorBlueGlow;
        button.Get<RKButton>()!.SetListener(() => ToggleFlatPlanet(image));
    }

    void OpenLog(string screen)
    {
        SaveViewMode();
        Scenes.Load(screen);
    }

    void ShowStore()
    {
        SaveViewMode();
        AppDelegate.showStore(StorePage.Featured);
    }

    /// <summary>Saves whether the planet view is open, so that it can reopen when the player returns to the hub.</summary>
    void SaveViewMode() => AppDelegate.segueObjectValues[SavedPlanetViewKey] = isInViewPlanetMode;
}
