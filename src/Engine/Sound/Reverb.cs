using System.Runtime.Intrinsics;

namespace Verdanova.Engine;

/// <summary>A line of samples, of which each comes out again after a while.</summary>
public sealed class DelayLine(float seconds)
{
    readonly float[] line = new float[Math.Max((int)(seconds * Mixer.SampleRate), 1)];
    int place;

    /// <summary>What went in so long ago.</summary>
    public float Oldest => line[place];

    /// <summary>Puts a sample in the place of the oldest.</summary>
    public void Push(float sample)
    {
        line[place] = sample;
        if (++place == line.Length) place = 0;
    }
}

/// <summary>A large room: eight delay lines that feed each other.</summary>
public sealed class Reverb
{
    // In seconds, without a common measure, so that the echoes do not fall together.
    static readonly float[] lengths = [0.0313f, 0.0367f, 0.0421f, 0.0487f, 0.0559f, 0.0631f, 0.0719f, 0.0817f];
    static readonly Vector256<float> toLeft = Vector256.Create(1f, 0, 1, 0, -1, 0, 1, 0), toRight = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, 1);

    readonly DelayLine[] lines = [.. lengths.Select(length => new DelayLine(length))];
    readonly Vector256<float> kept;
    readonly float bright;
    Vector256<float> heard;

    /// <param name="time">Until an echo has died away (to a thousandth).</param>
    /// <param name="brightness">From 0 (dull walls) to 1 (hard ones).</param>
    public Reverb(float time, float brightness = 0.5f)
    {
        kept = Vector256.Create([.. lengths.Select(length => MathF.Pow(0.001f, length / time))]);
        bright = 0.05f + 0.95f * brightness;
    }

    /// <summary>The echoes alone.</summary>
    public (float Left, float Right) Next(float left, float right)
    {
        var oldest = Vector256.Create(lines[0].Oldest, lines[1].Oldest, lines[2].Oldest, lines[3].Oldest,
            lines[4].Oldest, lines[5].Oldest, lines[6].Oldest, lines[7].Oldest);
        heard += (oldest * kept + Vector256.Create(Synth.DenormalGuard) - heard) * bright;

        // Every line hears all others: a quarter of the sum, taken off each, keeps the energy as it is.
        var fed = heard - Vector256.Create(Vector256.Sum(heard) / 4) + Vector256.Create(left, right, left, right, left, right, left, right);
        for (var i = 0; i < lines.Length; i++) lines[i].Push(fed[i]);
        return (Vector256.Dot(heard, toLeft), Vector256.Dot(heard, toRight));
    }
}
