using System.Collections;

namespace Verdanova.World;

/// <summary>
/// Chance, clamps and rounding as the world's rules use them, all in single precision. A draw is a fraction rounded to a whole
/// number, halves to the even neighbour: its two ends come half as often as what lies between them.
/// </summary>
public static partial class RKConstants
{
    /// <summary>From 0 to <paramref name="max"/>.</summary>
    public static int RKRand(double max) => RKRandBetween(0, max);

    public static int RKRandBetween(double min, double max) => (int)Numbers.Round(SeededRandom.Shared.Float((float)min, (float)max));

    public static int RKRandRadius(double num, double radius) => RKRandBetween((float)num - (float)radius, (float)num + (float)radius);

    /// <summary>Sure from 99 on: there are 99 draws.</summary>
    public static bool RKRandPercent(double chance) => SeededRandom.Shared.Integer(0, 99) < chance;

    /// <summary>With both ends.</summary>
    public static bool RKIsBetween(double min, double num, double max) => min <= num && num <= max;

    public static double RKMinMax(double min, double num, double max) =>
        (float)num < (float)min ? (float)min
        : (float)num > (float)max ? (float)max
        : (float)num;

    public static float RKRoundByFactor(float num, float factor) => MathF.Round(num / factor) * factor;

    /// <summary>A routine that waits and then acts.</summary>
    public static IEnumerator ExecuteAfterDelay(float delay, Action? doSomething)
    {
        yield return Wait.Seconds(delay);
        doSomething?.Invoke();
    }
}
