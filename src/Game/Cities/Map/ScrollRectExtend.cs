using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The map on which the player founds cities and outposts. It can be dragged and zoomed, and a tap on it chooses a point.
/// </summary>
public sealed class ScrollRectExtend : ScrollView, IPressHandler
{
    // In pixels. A press no longer counts as a tap if the mouse is farther than this from where it was pressed, or if a finger
    // moves farther than this in one tick.
    const float Slack = 9.5f;

    const float PinchStep = 0.03f, Step = 0.1f;

    public Image map = null!;
    public Vector3 initialScale = Vector3.One;
    public float maxZoom = 2;
    public Vector2 mousePoseOld;
    public bool inputHasMoved;
    public Node? viewControllerObject;

    /// <summary>
    /// The scale that the map is approaching. The map is zoomed around <see cref="focus"/>, a point on the screen.
    /// </summary>
    float zoom = 1;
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
        if (Input.Touches.Length < 2) base.Dragged(e);
        else DragEnded(e);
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
        if (Input.Touches.Length < 2) inputHasMoved = false;
        mousePoseOld = e.Position;
    }

    public void PointerUp(PointerEvent e)
    {
        NoticeMovement();
        if (Input.Touches.Length < 2 && !inputHasMoved) PlaceNewCity(e);
    }

    /// <summary>Zooms in or out by one step, no matter how fast the fingers are.</summary>
    public void Zoom(float direction, bool pinching)
    {
        // Trackpads report fractions of a wheel's notch, so they zoom by fractions of a step.
        var step = pinching ? PinchStep : Step * MathF.Min(MathF.Abs(direction), 1);
        if (direction > 0) zoom = zoom < maxZoom ? zoom + step : maxZoom;
        else if (direction < 0) zoom = MathF.Max(zoom - step, initialScale.X);
    }

    protected override void OnStart()
    {
        Input.MultiTouch = IsElastic = true;
        initialScale = map.Node.LocalScale;
        zoom = initialScale.X;
    }

    protected override void OnFrame()
    {
        if (Input.Touches.Length == 2) MultiTouch();
        else NoticeMovement();
        base.OnFrame();
        ApplyZoom();
    }

    void NoticeMovement()
    {
        var isHeld = Input.IsHeld(MouseButton.Left) || Input.WasReleased(MouseButton.Left);
        var way = Input.Touches.Length == 1 ? Input.Touches[0].Delta : isHeld ? Input.MousePosition - mousePoseOld : default;
        inputHasMoved |= way.Length() > Slack;
    }

    void MultiTouch()
    {
        inputHasMoved = true;
        var (one, other) = (Input.Touches[0], Input.Touches[1]);
        if (one.Delta.Length() <= 1 || other.Delta.Length() <= 1) return;
        focus = (one.Position + other.Position) / 2;
        Zoom(Vector2.Distance(one.Position, other.Position)
            - Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta), pinching: true);
    }

    /// <summary>
    /// Moves the map's scale toward its target. The point under the mouse or between the fingers stays where it is, as far as the
    /// edges of the map allow.
    /// </summary>
    void ApplyZoom()
    {
        var scale = map.Node.LocalScale.X;
        if (scale == zoom) return;
        var next = MathF.Abs(zoom - scale) < 0.002f ? zoom : float.Lerp(scale, zoom, 0.3f);
        var point = Viewport.Box.FromScreen(focus);
        point.Y = Viewport.Box.Height - point.Y;
        var offset = (Offset + point) * (next / scale) - point;
        map.Node.LocalScale = new(next);
        Offset = Vector2.Clamp(offset, Vector2.Zero, Vector2.Max(ScrollableSize, Vector2.Zero));
    }

    void PlaceNewCity(PointerEvent e)
    {
        viewControllerObject = Scenes.Find(nameof(NewCityPlacementViewController));
        viewControllerObject?.Get<NewCityPlacementViewController>()?.mapViewTouched(
            e.PositionOn(map.Node) / map.Node.Box.Size, e.Position / Screen.Size);
    }
}
