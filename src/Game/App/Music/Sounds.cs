namespace Verdanova.Game;

/// <summary>Registers the game's sounds and music as assets that can be loaded by name.</summary>
static class Sounds
{
    public static void AddAll()
    {
        Assets.Add("Audio/blip", () => new Sound(0.09f, CreateBlip));
        foreach (var score in Scores.All)
            Assets.Add($"Music/{score.Name}", () => new Sound(score.Length, () => new ScorePlayer(score).Fill) { Fade = 0.6f });
    }

    /// <summary>Creates the sound of buttons: a drop on glass, soft because players hear it so often.</summary>
    static SampleProvider CreateBlip()
    {
        const float StrikeDuration = 0.002f, FadeDuration = 0.07f; // in seconds
        var tone = new Phase();
        var overtone = new Phase();
        var loudness = new Envelope(StrikeDuration, FadeDuration);
        var sampleCount = 0;
        return stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                var isStruck = sampleCount < StrikeDuration * Mixer.SampleRate;
                sampleCount++;
                var level = loudness.MoveToward(isStruck ? 1 : 0);

                // The pitch falls while the tone fades.
                var sound = Synth.Sine(tone.Advance(840 + 260 * level));
                sound += 0.3f * level * Synth.Sine(overtone.Advance(2520));
                var sample = 0.2f * level * sound;
                stereo[i] = sample;
                stereo[i + 1] = sample;
            }
        };
    }
}
