namespace Verdanova.Game;

/// <summary>Shows a fraction as a percentage and as a bar, with an icon and a name.</summary>
sealed class Meter
{
    readonly Label percentage;
    readonly RKProgressBar bar;

    /// <param name="name">The translation key of the name.</param>
    public Meter(Node parent, float top, string iconName, string name)
    {
        const float Margin = 10, IconSize = 22, IconGap = 8, TextHeight = 18, BarTop = 21, BarHeight = 4, NamePart = 0.7f;
        const float TextLeft = Margin + IconSize + IconGap;

        var icon = UIKit.addImage(Margin, top + 3, IconSize, IconSize, parent);
        icon.Sprite = Assets.Get<Sprite>(iconName);
        icon.Color = QVConstants.QVColorBlueGlow;

        // The name and the percentage share the space above the bar.
        var width = parent.width() - (TextLeft + Margin);
        var nameFrame = new Rect(TextLeft, top, width * NamePart, TextHeight);
        var nameLabel = UIKit.AddText(parent, nameFrame, QVLocalization.stringForKey(name), 14, color: Color.White);
        nameLabel.Alignment = Alignment.MiddleLeft;
        var percentageFrame = new Rect(TextLeft + width * NamePart, top, width * (1 - NamePart), TextHeight);
        percentage = UIKit.AddText(parent, percentageFrame, "", 15, color: Color.White);
        percentage.Alignment = Alignment.MiddleRight;

        bar = UIKit.addProgressBar(TextLeft, top + BarTop, width, BarHeight, parent);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.2f));
    }

    /// <param name="fraction">
    /// The fraction to show. A mission can briefly raise it above 1 or lower it below 0, so it is clamped.
    /// </param>
    /// <param name="isBad">Whether to show the fraction as a warning.</param>
    public void Show(float fraction, bool isBad)
    {
        fraction = Math.Clamp(fraction, 0, 1);
        percentage.Text = Numbers.FormatPercent(fraction * 100);
        percentage.Color = isBad ? QVConstants.WarningColor : Color.White;
        bar.setBarColor(isBad ? QVConstants.WarningColor : QVConstants.QVColorBlueGlow);
        bar.setProgress(fraction);
    }
}
