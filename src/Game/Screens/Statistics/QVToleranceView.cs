using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Compares one of the world's climate values with a range, such as the range that a species tolerates. Shows a bar for the
/// range, a marker at the current value, and a score from 0 (at the ends of the range) to 1 (in the middle). The view doesn't
/// update itself.
/// </summary>
public class QVToleranceView : Component
{
    const float Space = 10, IconRoom = 44, BarHeight = 3, FullHeight = 42, ScoreRoom = 38, ArrowRoom = 40;

    /// <summary>The color of the markers for forecast values, and of the text that explains them.</summary>
    internal static readonly Color ForecastColor = Color.Lerp(Color.Black, UIKit.SecondaryTextColor, 0.7f);

    public QVFacilityZone zoneID;

    /// <summary>The minimum and the maximum of the range.</summary>
    public Vector2 tolerance;
    public double currentValue, currentChange;
    public Image icon = null!, bar = null!, indicator = null!;
    public Label minLabel = null!, centerLabel = null!, maxLabel = null!, resultLabel = null!;

    /// <summary>The marker for the value in 24 hours, or null if there is none.</summary>
    Image? tomorrow;

    Label? arrows;

    /// <summary>Whether the current value is outside the range.</summary>
    protected virtual bool IsUnbearable => !RKConstants.RKIsBetween(tolerance.X, currentValue, tolerance.Y);

    /// <summary>Returns the position of a value on the bar, from 0 to 1. Always returns 0 for an empty range.</summary>
    internal static double Share(Vector2 tolerance, double value) =>
        tolerance.Y > tolerance.X ? RKConstants.RKMinMax(0, (value - tolerance.X) / (tolerance.Y - tolerance.X), 1) : 0;

    public void initWithFrameAndToleranceAndZone(Rect frame, Vector2 range, QVFacilityZone zone)
    {
        UIKit.setToRect(frame, Node);
        (zoneID, tolerance) = (zone, range);
        var world = AppDelegate.currentGame;
        (currentValue, currentChange) = (world.valueForZone(zone), GrowthOf(world, zone));
        if (zone.IsAtLimit(world, currentChange)) currentChange = 0;
        if (zone == QVFacilityZone.Biomass && world.isUsingBiospheres) currentValue = world.biomassRatioValue();

        // In low rows, everything is smaller, but texts shrink less than icons.
        var scale = Math.Clamp(frame.Height / FullHeight, 0.5f, 1);
        var (iconSize, markerSize, textSize) = (28 * scale, 12 * scale, 11 * MathF.Max(scale, 0.85f));
        var textHeight = textSize * 1.2f;
        var middle = (frame.Height + markerSize - textHeight) / 2;
        icon = UIKit.addImage(IconRoom - Space - iconSize, (frame.Height - iconSize) / 2, iconSize, iconSize, Node);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");
        bar = UIKit.addImage(IconRoom, middle - BarHeight / 2, 0, BarHeight, Node);
        (bar.KeepsAspect, bar.CornerRadius, bar.Color) = (false, BarHeight / 2, QVConstants.QVColorBlueGlow.WithAlpha(0.4f));
        indicator = UIKit.addImage(0, middle - BarHeight / 2 - markerSize, markerSize, markerSize, Node);
        indicator.Sprite = Assets.Get<Sprite>("Bio_Indicator");

        var isEmpty = range.X == range.Y; // no range yet: the species is still being designed
        minLabel = AddText(Alignment.MiddleLeft, isEmpty ? "" : Numbers.Format(range.X), UIKit.SecondaryTextColor);
        centerLabel = AddText(Alignment.MiddleCenter, zone.Format(currentValue), Color.White);
        maxLabel = AddText(Alignment.MiddleRight, isEmpty ? "" : Numbers.Format(range.Y), UIKit.SecondaryTextColor);
        resultLabel = UIKit.AddText(Node, new(frame.Width - Space - ScoreRoom, 0, ScoreRoom, frame.Height), Numbers.Format(currentScore(), 2), 14);
        (resultLabel.Alignment, resultLabel.Wraps) = (Alignment.MiddleRight, false);
        AddArrows(10 * scale);
        SetColor(isEmpty ? UIKit.SecondaryTextColor : IsUnbearable ? QVConstants.QVBarrenRed : QVConstants.QVColorBlueGlow);
        Stretch(frame.Width - IconRoom - ScoreRoom - 2 * Space);

        Label AddText(Alignment alignment, string text, Color color)
        {
            var label = UIKit.AddText(Node, new(IconRoom, middle + BarHeight / 2 + 1, 0, textHeight), text, textSize, color: color);
            (label.Alignment, label.Wraps) = (alignment, false);
            return label;
        }
    }

    /// <summary>Adds a marker for the value in 24 hours, and hides the score so that the bar can be longer.</summary>
    public virtual void adjustForStatsPage()
    {
        resultLabel.Node.Active = false;
        var (marker, world) = (indicator.Node, AppDelegate.currentGame);
        if (zoneID != QVFacilityZone.Biomass || !world.isUsingBiospheres)
        {
            tomorrow = UIKit.addImage(0, marker.top(), marker.width(), marker.height(), Node);
            (tomorrow.Sprite, tomorrow.Color) = (indicator.Sprite, ForecastColor);
            tomorrow.Node.SiblingIndex = marker.SiblingIndex; // behind the marker, which hides it if nothing changes
        }
        Stretch(Node.width() - IconRoom - Space);
        if (tomorrow != null) Place(tomorrow, world.ForecastValue(QVGame.MinutesPerDay, zoneID));
        PlaceArrows();
    }

    /// <summary>Moves the marker to a value, or to the nearer end of the bar if the value is outside the range.</summary>
    public void setCurrentPosition(double position)
    {
        currentValue = position;
        Place(indicator, position);
        PlaceArrows();
    }

    public double currentScore() => 1 - Math.Abs(2 * Share(tolerance, currentValue) - 1);

    public void SetColor(Color color) => icon.Color = indicator.Color = resultLabel.Color = color;

    void Place(Image mark, double value) =>
        mark.Node.setLeft(bar.Node.left() + bar.Node.width() * (float)Share(tolerance, value) - mark.Node.width() / 2);

    void Stretch(float width)
    {
        // The part of the bar's width that each of the outer labels takes, and the space between the labels.
        const float Edge = 0.28f, Gap = 2;
        bar.Node.setWidth(width);
        foreach (var label in new[] { minLabel, maxLabel }) label.Node.setWidth(width * Edge - Gap);
        centerLabel.Node.setWidth(width * (1 - 2 * Edge) - 2 * Gap);
        centerLabel.Node.setLeft(bar.Node.left() + width * Edge + Gap);
        maxLabel.Node.setRight(bar.Node.right());
        setCurrentPosition(currentValue);
    }

    /// <summary>
    /// Adds arrows that point in the direction of the change: one arrow if the change per minute is more than 1, two if it is
    /// more than 6, three if it is more than 36, and so on.
    /// </summary>
    void AddArrows(float size)
    {
        if (Numbers.Round(currentChange) == 0) return;
        var count = 0;
        for (var most = 1.0; most < Math.Abs(currentChange); most *= 6) count++;
        arrows = UIKit.AddText(Node, new(0, indicator.Node.top(), ArrowRoom, indicator.Node.height()), new(currentChange > 0 ? '>' : '<', count), size, color: Color.White);
        (arrows.IsMarkup, arrows.Wraps) = (false, false);
    }

    /// <summary>
    /// Places the arrows on the side of the marker toward which the value moves. If there is no room for them before the end of
    /// the bar, places them on the other side.
    /// </summary>
    void PlaceArrows()
    {
        if (arrows == null) return;
        var (marker, ahead) = (indicator.Node, tomorrow?.Node ?? indicator.Node);
        var left = IsClose(marker.left() - ahead.right()) ? ahead.left() : marker.left();
        var right = IsClose(ahead.left() - marker.right()) ? ahead.right() : marker.right();
        var isAtRight = currentChange > 0 ? right + ArrowRoom < bar.Node.right() : left - ArrowRoom < bar.Node.left();
        arrows.Node.setLeft(isAtRight ? right + 2 : left - 2 - ArrowRoom);
        arrows.Alignment = isAtRight ? Alignment.MiddleLeft : Alignment.MiddleRight;

        // Returns whether the gap between the markers is too small for the arrows. They are then placed beyond the second marker.
        bool IsClose(float gap) => gap > -marker.width() && gap < ArrowRoom;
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

/// <summary>A tolerance view for values that can be too low, but never too high.</summary>
public sealed class QVSingleToleranceView : QVToleranceView
{
    const float BadgeSize = 15;

    protected override bool IsUnbearable => currentValue < tolerance.X;

    /// <summary>
    /// On worlds with designed species, the bar shows how much life the plants on land can support, instead of the biomass.
    /// </summary>
    public override void adjustForStatsPage()
    {
        base.adjustForStatsPage();
        if (zoneID != QVFacilityZone.Biomass || !AppDelegate.currentGame.isUsingBiospheres) return;
        addCenterLabel(QVLocalization.stringForKey("(terrestrial plant support)"));
        AddBadge(minLabel, tolerance.X, minLabel.Node.left());
        AddBadge(maxLabel, tolerance.Y, maxLabel.Node.right() - BadgeSize);
    }

    /// <summary>Sets the text below the middle of the bar.</summary>
    public void addCenterLabel(string message) => centerLabel.Text = message;

    void AddBadge(Label place, double support, float left)
    {
        place.Node.Active = false;
        QVBiosphere.addSupportLabel(left, place.Node.top(), BadgeSize, BadgeSize, QVOrganismTier.Plant, support, Node);
    }
}
