using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// How well one of the world's figures suits somebody: a bar from the least to the most that they can bear, and a marker where
/// the world is now. It shows the moment at which it was made.
/// </summary>
public class QVToleranceView : Component
{
    const float Space = 10, IconRoom = 44, BarHeight = 3, FullHeight = 42;

    public QVFacilityZone zoneID;

    /// <summary>The least and the most.</summary>
    public Vector2 tolerance;
    public double currentValue, currentChange;
    public Image icon = null!, bar = null!, indicator = null!;
    public Label minLabel = null!, centerLabel = null!, maxLabel = null!;

    /// <summary>Nobody of them can live with it.</summary>
    protected virtual bool IsUnbearable => !RKConstants.RKIsBetween(tolerance.X, currentValue, tolerance.Y);

    public void initWithFrameAndToleranceAndZone(Rect frame, Vector2 range, QVFacilityZone zone)
    {
        UIKit.setToRect(frame, Node);
        (zoneID, tolerance) = (zone, range);
        var world = AppDelegate.currentGame;
        (currentValue, currentChange) = (world.valueForZone(zone), GrowthOf(world, zone));
        var isSupport = zone == QVFacilityZone.Biomass && world.isUsingBiospheres;
        if (isSupport) currentValue = world.biomassRatioValue();

        // Where rows are low everything gets smaller, but texts less than signs.
        var scale = Math.Clamp(frame.Height / FullHeight, 0.5f, 1);
        var (iconSize, markerSize, textSize, left) = (28 * scale, 12 * scale, 11 * MathF.Max(scale, 0.85f), IconRoom);
        var textHeight = textSize * 1.2f;
        var width = frame.Width - left - Space;
        var middle = (frame.Height + markerSize - textHeight) / 2;
        icon = UIKit.addImage(left - Space - iconSize, (frame.Height - iconSize) / 2, iconSize, iconSize, Node);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");
        bar = UIKit.addImage(left, middle - BarHeight / 2, width, BarHeight, Node);
        (bar.KeepsAspect, bar.Corners, bar.Color) = (false, BarHeight / 2, QVConstants.QVColorBlueGlow.WithAlpha(0.4f));
        indicator = UIKit.addImage(0, middle - BarHeight / 2 - markerSize, markerSize, markerSize, Node);
        indicator.Sprite = Assets.Get<Sprite>("Bio_Indicator");

        minLabel = AddText(Alignment.MiddleLeft, Numbers.Shown(range.X), UIKit.Quiet);
        centerLabel = AddText(Alignment.MiddleCenter, isSupport ? QVLocalization.stringForKey("(terrestrial plant support)") : zone.Shown(currentValue), Color.White);
        maxLabel = AddText(Alignment.MiddleRight, Numbers.Shown(range.Y), UIKit.Quiet);
        SetColor(IsUnbearable ? QVConstants.QVBarrenRed : QVConstants.QVColorBlueGlow);
        setCurrentPosition(currentValue);
        AddArrows(scale);

        Label AddText(Alignment alignment, string text, Color color)
        {
            var label = UIKit.AddText(Node, new(left, middle + BarHeight / 2 + 1, width, textHeight), text, textSize, color: color);
            label.Alignment = alignment;
            return label;
        }
    }

    /// <summary>Moves the marker there, or to the nearer end.</summary>
    public void setCurrentPosition(double position)
    {
        currentValue = position;
        var share = (float)RKConstants.RKMinMax(0, (position - tolerance.X) / (tolerance.Y - tolerance.X), 1);
        indicator.Node.setLeft(bar.Node.left() + bar.Node.width() * share - indicator.Node.width() / 2);
    }

    public void SetColor(Color color) => icon.Color = indicator.Color = color;

    /// <summary>The way the figure goes: one more for each sixfold of a minute's change.</summary>
    void AddArrows(float scale)
    {
        if (Numbers.Round(currentChange) == 0) return;
        var count = Math.Max(0, (int)Math.Ceiling(Math.Log(Math.Abs(currentChange), 6)));
        var (isRise, marker) = (currentChange > 0, indicator.Node);
        const float Width = 40;
        var isAtRight = isRise ? marker.right() + Width < bar.Node.right() : marker.left() - Width < bar.Node.left(); // at an end of the bar they go before the marker
        var label = UIKit.AddText(Node, new(isAtRight ? marker.right() + 2 : marker.left() - 2 - Width, marker.top(), Width, marker.height()),
            new(isRise ? '>' : '<', count), 10 * scale, color: Color.White);
        (label.Alignment, label.IsMarkup, label.Wraps) = (isAtRight ? Alignment.MiddleLeft : Alignment.MiddleRight, false, false);
    }

    static double GrowthOf(QVGame world, QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => world.heatGrowthStatus(),
        QVFacilityZone.Pressure => world.pressureGrowthStatus(),
        QVFacilityZone.Oxygen => world.oxygenGrowthStatus(),
        QVFacilityZone.Water => world.waterGrowthStatus(),
        QVFacilityZone.Biomass => world.biomassGrowthStatus(),
        _ => 0,
    };
}

/// <summary>For what there cannot be too much of.</summary>
public sealed class QVSingleToleranceView : QVToleranceView
{
    protected override bool IsUnbearable => currentValue < tolerance.X;
}
