namespace Verdanova.Game;

// Lets the player spend credits to raise or lower the health of a species.
public sealed partial class OrganismTableViewController
{
    void AddConservation(StatsRow row)
    {
        const float Margin = 10;
        var lines = new LineStack(Margin, top: 6, row.Width - 2 * Margin);
        row.AddText(lines.AddLine(height: 18), 14, FormatConservation, Alignment.MiddleCenter, Color.White);
        row.AddText(lines.AddLine(height: 15), 12, FormatConservationCost, Alignment.MiddleCenter);
    }

    string FormatConservation()
    {
        var percent = Numbers.Format(100 * organism.conservation);
        if (organism.conservation > 0) return QVLocalization.stringForKey("Conservation: +%.0f%% Health", percent);
        if (organism.conservation < 0) return QVLocalization.stringForKey("Culling: %.0f%% Health", percent);
        return QVLocalization.stringForKey("NO CONSERVATION");
    }

    string FormatConservationCost() =>
        QVLocalization.stringForKey("%@/min", QVConstants.QVFormatCurrency(organism.conservationCost()));

    /// <summary>Adds the slider for conservation and culling. Its bar starts in the middle, which stands for neither.</summary>
    void AddSlider(StatsRow row)
    {
        const float SliderTop = 10, SliderHeight = 24, BarThickness = 3;
        var slider = GlassTheme.AddSlider(row.View);
        UIKit.setToRect(new(Indent, SliderTop, row.Width - 2 * Indent, SliderHeight), slider.Node);
        slider.Fill!.Active = false;
        slider.Max = 1;
        slider.Min = -1;

        var halfWidth = slider.Node.width() / 2;
        var centerY = slider.Node.height() / 2;
        var bar = UIKit.addImage(0, centerY - BarThickness / 2, 0, BarThickness, slider.Node);
        bar.KeepsAspect = false;
        bar.Color = QVConstants.QVColorBlueGlow;
        bar.IsHitTestVisible = false;
        bar.Node.SiblingIndex = 1; // drawn behind the handle

        row.OnUpdate(() =>
        {
            slider.Value = (float)organism.conservation;
            var length = halfWidth * (float)organism.conservation; // negative if the bar extends to the left
            bar.Node.setLeft(halfWidth + Math.Min(0, length));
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
        const float SnapDistance = 0.05f;
        if (Math.Abs(slider.Value) < SnapDistance)
            slider.Value = 0;
        organism.SetConservation(slider.Value);
        Refresh();
    }
}
