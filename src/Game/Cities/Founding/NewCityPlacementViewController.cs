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
    public Image crosshairs = null!;

    /// <summary>Whether the player can tap the map. False while the crosshairs are still moving to the last tap.</summary>
    public bool canTap = true;

    /// <summary>
    /// The point that the crosshairs mark, as a fraction of the map's size from its lower-left corner. Null if the crosshairs
    /// haven't been used yet, and while they are moving to another point.
    /// </summary>
    Vector2? marked;

    /// <summary>The point that the tutorial suggests, in the same form as <see cref="marked"/>.</summary>
    Vector2? suggested;

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => mainCanvas.Node.width();
    float Height => mainCanvas.Node.height();

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;

        var title = UIKit.addLabel(0, 5, Width, 20, mainCanvas.Node);
        (title.Text, title.LetterSpacing) = (QVLocalization.stringForKey("SELECT LOCATION"), 1);
        if (AppDelegate.hasCompletedTutorial()) UIKit.AddCloseButton(mainCanvas.Node, goBack);
        AddMap();
        AddModes();
        crosshairs = Crosshairs.Add(screenCanvas.Node, scrollView.Node);
        scrollView.Changed += _ => UpdateCrosshairs();
        ShadeRestrictedAreas();
        MapMarker.AddAll(mapView.Node, QVCurrentGame);
        ShowTutorial();
        if (highlightEquator) ExplainEquator();
        highlightEquator = false;
    }

    /// <summary>Moves the crosshairs with the arrow keys, starting in the middle of the map.</summary>
    protected override void OnFrame()
    {
        var way = ArrowKeys.Movement;
        if (way == default || !canTap || ArrowKeys.IsPopupOpen) return;
        var place = (marked ?? new(0.5f)) + way * new Vector2(0.1f, -0.2f) * Time.Step;
        marked = Vector2.Clamp(place, Vector2.Zero, Vector2.One);
        UpdateCrosshairs();
    }

    bool IKeyboardNavigation.GoOn()
    {
        if (marked is { } place) mapViewTouched(place, PointOf(place) / screenCanvas.Node.Box.Size);
        return true;
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    public void goToSite(QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        Scenes.Load(nameof(ExamineCityViewController));
    }

    /// <summary>
    /// Moves the crosshairs to a point. If the city or outpost can be founded there, asks the player for its name.
    /// </summary>
    /// <param name="mapPosition">The point, as a fraction of the map's size from its lower-left corner.</param>
    /// <param name="positionPercents">The same point, as a fraction of the screen's size from its lower-left corner.</param>
    public void mapViewTouched(Vector2 mapPosition, Vector2 positionPercents)
    {
        // If the map has been dragged aside, the player can tap outside it.
        if (!canTap || Vector2.Clamp(mapPosition, Vector2.Zero, Vector2.One) != mapPosition) return;
        canTap = false;
        AppDelegate.audioBlip(true);
        StartCoroutine(Answer());

        IEnumerator Answer()
        {
            try
            {
                yield return MoveCrosshairs(positionPercents * screenCanvas.Node.Box.Size);
                marked = mapPosition; // the map may have moved in the meantime
                UpdateCrosshairs();
                var (x, y) = (mapPosition.X, 1 - mapPosition.Y);
                if (CheckLocation(x, y)) AskForName(x, y);
            }
            finally
            {
                canTap = true;
            }
            if (suggested is not { } suggestion) yield break;
            yield return Wait.Until(static () => !ArrowKeys.IsPopupOpen);
            if (canTap) yield return MoveCrosshairs(PointOf(suggestion)); // the tutorial still refers to this point
        }
    }

    /// <param name="point">In units from the lower-left corner of the canvas.</param>
    IEnumerator MoveCrosshairs(Vector2 point)
    {
        marked = null;
        crosshairs.Node.Active = true;
        yield return Crosshairs.Move(crosshairs, point);
        marked = mapView.Node.Box.FromScreen(screenCanvas.Node.Box.ToScreen(point)) / mapView.Node.Box.Size;
    }

    /// <summary>
    /// Keeps the crosshairs on their point when the map is dragged or zoomed. Hides them while that point is out of view.
    /// </summary>
    void UpdateCrosshairs()
    {
        if (marked is not { } place) return;
        var point = PointOf(place);
        crosshairs.Node.Active = scrollView.Node.Box.Contains(scrollView.Node.Box.FromScreen(screenCanvas.Node.Box.ToScreen(point)));
        Crosshairs.Place(crosshairs, point);
    }

    /// <summary>Converts a point of the map to units from the lower-left corner of the canvas.</summary>
    Vector2 PointOf(Vector2 place) => screenCanvas.Node.Box.FromScreen(mapView.Node.Box.ToScreen(place * mapView.Node.Box.Size));

    void ShowTutorial()
    {
        if (isCity)
            AppDelegate.showTutorialStep(TutorialStep.NewCityPlacement, "New City Placement",
                ["Tutorial: settlers are ready", "Tutorial: low ground"],
                () => StartCoroutine(Suggest(0.62903f, 0.39674532f)), FramePosition.BottomRight);
        else if (AppDelegate.tutorialCurrentStep() == TutorialStep.BuildFirstMine)
        {
            ShowHints("Outposts", default, "Tutorial: a place for an outpost");
            StartCoroutine(Suggest(0.2f, 0.3f));
        }
    }

    /// <summary>
    /// Marks a location that the tutorial suggests, given as fractions of the view's size. If nothing can be founded there, marks
    /// the next suitable location to the east or, if there is none, farther north.
    /// </summary>
    IEnumerator Suggest(float x, float y)
    {
        const int Steps = 10;
        if (!isCity) yield return Wait.Seconds(0.4f); // the screen has only just opened
        var frame = scrollView.Node.frame();
        var point = screenCanvas.Node.Box.ToScreen(new(x * frame.Width + frame.X, y * frame.Height - frame.Y));
        var first = mapView.Node.Box.FromScreen(point) / mapView.Node.Box.Size;
        var places = Enumerable.Range(0, Steps * Steps)
            .Select(i => new Vector2((first.X + (float)i / Steps) % 1, (first.Y + (float)(i / Steps) / Steps) % 1));
        var place = places.FirstOrDefault(WillDo, first);
        suggested = place;
        yield return MoveCrosshairs(PointOf(place));

        bool WillDo(Vector2 place) => QVCurrentGame.canFoundSiteAtCoordinatesXAndY(place.X, 1 - place.Y, isCity) == 0;
    }

    /// <summary>Highlights the equator, and explains that a space elevator needs a city within three degrees of it.</summary>
    void ExplainEquator()
    {
        var frame = scrollView.Node.frame();
        var band = frame.Height * 6 / 180;
        ShowHints("Space Elevator", new(frame.X, frame.Y - (frame.Height - band) / 2, frame.Width, band),
            "Space Elevator: needs the equator", "Space Elevator: where exactly", "Space Elevator: see the coordinates");
    }

    /// <summary>Shows messages that aren't part of a step of the tutorial.</summary>
    static void ShowHints(string title, Rect marked, params string[] messages) => new Node(nameof(QVMultipleMessagePopup)).Add<QVMultipleMessagePopup>()
        .tutorialMultiStepWithTitleAndMessageAndHighlightFrame(title, messages, marked, FramePosition.BottomRight);
}
