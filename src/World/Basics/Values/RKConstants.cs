using System.Collections;

namespace Verdanova.World;

/// <summary>
/// Random numbers, clamping, and rounding for the rules of the world, all in single precision. A random integer is a rounded
/// random fraction, so the minimum and the maximum are only half as likely as the numbers between them. Halves are rounded to the
/// nearest even number.
/// </summary>
public static partial class RKConstants
{
    /// <summary>Returns a random integer from 0 to <paramref name="max"/>, inclusive.</summary>
    public static int RKRand(double max) => RKRandBetween(0, max);

    public static int RKRandBetween(double min, double max) =>
        (int)Numbers.Round(SeededRandom.Shared.Float((float)min, (float)max));

    /// <summary>Returns a random integer that differs from <paramref name="num"/> by at most <paramref name="radius"/>.</summary>
    public static int RKRandRadius(double num, double radius) =>
        RKRandBetween((float)num - (float)radius, (float)num + (float)radius);

    /// <summary>
    /// Returns true with the given probability, in percent. From 99 on, the result is always true, because there are only 99
    /// possible random values.
    /// </summary>
    public static bool RKRandPercent(double chance) => SeededRandom.Shared.Integer(0, 99) < chance;

    /// <summary>Returns whether a number is within a range, including both ends.</summary>
    public static bool RKIsBetween(double min, double num, double max) => min <= num && num <= max;

    /// <summary>Clamps a number to a range.</summary>
    public static double RKMinMax(double min, double num, double max)
    {
        var value = (float)num;
        var lowest = (float)min;
        var highest = (float)max;
        if (value < lowest) return lowest;
        return value > highest ? highest : value;
    }

    /// <summary>Rounds a number to a multiple of <paramref name="factor"/>.</summary>
    public static float RKRoundByFactor(float num, float factor) => MathF.Round(num / factor) * factor;

    /// <summary>Returns a coroutine that waits for a number of seconds and then runs an action.</summary>
    public static IEnumerator ExecuteAfterDelay(float delay, Action? doSomething)
    {
        yield return Wait.Seconds(delay);
        doSomething?.Invoke();
    }
}
