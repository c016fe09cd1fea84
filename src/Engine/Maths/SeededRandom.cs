using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Generates random numbers. The same seed produces the same numbers on every machine and in every release, because planets are
/// generated from their names. Every number that is drawn takes exactly one step in the sequence. The algorithm is xoshiro128**
/// by Blackman and Vigna.
/// </summary>
public sealed class SeededRandom
{
    (uint A, uint B, uint C, uint D) state;

    public SeededRandom(int seed) => Seed(seed);

    /// <summary>
    /// The random number generator of the game. Only the main thread may use it. Other threads have to create their own.
    /// </summary>
    public static SeededRandom Shared { get; } = new(Random.Shared.Next());

    /// <summary>
    /// The current position in the sequence. Set this property to an earlier value to continue from that position.
    /// </summary>
    public (uint A, uint B, uint C, uint D) State
    {
        get => state;
        set
        {
            if (value == default) throw new ArgumentException("The state can't be all zeros.");
            state = value;
        }
    }

    public void Seed(int seed)
    {
        // SplitMix64 turns similar seeds into completely different states.
        var counter = (ulong)(uint)seed;
        var low = Next();
        var high = Next();
        state = ((uint)low, (uint)(low >> 32), (uint)high, (uint)(high >> 32));

        ulong Next()
        {
            counter += 0x9E3779B97F4A7C15;
            var z = counter;
            z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return z ^ (z >> 31);
        }
    }

    /// <summary>
    /// Returns a random integer that is at least <paramref name="from"/> and less than <paramref name="below"/>. If there is no
    /// such number, returns <paramref name="from"/>.
    /// </summary>
    public int Integer(int from, int below)
    {
        var span = Math.Max((long)below - from, 1);
        return (int)(from + (long)((NextBits() * (ulong)span) >> 32));
    }

    /// <summary>Returns a random number between <paramref name="from"/> and <paramref name="to"/>, including both.</summary>
    public float Float(float from, float to) => (float)(from + ((double)to - from) * NextFraction());

    /// <summary>Returns a random number between 0 and 1, including both.</summary>
    public float Unit() => (float)NextFraction();

    double NextFraction() => NextBits() / (double)uint.MaxValue;

    uint NextBits()
    {
        var (a, b, c, d) = state;
        var result = BitOperations.RotateLeft(b * 5, 7) * 9;
        var shifted = b << 9;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= shifted;
        state = (a, b, c, BitOperations.RotateLeft(d, 11));
        return result;
    }
}
