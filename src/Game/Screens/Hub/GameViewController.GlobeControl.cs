using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Lets the player rotate, zoom, and move the globe in the planet view.
public sealed partial class GameViewController
{
    /// <summary>The size of the camera when fully zoomed in and when fully zoomed out.</summary>
    const float SmallestCameraSize = 0.3f, LargestCameraSize = 1.6f;

    public bool isRotatingWorld;

    /// <summary>How far the globe rotates for each pixel that a finger moves, in degrees.</summary>
    public float rotationRate = 0.5f;

    /// <summary>The position of the globe when the pinch began.</summary>
    Vector3 globePositionAtPinchStart;

    /// <summary>The midpoint between the two fingers when the pinch began, in scene coordinates.</summary>
    Vector2 pinchStart;

    /// <summary>The midpoint between the two fingers when the pinch began, in pixels from the center of the screen.</summary>
    public Vector2 initialMidpoint;

    /// <summary>The position of the mouse in the previous frame of the drag.</summary>
    Vector2 lastMousePosition;

    /// <summary>The animation that restores the original rotation of the globe, with north at the top.</summary>
    Coroutine? rotationReset;

    /// <summary>The speed at which the globe keeps spinning after a drag, in degrees per frame.</summary>
    Vector2 spinVelocity;

    /// <summary>The mouse wheel zoom that hasn't been applied yet, as the logarithm of the zoom factor.</summary>
    float pendingZoom;

    /// <summary>Whether a popup covers the globe.</summary>
    bool IsGlobeCovered => screenCanvas.Node.Children.Any(static child => child.Get<RKPopupView>() != null);

    /// <summary>Turns touch rotation on or off. Touch rotation lets the player rotate and zoom the globe.</summary>
    /// <param name="sender">The button that was tapped. Its icon shows whether touch rotation is on.</param>
    public void toggleTouchRotation(RKButton sender)
    {
        sender.Node.Get<Image>()!.Sprite = Assets.Get<Sprite>(isRotatingWorld ? "Button_Touch_Off" : "Button_Touch_On");
        if (isRotatingWorld)
            disableTouchRotation();
        else
            EnableTouchRotation();
    }

    void EnableTouchRotation()
    {
        isRotatingWorld = true;
        Input.MultiTouch = true;
        spinVelocity = Vector2.Zero;
        pendingZoom = 0;
        StopRotationReset();
    }

    /// <summary>Turns off touch rotation, zooms out, and restores the original rotation of the globe.</summary>
    public void disableTouchRotation()
    {
        isRotatingWorld = false;
        Input.MultiTouch = false;
        if (Camera.Main is { } camera)
            Zoom(camera, LargestCameraSize);
        if (rotationReset is not { IsRunning: true })
            rotationReset = StartCoroutine(RestoreOriginalRotation());
    }

    /// <summary>Handles drags: one finger or the mouse rotates the globe, and two fingers zoom and move it.</summary>
    void HandleDrag(Node globeNode)
    {
        if (Input.WasPressed(MouseButton.Left))
            lastMousePosition = Input.MousePosition;

        var touches = Input.Touches;
        var fingersDown = CountFingersDown(touches);
        var isMouseDragging = touches.IsEmpty && Input.IsHeld(MouseButton.Left);

        if (isMouseDragging)
        {
            Drag(globeNode, Input.MousePosition - lastMousePosition);
            lastMousePosition = Input.MousePosition;
        }
        else if (fingersDown == 0)
        {
            KeepSpinning(globeNode);
        }
        else if (fingersDown == 1)
        {
            Drag(globeNode, GetFingerMovement(touches));
        }
        else
        {
            if (fingersDown == 2)
                Pinch(globeNode, touches);
            Drag(globeNode, Vector2.Zero); // two or more fingers don't rotate the globe
        }
    }

    /// <summary>Rotates the globe and records how fast it will keep spinning after the player lets go.</summary>
    void Drag(Node globeNode, Vector2 degrees)
    {
        spinVelocity = Vector2.Lerp(spinVelocity, degrees, 0.4f); // smoothed over several frames
        TurnGlobe(globeNode, degrees);
    }

    /// <summary>Keeps the globe spinning after a drag, gradually slowing it down.</summary>
    void KeepSpinning(Node globeNode)
    {
        const float SpeedKeptPerFrame = 0.95f, SmallestSquaredSpeed = 1e-4f;
        spinVelocity *= SpeedKeptPerFrame;
        if (spinVelocity.LengthSquared() < SmallestSquaredSpeed)
            spinVelocity = Vector2.Zero;
        TurnGlobe(globeNode, spinVelocity);
    }

    static int CountFingersDown(ReadOnlySpan<Touch> touches)
    {
        var count = 0;
        foreach (var touch in touches)
        {
            if (touch.IsDown)
                count++;
        }
        return count;
    }

    /// <summary>Returns how far the fingers have moved since the last frame, converted to degrees of rotation.</summary>
    Vector2 GetFingerMovement(ReadOnlySpan<Touch> touches)
    {
        var movement = Vector2.Zero;
        foreach (var touch in touches)
        {
            if (touch.Phase == TouchPhase.Moved)
                movement += touch.Delta * rotationRate;
        }
        return movement;
    }

    /// <summary>Rotates the globe relative to the player's view.</summary>
    /// <param name="degrees">The rotation to the right (X) and up (Y).</param>
    static void TurnGlobe(Node globeNode, Vector2 degrees)
    {
        if (degrees == Vector2.Zero) return;

        // When zoomed in, the same rotation moves the surface farther across the screen, so reduce the rotation.
        var zoomFactor = Math.Min(1, (Camera.Main?.Size ?? 1) / HubScene.CameraSize);
        globeNode.Rotate(new Vector3(degrees.Y, -degrees.X, 0) * zoomFactor, aboutWorldAxes: true);
    }

    /// <summary>Zooms with the mouse wheel. The zoom is spread over several frames so that it looks smooth.</summary>
    void HandleWheel()
    {
        const float ZoomPerNotch = 0.14f, PartPerFrame = 0.2f, SmallestZoom = 1e-3f;
        pendingZoom -= Input.Wheel.Y * ZoomPerNotch;
        if (MathF.Abs(pendingZoom) < SmallestZoom) return;

        var zoom = pendingZoom * PartPerFrame;
        pendingZoom -= zoom;
        if (Camera.Main is { } camera)
            Zoom(camera, camera.Size * MathF.Exp(zoom));
    }

    /// <summary>Zooms and moves the globe with two fingers.</summary>
    void Pinch(Node globeNode, ReadOnlySpan<Touch> touches)
    {
        if (Camera.Main is not { } camera) return;

        // Runs once for each touch, so the globe zooms by twice the change in distance between the fingers.
        for (var i = 0; i < touches.Length; i++)
        {
            if (!camera.HasPerspective)
                PinchZoom(camera, touches[0], touches[1]);
            PinchMove(camera, globeNode, touches[0], touches[1]); // after the zoom, which changes the units per pixel
        }
    }

    /// <summary>Zooms in when two fingers move apart, and out when they move together.</summary>
    static void PinchZoom(Camera camera, Touch first, Touch second)
    {
        const float CameraSizePerPixel = 0.0005f;
        var oldDistance = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        var distance = Vector2.Distance(first.Position, second.Position);
        Zoom(camera, camera.Size + (oldDistance - distance) * CameraSizePerPixel);
    }

    /// <summary>Moves the globe as far as the midpoint between two fingers has moved since the pinch began.</summary>
    void PinchMove(Camera camera, Node globeNode, Touch first, Touch second)
    {
        var unitsPerPixel = 1 / camera.ScaleAt(1);
        var screenCenter = new Vector2(Screen.Width / 2, Screen.Height / 2);
        var midpoint = (first.Position + second.Position) / 2 - screenCenter;
        var midpointInScene = midpoint * unitsPerPixel;

        var isBeginning = first.Phase == TouchPhase.Began || second.Phase == TouchPhase.Began;
        if (isBeginning)
        {
            globePositionAtPinchStart = globeNode.Position;
            initialMidpoint = midpoint;
            pinchStart = new Vector2(camera.Node.Position.X, camera.Node.Position.Y) + midpointInScene;
        }

        var globeStart = new Vector2(globePositionAtPinchStart.X, globePositionAtPinchStart.Y);
        globeNode.Position = new Vector3(globeStart - (pinchStart - midpointInScene), 0);
    }

    /// <summary>Zooms the camera. The stars are scaled to compensate, because they're too far away to look closer.</summary>
    static void Zoom(Camera camera, float size)
    {
        const float StarsScalePerCameraSize = 0.25f;
        camera.Size = Math.Clamp(size, SmallestCameraSize, LargestCameraSize);
        if (Background is { } stars)
            stars.LocalScale = new(camera.Size * StarsScalePerCameraSize);
    }

    /// <summary>Restores the original rotation of the globe, with north at the top.</summary>
    public IEnumerator RestoreOriginalRotation()
    {
        const float DegreesPerSecond = 360;
        var globeNode = globe?.planetSphere;
        while (globeNode.Exists() && Angles.Between(globeNode.Rotation, Quaternion.Identity) > 0)
        {
            yield return null;
            if (!globeNode.Exists()) break;
            globeNode.Rotation = Angles.Towards(globeNode.Rotation, Quaternion.Identity, DegreesPerSecond * Time.Step);
            if (globeNode.Rotation == Quaternion.Identity) break; // or the globe's own spin would keep this loop running
        }
        rotationReset = null;
    }

    void StopRotationReset()
    {
        rotationReset?.Stop();
        rotationReset = null;
    }

    /// <summary>Resets the rotation of the globe when the hub closes, because other screens show the same globe.</summary>
    public void SceneChanged(string oldScene, string newScene)
    {
        Scenes.ActiveChanged -= SceneChanged;
        if (GlobeNode is not { } globeNode) return;

        globeNode.Rotation = Quaternion.Identity;
        StopRotationReset();
    }
}
