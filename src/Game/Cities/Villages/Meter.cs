namespace Verdanova.Game;

/// <summary>Shows a fraction as a percentage and as a bar, with an icon and a name.</summary>
sealed class Meter
{
    const float IconSize = 22, BarHeight = 4;

    readonly Label value;
    readonly RKProgressBar bar;

    /// <param name="name">The translation key of the name.</param>
    public Meter(Node parent, float top, string icon, string name)
    {
        var (left, width) = (10 + IconSize + 8, parent.width() - IconSize - 28);
        var sign = UIKit.addImage(10, top + 3, IconSize, IconSize, parent);
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>(icon), QVConstants.QVColorBlueGlow);
        var text = UIKit.AddText(parent, new(left, top, width * 0.7f, 18), QVLocalization.stringForKey(name), 14, color: Color.White);
        value = UIKit.AddText(parent, new(left + width * 0.7f, top, width * 0.3f, 18), "", 15, color: Color.White);
        (text.Alignment, value.Alignment) = (Alignment.MiddleLeft, Alignment.MiddleRight);
        bar = UIKit.addProgressBar(left, top + 21, width, BarHeight, parent);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.2f));
    }

    /// <param name="share">
    /// The fraction to show. A mission can briefly raise it above 1 or lower it below 0, so it is clamped.
    /// </param>
    public void Show(float share, bool isBad)
    {
        share = Math.Clamp(share, 0, 1);
        value.Text = Numbers.Percent(share * 100);
        value.Color = isBad ? QVConstants.WarningColor : Color.White;
        bar.setBarColor(isBad ? QVConstants.WarningColor : QVConstants.QVColorBlueGlow);
        bar.setProgress(share);
    }
}
