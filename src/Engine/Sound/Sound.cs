namespace Verdanova.Engine;

/// <summary>Fills a buffer with the next samples, left and right in turn, from silence (0) to full level (-1 and 1).</summary>
public delegate void Samples(Span<float> stereo);

/// <summary>
/// A sound that is made while it plays. <paramref name="begin"/> is called for every playing, on the main thread, and may
/// allocate what that needs; what it returns is called on the sound device's thread and must neither allocate nor wait.
/// </summary>
/// <param name="length">In seconds.</param>
public sealed class Sound(float length, Func<Samples> begin)
{
    public const float Endless = float.PositiveInfinity;

    public float Length => length;

    internal Samples Begin() => begin();
}
