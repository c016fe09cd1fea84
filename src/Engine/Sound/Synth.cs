namespace Verdanova.Engine;

/// <summary>
/// What sounds are built of. Each part makes or changes one sample at a call, allocates nothing while it plays, and belongs to
/// one playing. Times are in seconds, pitches in hertz.
/// </summary>
public static class Synth
{
    /// <summary>
    /// Processors are many times slower with numbers next to the smallest one: what fades away stops here, far below hearing.
    /// </summary>
    internal const float DenormalGuard = 1e-15f;

    /// <summary>A pitch in semitones above or below the A of 440 Hz.</summary>
    public static float Pitch(float semitones) => 440 * MathF.Pow(2, semitones / 12);

    /// <summary>The sine of so many turns: Sine(0.25) is 1.</summary>
    public static float Sine(float turns)
    {
        turns -= MathF.Round(turns);
        // A parabola for either half, bent to the sine's shape: as good as exact to the ear (-100 dB), and much faster.
        var arch = turns * (0.5f - Math.Abs(turns));
        var height = Math.Abs(arch);
        return arch * (12.569178f + height * (50.007394f + height * 78.15669f));
    }

    /// <summary>Brighter than a sine, softer than a saw.</summary>
    public static float Triangle(float turns) => 4 * Math.Abs(turns + 0.25f - MathF.Round(turns + 0.25f)) - 1;
}

/// <summary>Turns at a pitch: <c>Synth.Sine(phase.Next(220))</c> is a tone.</summary>
public struct Phase(float start = 0)
{
    // A whole turn is the whole range of the integer, which wraps by itself and never loses places.
    const float Turn = 4294967296f;
    uint place = (uint)(long)(start * Turn);

    public float Next(float pitch)
    {
        place += (uint)(long)(pitch * (Turn / Mixer.SampleRate));
        return place / Turn;
    }
}

/// <summary>
/// Approaches what it is given, at one pace upwards and another downwards: the loudness of a note (towards 1 while it is held,
/// then towards 0) or any value that must not jump.
/// </summary>
public struct Envelope(float rise, float fall)
{
    readonly float up = Share(rise), down = Share(fall);

    public float Level { get; set; }

    public float Next(float goal) => Level += (goal + Synth.DenormalGuard - Level) * (goal > Level ? up : down);

    /// <summary>In the given time 95 % of the way is done.</summary>
    static float Share(float seconds) => 1 - MathF.Exp(-3 / MathF.Max(seconds * Mixer.SampleRate, 1));
}

/// <summary>Lets a part of the spectrum through.</summary>
public struct Filter
{
    float first, second;
    float slope, damping, scale;

    /// <param name="pitch">The border between what passes and what does not.</param>
    /// <param name="resonance">From 0 (none) to nearly 1 (it sings at the border).</param>
    public Filter(float pitch, float resonance = 0) => SetCutoff(pitch, resonance);

    public void SetCutoff(float pitch, float resonance = 0)
    {
        slope = MathF.Tan(MathF.PI * Math.Clamp(pitch / Mixer.SampleRate, 0.0001f, 0.49f));
        damping = 2 - 2 * Math.Clamp(resonance, 0, 0.99f);
        scale = 1 / (1 + slope * (slope + damping));
    }

    public float LowPass(float sample) => Next(sample).Low;
    public float BandPass(float sample) => Next(sample).Band;
    public float HighPass(float sample) => Next(sample) is var (low, band) ? sample - damping * band - low : 0;

    (float Low, float Band) Next(float sample)
    {
        // Two integrators in a loop, solved for the present sample, so that it is stable at every setting.
        var band = scale * (first + slope * (sample + Synth.DenormalGuard - second));
        var low = second + slope * band;
        first = 2 * band - first;
        second = 2 * low - second;
        return (low, band);
    }
}
