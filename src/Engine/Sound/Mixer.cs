namespace Verdanova.Engine;

/// <summary>Mixes all sounds that are playing. If there is a sound device, it requests the samples on its own thread.</summary>
public static class Mixer
{
    public const int SampleRate = 48000;
    const int BlockFrames = 512;

    // Only the main thread changes this array.
    static readonly Voice?[] voices = new Voice?[32];
    static readonly float[] scratch = new float[BlockFrames * 2];

    /// <summary>
    /// Fills the buffer with the next samples, alternating between left and right. Neither waits nor allocates memory.
    /// </summary>
    public static void Read(Span<float> stereo)
    {
        stereo.Clear();
        while (stereo.Length > 0)
        {
            var block = stereo[..Math.Min(stereo.Length, scratch.Length)];
            for (var i = 0; i < voices.Length; i++)
                Volatile.Read(ref voices[i])?.AddTo(block, scratch);
            foreach (ref var sample in block)
                sample = Limit(sample);
            stereo = stereo[block.Length..];
        }
    }

    internal static void Add(Voice voice)
    {
        var free = Array.FindIndex(voices, static v => v is null or { IsOver: true });
        // Without a sound device, sounds never end. If they have filled the array, the new sound replaces a stopped one.
        if (free < 0)
            free = Array.FindIndex(voices, static v => v!.IsStopped);
        if (free >= 0)
            Volatile.Write(ref voices[free], voice);
    }

    internal static void Reset() => Array.Clear(voices);

    /// <summary>
    /// Keeps a sample between -1 and 1. Quiet samples don't change. Loud ones are compressed, and approach the limit without
    /// reaching it.
    /// </summary>
    static float Limit(float sample)
    {
        const float Threshold = 0.7f;
        var excess = (Math.Abs(sample) - Threshold) / (1 - Threshold);
        if (excess <= 0) return sample;
        return MathF.CopySign(Threshold + (1 - Threshold) * excess / (1 + excess), sample);
    }
}
