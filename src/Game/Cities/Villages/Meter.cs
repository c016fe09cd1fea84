namespace Verdanova.Game;

/// <summary>A share of the whole, as a bar and as a number, with a sign and a name.</summary>
sealed class Meter
{
    const float IconSize = 22, BarHeight = 4;

    readonly Label value;
    readonly RKProgressBar bar;

    /// <param name="name">Looked up.</param>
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

    /// <param name="share">What the last mission has brought may be more than there is room for.</param>
    public void Show(float share, bool isBad)
    {
        share = Math.Clamp(share, 0, 1);
        value.Text = Numbers.Percent(share * 100);
        value.Color = isBad ? QVConstants.WarningColor : Color.White;
        bar.setBarColor(isBad ? QVConstants.WarningColor : QVConstants.QVColorBlueGlow);
        bar.setProgress(share);
    }
}
