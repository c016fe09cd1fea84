namespace Verdanova.Engine;

/// <summary>
/// The building blocks of sounds: the waves in this class, and types such as <see cref="Phase"/> and <see cref="Filter"/>. Each
/// call produces or changes one sample, without allocating memory. Every playback of a sound needs its own instances of these
/// types. Times are in seconds, and pitches in hertz.
/// </summary>
public static class Synth
{
    /// <summary>
    /// The value that fading signals approach instead of zero. It is far too small to be heard, but large enough to avoid
    /// denormal numbers, which make processors many times slower.
    /// </summary>
    internal const float DenormalGuard = 1e-15f;

    /// <summary>
    /// Returns the pitch of a note, given in semitones above the A at 440 Hz. Negative numbers are notes below it.
    /// </summary>
    public static float Pitch(float semitones) => 440 * MathF.Pow(2, semitones / 12);

    /// <summary>Returns the sine of an angle that is given in full turns. For example, <c>Sine(0.25f)</c> is 1.</summary>
    public static float Sine(float turns)
    {
        turns -= MathF.Round(turns);
        // Each half of the wave is a parabola, corrected to the shape of a sine. This is much faster than an exact sine, and the
        // error of -100 dB can't be heard.
        var arch = turns * (0.5f - Math.Abs(turns));
        var height = Math.Abs(arch);
        return arch * (12.569178f + height * (50.007394f + height * 78.15669f));
    }

    /// <summary>Returns a triangle wave, which sounds brighter than a sine wave but softer than a sawtooth wave.</summary>
    public static float Triangle(float turns) => 4 * Math.Abs(turns + 0.25f - MathF.Round(turns + 0.25f)) - 1;
}

/// <summary>
/// The position in a wave, which advances with each sample. For example, <c>Synth.Sine(phase.Advance(220))</c> produces a tone
/// of 220 Hz.
/// </summary>
public struct Phase(float start = 0)
{
    // A full turn corresponds to the full range of the integer, which wraps around by itself and never loses precision.
    const float Turn = 4294967296f;
    uint position = (uint)(long)(start * Turn);

    /// <summary>Advances by one sample of a tone. Returns the new position, from 0 to 1.</summary>
    public float Advance(float pitch)
    {
        position += (uint)(long)(pitch * (Turn / Mixer.SampleRate));
        return position / Turn;
    }
}

/// <summary>
/// A level that gradually approaches a goal, with different durations for rising and falling. It can be the volume of a note,
/// with a goal of 1 while the note is held and 0 afterward, or any other value that must not change suddenly.
/// </summary>
public struct Envelope(float rise, float fall)
{
    readonly float riseRate = GetRate(rise), fallRate = GetRate(fall);

    public float Level { get; set; }

    /// <summary>Moves the level closer to a target, as far as it gets within one sample. Returns the new level.</summary>
    public float MoveToward(float target)
    {
        var rate = target > Level ? riseRate : fallRate;
        Level += (target + Synth.DenormalGuard - Level) * rate;
        return Level;
    }

    /// <summary>
    /// Returns the part of the remaining distance that is covered with each sample, so that 95% of the distance is covered in the
    /// given time.
    /// </summary>
    static float GetRate(float seconds) => 1 - MathF.Exp(-3 / MathF.Max(seconds * Mixer.SampleRate, 1));
}

/// <summary>A filter that lets only a part of the frequency spectrum through.</summary>
public struct Filter
{
    // The states of the two integrators that the filter consists of.
    float first, second;
    float gain, damping, scale;

    /// <param name="pitch">The cutoff frequency, which separates what passes from what doesn't.</param>
    /// <param name="resonance">From 0 (no resonance) to almost 1 (the filter rings at the cutoff frequency).</param>
    public Filter(float pitch, float resonance = 0) => SetCutoff(pitch, resonance);

    public void SetCutoff(float pitch, float resonance = 0)
    {
        var turnsPerSample = Math.Clamp(pitch / Mixer.SampleRate, 0.0001f, 0.49f);
        gain = MathF.Tan(MathF.PI * turnsPerSample);
        damping = 2 - 2 * Math.Clamp(resonance, 0, 0.99f);
        scale = 1 / (1 + gain * (gain + damping));
    }

    public float LowPass(float sample) => Process(sample).Low;
    public float BandPass(float sample) => Process(sample).Band;
    public float HighPass(float sample)
    {
        var (low, band) = Process(sample);
        return sample - damping * band - low;
    }

    /// <summary>Filters a sample. Returns its frequencies below the cutoff frequency, and those around it.</summary>
    (float Low, float Band) Process(float sample)
    {
        // A state variable filter: two integrators in a feedback loop. The loop is solved for the current sample, so that it is
        // stable with all settings.
        var band = scale * (first + gain * (sample + Synth.DenormalGuard - second));
        var low = second + gain * band;
        first = 2 * band - first;
        second = 2 * low - second;
        return (low, band);
    }
}
