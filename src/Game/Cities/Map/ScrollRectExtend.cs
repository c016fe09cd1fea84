using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The map on which the player founds cities and outposts. It can be dragged and zoomed, and a tap on it chooses a point.
/// </summary>
public sealed class ScrollRectExtend : ScrollView, IPressHandler
{
    /// <summary>
    /// The largest movement during a tap, in pixels. A press no longer counts as a tap if the mouse is farther than this from
    /// where it was pressed, or if a finger moves farther than this in one tick.
    /// </summary>
    const float TapTolerance = 9.5f;

    /// <summary>The change of the map's scale for each notch of the mouse wheel, and for each tick of a pinch.</summary>
    const float NotchStep = 0.1f, PinchStep = 0.03f;

    public Image map = null!;
    public Vector3 initialScale = Vector3.One;
    public float maxZoom = 2;
    public Vector2 mousePoseOld;
    public bool inputHasMoved;
    public Node? viewControllerObject;

    /// <summary>The scale that the map is approaching.</summary>
    float targetScale = 1;

    /// <summary>The point on the screen around which the map is zoomed.</summary>
    Vector2 focus;

    /// <summary>
    /// Always returns true, so that the player can drag the map even if all of it is in view. It then springs back.
    /// </summary>
    public override bool WantsDrag(PointerEvent e) => true;

    /// <summary>
    /// Always returns false, so that a tap chooses a point even while the map is still gliding. The press stops the map.
    /// </summary>
    public override bool StartsDragOnPress(PointerEvent e) => false;

    /// <summary>
    /// Drags the map while only one finger touches it, because two fingers zoom it. When one of them is lifted, the other one
    /// drags the map on from its current position.
    /// </summary>
    public override void Dragged(PointerEvent e)
    {
        if (Input.Touches.Length < 2)
            base.Dragged(e);
        else
            DragEnded(e);
    }

    public override bool WantsWheel(PointerEvent e) => e.Wheel.Y != 0;

    public override void WheelTurned(PointerEvent e)
    {
        focus = e.Position;
        Zoom(e.Wheel.Y, pinching: false);
    }

    public void PointerDown(PointerEvent e)
    {
        Stop();
        if (Input.Touches.Length < 2)
            inputHasMoved = false;
        mousePoseOld = e.Position;
    }

    public void PointerUp(PointerEvent e)
    {
        DetectMovement();
        if (Input.Touches.Length < 2 && !inputHasMoved)
            PlaceNewCity(e);
    }

    /// <summary>Zooms in or out by one step, no matter how fast the fingers are.</summary>
    /// <param name="direction">Positive to zoom in, and negative to zoom out. For the mouse wheel, the number of notches.</param>
    public void Zoom(float direction, bool pinching)
    {
        // Trackpads report fractions of a wheel's notch, so they zoom by fractions of a step.
        var step = pinching ? PinchStep : NotchStep * MathF.Min(MathF.Abs(direction), 1);
        if (direction > 0)
            targetScale = targetScale < maxZoom ? targetScale + step : maxZoom;
        else if (direction < 0)
            targetScale = MathF.Max(targetScale - step, initialScale.X);
    }

    protected override void OnStart()
    {
        Input.MultiTouch = true;
        IsElastic = true;
        initialScale = map.Node.LocalScale;
        targetScale = initialScale.X;
    }

    protected override void OnFrame()
    {
        if (Input.Touches.Length == 2)
            Pinch(Input.Touches[0], Input.Touches[1]);
        else
            DetectMovement();
        base.OnFrame();
        ApplyZoom();
    }

    /// <summary>Detects whether the mouse or finger has moved so far that the press is a drag, not a tap.</summary>
    void DetectMovement()
    {
        var movement = Vector2.Zero;
        if (Input.Touches.Length == 1)
            movement = Input.Touches[0].Delta;
        else if (Input.IsHeld(MouseButton.Left) || Input.WasReleased(MouseButton.Left))
            movement = Input.MousePosition - mousePoseOld;

        if (movement.Length() > TapTolerance)
            inputHasMoved = true;
    }

    /// <summary>Zooms in while two fingers move apart, and out while they move together.</summary>
    void Pinch(Touch first, Touch second)
    {
        inputHasMoved = true;
        var areBothMoving = first.Delta.Length() > 1 && second.Delta.Length() > 1;
        if (!areBothMoving) return;

        focus = (first.Position + second.Position) / 2;
        var distance = Vector2.Distance(first.Position, second.Position);
        var oldDistance = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        Zoom(distance - oldDistance, pinching: true);
    }

    /// <summary>
    /// Moves the map's scale toward its target. The point under the mouse or between the fingers stays where it is, as far as the
    /// edges of the map allow.
    /// </summary>
    void ApplyZoom()
    {
        const float SharePerFrame = 0.3f, SmallestDifference = 0.002f;
        var scale = map.Node.LocalScale.X;
        if (scale == targetScale) return;

        var isAlmostThere = MathF.Abs(targetScale - scale) < SmallestDifference;
        var newScale = isAlmostThere ? targetScale : float.Lerp(scale, targetScale, SharePerFrame);

        // The offset is the position of the view's upper-left corner on the map. The focus has to stay at the same distance from
        // this corner, while its position on the map grows with the scale.
        var focusInView = Viewport.Box.FromScreen(focus);
        focusInView.Y = Viewport.Box.Height - focusInView.Y; // measured from the top, like the offset
        var focusOnMap = (Offset + focusInView) * (newScale / scale);
        var offset = focusOnMap - focusInView;
        map.Node.LocalScale = new(newScale);
        Offset = Vector2.Clamp(offset, Vector2.Zero, Vector2.Max(ScrollableSize, Vector2.Zero));
    }

    /// <summary>Tells the screen which point of the map has been tapped.</summary>
    void PlaceNewCity(PointerEvent e)
    {
        viewControllerObject = Scenes.Find(nameof(NewCityPlacementViewController));
        var screen = viewControllerObject?.Get<NewCityPlacementViewController>();
        screen?.mapViewTouched(e.PositionOn(map.Node) / map.Node.Box.Size, e.Position / Screen.Size);
    }
}
