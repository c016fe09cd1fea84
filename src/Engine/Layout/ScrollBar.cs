using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A thin bar at the edge of a scroll view. It shows which part of the content is in view, and can be dragged.</summary>
public sealed class ScrollBar : Graphic, IDragHandler, IHoverHandler
{
    const float Breadth = 12, Margin = 3, Thin = 3, Thick = 6, Shortest = 28;

    readonly SKPaint paint = new() { IsAntialias = true };
    float thickness = Thin, grip;
    bool isNear, isHeld;

    public ScrollBar() => Color = GlassTheme.LineColor.WithAlpha(0.7f);

    public ScrollView View { get; set; } = null!;
    public Axis Along { get; set; } = Axis.Vertical;

    /// <summary>
    /// Adds a scroll bar to a scroll view: at the right edge if it is vertical, at the lower edge if it is horizontal.
    /// </summary>
    public static ScrollBar AddTo(ScrollView view, Axis along)
    {
        var node = Node.View("ScrollBar", view.Node);
        node.Box.Fill();
        if (along == Axis.Vertical)
        {
            node.Box.AnchorMin = new Vector2(1, 0);
            (node.Box.OffsetMin, node.Box.OffsetMax) = (new Vector2(-Breadth, Margin), new Vector2(0, -Margin));
        }
        else
        {
            node.Box.AnchorMax = new Vector2(1, 0);
            (node.Box.OffsetMin, node.Box.OffsetMax) = (new Vector2(Margin, 0), new Vector2(-Margin, Breadth));
        }
        var bar = node.Add<ScrollBar>();
        bar.View = view;
        bar.Along = along;
        return bar;
    }

    public override bool IsHit(Vector2 point) => Hidden > 0;

    public bool StartsDragOnPress(PointerEvent e) => true;

    public void DragBegan(PointerEvent e)
    {
        isHeld = true;
        var (start, length) = Thumb;
        grip = PlaceOf(e) - start;
        // A press beside the thumb moves the middle of the thumb to the pointer.
        if (grip < 0 || grip > length) grip = length / 2;
        Dragged(e);
    }

    public void Dragged(PointerEvent e)
    {
        var free = Track - Thumb.Length;
        if (free <= 0) return;
        var offset = View.Offset;
        offset[(int)Along] = Math.Clamp((PlaceOf(e) - grip) / free, 0, 1) * Hidden;
        View.Offset = offset;
    }

    public void DragEnded(PointerEvent e) => isHeld = false;

    public void PointerEntered(PointerEvent e) => isNear = true;
    public void PointerLeft(PointerEvent e) => isNear = false;

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (Hidden <= 0) return;
        paint.ColorF = Shade(opacity * thickness / Thick);
        var (start, length) = Thumb;
        var inset = 2 + (Thick - thickness) / 2;
        var (x, y) = Along == Axis.Vertical ? (size.X - inset - thickness, start) : (start, size.Y - inset - thickness);
        var (width, height) = Along == Axis.Vertical ? (thickness, length) : (length, thickness);
        canvas.DrawRoundRect(x, y, width, height, thickness / 2, thickness / 2, paint);
    }

    protected override void OnFrame() => thickness = float.Lerp(thickness, isNear || isHeld ? Thick : Thin, 0.25f);

    protected override void OnDisable() => isNear = isHeld = false;

    protected override void OnDestroy() => paint.Dispose();

    float Track => Node.Box.Size[(int)Along];

    /// <summary>The length of the content that is out of view. 0 or negative if there is nothing to scroll.</summary>
    float Hidden => View.ScrollableSize[(int)Along];

    /// <summary>
    /// The position and length of the thumb on the track. The thumb gets shorter while the content is pulled past its edge.
    /// </summary>
    (float Start, float Length) Thumb
    {
        get
        {
            var (track, hidden, offset) = (Track, Hidden, View.Offset[(int)Along]);
            var length = Math.Min(Math.Max(track * track / (track + hidden), Shortest), track);
            var start = offset / hidden * (track - length);
            var (from, to) = (Math.Clamp(start, 0, track - Thick), Math.Clamp(start + length, Thick, track));
            return (from, to - from);
        }
    }

    float PlaceOf(PointerEvent e)
    {
        var place = e.PositionOn(Node);
        return Along == Axis.Vertical ? Track - place.Y : place.X;
    }
}
