using System.Runtime.CompilerServices;

namespace Verdanova.World;

/// <summary>Calculates how much of a globe stays dry at a sea level.</summary>
static class DryLand
{
    /// <summary>For each height map, the share of the globe that is at least as high as each gray level.</summary>
    static readonly ConditionalWeakTable<Texture, double[]> shares = [];

    /// <summary>Returns the highest sea level, from 0 to 1, at which at least a given share of the globe stays dry.</summary>
    public static double GetSeaLevelFor(double share, Texture heights)
    {
        var dryShares = shares.GetValue(heights, Measure);
        var grayLevel = Array.FindLastIndex(dryShares, dryShare => dryShare >= share);
        // Half a gray level lower, so that ground at this level stays dry.
        return (grayLevel - 0.5) / byte.MaxValue;
    }

    static double[] Measure(Texture heights)
    {
        var shares = new double[byte.MaxValue + 1];
        var levels = heights.GetGrayValues();

        for (var row = 0; row < heights.Height; row++)
        {
            var pixelArea = Math.Sin((row + 0.5) / heights.Height * Math.PI); // rows show less of the globe toward the poles
            foreach (var level in levels.AsSpan(row * heights.Width, heights.Width))
                shares[level] += pixelArea;
        }
        for (var level = byte.MaxValue - 1; level >= 0; level--)
            shares[level] += shares[level + 1];

        var total = shares[0];
        return Array.ConvertAll(shares, share => share / total);
    }
}
