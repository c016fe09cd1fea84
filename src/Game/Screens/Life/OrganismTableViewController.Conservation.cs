namespace Verdanova.Game;

// For credits the player makes a species more or less healthy than it would be.
public sealed partial class OrganismTableViewController
{
    void AddConservation(StatsRow row)
    {
        row.AddText(new(10, 6, row.Width - 20, 18), 14, FormatConservation, Alignment.MiddleCenter, Color.White);
        row.AddText(new(10, 24, row.Width - 20, 15), 12,
            () => QVLocalization.stringForKey("%@/min", QVConstants.QVFormatCurrency(organism.conservationCost())), Alignment.MiddleCenter);
    }

    string FormatConservation()
    {
        var percent = Numbers.Format(100 * organism.conservation);
        return organism.conservation > 0 ? QVLocalization.stringForKey("Conservation: +%.0f%% Health", percent)
            : organism.conservation < 0 ? QVLocalization.stringForKey("Culling: %.0f%% Health", percent)
            : QVLocalization.stringForKey("NO CONSERVATION");
    }

    /// <summary>Its bar grows out of the middle.</summary>
    void AddSlider(StatsRow row)
    {
        const float Line = 3;
        var slider = GlassTheme.Slider(row.View);
        UIKit.setToRect(new(Indent, 10, row.Width - 2 * Indent, 24), slider.Node);
        slider.Fill!.Active = false;
        var (way, middle) = (slider.Node.width() / 2, slider.Node.height() / 2);
        var bar = UIKit.addImage(0, middle - Line / 2, 0, Line, slider.Node);
        (bar.KeepsAspect, bar.Color, bar.IsHitTestVisible) = (false, QVConstants.QVColorBlueGlow, false);
        bar.Node.SiblingIndex = 1; // below the handle
        (slider.Max, slider.Min) = (1, -1);
        row.OnUpdate(() =>
        {
            slider.Value = (float)organism.conservation;
            var length = way * (float)organism.conservation;
            bar.Node.setLeft(way + Math.Min(0, length));
            bar.Node.setWidth(Math.Abs(length));
        });
        row.Update();
        slider.Changed += _ => sliderChanged(slider);
    }

    /// <summary>Near the middle it means the middle. It takes effect at once, also on a paused world.</summary>
    public void sliderChanged(Slider slider)
    {
        const float Catch = 0.05f;
        if (Math.Abs(slider.Value) < Catch) slider.Value = 0;
        organism.conservation = slider.Value;
        organism.totalProjectedHealth(forceRefresh: true);
        Refresh();
    }
}
