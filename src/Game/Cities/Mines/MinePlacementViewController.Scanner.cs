using System.Numerics;

namespace Verdanova.Game;

// The scanner: a frame on the map, and a bar that shows how rich the ground in the frame is.
public sealed partial class MinePlacementViewController
{
    /// <summary>How far the bar can deviate from the actual value, in units of its width.</summary>
    const float LargestFluctuation = 10;

    /// <summary>The frame that marks the scanned ground, and the bar in front of its empty background.</summary>
    public Image targetView = null!, scannerField = null!, resultsView = null!;

    /// <summary>
    /// The distribution of the resource around the outpost. The more there is at a point, the brighter its pixel is.
    /// </summary>
    public Texture distributionMap = null!;

    /// <summary>How rich the ground in the frame is, from 0 to 1.</summary>
    public float currentScannerValue;

    /// <summary>The current deviation of the bar from the actual value, in units of its width.</summary>
    public float fluctuationChange;

    /// <summary>The center of the frame, in units from the upper-left corner of the map. Y points down.</summary>
    Vector2 TargetCenter => targetView.Node.center() * new Vector2(1, -1);

    public void mapViewTouched(float fx, float fy, Node source) => PlaceTarget(ToViewPoint(mapView.Node, new(fx, fy)));

    /// <summary>Converts a point of the screen to a point on a view.</summary>
    /// <param name="screenFraction">The point, as a fraction of the screen's size from its lower-left corner.</param>
    /// <returns>The point, in units from the upper-left corner of the view. Y points down.</returns>
    static Vector2 ToViewPoint(Node view, Vector2 screenFraction)
    {
        var point = view.Box.FromScreen(screenFraction * Screen.Size);
        return new(point.X, view.Box.Height - point.Y);
    }

    /// <summary>Moves the frame to a point, or as close to it as possible without leaving the map.</summary>
    /// <param name="center">In units from the upper-left corner of the map. Y points down.</param>
    void PlaceTarget(Vector2 center)
    {
        var halfTarget = new Vector2(targetView.Node.width() / 2);
        var mapSize = new Vector2(mapView.Node.width());
        targetView.Node.setCenter(Vector2.Clamp(center, halfTarget, mapSize - halfTarget));
        updateCurrentScannerValue();
    }

    /// <summary>
    /// Measures how rich the ground in the frame is: the average brightness of that part of the distribution map.
    /// </summary>
    public void updateCurrentScannerValue()
    {
        var target = targetView.Node;
        var pixelsPerUnit = distributionMap.Width / mapView.Node.width();
        var left = MathF.Max(0, pixelsPerUnit * target.left());
        var unitsBelowTarget = mapView.Node.height() - MathF.Abs(target.bottom());
        var bottom = MathF.Min(distributionMap.Height, pixelsPerUnit * unitsBelowTarget);
        var scannedArea = new Rect(left, bottom, pixelsPerUnit * target.width(), pixelsPerUnit * target.height());
        currentScannerValue = distributionMap.cropAtRect(scannedArea).Average().Green / 255f;
    }

    /// <summary>Adds the bar above the joystick, with the same width.</summary>
    void AddResultsBar()
    {
        var width = joystick.Node.width();
        var height = 0.75f * width;
        var top = Height - width - 10 - height;
        scannerField = AddImage("Scanner_Results_Empty", new(joystick.Node.left(), top, width, height), mainCanvas.Node);
        scannerField.Node.addOutline(isWhite: true);
        resultsView = AddImage("Scanner_Results_Full", new(0, 0, width, height), scannerField.Node);
        resultsView.Style = ImageStyle.Filled;
    }

    /// <summary>Updates the bar, which fluctuates slightly even if the scanner isn't moving.</summary>
    void UpdateResultsBar()
    {
        var random = (float)RKConstants.RKRand(2); // 0 to 2, so that the change below is -1 to 1
        fluctuationChange = Math.Clamp(fluctuationChange + random - 1, -LargestFluctuation, LargestFluctuation);
        var width = scannerField.Node.width();
        resultsView.FillAmount = Math.Clamp(width * currentScannerValue + fluctuationChange, 0, width) / width;
    }

    /// <summary>Adds an image and names its view after the sprite.</summary>
    static Image AddImage(string spriteName, Rect frame, Node parent)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        image.Node.Name = spriteName;
        image.Sprite = Assets.Get<Sprite>(spriteName);
        return image;
    }
}
