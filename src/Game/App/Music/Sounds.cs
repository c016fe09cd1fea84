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
        var tone = new Phase();
        var overtone = new Phase();
        var loudness = new Envelope(0.002f, 0.07f);
        var age = 0;
        return stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                var level = loudness.Next(age++ < 0.002f * Mixer.SampleRate ? 1 : 0);
                var sound = Synth.Sine(tone.Next(840 + 260 * level)) + 0.3f * level * Synth.Sine(overtone.Next(2520));
                stereo[i] = stereo[i + 1] = 0.2f * level * sound;
            }
        };
    }
}
