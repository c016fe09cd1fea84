using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A thin bar at the edge of a scroll view that shows which part of the content is in view. The player can drag it to scroll.
/// </summary>
public sealed class ScrollBar : Graphic, IDragHandler, IHoverHandler
{
    /// <summary>The thickness of the area that responds to the pointer.</summary>
    const float HitBreadth = 12;

    /// <summary>The distance between each end of the bar and the nearest corner of the view.</summary>
    const float EndMargin = 3;

    /// <summary>The distance between the edge of the view and the thumb when the thumb is at its thickest.</summary>
    const float EdgeMargin = 2;

    const float IdleThickness = 3;
    const float HoverThickness = 6;
    const float MinThumbLength = 28;

    /// <summary>The fraction of the remaining change in thickness that is applied in each tick.</summary>
    const float ThicknessSmoothing = 0.25f;

    readonly SKPaint paint = new() { IsAntialias = true };
    float thickness = IdleThickness;
    bool isHovered;
    bool isDragged;

    /// <summary>The distance from the start of the thumb to the point where the player grabbed it.</summary>
    float grabOffset;

    public ScrollBar() => Color = GlassTheme.LineColor.WithAlpha(0.7f);

    public ScrollView ScrollView { get; set; } = null!;
    public Axis Axis { get; set; } = Axis.Vertical;

    float TrackLength => Node.Box.Size.Along(Axis);

    /// <summary>The length of the content that is out of view. 0 or negative if there is nothing to scroll.</summary>
    float HiddenLength => ScrollView.ScrollableSize.Along(Axis);

    /// <summary>
    /// Adds a scroll bar to a scroll view. A vertical bar is placed at the right edge, and a horizontal bar at the bottom edge.
    /// </summary>
    public static ScrollBar AddTo(ScrollView scrollView, Axis axis)
    {
        var node = Node.View("ScrollBar", scrollView.Node);

        // The anchors are corners of the view. The offsets are measured from them, with y pointing up.
        var box = node.Box;
        if (axis == Axis.Vertical)
        {
            box.AnchorMin = Corner.LowerRight;
            box.AnchorMax = Corner.UpperRight;
            box.OffsetMin = new Vector2(-HitBreadth, EndMargin);
            box.OffsetMax = new Vector2(0, -EndMargin);
        }
        else
        {
            box.AnchorMin = Corner.LowerLeft;
            box.AnchorMax = Corner.LowerRight;
            box.OffsetMin = new Vector2(EndMargin, 0);
            box.OffsetMax = new Vector2(-EndMargin, HitBreadth);
        }

        var scrollBar = node.Add<ScrollBar>();
        scrollBar.ScrollView = scrollView;
        scrollBar.Axis = axis;
        return scrollBar;
    }

    public override bool IsHit(Vector2 point) => HiddenLength > 0;

    public bool StartsDragOnPress(PointerEvent e) => true;

    public void DragBegan(PointerEvent e)
    {
        isDragged = true;
        var (thumbStart, thumbLength) = CalculateThumb();
        grabOffset = GetPositionOnTrack(e) - thumbStart;
        var isBesideThumb = grabOffset < 0 || grabOffset > thumbLength;
        if (isBesideThumb)
            grabOffset = thumbLength / 2; // centers the thumb on the pointer
        Dragged(e);
    }

    public void Dragged(PointerEvent e)
    {
        var freeLength = TrackLength - CalculateThumb().Length;
        if (freeLength <= 0) return;

        var fraction = Math.Clamp((GetPositionOnTrack(e) - grabOffset) / freeLength, 0, 1);
        ScrollView.Offset = ScrollView.Offset.With(Axis, fraction * HiddenLength);
    }

    public void DragEnded(PointerEvent e) => isDragged = false;

    public void PointerEntered(PointerEvent e) => isHovered = true;
    public void PointerLeft(PointerEvent e) => isHovered = false;

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (HiddenLength <= 0) return;

        paint.ColorF = GetPaintColor(opacity * thickness / HoverThickness);
        var (start, length) = CalculateThumb();
        var radius = thickness / 2;

        // The centerline of the thumb stays in place while its thickness changes.
        var distanceFromEdge = EdgeMargin + (HoverThickness - thickness) / 2;
        if (Axis == Axis.Vertical)
        {
            var left = size.X - distanceFromEdge - thickness;
            canvas.DrawRoundRect(left, start, thickness, length, radius, radius, paint);
        }
        else
        {
            var top = size.Y - distanceFromEdge - thickness;
            canvas.DrawRoundRect(start, top, length, thickness, radius, radius, paint);
        }
    }

    protected override void OnFrame()
    {
        var targetThickness = isHovered || isDragged ? HoverThickness : IdleThickness;
        thickness = float.Lerp(thickness, targetThickness, ThicknessSmoothing);
    }

    protected override void OnDisable()
    {
        isHovered = false;
        isDragged = false;
    }

    protected override void OnDestroy() => paint.Dispose();

    /// <summary>
    /// Returns the position and length of the thumb on the track. The longer the content, the shorter the thumb.
    /// </summary>
    (float Start, float Length) CalculateThumb()
    {
        var trackLength = TrackLength;
        var hiddenLength = HiddenLength;
        var contentLength = trackLength + hiddenLength;
        var proportionalLength = trackLength * trackLength / contentLength;
        var length = Math.Min(Math.Max(proportionalLength, MinThumbLength), trackLength);
        var start = ScrollView.Offset.Along(Axis) / hiddenLength * (trackLength - length);

        // While the content is pulled past its edge, part of the thumb would be outside the track. That part is cut off, but the
        // thumb never disappears completely.
        var visibleStart = Math.Clamp(start, 0, trackLength - HoverThickness);
        var visibleEnd = Math.Clamp(start + length, HoverThickness, trackLength);
        return (visibleStart, visibleEnd - visibleStart);
    }

    /// <summary>Returns the distance from the upper or left end of the track to the pointer.</summary>
    float GetPositionOnTrack(PointerEvent e)
    {
        var point = e.PositionOn(Node);
        return Axis == Axis.Vertical ? TrackLength - point.Y : point.X;
    }
}
