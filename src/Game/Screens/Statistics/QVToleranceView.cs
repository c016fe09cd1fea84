using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// How well one of the world's figures suits somebody: a bar from the least to the most that they can bear, a marker where the
/// world is now, and a score that is 1 in the middle and 0 at both ends. It shows the moment at which it was made.
/// </summary>
public class QVToleranceView : Component
{
    const float Space = 10, IconRoom = 44, BarHeight = 3, FullHeight = 42, ScoreRoom = 38, ArrowRoom = 40;

    /// <summary>The color of marks where figures will be, and of what says so.</summary>
    internal static readonly Color ForecastColor = Color.Lerp(Color.Black, UIKit.SecondaryTextColor, 0.7f);

    public QVFacilityZone zoneID;

    /// <summary>The least and the most.</summary>
    public Vector2 tolerance;
    public double currentValue, currentChange;
    public Image icon = null!, bar = null!, indicator = null!;
    public Label minLabel = null!, centerLabel = null!, maxLabel = null!, resultLabel = null!;

    /// <summary>Where the figure will be in a day.</summary>
    Image? tomorrow;

    Label? arrows;

    /// <summary>Nobody of them can live with it.</summary>
    protected virtual bool IsUnbearable => !RKConstants.RKIsBetween(tolerance.X, currentValue, tolerance.Y);

    /// <summary>Where the figure is on the bar, from 0 to 1. Whose ends are equal has no room for anything.</summary>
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

        // Where rows are low everything gets smaller, but texts less than signs.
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

        var isEmpty = range.X == range.Y; // who they are is still open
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

    /// <summary>With a mark for tomorrow, and without the score: the bar gets its room.</summary>
    public virtual void adjustForStatsPage()
    {
        resultLabel.Node.Active = false;
        var (marker, world) = (indicator.Node, AppDelegate.currentGame);
        if (zoneID != QVFacilityZone.Biomass || !world.isUsingBiospheres)
        {
            tomorrow = UIKit.addImage(0, marker.top(), marker.width(), marker.height(), Node);
            (tomorrow.Sprite, tomorrow.Color) = (indicator.Sprite, ForecastColor);
            tomorrow.Node.SiblingIndex = marker.SiblingIndex; // where nothing changes it is hidden
        }
        Stretch(Node.width() - IconRoom - Space);
        if (tomorrow != null) Place(tomorrow, world.ForecastValue(QVGame.MinutesPerDay, zoneID));
        PlaceArrows();
    }

    /// <summary>Moves the marker there, or to the nearer end.</summary>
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
        const float Edge = 0.28f, Gap = 2; // of the bar, for what stands below its ends
        bar.Node.setWidth(width);
        foreach (var label in new[] { minLabel, maxLabel }) label.Node.setWidth(width * Edge - Gap);
        centerLabel.Node.setWidth(width * (1 - 2 * Edge) - 2 * Gap);
        centerLabel.Node.setLeft(bar.Node.left() + width * Edge + Gap);
        maxLabel.Node.setRight(bar.Node.right());
        setCurrentPosition(currentValue);
    }

    /// <summary>The way the figure goes: one more for each sixfold of a minute's change.</summary>
    void AddArrows(float size)
    {
        if (Numbers.Round(currentChange) == 0) return;
        var count = 0;
        for (var most = 1.0; most < Math.Abs(currentChange); most *= 6) count++;
        arrows = UIKit.AddText(Node, new(0, indicator.Node.top(), ArrowRoom, indicator.Node.height()), new(currentChange > 0 ? '>' : '<', count), size, color: Color.White);
        (arrows.IsMarkup, arrows.Wraps) = (false, false);
    }

    /// <summary>Where the figure goes to; at an end of the bar they stand on the other side of the marker.</summary>
    void PlaceArrows()
    {
        if (arrows == null) return;
        var (marker, ahead) = (indicator.Node, tomorrow?.Node ?? indicator.Node);
        var left = IsClose(marker.left() - ahead.right()) ? ahead.left() : marker.left();
        var right = IsClose(ahead.left() - marker.right()) ? ahead.right() : marker.right();
        var isAtRight = currentChange > 0 ? right + ArrowRoom < bar.Node.right() : left - ArrowRoom < bar.Node.left();
        arrows.Node.setLeft(isAtRight ? right + 2 : left - 2 - ArrowRoom);
        arrows.Alignment = isAtRight ? Alignment.MiddleLeft : Alignment.MiddleRight;

        // Otherwise there is room for them between the two.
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

/// <summary>For what there cannot be too much of.</summary>
public sealed class QVSingleToleranceView : QVToleranceView
{
    const float BadgeSize = 15;

    protected override bool IsUnbearable => currentValue < tolerance.X;

    /// <summary>Designed life is measured by the plants on land: by what lives on them.</summary>
    public override void adjustForStatsPage()
    {
        base.adjustForStatsPage();
        if (zoneID != QVFacilityZone.Biomass || !AppDelegate.currentGame.isUsingBiospheres) return;
        addCenterLabel(QVLocalization.stringForKey("(terrestrial plant support)"));
        AddBadge(minLabel, tolerance.X, minLabel.Node.left());
        AddBadge(maxLabel, tolerance.Y, maxLabel.Node.right() - BadgeSize);
    }

    /// <summary>What is said below the middle of the bar.</summary>
    public void addCenterLabel(string message) => centerLabel.Text = message;

    void AddBadge(Label place, double support, float left)
    {
        place.Node.Active = false;
        QVBiosphere.addSupportLabel(left, place.Node.top(), BadgeSize, BadgeSize, QVOrganismTier.Plant, support, Node);
    }
}
