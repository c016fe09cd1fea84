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
        // Turns similar seeds into completely different states.
        const ulong Step = 0x9E3779B97F4A7C15;
        var counter = (uint)seed + Step;
        var first = SplitMix64(counter);
        var second = SplitMix64(counter + Step);
        state = ((uint)first, (uint)(first >> 32), (uint)second, (uint)(second >> 32));
    }

    /// <summary>
    /// Scrambles the bits of a number with the algorithm SplitMix64 by Steele, Lea, and Flood. The constants are part of it.
    /// </summary>
    static ulong SplitMix64(ulong bits)
    {
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        return bits ^ (bits >> 31);
    }

    /// <summary>
    /// Returns a random integer that is at least <paramref name="from"/> and less than <paramref name="below"/>. If there is no
    /// such number, returns <paramref name="from"/>.
    /// </summary>
    public int Integer(int from, int below)
    {
        var count = (ulong)Math.Max((long)below - from, 1);
        var offset = (NextBits() * count) >> 32; // scales the range of 32 bits to the number of possible results
        return (int)(from + (long)offset);
    }

    /// <summary>Returns a random number between <paramref name="from"/> and <paramref name="to"/>, including both.</summary>
    public float Float(float from, float to) => (float)(from + ((double)to - from) * NextFraction());

    /// <summary>Returns a random number between 0 and 1, including both.</summary>
    public float Unit() => (float)NextFraction();

    double NextFraction() => NextBits() / (double)uint.MaxValue;

    /// <summary>Takes one step in the sequence. Returns 32 random bits.</summary>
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
