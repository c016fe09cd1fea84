using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Moves its content under the finger, the wheel or a scroll bar. The content's parent is the window that it is seen through;
/// whoever builds one clips there. Offsets are how far the content has been scrolled: x to the right, y down, (0, 0) at its
/// upper left corner.
/// </summary>
public class ScrollView : Component, ITakesDrag, ITakesWheel
{
    readonly ScrollMotion[] motions = [new(), new()];
    PointerEvent? holder; // of several fingers, the one that moves the content
    Vector2 grip;
    (Vector2 Offset, Vector2 Content, Vector2 View) told;

    public Node? Content { get; set; }
    public Node Viewport => Content?.Parent ?? Node;

    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;

    /// <summary>The content can be pulled over its edges and springs back; otherwise it stops there.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>How long springing back takes, in seconds.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Let go in motion, the content goes on by itself.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Units that the content moves by one notch of the wheel.</summary>
    public float WheelStep { get; set; } = 60;

    /// <summary>The content has moved, or it or the view has another size. Told once a frame, with the normalised position.</summary>
    public event Action<Vector2>? Changed;

    /// <summary>Setting it ends every motion; from beyond an edge the content springs back.</summary>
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

    /// <summary>x from 0 (left) to 1 (right), y from 1 (top) to 0 (bottom); (0, 1) where there is nothing to scroll.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (offset, length) = (Offset, ScrollableSize);
            return new Vector2(length.X > 0 ? offset.X / length.X : 0, length.Y > 0 ? 1 - offset.Y / length.Y : 1);
        }
        set => Offset = new Vector2(value.X, 1 - value.Y) * Vector2.Max(ScrollableSize, Vector2.Zero);
    }

    /// <summary>What the content is larger by than the view; negative where it is smaller.</summary>
    public Vector2 ScrollableSize => ContentSize - ViewSize;

    /// <summary>Units a second, in the directions of <see cref="Offset"/>.</summary>
    public Vector2 Velocity
    {
        get => new(motions[0].Velocity, motions[1].Velocity);
        set => (motions[0].Velocity, motions[1].Velocity) = (value.X, value.Y);
    }

    Vector2 ContentSize => Content.Exists() ? Content.Box.Size * Scale : Vector2.Zero;
    Vector2 ViewSize => Viewport.Box.Size;
    Vector2 Scale => new(Content!.LocalScale.X, Content.LocalScale.Y);

    /// <summary>Furnishes a view so that it scrolls one way: a clipped window, the content with its layout, and a bar.</summary>
    public static ScrollView On(Node view, Axis along)
    {
        var window = Node.View("Viewport", view);
        window.Box.Fill();
        window.Add<ClipRect>();
        window.Add<Image>().Color = Color.Clear; // so that the gaps between the contents can be dragged too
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
        ScrollBar.On(scroll, along);
        return scroll;
    }

    public void Stop()
    {
        foreach (var motion in motions) motion.Stop();
    }

    public virtual bool WantsDrag(PointerEvent e)
    {
        // No finger moves quite straight: slanting drags count too.
        var way = Vector2.Abs(e.Position - e.PressPosition);
        return CanScroll(0) && way.X * 2 > way.Y || CanScroll(1) && way.Y * 2 > way.X;
    }

    public virtual bool CatchesPress(PointerEvent e) => Velocity.Length() > 20;

    /// <summary>What was pressed stays under the finger.</summary>
    public virtual void DragBegan(PointerEvent e) => Hold(e, e.PressPosition);

    public virtual void Dragged(PointerEvent e)
    {
        Hold(e, e.Position); // in case the finger that held the content has left it to this one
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
        // The one wheel of a mouse turns whatever there is to turn.
        if (!CanScroll(1) && way.X == 0) way = new Vector2(way.Y, 0);
        // A wheel jumps from notch to notch; a trackpad's many small steps are smooth already.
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

    /// <summary>Content smaller than the view lies where its pivot says.</summary>
    ScrollRange RangeOf(int axis)
    {
        var length = ScrollableSize[axis];
        var pivot = Content!.Box.Pivot;
        var first = Math.Min(length, 0) * (axis == 0 ? pivot.X : 1 - pivot.Y);
        return new ScrollRange(first, Math.Max(length, first), ViewSize[axis]);
    }
}
