namespace Verdanova.Game;

// Scrolling by pages. If shouldSnap is set, each column is a page, and the list always stops at the start of one.
public sealed partial class CollectionView : IDragHandler, IWheelHandler, IKeyHandler
{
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

    /// <summary>Whether the list is scrolling to <see cref="targetH"/>.</summary>
    public bool LerpH;
    public float targetH;

    /// <summary>The distance that is scrolled per second, as a multiple of the remaining distance.</summary>
    public float scrollSpeed = 10;

    /// <summary>Whether a popup covers the middle of the list. If so, the arrow keys aren't meant for the pages.</summary>
    bool IsCovered => Pointer.HitTest(Node.Box.ToScreen(Node.Box.Size / 2))?.Node.GetInParents<RKPopupView>() != null;

    float PageWidth => GetRowEnd(0) - GetRowStart(0);

    public void ButtonClickScrollTo(float x) => ScrollTo(x, 6);

    /// <summary>Jumps to an offset in the next frame.</summary>
    public void DirectTileOpen(float x) => ScrollTo(x, 100);

    /// <summary>
    /// Returns the offset of the page at which the list stops after a drag: the next one in the direction of the drag.
    /// </summary>
    /// <param name="d">The distance of the drag, which is positive if the finger moved to the left.</param>
    public float FindNearest(float d) =>
        IsEmpty ? scrollX : MathF.Round((scrollX + (d >= 0 ? PageWidth : -PageWidth) / 2) / PageWidth) * PageWidth;

    /// <summary>Highlights the icon of the page that starts at an offset. Does nothing if no page starts there.</summary>
    public void ImageFade(float x)
    {
        if (IsEmpty) return;
        var page = (int)MathF.Round(x / PageWidth);
        if (MathF.Abs(page * PageWidth - x) > 0.01f || page is < 0 or > 8) return;
        // Only the worlds of one bundle have the last page.
        if (page < 8 || QVGame.Current.IsInBundle(QVWorldBundle.HistoricalEarths))
            DataStorage.Instanc?.ChangImageFade(page);
    }

    void IDragHandler.DragBegan(PointerEvent e) { }

    void IDragHandler.Dragged(PointerEvent e) => LerpH = false;

    void IDragHandler.DragEnded(PointerEvent e)
    {
        if (shouldSnap && !IsEmpty) TurnTo(FindNearest(e.PressPosition.X - e.Position.X));
    }

    /// <summary>Turns a page with each notch of the mouse wheel.</summary>
    void IWheelHandler.WheelTurned(PointerEvent e)
    {
        LerpH = false;
        if (shouldSnap && !IsEmpty) Turn(MathF.Sign(e.Wheel.X != 0 ? e.Wheel.X : -e.Wheel.Y));
    }

    bool IKeyHandler.KeyPressed(Key key)
    {
        var way = key == Key.Right ? 1 : key == Key.Left ? -1 : 0;
        if (way == 0 || !shouldSnap || IsEmpty || IsCovered) return false;
        Turn(way);
        return true;
    }

    void Turn(float pages) => TurnTo((MathF.Round((LerpH ? targetH : scrollX) / PageWidth) + pages) * PageWidth);

    void TurnTo(float x)
    {
        ScrollTo(Reachable(x), 10);
        ImageFade(targetH);
    }

    void ScrollTo(float x, float speed) => (scrollSpeed, targetH, LerpH) = (speed, x, true);

    float Reachable(float x) => Math.Clamp(x, 0, MathF.Max(scrollableWidth, 0));

    void ScrollOn()
    {
        // If the list has been pulled past its edge, it first springs back on its own.
        if (IsEmpty || MathF.Abs(scrollX - Reachable(scrollX)) > 1) return;
        var target = Reachable(targetH);
        scrollX += (target - scrollX) * MathF.Min(scrollSpeed * Time.Step, 1);
        LerpH = MathF.Abs(target - scrollX) > MathF.Max(target, 1) / 1_000_000;
    }
}
