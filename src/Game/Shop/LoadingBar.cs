namespace Verdanova.Game;

/// <summary>
/// A light that moves along below the header while the shop is loading. It appears after a short delay, so that it isn't seen
/// when loading is fast.
/// </summary>
sealed class LoadingBar : ShopView
{
    const float Length = 120, Speed = 300;

    Image light = null!;
    double startTime;

    protected override void OnCreate()
    {
        light = UIKit.addImage(0, 44, Length, 1.5f, Node);
        light.Color = QVConstants.QVColorBlueGlow;
        light.IsHitTestVisible = false;
    }

    protected override void OnEnable() => startTime = Time.SinceStart;

    protected override void OnFrame()
    {
        var waited = (float)(Time.SinceStart - startTime);
        light.Alpha = Math.Clamp(waited * 4 - 1, 0, 1);
        light.Node.setLeft(waited * Speed % (Width - Length));
    }
}
