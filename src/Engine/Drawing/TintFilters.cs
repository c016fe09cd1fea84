using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Caches filters that multiply a picture by a color. Their number is limited, because a fade uses a new one for every frame.
/// </summary>
static class TintFilters
{
    const int MaxCount = 256;

    static readonly Dictionary<(int, int, int), SKColorFilter> kept = [];

    /// <summary>
    /// Returns the filter for a color, or null for white, which changes nothing. Components above 1 make a picture brighter.
    /// Alpha is ignored.
    /// </summary>
    public static SKColorFilter? Get(Color color)
    {
        var key = (Level(color.R), Level(color.G), Level(color.B));
        if (key == (255, 255, 255)) return null;
        if (kept.TryGetValue(key, out var filter)) return filter;
        if (kept.Count == MaxCount)
        {
            foreach (var old in kept.Values)
                old.Dispose();
            kept.Clear();
        }
        return kept[key] = color is { R: <= 1, G: <= 1, B: <= 1 }
            ? SKColorFilter.CreateBlendMode(color.ToSKColor().WithAlpha(255), SKBlendMode.Modulate)
            : SKColorFilter.CreateColorMatrix([color.R, 0, 0, 0, 0, 0, color.G, 0, 0, 0, 0, 0, color.B, 0, 0, 0, 0, 0, 1, 0]);
    }

    static int Level(float fraction) => (int)(Math.Max(fraction, 0) * 255 + 0.5f);
}
