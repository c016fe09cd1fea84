namespace Verdanova.Game;

/// <summary>
/// A light that moves along below the header while the shop is loading. It appears after a short delay, so that it isn't seen
/// when loading is fast.
/// </summary>
sealed class LoadingBar : ShopView
{
    const float Length = 120;

    /// <summary>In units per second.</summary>
    const float Speed = 300;

    /// <summary>How long it takes until the light appears, and how long it fades in, in seconds.</summary>
    const float Delay = 0.25f, FadeTime = 0.25f;

    Image light = null!;
    double startTime;

    protected override void OnCreate()
    {
        const float Top = 44, Thickness = 1.5f;
        light = UIKit.addImage(0, Top, Length, Thickness, Node);
        light.Color = QVConstants.QVColorBlueGlow;
        light.IsHitTestVisible = false;
    }

    protected override void OnEnable() => startTime = Time.SinceStart;

    protected override void OnFrame()
    {
        var elapsed = (float)(Time.SinceStart - startTime);
        light.Alpha = Math.Clamp((elapsed - Delay) / FadeTime, 0, 1);
        light.Node.setLeft(elapsed * Speed % (Width - Length)); // starts again at the left edge
    }
}
