namespace Verdanova.Engine;

/// <summary>All that sounds, added up. The sound device asks for it on a thread of its own.</summary>
public static class Mixer
{
    public const int SampleRate = 48000;

    /// <summary>Fills the buffer with the next samples, left and right in turn.</summary>
    public static void Read(Span<float> stereo) => stereo.Clear();
}
