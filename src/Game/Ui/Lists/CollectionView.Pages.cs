namespace Verdanova.Game;

// A collection whose columns are pages comes to rest on one of them.
public sealed partial class CollectionView : IDragHandler, IWheelHandler, IKeyHandler
{
    /// <summary>Marks on the screen tell the page then, not a scroll bar.</summary>
    public bool shouldSnap
    {
        get;
        set
        {
            field = value;
            Node.GetInChildren<ScrollBar>(includeInactive: true)!.Node.Active = !value;
        }
    }

    /// <summary>The list is on its way to <see cref="targetH"/>.</summary>
    public bool LerpH;
    public float targetH;

    /// <summary>Of the way that is left, how much is covered in a second.</summary>
    public float scrollSpeed = 10;

    /// <summary>By a popup: the player doesn't mean the pages then.</summary>
    bool IsCovered => Pointer.HitTest(Node.Box.ToScreen(Node.Box.Size / 2))?.Node.GetInParents<RKPopupView>() != null;

    float PageWidth => GetRowEnd(0) - GetRowStart(0);

    public void ButtonClickScrollTo(float x) => ScrollTo(x, 6);

    /// <summary>Is there in the next frame.</summary>
    public void DirectTileOpen(float x) => ScrollTo(x, 100);

    /// <summary>The page at which a drag ends that has gone this far to the left.</summary>
    public float FindNearest(float d) =>
        IsEmpty ? scrollX : MathF.Round((scrollX + (d >= 0 ? PageWidth : -PageWidth) / 2) / PageWidth) * PageWidth;

    /// <summary>Marks the page that begins at an offset.</summary>
    public void ImageFade(float x)
    {
        if (IsEmpty) return;
        var page = (int)MathF.Round(x / PageWidth);
        if (MathF.Abs(page * PageWidth - x) > 0.01f || page is < 0 or > 8) return;
        // The last page is about what only some worlds have.
        if (page < 8 || QVGame.Current.IsInBundle(QVWorldBundle.HistoricalEarths))
            DataStorage.Instanc?.ChangImageFade(page);
    }

    void IDragHandler.DragBegan(PointerEvent e) { }

    void IDragHandler.Dragged(PointerEvent e) => LerpH = false;

    void IDragHandler.DragEnded(PointerEvent e)
    {
        if (shouldSnap && !IsEmpty) TurnTo(FindNearest(e.PressPosition.X - e.Position.X));
    }

    /// <summary>A notch turns a page.</summary>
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
        // Pulled over an edge, the list first springs back by itself.
        if (IsEmpty || MathF.Abs(scrollX - Reachable(scrollX)) > 1) return;
        var target = Reachable(targetH);
        scrollX += (target - scrollX) * MathF.Min(scrollSpeed * Time.Step, 1);
        LerpH = MathF.Abs(target - scrollX) > MathF.Max(target, 1) / 1_000_000;
    }
}
