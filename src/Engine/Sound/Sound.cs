namespace Verdanova.Engine;

/// <summary>Fills a buffer with the next samples, left and right in turn, from silence (0) to full level (-1 and 1).</summary>
public delegate void SampleProvider(Span<float> stereo);

/// <summary>
/// A sound that is made while it plays. <paramref name="begin"/> is called for every playing, on the main thread, and may
/// allocate what that needs; what it returns is called on the sound device's thread and must neither allocate nor wait.
/// </summary>
/// <param name="length">In seconds.</param>
public sealed class Sound(float length, Func<SampleProvider> begin)
{
    public const float Endless = float.PositiveInfinity;

    internal static readonly SampleProvider Silence = static stereo => stereo.Clear();

    public float Length => length;

    /// <summary>Seconds in which it comes and goes when it is stopped, paused or changed. The least seems immediate and doesn't click.</summary>
    public float Fade { get; init; } = 0.005f;

    /// <summary>A sound that fails is silent: the button that wanted it must work all the same.</summary>
    internal SampleProvider Begin()
    {
        try
        {
            return begin();
        }
        catch (Exception error)
        {
            Log.Error(error, "A sound could not begin");
            return Silence;
        }
    }
}
