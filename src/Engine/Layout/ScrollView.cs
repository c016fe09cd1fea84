using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// A component that lets the player scroll its content by dragging, with the mouse wheel, or with a scroll bar. The parent of the
/// content is the viewport, which needs a <see cref="Clip"/> to hide what is out of view. <see cref="AddTo"/> sets everything up.
/// </summary>
public class ScrollView : Component, IDragHandler, IWheelHandler
{
    /// <summary>
    /// The minimum speed, in units per second, at which a press stops the content instead of pressing the item under the pointer.
    /// </summary>
    const float MinCatchSpeed = 20;

    static readonly Axis[] axes = [Axis.Horizontal, Axis.Vertical];

    readonly ScrollMotion horizontalMotion = new();
    readonly ScrollMotion verticalMotion = new();

    /// <summary>
    /// The pointer that is dragging the content, or null if there is none. All other pointers are ignored until it is released.
    /// </summary>
    PointerEvent? draggingPointer;

    /// <summary>The point at which the drag began, measured from the lower-left corner of the viewport.</summary>
    Vector2 dragStart;

    /// <summary>The state of the view when <see cref="Changed"/> was last raised.</summary>
    (Vector2 Offset, Vector2 ContentSize, Vector2 ViewSize) reportedState;

    public Node? Content { get; set; }
    public Node Viewport => Content?.Parent ?? Node;

    public bool ScrollsHorizontally { get; set; } = true;
    public bool ScrollsVertically { get; set; } = true;

    /// <summary>
    /// Whether the content can be pulled past its edges and springs back when released. Otherwise, it stops at its edges.
    /// </summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>The time that the content takes to spring back about 60% of the way, in seconds.</summary>
    public float SpringTime { get; set; } = 0.1f;

    /// <summary>Whether the content keeps moving and gradually slows down after it has been released.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>The distance that the content moves for each notch of the mouse wheel, in units.</summary>
    public float WheelStep { get; set; } = 60;

    /// <summary>
    /// Raised at most once per tick, after the content has moved, or after the content or the view has been resized. The argument
    /// is <see cref="NormalizedPosition"/>.
    /// </summary>
    public event Action<Vector2>? Changed;

    /// <summary>
    /// The distance that the view has been scrolled to the right (x) and down (y), in units. At (0, 0), it shows the upper-left
    /// corner of the content. Setting the offset stops any motion. If the new offset is past an edge, the content springs back.
    /// </summary>
    public Vector2 Offset
    {
        get
        {
            if (!Content.Exists()) return Vector2.Zero;

            var rect = Content.Box.RectInParent;
            var scale = ContentScale;

            // RectInParent ignores the scale. The content is scaled around its pivot, which moves its corners.
            var lowerLeft = new Vector2(rect.X, rect.Y) + Content.Box.Pivot * rect.Size * (Vector2.One - scale);
            var top = lowerLeft.Y + rect.Height * scale.Y;
            var hiddenAtLeft = -lowerLeft.X;
            var hiddenAtTop = top - ViewSize.Y;
            return new Vector2(hiddenAtLeft, hiddenAtTop);
        }
        set
        {
            Stop();
            MoveTo(value);
        }
    }

    /// <summary>
    /// The scroll position as a fraction of the scrollable distance. x ranges from 0 (left) to 1 (right), and y from 1 (top) to 0
    /// (bottom). If there is nothing to scroll, the position is (0, 1).
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var offset = Offset;
            var scrollableSize = ScrollableSize;
            var x = scrollableSize.X > 0 ? offset.X / scrollableSize.X : 0;
            var y = scrollableSize.Y > 0 ? 1 - offset.Y / scrollableSize.Y : 1;
            return new Vector2(x, y);
        }
        set => Offset = new Vector2(value.X, 1 - value.Y) * Vector2.Max(ScrollableSize, Vector2.Zero);
    }

    /// <summary>The size of the content minus the size of the view. Negative if the content is smaller than the view.</summary>
    public Vector2 ScrollableSize => ContentSize - ViewSize;

    /// <summary>The speed at which <see cref="Offset"/> changes, in units per second.</summary>
    public Vector2 Velocity
    {
        get => new(horizontalMotion.Velocity, verticalMotion.Velocity);
        set
        {
            horizontalMotion.Velocity = value.X;
            verticalMotion.Velocity = value.Y;
        }
    }

    Vector2 ContentSize => Content.Exists() ? Content.Box.Size * ContentScale : Vector2.Zero;
    Vector2 ContentScale => new(Content!.LocalScale.X, Content.LocalScale.Y);
    Vector2 ViewSize => Viewport.Box.Size;

    /// <summary>
    /// Makes a view scrollable along one axis. Adds a clipping viewport, a content node with a layout, and a scroll bar.
    /// </summary>
    public static ScrollView AddTo(Node view, Axis axis)
    {
        var viewport = Node.View("Viewport", view);
        viewport.Box.Fill();
        viewport.Add<ClipRect>();
        viewport.Add<Image>().Color = Color.Clear; // so that the player can also drag in the gaps between the items

        var content = AddContent(viewport, axis);

        var scrollView = view.Add<ScrollView>();
        scrollView.Content = content;
        scrollView.ScrollsVertically = axis == Axis.Vertical;
        scrollView.ScrollsHorizontally = axis == Axis.Horizontal;
        ScrollBar.AddTo(scrollView, axis);
        return scrollView;
    }

    /// <summary>Stops any motion of the content.</summary>
    public void Stop()
    {
        horizontalMotion.Stop();
        verticalMotion.Stop();
    }

    public virtual bool WantsDrag(PointerEvent e)
    {
        // Diagonal drags count for both axes, because nobody moves a finger in a perfectly straight line.
        var distance = Vector2.Abs(e.Position - e.PressPosition);
        var isHorizontal = distance.X * 2 > distance.Y;
        var isVertical = distance.Y * 2 > distance.X;
        return isHorizontal && CanScroll(Axis.Horizontal) || isVertical && CanScroll(Axis.Vertical);
    }

    public virtual bool StartsDragOnPress(PointerEvent e) => Velocity.Length() > MinCatchSpeed;

    /// <summary>Starts the drag at the point that was pressed, so that this part of the content stays under the finger.</summary>
    public virtual void DragBegan(PointerEvent e) => BeginDragIfFree(e, e.PressPosition);

    public virtual void Dragged(PointerEvent e)
    {
        BeginDragIfFree(e, e.Position); // in case another finger was dragging the content and has been lifted
        if (draggingPointer != e) return;

        var pointerMovement = e.PositionOn(Viewport) - dragStart;
        var distance = MirrorX(pointerMovement);
        var offset = Offset;
        foreach (var axis in axes)
        {
            if (!IsAxisEnabled(axis)) continue;

            var draggedOffset = GetMotion(axis).GetDraggedOffset(distance.Along(axis), GetRange(axis), IsElastic);
            offset = offset.With(axis, draggedOffset);
        }
        MoveTo(offset);
    }

    public virtual void DragEnded(PointerEvent e)
    {
        if (draggingPointer == e)
            EndDrag(HasInertia);
    }

    public virtual bool WantsWheel(PointerEvent e)
    {
        var isHorizontal = e.Wheel.X != 0;
        var isVertical = e.Wheel.Y != 0;
        return isHorizontal && CanScroll(Axis.Horizontal) || isVertical && CanScroll(Axis.Vertical);
    }

    public virtual void WheelTurned(PointerEvent e)
    {
        // Turning the wheel away from the player gives a positive value and scrolls up.
        var distance = new Vector2(e.Wheel.X, -e.Wheel.Y) * WheelStep;

        // If the content can't be scrolled vertically, a vertical mouse wheel scrolls it horizontally.
        if (distance.X == 0 && !CanScroll(Axis.Vertical))
            distance = new Vector2(distance.Y, 0);

        // A mouse wheel moves in whole notches, which need smoothing. The smaller steps of a trackpad are already smooth.
        var isMouseWheel = e.Wheel == Vector2.Round(e.Wheel);
        foreach (var axis in axes)
        {
            if (IsAxisEnabled(axis) && distance.Along(axis) != 0)
                GetMotion(axis).ScrollByWheel(distance.Along(axis), isSmooth: isMouseWheel);
        }
    }

    protected override void OnFrame()
    {
        if (!Content.Exists()) return;

        var springsBack = IsElastic && SpringTime > 0;
        var offset = Offset;
        foreach (var axis in axes)
        {
            if (!IsAxisEnabled(axis)) continue;

            var newOffset = GetMotion(axis).Advance(offset.Along(axis), GetRange(axis), springsBack, SpringTime);
            offset = offset.With(axis, newOffset);
        }
        MoveTo(offset);
    }

    protected override void OnLateFrame()
    {
        var state = (Offset, ContentSize, ViewSize);
        if (state == reportedState) return;

        reportedState = state;
        Changed?.Invoke(NormalizedPosition);
    }

    protected override void OnDisable()
    {
        Stop();
        EndDrag(hasInertia: false);
    }

    /// <summary>
    /// Creates the content node. It is as long as its items along the scrolling axis, and fills the viewport along the other.
    /// </summary>
    static Node AddContent(Node viewport, Axis axis)
    {
        var content = Node.View("Content", viewport);
        content.Box.Fill();
        content.Box.Pivot = Corner.UpperLeft;

        var fitter = content.Add<ContentFitter>();
        if (axis == Axis.Vertical)
        {
            content.Box.AnchorMin = Corner.UpperLeft;
            content.Add<VerticalLayout>();
            fitter.FitsHeight = true;
        }
        else
        {
            content.Box.AnchorMax = Corner.UpperLeft;
            content.Add<HorizontalLayout>();
            fitter.FitsWidth = true;
        }

        return content;
    }

    /// <summary>
    /// Converts a movement of the content to a change of <see cref="Offset"/>, or vice versa. The offset increases when the
    /// content moves left or up.
    /// </summary>
    static Vector2 MirrorX(Vector2 movement) => new(-movement.X, movement.Y);

    /// <summary>Starts a drag at a point on the screen, unless a pointer is already dragging the content.</summary>
    void BeginDragIfFree(PointerEvent e, Vector2 point)
    {
        if (draggingPointer != null || !Content.Exists()) return;

        draggingPointer = e;
        dragStart = Viewport.Box.FromScreen(point);
        foreach (var axis in axes)
            GetMotion(axis).BeginDrag(Offset.Along(axis), GetRange(axis));
    }

    void EndDrag(bool hasInertia)
    {
        draggingPointer = null;
        horizontalMotion.EndDrag(hasInertia);
        verticalMotion.EndDrag(hasInertia);
    }

    ScrollMotion GetMotion(Axis axis) => axis == Axis.Horizontal ? horizontalMotion : verticalMotion;

    /// <summary>Returns whether scrolling is enabled along an axis. The content may still be too small to scroll.</summary>
    bool IsAxisEnabled(Axis axis) => axis == Axis.Horizontal ? ScrollsHorizontally : ScrollsVertically;

    bool CanScroll(Axis axis) => IsAxisEnabled(axis) && ScrollableSize.Along(axis) > 0;

    void MoveTo(Vector2 offset)
    {
        if (!Content.Exists()) return;

        var distance = offset - Offset;
        if (distance != Vector2.Zero)
            Content.Box.Position += MirrorX(distance);
    }

    /// <summary>Returns the offsets at which the content can rest along an axis.</summary>
    ScrollRange GetRange(Axis axis)
    {
        var viewLength = ViewSize.Along(axis);
        var scrollableLength = ScrollableSize.Along(axis);
        if (scrollableLength >= 0) return new ScrollRange(Min: 0, Max: scrollableLength, viewLength);

        // Content that is smaller than the view can't be scrolled. Its pivot determines where it rests. For example, (0, 1) is
        // the upper-left corner.
        var pivot = Content!.Box.Pivot;
        var alignment = axis == Axis.Horizontal ? pivot.X : 1 - pivot.Y;
        var restingOffset = scrollableLength * alignment;
        return new ScrollRange(restingOffset, restingOffset, viewLength);
    }
}
