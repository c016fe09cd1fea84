using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a location for a new city or outpost on the map of the world, names it, and founds it.
/// </summary>
public sealed partial class NewCityPlacementViewController : Component, IBackNavigation
{
    /// <summary>Whether the player is founding a city rather than an outpost.</summary>
    public static bool isCity;

    /// <summary>Whether to show the player where the equator is, because the city is for a space elevator.</summary>
    public static bool highlightEquator;

    public Canvas screenCanvas = null!, mainCanvas = null!;

    /// <summary>Whether the player can tap the map. False while the crosshairs are still moving to the last tap.</summary>
    public bool canTap = true;

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => mainCanvas.Node.width();
    float Height => mainCanvas.Node.height();

    public static void Open(bool isCity, bool highlightEquator = false)
    {
        NewCityPlacementViewController.isCity = isCity;
        NewCityPlacementViewController.highlightEquator = highlightEquator;
        Scenes.Load(nameof(NewCityPlacementViewController));
    }

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;

        var title = UIKit.addLabel(0, 5, Width, 20, mainCanvas.Node);
        title.Text = QVLocalization.stringForKey("SELECT LOCATION");
        title.LetterSpacing = 1;
        if (AppDelegate.hasCompletedTutorial())
            UIKit.AddCloseButton(mainCanvas.Node, goBack);

        AddMap();
        AddMapToggles();
        crosshairs = Crosshairs.Add(screenCanvas.Node, scrollView.Node);
        scrollView.Changed += _ => UpdateCrosshairs();
        if (!QVCurrentGame.CanIgnoreDistance(isCity))
            ShadeRestrictedAreas();
        MapMarker.AddAll(mapView.Node, QVCurrentGame);

        ShowTutorial();
        if (highlightEquator)
            ExplainEquator();
        highlightEquator = false;
    }

    protected override void OnFrame() => MoveCrosshairsWithKeys();

    bool IKeyboardNavigation.Confirm()
    {
        if (markedPoint is { } point)
            mapViewTouched(point, ToCanvasPoint(point) / screenCanvas.Node.Box.Size);
        return true;
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    public void goToSite(QVSite site) => SiteViewController.Open(site);

    /// <summary>
    /// Moves the crosshairs to a point. If the city or outpost can be founded there, asks the player for its name.
    /// </summary>
    /// <param name="mapPosition">The point, as a fraction of the map's size from its lower-left corner.</param>
    /// <param name="positionPercents">The same point, as a fraction of the screen's size from its lower-left corner.</param>
    public void mapViewTouched(Vector2 mapPosition, Vector2 positionPercents)
    {
        // If the map has been dragged aside, the player can tap outside it.
        var isOnMap = Vector2.Clamp(mapPosition, Vector2.Zero, Vector2.One) == mapPosition;
        if (!canTap || !isOnMap) return;

        canTap = false;
        UIKit.PlayTapSound(endsLesson: true);
        StartCoroutine(ChooseLocation(mapPosition, positionPercents * screenCanvas.Node.Box.Size));
    }

    /// <param name="mapPoint">The location, as a fraction of the map's size from its lower-left corner.</param>
    /// <param name="canvasPoint">The same location, in units from the lower-left corner of the canvas.</param>
    IEnumerator ChooseLocation(Vector2 mapPoint, Vector2 canvasPoint)
    {
        try
        {
            yield return MoveCrosshairs(canvasPoint);
            markedPoint = mapPoint; // the map may have moved in the meantime
            UpdateCrosshairs();
            var (x, y) = ToSitePosition(mapPoint);
            if (CheckLocation(x, y))
                AskForName(x, y);
        }
        finally
        {
            canTap = true;
        }

        // The tutorial still refers to the point that it has suggested, so the crosshairs return there.
        if (suggestedPoint is not { } suggestion) yield break;

        yield return Wait.Until(static () => !ArrowKeys.IsPopupOpen);
        if (canTap)
            yield return MoveCrosshairs(ToCanvasPoint(suggestion));
    }

    /// <summary>Converts a point of the map to the position of a site, whose y is measured from the upper edge.</summary>
    static (double X, double Y) ToSitePosition(Vector2 mapPoint) => (mapPoint.X, 1 - mapPoint.Y);
}
