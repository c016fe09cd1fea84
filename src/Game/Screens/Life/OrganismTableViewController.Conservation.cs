namespace Verdanova.Game;

// Lets the player spend credits to raise or lower the health of a species.
public sealed partial class OrganismTableViewController
{
    void AddConservation(StatsRow row)
    {
        row.AddText(new(10, 6, row.Width - 20, 18), 14, FormatConservation, Alignment.MiddleCenter, Color.White);
        row.AddText(new(10, 24, row.Width - 20, 15), 12,
            () => QVLocalization.stringForKey("%@/min", QVConstants.QVFormatCurrency(organism.conservationCost())),
            Alignment.MiddleCenter);
    }

    string FormatConservation()
    {
        var percent = Numbers.Format(100 * organism.conservation);
        return organism.conservation > 0 ? QVLocalization.stringForKey("Conservation: +%.0f%% Health", percent)
            : organism.conservation < 0 ? QVLocalization.stringForKey("Culling: %.0f%% Health", percent)
            : QVLocalization.stringForKey("NO CONSERVATION");
    }

    /// <summary>Adds the slider for conservation and culling. Its bar starts in the middle, which stands for neither.</summary>
    void AddSlider(StatsRow row)
    {
        const float Line = 3;
        var slider = GlassTheme.Slider(row.View);
        UIKit.setToRect(new(Indent, 10, row.Width - 2 * Indent, 24), slider.Node);
        slider.Fill!.Active = false;
        var way = slider.Node.width() / 2;
        var middle = slider.Node.height() / 2;
        var bar = UIKit.addImage(0, middle - Line / 2, 0, Line, slider.Node);
        bar.KeepsAspect = false;
        bar.Color = QVConstants.QVColorBlueGlow;
        bar.IsHitTestVisible = false;
        bar.Node.SiblingIndex = 1; // drawn behind the handle
        slider.Max = 1;
        slider.Min = -1;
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

    /// <summary>
    /// Applies the value of the slider, which snaps to 0 near the middle. The projected health changes immediately, even if the
    /// world is paused.
    /// </summary>
    public void sliderChanged(Slider slider)
    {
        const float Catch = 0.05f;
        if (Math.Abs(slider.Value) < Catch)
            slider.Value = 0;
        organism.conservation = slider.Value;
        organism.totalProjectedHealth(forceRefresh: true);
        Refresh();
    }
}
