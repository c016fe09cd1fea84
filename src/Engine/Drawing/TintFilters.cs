using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Filters that multiply a picture by a colour; fades use many for a frame each.</summary>
static class TintFilters
{
    const int Most = 256;

    static readonly Dictionary<SKColor, SKColorFilter> kept = [];

    /// <summary>None for white, which changes nothing. Alpha does not count.</summary>
    public static SKColorFilter? Get(Color color)
    {
        var opaque = color.ToBytes().WithAlpha(255);
        if (opaque == SKColors.White) return null;
        if (kept.TryGetValue(opaque, out var filter)) return filter;
        if (kept.Count == Most)
        {
            foreach (var old in kept.Values) old.Dispose();
            kept.Clear();
        }
        return kept[opaque] = SKColorFilter.CreateBlendMode(opaque, SKBlendMode.Modulate);
    }
}
