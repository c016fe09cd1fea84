using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// A scroll view that scrolls to its end when <see cref="shouldScrollDown"/> is set. Suitable for conversations.
/// </summary>
public sealed class PaletteScrollView : ScrollView
{
    const float Speed = 360;

    public bool shouldScrollDown;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!shouldScrollDown) return;
        shouldScrollDown = NormalizedPosition.Y >= 0.005f && ScrollableSize.Y > 0;
        if (shouldScrollDown) Offset += new Vector2(0, Math.Min(Speed * Time.Step, ScrollableSize.Y - Offset.Y));
    }
}
