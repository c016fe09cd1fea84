using System.Runtime.Intrinsics;

namespace Verdanova.Engine;

/// <summary>Delays samples by a fixed time.</summary>
public sealed class DelayLine(float seconds)
{
    readonly float[] line = new float[Math.Max((int)(seconds * Mixer.SampleRate), 1)];
    int index;

    /// <summary>The delayed sample, which is the oldest one in the line.</summary>
    public float Oldest => line[index];

    /// <summary>Replaces the oldest sample with a new one.</summary>
    public void Push(float sample)
    {
        line[index] = sample;
        index++;
        if (index == line.Length)
            index = 0;
    }
}

/// <summary>Simulates the echoes of a large room, with eight delay lines that feed into each other.</summary>
public sealed class Reverb
{
    // The delays in seconds. There are no simple ratios between them, so that the echoes don't coincide.
    static readonly float[] lengths = [0.0313f, 0.0367f, 0.0421f, 0.0487f, 0.0559f, 0.0631f, 0.0719f, 0.0817f];
    // The weights of the lines in each channel.
    static readonly Vector256<float> leftWeights = Vector256.Create(1f, 0, 1, 0, -1, 0, 1, 0);
    static readonly Vector256<float> rightWeights = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, 1);

    readonly DelayLine[] lines = [.. lengths.Select(length => new DelayLine(length))];

    /// <summary>The part of an echo that is left after it has passed through each line.</summary>
    readonly Vector256<float> decay;

    /// <summary>How fast the echoes follow the sound, from 0 to 1. Slow echoes lack high frequencies.</summary>
    readonly float responsiveness;

    /// <summary>The current echo at the end of each line.</summary>
    Vector256<float> echoes;

    /// <param name="time">The time in seconds until an echo has faded to a thousandth of its level.</param>
    /// <param name="brightness">How well the walls reflect high frequencies, from 0 (soft walls) to 1 (hard walls).</param>
    public Reverb(float time, float brightness = 0.5f)
    {
        decay = Vector256.Create([.. lengths.Select(length => MathF.Pow(0.001f, length / time))]);
        responsiveness = 0.05f + 0.95f * brightness;
    }

    /// <summary>Adds a sample and returns the current echoes, without the original sound.</summary>
    public (float Left, float Right) Process(float left, float right)
    {
        // A low-pass filter: the echoes only move a part of the way to the delayed samples.
        var delayed = Vector256.Create(lines[0].Oldest, lines[1].Oldest, lines[2].Oldest, lines[3].Oldest,
            lines[4].Oldest, lines[5].Oldest, lines[6].Oldest, lines[7].Oldest);
        var target = delayed * decay + Vector256.Create(Synth.DenormalGuard);
        echoes += (target - echoes) * responsiveness;

        // Each line receives the echoes of all lines. Subtracting a quarter of their sum from each keeps the total energy
        // constant.
        var feedback = echoes - Vector256.Create(Vector256.Sum(echoes) / 4);
        var input = Vector256.Create(left, right, left, right, left, right, left, right);
        var newSamples = feedback + input;
        for (var i = 0; i < lines.Length; i++)
            lines[i].Push(newSamples[i]);
        return (Vector256.Dot(echoes, leftWeights), Vector256.Dot(echoes, rightWeights));
    }
}
