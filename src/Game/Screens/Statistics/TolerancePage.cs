using System.Numerics;

namespace Verdanova.Game;

/// <summary>A page that compares the world with the needs of two sides, such as plants and animals.</summary>
abstract class TolerancePage(string icon) : StatsPage
{
    /// <summary>The range that a side wants for one of the world's values.</summary>
    public readonly record struct DesiredRange(QVFacilityZone Zone, Band Band)
    {
        /// <summary>The minimum and the maximum, as <see cref="QVToleranceView"/> takes them.</summary>
        public Vector2 Tolerance => new((float)Band.Min, (float)Band.Max);
    }

    /// <summary>One of the two sides. The title and the subtitle are translation keys.</summary>
    /// <param name="IsSatisfied">Whether all values are in the ranges that the side wants.</param>
    /// <param name="Subtitle">A short description of what the side wants. May be empty.</param>
    public sealed record Side(string Title, bool IsSatisfied, DesiredRange[] Ranges, string Subtitle = "");

    public override string Icon => icon;

    /// <summary>Whether values in the range for Paradise are shown in green.</summary>
    public virtual bool ShowsParadise => false;

    /// <summary>Returns the sides for the left and the right column.</summary>
    public abstract Side[] Sides(QVGame world);

    public abstract StatsValues Values(QVGame world);

    /// <summary>Explains the pale markers for forecast values, if any are visible.</summary>
    public override string Remark(QVGame world)
    {
        var ranges = Sides(world).SelectMany(static side => side.Ranges);
        if (!ranges.Any(range => IsMoving(world, range))) return "";
        return Label.Colored(QVLocalization.stringForKey("In a day: %@", "▼"), QVToleranceView.ForecastColor);
    }

    protected static string FormatIndependence(QVGame world) => Numbers.FormatPercent(world.independence * 100);

    /// <summary>Returns whether a value will move by at least 1% of the bar's length within 24 hours.</summary>
    static bool IsMoving(QVGame world, DesiredRange range)
    {
        var forecast = world.ForecastValue(QVGame.MinutesPerDay, range.Zone);
        var futurePosition = QVToleranceView.GetPosition(range.Tolerance, forecast);
        var currentPosition = QVToleranceView.GetPosition(range.Tolerance, world.valueForZone(range.Zone));
        return Math.Abs(futurePosition - currentPosition) >= 0.01;
    }
}
