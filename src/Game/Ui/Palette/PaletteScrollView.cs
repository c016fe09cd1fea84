using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// A scroll view that scrolls to its end when <see cref="shouldScrollDown"/> is set. Suitable for conversations.
/// </summary>
public sealed class PaletteScrollView : ScrollView
{
    /// <summary>In units per second.</summary>
    const float Speed = 360;

    /// <summary>Whether the view is scrolling to its end. Set to false when it gets there.</summary>
    public bool shouldScrollDown;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!shouldScrollDown) return;

        const float EndTolerance = 0.005f;
        var isAtEnd = NormalizedPosition.Y < EndTolerance; // 1 at the start, and 0 at the end
        if (isAtEnd || ScrollableSize.Y <= 0)
        {
            shouldScrollDown = false;
            return;
        }
        var remaining = ScrollableSize.Y - Offset.Y;
        Offset += new Vector2(0, Math.Min(Speed * Time.Step, remaining));
    }
}
