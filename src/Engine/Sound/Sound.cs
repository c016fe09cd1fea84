namespace Verdanova.Engine;

/// <summary>
/// Fills a buffer with the next samples, alternating between left and right. Samples range from -1 to 1, and 0 is silence.
/// </summary>
public delegate void SampleProvider(Span<float> stereo);

/// <summary>
/// A sound that is generated while it plays. <paramref name="begin"/> is called on the main thread for each playback, and may
/// allocate memory. The function that it returns is called on the thread of the sound device, and must neither allocate memory
/// nor wait.
/// </summary>
/// <param name="length">The duration in seconds, or <see cref="Endless"/>.</param>
public sealed class Sound(float length, Func<SampleProvider> begin)
{
    public const float Endless = float.PositiveInfinity;

    internal static readonly SampleProvider Silence = static stereo => stereo.Clear();

    public float Length => length;

    /// <summary>
    /// The duration of the fade, in seconds, when the sound starts, stops, pauses, or changes its volume. The default is so short
    /// that the change seems immediate, but long enough to prevent clicks.
    /// </summary>
    public float Fade { get; init; } = 0.005f;

    /// <summary>
    /// Begins a new playback. If this fails, the error is logged and the sound is silent, because a button has to work even if
    /// its sound doesn't.
    /// </summary>
    internal SampleProvider Begin()
    {
        try
        {
            return begin();
        }
        catch (Exception error)
        {
            Log.Error(error, "A sound could not be started");
            return Silence;
        }
    }
}
