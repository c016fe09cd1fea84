namespace Verdanova.Engine;

/// <summary>All that sounds, added up. The sound device asks for it on a thread of its own, if there is a device.</summary>
public static class Mixer
{
    public const int SampleRate = 48000;
    const int BlockFrames = 512;

    // Only the main thread writes here.
    static readonly Voice?[] voices = new Voice?[32];
    static readonly float[] scratch = new float[BlockFrames * 2];

    /// <summary>Fills the buffer with the next samples, left and right in turn. Neither waits nor allocates.</summary>
    public static void Read(Span<float> stereo)
    {
        stereo.Clear();
        for (var rest = stereo; rest.Length > 0; rest = rest[Math.Min(rest.Length, scratch.Length)..])
        {
            var block = rest[..Math.Min(rest.Length, scratch.Length)];
            for (var i = 0; i < voices.Length; i++) Volatile.Read(ref voices[i])?.AddTo(block, scratch);
            foreach (ref var sample in block) sample = Limit(sample);
        }
    }

    internal static void Add(Voice voice)
    {
        var free = Array.FindIndex(voices, static v => v is null or { IsOver: true });
        // Without a device nothing is ever over; then the place of a stopped one will do.
        if (free < 0) free = Array.FindIndex(voices, static v => v!.IsStopped);
        if (free >= 0) Volatile.Write(ref voices[free], voice);
    }

    internal static void Reset() => Array.Clear(voices);

    /// <summary>Quiet sounds pass as they are; loud ones come closer and closer to full level without reaching it.</summary>
    static float Limit(float sample)
    {
        const float Knee = 0.7f;
        var over = (Math.Abs(sample) - Knee) / (1 - Knee);
        return over <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * over / (1 + over), sample);
    }
}
