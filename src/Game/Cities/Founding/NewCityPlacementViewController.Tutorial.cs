using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Helps the player find a location for the first city, the first outpost, and the city of the space elevator.
public sealed partial class NewCityPlacementViewController
{
    /// <summary>The points that the tutorial suggests, as fractions of the size of the map's view.</summary>
    static readonly Vector2 firstCityPoint = new(0.62903f, 0.39674532f), firstOutpostPoint = new(0.2f, 0.3f);

    /// <summary>The point that the tutorial suggests, in the same form as <see cref="markedPoint"/>.</summary>
    Vector2? suggestedPoint;

    void ShowTutorial()
    {
        if (isCity)
        {
            AppDelegate.showTutorialStep(TutorialStep.NewCityPlacement, "New City Placement",
                ["Tutorial: settlers are ready", "Tutorial: low ground"],
                completionBlock: () => StartCoroutine(SuggestLocation(firstCityPoint)), FramePosition.BottomRight);
        }
        else if (AppDelegate.tutorialCurrentStep() == TutorialStep.BuildFirstMine)
        {
            ShowHints("Outposts", highlight: default, "Tutorial: a place for an outpost");
            StartCoroutine(SuggestLocation(firstOutpostPoint));
        }
    }

    /// <summary>
    /// Marks a location that the tutorial suggests. If nothing can be founded there, or if the sea will flood it later, marks the
    /// next suitable location to the east or, if there is none, farther north.
    /// </summary>
    /// <param name="viewPoint">The location, as a fraction of the size of the map's view.</param>
    IEnumerator SuggestLocation(Vector2 viewPoint)
    {
        if (!isCity)
            yield return Wait.Seconds(0.4f); // the screen has only just opened

        // The y of a frame is the negative distance from the top. The map is slightly below the middle of the screen, so the
        // point is slightly higher on the map than the fraction says.
        var frame = scrollView.Node.frame();
        var canvasPoint = new Vector2(viewPoint.X * frame.Width + frame.X, viewPoint.Y * frame.Height - frame.Y);
        var suggestion = FindLocation(ToMapPoint(canvasPoint));
        suggestedPoint = suggestion;
        yield return MoveCrosshairs(ToCanvasPoint(suggestion));
    }

    /// <summary>
    /// Returns the first suitable location on a grid that begins at a point and continues at the opposite edges of the map. If
    /// there is none, returns the point itself.
    /// </summary>
    Vector2 FindLocation(Vector2 start)
    {
        const int StepsAcross = 10; // from one edge of the map to the opposite one
        for (var step = 0; step < StepsAcross * StepsAcross; step++)
        {
            var roundsAroundWorld = step / StepsAcross;
            var eastward = (float)step / StepsAcross;
            var northward = (float)roundsAroundWorld / StepsAcross;
            var point = new Vector2((start.X + eastward) % 1, (start.Y + northward) % 1);
            if (CanFoundAt(point) && WillStayDry(point)) return point;
        }
        return start;
    }

    static bool CanFoundAt(Vector2 mapPoint)
    {
        var (x, y) = ToSitePosition(mapPoint);
        return QVCurrentGame.canFoundSiteAtCoordinatesXAndY(x, y, isCity) == NoError;
    }

    /// <summary>Returns whether a point is high enough for a sea that has risen slightly above its ideal level.</summary>
    static bool WillStayDry(Vector2 mapPoint)
    {
        const double SafetyFactor = 1.2;
        var (x, y) = ToSitePosition(mapPoint);
        var height = QVSite.elevationForXPositionAndYPosition(x, y, QVCurrentGame) * QVCurrentGame.elevationRange;
        return height > SafetyFactor * QVCurrentGame.idealSeaLevel;
    }

    /// <summary>Highlights the equator, and explains that a space elevator needs a city within three degrees of it.</summary>
    void ExplainEquator()
    {
        const int BandDegrees = 6, MapDegrees = 180;
        var map = scrollView.Node.frame();
        var bandHeight = map.Height * BandDegrees / MapDegrees;
        var bandTop = map.Y - (map.Height - bandHeight) / 2;
        ShowHints("Space Elevator", new(map.X, bandTop, map.Width, bandHeight),
            "Space Elevator: needs the equator", "Space Elevator: where exactly", "Space Elevator: see the coordinates");
    }

    /// <summary>Shows messages that aren't part of a step of the tutorial.</summary>
    static void ShowHints(string title, Rect highlight, params string[] messages)
    {
        var popup = new Node(nameof(QVMultipleMessagePopup)).Add<QVMultipleMessagePopup>();
        popup.tutorialMultiStepWithTitleAndMessageAndHighlightFrame(title, messages, highlight, FramePosition.BottomRight);
    }
}
