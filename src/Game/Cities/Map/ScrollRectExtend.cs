using System.Numerics;

namespace Verdanova.Game;

/// <summary>The map on which places are founded: it is dragged and zoomed, and a tap chooses a point.</summary>
public sealed class ScrollRectExtend : ScrollView, IPressHandler
{
    // Pixels that a mouse may be from where it was pressed, and that a finger may move in one step: more than that is no tap.
    const float Slack = 9.5f;

    const float PinchStep = 0.03f, Step = 0.1f;

    public Image map = null!;
    public Vector3 initialScale = Vector3.One;
    public float maxZoom = 2;
    public Vector2 mousePoseOld;
    public bool inputHasMoved;
    public Node? viewControllerObject;

    /// <summary>What the map grows or shrinks to, around a point of the screen.</summary>
    float zoom = 1;
    Vector2 focus;

    /// <summary>Also when all of it can be seen: it gives way and springs back.</summary>
    public override bool WantsDrag(PointerEvent e) => true;

    /// <summary>A tap chooses a point even while the map glides: it halts there.</summary>
    public override bool StartsDragOnPress(PointerEvent e) => false;

    /// <summary>Two fingers zoom. The one that stays drags on from where it is then.</summary>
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

    /// <summary>One step in or out, however fast the fingers are.</summary>
    public void Zoom(float direction, bool pinching)
    {
        // The small steps of a trackpad are parts of a wheel's.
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

    /// <summary>What is under the mouse or between the fingers stays there, as far as the edges allow it.</summary>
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
