using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Caches filters that multiply a picture by a color. Their number is limited, because a fade uses a new one for every frame.
/// </summary>
static class TintFilters
{
    const int MaxCount = 256;

    static readonly Dictionary<(int, int, int), SKColorFilter> filters = [];

    /// <summary>
    /// Returns the filter for a color, or null for white, which changes nothing. Components above 1 make a picture brighter.
    /// Alpha is ignored. Pass the filter to a paint immediately, because the next call may dispose it.
    /// </summary>
    public static SKColorFilter? Get(Color color)
    {
        // Colors that differ by less than one of 255 steps share a filter.
        var key = (ToSteps(color.R), ToSteps(color.G), ToSteps(color.B));
        var isWhite = key == (255, 255, 255);
        if (isWhite) return null;
        if (filters.TryGetValue(key, out var filter)) return filter;

        if (filters.Count == MaxCount)
        {
            foreach (var oldFilter in filters.Values)
                oldFilter.Dispose();
            filters.Clear();
        }
        filter = Create(color);
        filters[key] = filter;
        return filter;
    }

    static SKColorFilter Create(Color color)
    {
        var darkens = color is { R: <= 1, G: <= 1, B: <= 1 };
        if (darkens) return SKColorFilter.CreateBlendMode(color.ToSKColor().WithAlpha(255), SKBlendMode.Modulate);

        return SKColorFilter.CreateColorMatrix([
            color.R, 0, 0, 0, 0,
            0, color.G, 0, 0, 0,
            0, 0, color.B, 0, 0,
            0, 0, 0, 1, 0]);
    }

    static int ToSteps(float fraction) => (int)(Math.Max(fraction, 0) * 255 + 0.5f);
}
