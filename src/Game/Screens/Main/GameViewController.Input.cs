using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// What happens in every frame: turning the globe and coming closer to it, the way of its sun, and the back key.
public sealed partial class GameViewController : IAnswersKeys
{
    const float Nearest = 0.3f, Farthest = 1.6f;

    /// <summary>The part of its speed that the globe keeps in each step after it was let go.</summary>
    const float Smoothness = 0.95f;

    public bool isRotatingWorld;

    /// <summary>Degrees for each pixel that a finger goes.</summary>
    public float rotationRate = 0.5f;

    /// <summary>Where the globe was when two fingers took it, and their middle then, in pixels and in units of the world.</summary>
    public Vector3 planetPosition;
    public Vector2 initialMidpoint, initialSceenMidPoint;

    public Vector2 mousereference;

    Routine? rotationReset;

    /// <summary>How the globe turns on by itself, in degrees a step.</summary>
    Vector2 swing;

    /// <summary>What the wheel has asked for and the eye has not done yet, as a logarithm.</summary>
    float approach;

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

        // In the hand the globe follows at once; let go, it turns on and comes to rest.
        swing = isDragged || fingers > 0 ? Vector2.Lerp(swing, turned, 0.4f) : swing * Smoothness;
        if (!isDragged && fingers == 0) turned = swing.LengthSquared() < 1e-4f ? swing = Vector2.Zero : swing;
        // From near by the same turn goes farther over the screen.
        var part = Math.Min(1, (Camera.Main?.Size ?? 1) / 0.8f);
        if (turned != Vector2.Zero) planet.Turn(new Vector3(turned.Y, -turned.X, 0) * part, aboutWorldAxes: true);

        approach -= Input.Wheel.Y * 0.14f;
        if (MathF.Abs(approach) < 1e-3f) return;
        var step = approach * 0.2f;
        approach -= step;
        if (Camera.Main is { } eye) Zoom(eye, eye.Size * MathF.Exp(step));
    }

    /// <summary>Comes once for each of the two fingers.</summary>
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

    /// <summary>The stars are too far away to come any closer.</summary>
    static void Zoom(Camera eye, float size)
    {
        eye.Size = Math.Clamp(size, Nearest, Farthest);
        if (Scenes.Find("Background Image") is { } stars) stars.LocalScale = new(eye.Size / 4);
    }

    void TurnSky()
    {
        if (!pointLight.Exists() || !parentPlane.Exists()) return;
        pointLight.Turn(new Vector3(0, (isInViewPlanetMode ? -5 : -0.5f) * Time.Step, 0));
        if (parentIsSun) parentPlane.WorldAngles = pointLight.WorldAngles + new Vector3(0, 180, 0);
        else
        {
            parentPlane.Turn(new Vector3(0, -0.125f * Time.Step, 0));
            if (parentPlanet.Exists()) parentPlanet.Turn(new Vector3(0, -3 * Time.Step, 0));
        }
        if (worldkillerCountdown.Exists() && QVCurrentGame!.worldkillerTimer.isActive())
            worldkillerCountdown.targetDate = QVCurrentGame.worldkillerTimer.nextFireDate();
    }

    /// <summary>Closes what is on top, one thing for each time the key is pressed.</summary>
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

    bool IAnswersKeys.GoBack() => AndroidBackButton();

    public void toggleTouchRotation(RKButton sender)
    {
        sender.Node.Get<Image>()!.Sprite = Assets.Get<Sprite>(isRotatingWorld ? "Button_Touch_Off" : "Button_Touch_On");
        if (isRotatingWorld)
        {
            disableTouchRotation();
            return;
        }
        isRotatingWorld = Input.MultiTouch = true;
        (swing, approach) = (Vector2.Zero, 0);
        StopReset();
    }

    public void disableTouchRotation()
    {
        isRotatingWorld = Input.MultiTouch = false;
        if (Camera.Main is { } eye) Zoom(eye, Farthest);
        if (rotationReset is not { IsRunning: true }) rotationReset = StartRoutine(RestoreOriginalRotation());
    }

    /// <summary>The globe turns back to where it has north on top.</summary>
    public IEnumerator RestoreOriginalRotation()
    {
        var planet = worldSphere?.planetSphere;
        while (planet.Exists() && Angles.Between(planet.Rotation, Quaternion.Identity) > 0)
        {
            yield return null;
            if (!planet.Exists()) break;
            planet.Rotation = Angles.Towards(planet.Rotation, Quaternion.Identity, 360 * Time.Step);
            if (planet.Rotation == Quaternion.Identity) break; // or its own spin would keep this busy forever
        }
        rotationReset = null;
    }

    void StopReset()
    {
        rotationReset?.Stop();
        rotationReset = null;
    }

    /// <summary>Other screens get the globe as it was.</summary>
    public void SceneChanged(string oldScene, string newScene)
    {
        Scenes.ActiveChanged -= SceneChanged;
        if (!worldSphere.Exists() || !worldSphere.planetSphere.Exists()) return;
        worldSphere.planetSphere.Rotation = Quaternion.Identity;
        StopReset();
    }

    /// <summary>The globe stands still with a place before the player's eyes.</summary>
    public void rotateToCityAnimated(QVSite site, bool animated)
    {
        if (!worldSphere.Exists()) return;
        worldSphere.RotationSpeed = 0;
        var yaw = (float)((site.x - 0.5) * 2 * 180 + 90);
        if (animated) StartRoutine(worldSphere.animateRotation(0, yaw, 0, 0.5f));
        else worldSphere.Rotate(0, yaw, 0);
    }

    public void examineCity(QVSite site)
    {
        selectedCity = site;
        var screen = site is QVVillage ? nameof(VillageViewController) : nameof(ExamineCityViewController);
        AppDelegate.segueObjectValues[screen + ".site"] = site;
        Scenes.Load(screen);
    }

    /// <summary>A panel that is opening is not closed at once by the same key.</summary>
    public IEnumerator EscDelay()
    {
        canUseEsc = false;
        yield return Wait.Seconds(1);
        canUseEsc = true;
    }

    /// <summary>Nothing opens while the buttons are on their way, nor by the second half of a double click.</summary>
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

    public void toggleInterface(bool yesno, float delay) => StartRoutine(RKConstants.ExecuteAfterDelay(delay, () =>
    {
        foreach (var view in (Node?[])[mainCanvas!.Node.Find("922"), hexField, headerRightButtonObject]) SetInput(view, yesno);
    }));
}
