using System.Runtime.CompilerServices;

namespace Verdanova.World;

/// <summary>How much of a globe stays dry when a sea covers the lower part of its heights.</summary>
static class DryLand
{
    /// <summary>For each level of grey of a map of heights the share of the globe that reaches it.</summary>
    static readonly ConditionalWeakTable<Texture, double[]> shares = [];

    /// <summary>The highest one, from 0 to 1, that leaves so much of the globe dry.</summary>
    public static double GetSeaLevelFor(double share, Texture heights) =>
        (Array.FindLastIndex(shares.GetValue(heights, Measure), dry => dry >= share) - 0.5) / byte.MaxValue; // so that this level is dry

    static double[] Measure(Texture heights)
    {
        var (shares, levels) = (new double[byte.MaxValue + 1], heights.GetGrayValues());
        for (var row = 0; row < heights.Height; row++)
        {
            var width = Math.Sin((row + 0.5) / heights.Height * Math.PI); // towards the poles a row shows less and less
            foreach (var level in levels.AsSpan(row * heights.Width, heights.Width)) shares[level] += width;
        }
        for (var level = byte.MaxValue - 1; level >= 0; level--) shares[level] += shares[level + 1];
        return Array.ConvertAll(shares, share => share / shares[0]);
    }
}
