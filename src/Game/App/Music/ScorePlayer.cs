namespace Verdanova.Game;

/// <summary>A score as it is played: the notes, the room around them and the wind outside.</summary>
sealed class ScorePlayer(Score score)
{
    const float Loudness = 1.2f, Opening = 2, Closing = 9;

    readonly float length = score.Length;
    readonly Note[] notes = score.Notes();
    readonly Voice[] voices = [.. Enumerable.Range(0, 40).Select(_ => new Voice())];
    readonly Reverb room = new(score.Room, 0.3f);
    readonly SeededRandom chance = new(1);
    // What shakes as fast as it sings leans to one side; this sets it upright.
    Filter dcBlockerLeft = new(25), dcBlockerRight = new(25);
    // Deep tones would fill the room and drone.
    Filter reverbHighPassLeft = new(180), reverbHighPassRight = new(180);
    Filter wind = new(500, 0.75f);
    Phase gusts = new(0.75f);
    int next, age;

    public void Fill(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2, age++)
        {
            var time = age / (float)Mixer.SampleRate;
            while (next < notes.Length && notes[next].Begin <= time) Begin(notes[next++]);
            var (left, right) = (0f, 0f);
            foreach (var voice in voices)
            {
                if (voice.IsSilent) continue;
                var sound = voice.Next(time);
                left += sound * (1 - voice.Pan);
                right += sound * voice.Pan;
            }
            (left, right) = (dcBlockerLeft.HighPass(left), dcBlockerRight.HighPass(right));
            var gust = 1 + Synth.Sine(gusts.Next(0.043f));
            var air = wind.BandPass(chance.Float(-1, 1)) * gust * gust * 0.012f * score.Wind;
            var echo = room.Next(reverbHighPassLeft.HighPass(left) + air, reverbHighPassRight.HighPass(right) - air);
            var level = Loudness * Math.Clamp(Math.Min(time / Opening, (length - time) / Closing), 0, 1);
            stereo[i] = (left + 0.3f * echo.Left) * level;
            stereo[i + 1] = (right + 0.3f * echo.Right) * level;
        }
    }

    /// <summary>When all voices sing, the quietest one makes room.</summary>
    void Begin(Note note)
    {
        var free = voices[0];
        for (var i = 1; i < voices.Length && !free.IsSilent; i++)
            if (voices[i].IsSilent || voices[i].Level < free.Level) free = voices[i];
        free.Begin(note);
    }

    internal sealed class Voice
    {
        const float Struck = 0.02f, Inaudible = 1e-5f;

        Note note;
        Phase one, two, modulator;
        Envelope loudness;
        float strength;

        public float Pan => note.Pan;
        public float Level => loudness.Level;
        public bool IsSilent { get; private set; } = true;

        public void Begin(Note newNote)
        {
            note = newNote;
            loudness = new(note.Sound.Attack, note.Sound.Release);
            strength = note.Loudness;
            // As the last note left them, the two tones might cancel each other out, and the beginning be missing.
            (one, two, modulator) = (new(), new(0.75f), new());
            IsSilent = false;
        }

        public float Next(float time)
        {
            var sound = note.Sound;
            var isHeld = time < (sound.IsStruck ? note.Begin + Struck : note.End);
            var level = loudness.Next(isHeld ? strength : 0);
            IsSilent = !isHeld && level < Inaudible;
            var shaking = sound.ModulationDepth * level / strength * Synth.Sine(modulator.Next(note.Pitch * sound.Ratio));
            return level * (Synth.Sine(one.Next(note.Pitch) + shaking) + Synth.Sine(two.Next(note.Pitch * (1 + sound.Detune)) + shaking));
        }
    }
}
