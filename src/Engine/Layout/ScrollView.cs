using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// A component that scrolls its content by dragging, with the mouse wheel or with a scroll bar. The parent of the content is the
/// viewport. It needs a <see cref="Clip"/>, which <see cref="AddTo"/> adds.
/// </summary>
public class ScrollView : Component, IDragHandler, IWheelHandler
{
    readonly ScrollMotion[] motions = [new(), new()];
    PointerEvent? holder; // the one pointer that moves the content, even if several fingers drag it
    Vector2 grip;
    (Vector2 Offset, Vector2 Content, Vector2 View) told;

    public Node? Content { get; set; }
    public Node Viewport => Content?.Parent ?? Node;

    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;

    /// <summary>Whether the content can be pulled past its edges and then springs back. Otherwise it stops there.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>The approximate time in which the content springs back, in seconds.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Whether the content keeps moving when it is released in motion.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The distance that the content moves for each notch of the mouse wheel, in units.</summary>
    public float WheelStep { get; set; } = 60;

    /// <summary>
    /// Raised at most once a frame, after the content has moved, or after the content or the view was resized. Passes
    /// <see cref="NormalizedPosition"/>.
    /// </summary>
    public event Action<Vector2>? Changed;

    /// <summary>
    /// The distance that the content is scrolled to the right (x) and down (y). (0, 0) shows its upper left corner. Setting it
    /// stops any motion. Content that is then past an edge springs back.
    /// </summary>
    public Vector2 Offset
    {
        get
        {
            if (!Content.Exists()) return Vector2.Zero;
            var (box, scale) = (Content.Box, Scale);
            var rect = box.InParent;
            var corner = new Vector2(rect.X, rect.Y) + box.Pivot * rect.Size * (Vector2.One - scale);
            return new Vector2(-corner.X, corner.Y + rect.Height * scale.Y - ViewSize.Y);
        }
        set
        {
            Stop();
            MoveTo(value);
        }
    }

    /// <summary>
    /// The scroll position as a fraction: x from 0 (left) to 1 (right), y from 1 (top) to 0 (bottom). It is (0, 1) if there is
    /// nothing to scroll.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (offset, length) = (Offset, ScrollableSize);
            return new Vector2(length.X > 0 ? offset.X / length.X : 0, length.Y > 0 ? 1 - offset.Y / length.Y : 1);
        }
        set => Offset = new Vector2(value.X, 1 - value.Y) * Vector2.Max(ScrollableSize, Vector2.Zero);
    }

    /// <summary>The size of the content minus the size of the view. Negative if the content is smaller.</summary>
    public Vector2 ScrollableSize => ContentSize - ViewSize;

    /// <summary>The speed of the content in units per second, with the same directions as <see cref="Offset"/>.</summary>
    public Vector2 Velocity
    {
        get => new(motions[0].Velocity, motions[1].Velocity);
        set => (motions[0].Velocity, motions[1].Velocity) = (value.X, value.Y);
    }

    Vector2 ContentSize => Content.Exists() ? Content.Box.Size * Scale : Vector2.Zero;
    Vector2 ViewSize => Viewport.Box.Size;
    Vector2 Scale => new(Content!.LocalScale.X, Content.LocalScale.Y);

    /// <summary>
    /// Makes a view scrollable along one axis: adds a clipped viewport, a content object with a layout, and a scroll bar.
    /// </summary>
    public static ScrollView AddTo(Node view, Axis along)
    {
        var window = Node.View("Viewport", view);
        window.Box.Fill();
        window.Add<ClipRect>();
        window.Add<Image>().Color = Color.Clear; // so that drags in the gaps between the items work too
        var content = Node.View("Content", window);
        content.Box.Fill();
        content.Box.Pivot = new Vector2(0, 1);
        var fitter = content.Add<ContentFitter>();
        if (along == Axis.Vertical)
        {
            content.Box.AnchorMin = new Vector2(0, 1);
            content.Add<VerticalLayout>();
            fitter.FitsHeight = true;
        }
        else
        {
            content.Box.AnchorMax = new Vector2(0, 1);
            content.Add<HorizontalLayout>();
            fitter.FitsWidth = true;
        }
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        scroll.Vertical = along == Axis.Vertical;
        scroll.Horizontal = along == Axis.Horizontal;
        ScrollBar.AddTo(scroll, along);
        return scroll;
    }

    public void Stop()
    {
        foreach (var motion in motions) motion.Stop();
    }

    public virtual bool WantsDrag(PointerEvent e)
    {
        // Diagonal drags count too, because nobody moves a finger in a perfectly straight line.
        var way = Vector2.Abs(e.Position - e.PressPosition);
        return CanScroll(0) && way.X * 2 > way.Y || CanScroll(1) && way.Y * 2 > way.X;
    }

    public virtual bool StartsDragOnPress(PointerEvent e) => Velocity.Length() > 20;

    /// <summary>
    /// Starts dragging from the point that was pressed, so that this part of the content stays under the finger.
    /// </summary>
    public virtual void DragBegan(PointerEvent e) => Hold(e, e.PressPosition);

    public virtual void Dragged(PointerEvent e)
    {
        Hold(e, e.Position); // in case another finger was dragging the content and has been lifted
        if (holder != e) return;
        var way = (grip - e.PositionOn(Viewport)) * new Vector2(1, -1);
        var offset = Offset;
        for (var axis = 0; axis < 2; axis++)
            if (Scrolls(axis)) offset[axis] = motions[axis].Drag(way[axis], RangeOf(axis), Elastic);
        MoveTo(offset);
    }

    public virtual void DragEnded(PointerEvent e)
    {
        if (holder == e) Release(Inertia);
    }

    public virtual bool WantsWheel(PointerEvent e) => e.Wheel.X != 0 && CanScroll(0) || e.Wheel.Y != 0 && CanScroll(1);

    public virtual void WheelTurned(PointerEvent e)
    {
        var way = new Vector2(e.Wheel.X, -e.Wheel.Y) * WheelStep;
        // A vertical mouse wheel also scrolls content that can only move horizontally.
        if (!CanScroll(1) && way.X == 0) way = new Vector2(way.Y, 0);
        // Whole notches come from a mouse wheel and need smoothing. The small steps of a trackpad are smooth already.
        var glides = e.Wheel == Vector2.Round(e.Wheel);
        for (var axis = 0; axis < 2; axis++)
            if (Scrolls(axis) && way[axis] != 0) motions[axis].Turn(way[axis], glides);
    }

    protected override void OnFrame()
    {
        if (!Content.Exists()) return;
        var offset = Offset;
        for (var axis = 0; axis < 2; axis++)
            if (Scrolls(axis)) offset[axis] = motions[axis].Step(offset[axis], RangeOf(axis), Elastic ? Elasticity : 0);
        MoveTo(offset);
    }

    protected override void OnLateFrame()
    {
        var now = (Offset, ContentSize, ViewSize);
        if (now == told) return;
        told = now;
        Changed?.Invoke(NormalizedPosition);
    }

    protected override void OnDisable()
    {
        Stop();
        Release(inertia: false);
    }

    void Hold(PointerEvent e, Vector2 point)
    {
        if (holder != null || !Content.Exists()) return;
        holder = e;
        grip = Viewport.Box.FromScreen(point);
        for (var axis = 0; axis < 2; axis++) motions[axis].Hold(Offset[axis], RangeOf(axis));
    }

    void Release(bool inertia)
    {
        holder = null;
        foreach (var motion in motions) motion.Release(inertia);
    }

    bool CanScroll(int axis) => Scrolls(axis) && ScrollableSize[axis] > 0;

    bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    void MoveTo(Vector2 offset)
    {
        var way = offset - Offset;
        if (Content.Exists() && way != Vector2.Zero) Content.Box.Position += new Vector2(-way.X, way.Y);
    }

    /// <summary>
    /// Returns the range of offsets along an axis. Content that is smaller than the view can't be scrolled, and is aligned by its
    /// pivot.
    /// </summary>
    ScrollRange RangeOf(int axis)
    {
        var length = ScrollableSize[axis];
        var pivot = Content!.Box.Pivot;
        var first = Math.Min(length, 0) * (axis == 0 ? pivot.X : 1 - pivot.Y);
        return new ScrollRange(first, Math.Max(length, first), ViewSize[axis]);
    }
}
