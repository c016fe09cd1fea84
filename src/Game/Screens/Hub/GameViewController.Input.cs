using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Turns and zooms the globe, moves the sun, and handles the back key.
public sealed partial class GameViewController : IKeyboardNavigation
{
    const float Nearest = 0.3f, Farthest = 1.6f;

    /// <summary>The part of its speed that the globe keeps in each frame after the player lets go, from 0 to 1.</summary>
    const float SpinDamping = 0.95f;

    public bool isRotatingWorld;

    /// <summary>The rotation of the globe, in degrees for each pixel that a finger moves.</summary>
    public float rotationRate = 0.5f;

    /// <summary>The position of the globe when a pinch began.</summary>
    public Vector3 planetPosition;

    /// <summary>The point between the two fingers when the pinch began, in pixels and in units of the scene.</summary>
    public Vector2 initialMidpoint, initialSceenMidPoint;

    public Vector2 mousereference;

    Coroutine? rotationReset;

    /// <summary>The speed at which the globe keeps turning after a drag, in degrees per frame.</summary>
    Vector2 swing;

    /// <summary>The part of the mouse wheel's zoom that is still to be applied, as the logarithm of a factor.</summary>
    float pendingZoom;

    protected override void OnFrame()
    {
        if (isRotatingWorld && worldSphere.Exists() && worldSphere.planetSphere.Exists() && !IsCovered)
            TurnWorld(worldSphere.planetSphere);
        if (parentPlane.Exists() && worldSphere.Exists() && worldSphere.planetSphere.Exists())
            parentPlane.Position = worldSphere.planetSphere.Position + (parentIsSun ? HubScene.SunPivot : HubScene.GiantPivot);
        if (shouldRotateSun) TurnSky();
        ShadeSun();
    }

    bool IsCovered => screenCanvas!.Node.Children.Any(static child => child.Get<RKPopupView>() != null);

    void TurnWorld(Node planet)
    {
        var turned = Vector2.Zero;
        var touches = Input.Touches;
        var fingers = 0;
        foreach (var touch in touches)
            if (touch.IsDown) fingers++;
        foreach (var touch in touches)
            if (fingers == 1 && touch.Phase == TouchPhase.Moved) turned += touch.Delta * rotationRate;
            else if (fingers == 2) Pinch(planet, touches[0], touches[1]);

        if (Input.WasPressed(MouseButton.Left)) mousereference = Input.MousePosition;
        var isDragged = touches.IsEmpty && Input.IsHeld(MouseButton.Left);
        if (isDragged)
        {
            turned += Input.MousePosition - mousereference;
            mousereference = Input.MousePosition;
        }

        // During a drag, the globe follows directly. Afterwards it keeps turning, and slows down until it stops.
        swing = isDragged || fingers > 0 ? Vector2.Lerp(swing, turned, 0.4f) : swing * SpinDamping;
        if (!isDragged && fingers == 0) turned = swing.LengthSquared() < 1e-4f ? swing = Vector2.Zero : swing;
        // When zoomed in, the same rotation moves the picture farther across the screen, so it is reduced.
        var part = Math.Min(1, (Camera.Main?.Size ?? 1) / 0.8f);
        if (turned != Vector2.Zero) planet.Rotate(new Vector3(turned.Y, -turned.X, 0) * part, aboutWorldAxes: true);

        pendingZoom -= Input.Wheel.Y * 0.14f;
        if (MathF.Abs(pendingZoom) < 1e-3f) return;
        var step = pendingZoom * 0.2f;
        pendingZoom -= step;
        if (Camera.Main is { } eye) Zoom(eye, eye.Size * MathF.Exp(step));
    }

    /// <summary>Zooms and moves the globe. Called twice in each frame, once for each of the two fingers.</summary>
    void Pinch(Node planet, Touch first, Touch second)
    {
        if (Camera.Main is not { } eye) return;
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        if (!eye.HasPerspective) Zoom(eye, eye.Size + (before - Vector2.Distance(first.Position, second.Position)) * 0.0005f);

        var pixel = 1 / eye.ScaleAt(1);
        var middle = (first.Position + second.Position) / 2 - new Vector2(Screen.Width / 2, Screen.Height / 2);
        if (first.Phase == TouchPhase.Began || second.Phase == TouchPhase.Began)
        {
            (initialMidpoint, planetPosition) = (middle, planet.Position);
            initialSceenMidPoint = new Vector2(eye.Node.Position.X, eye.Node.Position.Y) + middle * pixel;
        }
        planet.Position = new Vector3(new Vector2(planetPosition.X, planetPosition.Y) - (initialSceenMidPoint - middle * pixel), 0);
    }

    /// <summary>Zooms the camera. The stars are scaled to look the same, as they are too far away to come closer.</summary>
    static void Zoom(Camera eye, float size)
    {
        eye.Size = Math.Clamp(size, Nearest, Farthest);
        if (Scenes.Find("Background Image") is { } stars) stars.LocalScale = new(eye.Size / 4);
    }

    void TurnSky()
    {
        if (!pointLight.Exists() || !parentPlane.Exists()) return;
        pointLight.Rotate(new Vector3(0, (isInViewPlanetMode ? -5 : -0.5f) * Time.Step, 0));
        if (parentIsSun) parentPlane.WorldAngles = pointLight.WorldAngles + new Vector3(0, 180, 0);
        else
        {
            parentPlane.Rotate(new Vector3(0, -0.125f * Time.Step, 0));
            if (parentPlanet.Exists()) parentPlanet.Rotate(new Vector3(0, -3 * Time.Step, 0));
        }
        if (worldkillerCountdown.Exists() && QVCurrentGame!.worldkillerTimer.isActive())
            worldkillerCountdown.targetDate = QVCurrentGame.worldkillerTimer.nextFireDate();
    }

    /// <summary>
    /// Closes what is on top: the open panel, the speed wheel, photo mode or the planet view. Returns false if nothing is open,
    /// and during the tutorial.
    /// </summary>
    public bool AndroidBackButton()
    {
        var isOpen = buttonsOntopRow || blueWheel.Exists() || isInViewPlanetMode;
        if (!isOpen || !AppDelegate.hasCompletedTutorial()) return false;
        if (!canUseEsc) return true;
        AppDelegate.hasPassedWelcomeBack = true;
        if (!string.IsNullOrEmpty(AppDelegate.hexButtonLastTapped)) rightButtonTapped();
        else if (screenCanvas!.Node.Find("speedButtonBackground") != null) CurrentSpeedButtonClicked();
        else if (Scenes.Find("PhotoModeObj") != null) deactivatePhotoMode();
        else if (isInViewPlanetMode) returnFromPlanetView();
        return true;
    }

    bool IKeyboardNavigation.GoBack() => AndroidBackButton();

    public void toggleTouchRotation(RKButton sender)
    {
        sender.Node.Get<Image>()!.Sprite = Assets.Get<Sprite>(isRotatingWorld ? "Button_Touch_Off" : "Button_Touch_On");
        if (isRotatingWorld)
        {
            disableTouchRotation();
            return;
        }
        isRotatingWorld = Input.MultiTouch = true;
        (swing, pendingZoom) = (Vector2.Zero, 0);
        StopReset();
    }

    public void disableTouchRotation()
    {
        isRotatingWorld = Input.MultiTouch = false;
        if (Camera.Main is { } eye) Zoom(eye, Farthest);
        if (rotationReset is not { IsRunning: true }) rotationReset = StartCoroutine(RestoreOriginalRotation());
    }

    /// <summary>Turns the globe back until north is at the top.</summary>
    public IEnumerator RestoreOriginalRotation()
    {
        var planet = worldSphere?.planetSphere;
        while (planet.Exists() && Angles.Between(planet.Rotation, Quaternion.Identity) > 0)
        {
            yield return null;
            if (!planet.Exists()) break;
            planet.Rotation = Angles.Towards(planet.Rotation, Quaternion.Identity, 360 * Time.Step);
            if (planet.Rotation == Quaternion.Identity) break; // or the globe's own spin would keep this loop running
        }
        rotationReset = null;
    }

    void StopReset()
    {
        rotationReset?.Stop();
        rotationReset = null;
    }

    /// <summary>Resets the rotation of the globe, because other screens show the same one.</summary>
    public void SceneChanged(string oldScene, string newScene)
    {
        Scenes.ActiveChanged -= SceneChanged;
        if (!worldSphere.Exists() || !worldSphere.planetSphere.Exists()) return;
        worldSphere.planetSphere.Rotation = Quaternion.Identity;
        StopReset();
    }

    /// <summary>Stops the globe, and turns it so that a city or another site faces the player.</summary>
    public void rotateToCityAnimated(QVSite site, bool animated)
    {
        if (!worldSphere.Exists()) return;
        worldSphere.RotationSpeed = 0;
        var yaw = (float)((site.x - 0.5) * 2 * 180 + 90);
        if (animated) StartCoroutine(worldSphere.animateRotation(0, yaw, 0, 0.5f));
        else worldSphere.Rotate(0, yaw, 0);
    }

    public void examineCity(QVSite site)
    {
        selectedCity = site;
        var screen = site is QVVillage ? nameof(VillageViewController) : nameof(ExamineCityViewController);
        AppDelegate.segueObjectValues[screen + ".site"] = site;
        Scenes.Load(screen);
    }

    /// <summary>Disables the back key for a second, so that it doesn't close a panel that is just opening.</summary>
    public IEnumerator EscDelay()
    {
        canUseEsc = false;
        yield return Wait.Seconds(1);
        canUseEsc = true;
    }

    /// <summary>Locks the controls for some seconds, so that double clicks and taps on moving buttons open nothing.</summary>
    public void ClickDelay(float delayTime)
    {
        Lock(true);
        Begin(nameof(ClickDelay), RunWithDelay(delayTime, () => Lock(false)));

        void Lock(bool isLocked)
        {
            foreach (var view in new[] { headerBar, hexField, priorityDesc!.Node, speedButtonCurrent, headerRightButtonObject })
                SetInput(view, !isLocked);
        }
    }

    public void toggleInterface(bool yesno, float delay) => StartCoroutine(RKConstants.ExecuteAfterDelay(delay, () =>
    {
        foreach (var view in (Node?[])[mainCanvas!.Node.Find("922"), hexField, headerRightButtonObject]) SetInput(view, yesno);
    }));
}
