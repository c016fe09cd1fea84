namespace Verdanova.Game;

// Scrolling by pages. If shouldSnap is set, each column is a page, and the list always stops at the start of one.
public sealed partial class CollectionView : IDragHandler, IWheelHandler, IKeyHandler
{
    /// <summary>The index of the last page in the statistics, which only some worlds have.</summary>
    const int LastPage = 8;

    /// <summary>The distance that is scrolled per second, as a multiple of the remaining distance.</summary>
    public float scrollSpeed = 10;

    /// <summary>Whether the list is scrolling to <see cref="targetOffset"/>.</summary>
    bool isTurning;
    float targetOffset;

    /// <summary>
    /// Whether the list always stops at a page. The scroll bar is then hidden, because icons on the screen show the current page.
    /// </summary>
    public bool shouldSnap
    {
        get;
        set
        {
            field = value;
            Node.GetInChildren<ScrollBar>(includeInactive: true)!.Node.Active = !value;
        }
    }

    /// <summary>Whether a popup covers the middle of the list. If so, the arrow keys aren't meant for the pages.</summary>
    bool IsCovered
    {
        get
        {
            var middle = Node.Box.ToScreen(Node.Box.Size / 2);
            return Pointer.HitTest(middle)?.Node.GetInParents<RKPopupView>() != null;
        }
    }

    float PageWidth => GetRowEnd(0) - GetRowStart(0);

    /// <summary>Starts to scroll to an offset.</summary>
    public void ScrollTo(float offset) => ScrollTo(offset, speed: 6);

    /// <summary>Jumps to an offset in the next frame.</summary>
    public void JumpTo(float offset) => ScrollTo(offset, speed: 100);

    /// <summary>
    /// Returns the offset of the page at which the list stops after a drag: the next one in the direction of the drag.
    /// </summary>
    /// <param name="distance">The distance of the drag, which is positive if the finger moved to the left.</param>
    public float FindPageAfterDrag(float distance)
    {
        if (IsEmpty) return scrollX;

        var halfPage = PageWidth / 2;
        var page = MathF.Round((scrollX + (distance >= 0 ? halfPage : -halfPage)) / PageWidth);
        return page * PageWidth;
    }

    /// <summary>Highlights the icon of the page that starts at an offset. Does nothing if no page starts there.</summary>
    public void HighlightPageIcon(float offset)
    {
        if (IsEmpty) return;

        var page = (int)MathF.Round(offset / PageWidth);
        var isPageStart = MathF.Abs(page * PageWidth - offset) <= 0.01f;
        if (!isPageStart || page is < 0 or > LastPage) return;
        if (page == LastPage && !QVGame.Current.IsInBundle(QVWorldBundle.HistoricalEarths)) return;

        DataStorage.Instanc?.ChangImageFade(page);
    }

    void IDragHandler.DragBegan(PointerEvent e) { }

    void IDragHandler.Dragged(PointerEvent e) => isTurning = false;

    void IDragHandler.DragEnded(PointerEvent e)
    {
        if (!shouldSnap || IsEmpty) return;
        TurnToPageAt(FindPageAfterDrag(e.PressPosition.X - e.Position.X));
    }

    /// <summary>Turns a page with each notch of the mouse wheel.</summary>
    void IWheelHandler.WheelTurned(PointerEvent e)
    {
        isTurning = false;
        if (!shouldSnap || IsEmpty) return;

        var direction = e.Wheel.X != 0 ? e.Wheel.X : -e.Wheel.Y;
        TurnPages(MathF.Sign(direction));
    }

    /// <summary>Turns a page with the left and right arrow keys.</summary>
    bool IKeyHandler.KeyPressed(Key key)
    {
        if (key is not (Key.Left or Key.Right)) return false;
        if (!shouldSnap || IsEmpty || IsCovered) return false;

        TurnPages(key == Key.Right ? 1 : -1);
        return true;
    }

    /// <summary>Turns a number of pages: forward if it's positive, and backward if it's negative.</summary>
    void TurnPages(int count)
    {
        var offset = isTurning ? targetOffset : scrollX; // the player may turn several pages quickly
        var page = MathF.Round(offset / PageWidth) + count;
        TurnToPageAt(page * PageWidth);
    }

    void TurnToPageAt(float offset)
    {
        ScrollTo(ClampOffset(offset), speed: 10);
        HighlightPageIcon(targetOffset);
    }

    void ScrollTo(float offset, float speed)
    {
        scrollSpeed = speed;
        targetOffset = offset;
        isTurning = true;
    }

    /// <summary>Limits an offset to those that the list can be scrolled to.</summary>
    float ClampOffset(float offset) => Math.Clamp(offset, 0, MathF.Max(scrollableWidth, 0));

    /// <summary>Scrolls closer to the target, and stops when it is reached.</summary>
    void ContinueTurning()
    {
        if (IsEmpty) return;

        var isPulledPastEdge = MathF.Abs(scrollX - ClampOffset(scrollX)) > 1;
        if (isPulledPastEdge) return; // the list first springs back on its own

        var target = ClampOffset(targetOffset);
        scrollX += (target - scrollX) * MathF.Min(scrollSpeed * Time.Step, 1);
        var tolerance = MathF.Max(target, 1) / 1_000_000; // rounding errors could prevent an exact match
        isTurning = MathF.Abs(target - scrollX) > tolerance;
    }
}
