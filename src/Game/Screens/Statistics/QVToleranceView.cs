using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Compares one of the world's climate values with a range, such as the range that a species tolerates. Shows a bar for the
/// range, a marker at the current value, and a score from 0 (at the ends of the range) to 1 (in the middle). The view doesn't
/// update itself.
/// </summary>
public class QVToleranceView : Component
{
    const float Margin = 10, BarHeight = 3, ArrowsWidth = 40;

    // The widths of the space for the icon, to the left of the bar, and for the score, to the right of it.
    const float IconRoom = 44, ScoreRoom = 38;

    /// <summary>The height from which the icon, the marker, and the texts have their full size.</summary>
    const float FullHeight = 42;

    /// <summary>The color of the markers for forecast values, and of the text that explains them.</summary>
    internal static readonly Color ForecastColor = Color.Lerp(Color.Black, UIKit.SecondaryTextColor, 0.7f);

    public QVFacilityZone zoneID;

    /// <summary>The minimum and the maximum of the range.</summary>
    public Vector2 tolerance;

    /// <summary>The value at the marker, and its change per minute.</summary>
    public double currentValue, currentChange;

    public Image icon = null!, bar = null!;

    /// <summary>The marker at the current value.</summary>
    public Image indicator = null!;

    // The texts below the bar, and the score.
    public Label minLabel = null!, centerLabel = null!, maxLabel = null!, resultLabel = null!;

    /// <summary>The marker for the value in 24 hours, or null if there is none.</summary>
    Image? forecastIndicator;

    /// <summary>The arrows that point in the direction of the change, or null if the value doesn't change.</summary>
    Label? arrows;

    /// <summary>Whether the current value is outside the range.</summary>
    protected virtual bool IsUnbearable => !RKConstants.RKIsBetween(tolerance.X, currentValue, tolerance.Y);

    /// <summary>Whether there is no range yet, because the species is still being designed.</summary>
    bool IsEmpty => tolerance.X == tolerance.Y;

    /// <summary>Returns the position of a value on the bar, from 0 to 1. Always returns 0 for an empty range.</summary>
    internal static double GetPosition(Vector2 tolerance, double value)
    {
        if (tolerance.Y <= tolerance.X) return 0;
        return RKConstants.RKMinMax(0, (value - tolerance.X) / (tolerance.Y - tolerance.X), 1);
    }

    public void initWithFrameAndToleranceAndZone(Rect frame, Vector2 range, QVFacilityZone zone)
    {
        UIKit.setToRect(frame, Node);
        zoneID = zone;
        tolerance = range;
        ReadCurrentValue(AppDelegate.currentGame);

        // In low rows, everything is smaller, but texts shrink less than icons.
        var scale = Math.Clamp(frame.Height / FullHeight, 0.5f, 1);
        var markerSize = 12 * scale;
        var textSize = 11 * MathF.Max(scale, 0.85f);
        var textHeight = textSize * 1.2f;
        var barMiddle = (frame.Height + markerSize - textHeight) / 2;

        AddIcon(28 * scale, frame.Height);
        AddBar(barMiddle);
        AddIndicator(barMiddle - BarHeight / 2 - markerSize, markerSize);
        AddLabels(barMiddle + BarHeight / 2 + 1, textHeight, textSize);
        AddScore(frame);
        AddArrows(10 * scale);

        SetColor(GetStatusColor());
        Stretch(frame.Width - IconRoom - ScoreRoom - 2 * Margin);
    }

    /// <summary>Adds a marker for the value in 24 hours, and hides the score so that the bar can be longer.</summary>
    public virtual void adjustForStatsPage()
    {
        resultLabel.Node.Active = false;
        var world = AppDelegate.currentGame;
        var hasForecast = zoneID != QVFacilityZone.Biomass || !world.isUsingBiospheres;
        if (hasForecast)
            AddForecastIndicator();
        Stretch(Node.width() - IconRoom - Margin);
        if (forecastIndicator != null)
            PlaceIndicator(forecastIndicator, world.ForecastValue(QVGame.MinutesPerDay, zoneID));
        PlaceArrows();
    }

    /// <summary>Moves the marker to a value, or to the nearer end of the bar if the value is outside the range.</summary>
    public void setCurrentPosition(double position)
    {
        currentValue = position;
        PlaceIndicator(indicator, position);
        PlaceArrows();
    }

    public double currentScore()
    {
        var distanceFromMiddle = Math.Abs(2 * GetPosition(tolerance, currentValue) - 1);
        return 1 - distanceFromMiddle;
    }

    public void SetColor(Color color)
    {
        icon.Color = color;
        indicator.Color = color;
        resultLabel.Color = color;
    }

    void ReadCurrentValue(QVGame world)
    {
        var hasDesignedSpecies = zoneID == QVFacilityZone.Biomass && world.isUsingBiospheres;
        currentValue = hasDesignedSpecies ? world.biomassRatioValue() : world.valueForZone(zoneID);
        currentChange = hasDesignedSpecies ? 0 : world.GetGrowth(zoneID); // plain biomass grows independently of species
        if (zoneID.IsAtLimit(world, currentChange))
            currentChange = 0;
    }

    void AddIcon(float size, float rowHeight)
    {
        icon = UIKit.addImage(IconRoom - Margin - size, (rowHeight - size) / 2, size, size, Node);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zoneID}");
    }

    void AddBar(float middle)
    {
        bar = UIKit.addImage(IconRoom, middle - BarHeight / 2, 0, BarHeight, Node);
        bar.KeepsAspect = false;
        bar.CornerRadius = BarHeight / 2;
        bar.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
    }

    void AddIndicator(float top, float size)
    {
        indicator = UIKit.addImage(0, top, size, size, Node);
        indicator.Sprite = Assets.Get<Sprite>("Bio_Indicator");
    }

    /// <summary>Adds the minimum, the current value, and the maximum below the bar.</summary>
    void AddLabels(float top, float height, float textSize)
    {
        minLabel = AddLabel(Alignment.MiddleLeft, IsEmpty ? "" : Numbers.Format(tolerance.X), UIKit.SecondaryTextColor);
        centerLabel = AddLabel(Alignment.MiddleCenter, zoneID.Format(currentValue), Color.White);
        maxLabel = AddLabel(Alignment.MiddleRight, IsEmpty ? "" : Numbers.Format(tolerance.Y), UIKit.SecondaryTextColor);

        Label AddLabel(Alignment alignment, string text, Color color)
        {
            var label = UIKit.AddText(Node, new(IconRoom, top, 0, height), text, textSize, color: color);
            label.Alignment = alignment;
            label.Wraps = false;
            return label;
        }
    }

    void AddScore(Rect frame)
    {
        var scoreFrame = new Rect(frame.Width - Margin - ScoreRoom, 0, ScoreRoom, frame.Height);
        resultLabel = UIKit.AddText(Node, scoreFrame, Numbers.Format(currentScore(), 2), 14);
        resultLabel.Alignment = Alignment.MiddleRight;
        resultLabel.Wraps = false;
    }

    /// <summary>
    /// Adds arrows that point in the direction of the change: one arrow if the change per minute is more than 1, two if it is
    /// more than 6, three if it is more than 36, and so on.
    /// </summary>
    void AddArrows(float size)
    {
        if (Numbers.Round(currentChange) == 0) return;

        var count = 0;
        for (var threshold = 1.0; threshold < Math.Abs(currentChange); threshold *= 6)
            count++;
        var text = new string(currentChange > 0 ? '>' : '<', count);
        var frame = new Rect(0, indicator.Node.top(), ArrowsWidth, indicator.Node.height());
        arrows = UIKit.AddText(Node, frame, text, size, color: Color.White);
        arrows.IsMarkup = false;
        arrows.Wraps = false;
    }

    /// <summary>Adds the marker for the value in 24 hours behind the other marker, which hides it if nothing changes.</summary>
    void AddForecastIndicator()
    {
        var marker = indicator.Node;
        forecastIndicator = UIKit.addImage(0, marker.top(), marker.width(), marker.height(), Node);
        forecastIndicator.Sprite = indicator.Sprite;
        forecastIndicator.Color = ForecastColor;
        forecastIndicator.Node.SiblingIndex = marker.SiblingIndex;
    }

    Color GetStatusColor()
    {
        if (IsEmpty) return UIKit.SecondaryTextColor;
        return IsUnbearable ? QVConstants.QVBarrenRed : QVConstants.QVColorBlueGlow;
    }

    /// <summary>Sets the width of the bar, and places everything that depends on it.</summary>
    void Stretch(float width)
    {
        // The part of the bar's width that each of the outer labels takes, and the space between the labels.
        const float OuterPart = 0.28f, Gap = 2;
        bar.Node.setWidth(width);
        minLabel.Node.setWidth(width * OuterPart - Gap);
        maxLabel.Node.setWidth(width * OuterPart - Gap);
        maxLabel.Node.setRight(bar.Node.right());
        centerLabel.Node.setWidth(width * (1 - 2 * OuterPart) - 2 * Gap);
        centerLabel.Node.setLeft(bar.Node.left() + width * OuterPart + Gap);
        setCurrentPosition(currentValue);
    }

    /// <summary>Centers a marker at the position of a value on the bar.</summary>
    void PlaceIndicator(Image marker, double value)
    {
        var offset = bar.Node.width() * (float)GetPosition(tolerance, value);
        marker.Node.setLeft(bar.Node.left() + offset - marker.Node.width() / 2);
    }

    /// <summary>
    /// Places the arrows on the side of the marker toward which the value moves. If there is no room for them before the end of
    /// the bar, places them on the other side.
    /// </summary>
    void PlaceArrows()
    {
        if (arrows == null) return;

        // If the gap between the two markers is too small for the arrows, they are placed beyond the second marker.
        var marker = indicator.Node;
        var forecastMarker = forecastIndicator?.Node ?? marker;
        var isCloseAtLeft = IsTooClose(marker.left() - forecastMarker.right());
        var isCloseAtRight = IsTooClose(forecastMarker.left() - marker.right());
        var left = isCloseAtLeft ? forecastMarker.left() : marker.left();
        var right = isCloseAtRight ? forecastMarker.right() : marker.right();

        var hasRoomAtLeft = left - ArrowsWidth >= bar.Node.left();
        var hasRoomAtRight = right + ArrowsWidth < bar.Node.right();
        var isAtRight = currentChange > 0 ? hasRoomAtRight : !hasRoomAtLeft;
        arrows.Node.setLeft(isAtRight ? right + 2 : left - 2 - ArrowsWidth);
        arrows.Alignment = isAtRight ? Alignment.MiddleLeft : Alignment.MiddleRight;

        // A negative gap means that the markers overlap, or that the second marker is on the other side.
        bool IsTooClose(float gap) => gap > -marker.width() && gap < ArrowsWidth;
    }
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
        ReplaceWithBadge(minLabel, tolerance.X, minLabel.Node.left());
        ReplaceWithBadge(maxLabel, tolerance.Y, maxLabel.Node.right() - BadgeSize);
    }

    /// <summary>Sets the text below the middle of the bar.</summary>
    public void addCenterLabel(string message) => centerLabel.Text = message;

    /// <summary>Hides a label and shows a badge with the amount of supported life in its place.</summary>
    void ReplaceWithBadge(Label label, double support, float left)
    {
        label.Node.Active = false;
        QVBiosphere.addSupportLabel(left, label.Node.top(), BadgeSize, BadgeSize, QVOrganismTier.Plant, support, Node);
    }
}
