using static Verdanova.World.RKConstants;

namespace Verdanova.Tests;

public class RandomNumberTests : GameTest
{
    public static TheoryData<string, Func<int>, int[], double[]> Draws => new()
    {
        { "RKRand(1)", () => RKRand(1), [0, 1], [1 / 2.0, 1 / 2.0] },
        { "RKRand(4)", () => RKRand(4), [0, 1, 2, 3, 4], [1 / 8.0, 1 / 4.0, 1 / 4.0, 1 / 4.0, 1 / 8.0] },
        { "RKRandBetween(-2, 1)", () => RKRandBetween(-2, 1), [-2, -1, 0, 1], [1 / 6.0, 1 / 3.0, 1 / 3.0, 1 / 6.0] },
        { "RKRandRadius(10, 1)", () => RKRandRadius(10, 1), [9, 10, 11], [1 / 4.0, 1 / 2.0, 1 / 4.0] },
        { "RKRandPercent(50)", () => RKRandPercent(50) ? 1 : 0, [0, 1], [49 / 99.0, 50 / 99.0] },
        { "RKRandPercent(98.5)", () => RKRandPercent(98.5) ? 1 : 0, [1], [1] },
        { "RKRandPercent(0)", () => RKRandPercent(0) ? 1 : 0, [0], [1] },
    };

    [Theory]
    [MemberData(nameof(Draws), DisableDiscoveryEnumeration = true)]
    public void The_first_and_last_values_are_drawn_half_as_often(string name, Func<int> draw, int[] values, double[] shares)
    {
        const int DrawCount = 100000;
        var counts = Enumerable.Range(0, DrawCount).Select(_ => draw()).CountBy(v => v).OrderBy(p => p.Key).ToList();
        Assert.Equal(values, counts.Select(p => p.Key));

        foreach (var (count, share) in counts.Zip(shares))
        {
            // The limit is about four standard deviations.
            Assert.True(Math.Abs(count.Value / (double)DrawCount - share) < 0.006, $"{name}: {count}");
        }
    }
}
