using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Random numbers that are the same on every machine and in every release for the same seed (xoshiro128**, by Blackman and
/// Vigna): planets are drawn from their names. Every draw takes exactly one step.
/// </summary>
public sealed class SeededRandom
{
    (uint A, uint B, uint C, uint D) state;

    public SeededRandom(int seed) => Seed(seed);

    /// <summary>The game's one source of chance. It belongs to the main thread; others make their own.</summary>
    public static SeededRandom Shared { get; } = new(Random.Shared.Next());

    /// <summary>Where the sequence is: put it back to go on from there.</summary>
    public (uint A, uint B, uint C, uint D) State
    {
        get => state;
        set => state = value != default ? value : throw new ArgumentException("The sequence has no such place.");
    }

    public void Seed(int seed)
    {
        // SplitMix64, so that neighbouring seeds have nothing in common.
        var counter = (ulong)(uint)seed;
        var (low, high) = (Next(), Next());
        state = ((uint)low, (uint)(low >> 32), (uint)high, (uint)(high >> 32));

        ulong Next()
        {
            var z = counter += 0x9E3779B97F4A7C15;
            z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return z ^ (z >> 31);
        }
    }

    /// <summary>At least <paramref name="from"/>, less than <paramref name="below"/>; <paramref name="from"/> if nothing is between.</summary>
    public int Integer(int from, int below)
    {
        var span = Math.Max((long)below - from, 1);
        return (int)(from + (long)((Step() * (ulong)span) >> 32));
    }

    /// <summary>Both ends can come.</summary>
    public float Float(float from, float to) => (float)(from + ((double)to - from) * Share());

    /// <summary>From 0 to 1; both can come.</summary>
    public float Unit() => (float)Share();

    double Share() => Step() / (double)uint.MaxValue;

    uint Step()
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
