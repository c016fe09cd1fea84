namespace Verdanova.Game;

/// <summary>Turns a score into sound: its notes, their echoes, and the wind in the background.</summary>
sealed class ScorePlayer(Score score)
{
    const float Loudness = 1.2f, Opening = 2, Closing = 9;

    readonly float length = score.Length;
    readonly Note[] notes = score.Notes();
    readonly Voice[] voices = [.. Enumerable.Range(0, 40).Select(_ => new Voice())];
    readonly Reverb room = new(score.Room, 0.3f);
    readonly SeededRandom chance = new(1);
    // The wave of a tone that is modulated at its own frequency isn't centered on zero. These filters remove the offset.
    Filter dcBlockerLeft = new(25), dcBlockerRight = new(25);
    // These filters keep low tones out of the reverb, where they would drone.
    Filter reverbHighPassLeft = new(180), reverbHighPassRight = new(180);
    Filter wind = new(500, 0.75f);
    Phase gusts = new(0.75f);
    int next, age;

    public void Fill(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2, age++)
        {
            var time = age / (float)Mixer.SampleRate;
            while (next < notes.Length && notes[next].Begin <= time)
                Begin(notes[next++]);
            var left = 0f;
            var right = 0f;
            foreach (var voice in voices)
            {
                if (voice.IsSilent) continue;
                var sound = voice.Next(time);
                left += sound * (1 - voice.Pan);
                right += sound * voice.Pan;
            }
            left = dcBlockerLeft.HighPass(left);
            right = dcBlockerRight.HighPass(right);
            var gust = 1 + Synth.Sine(gusts.Next(0.043f));
            var air = wind.BandPass(chance.Float(-1, 1)) * gust * gust * 0.012f * score.Wind;
            var echo = room.Next(reverbHighPassLeft.HighPass(left) + air, reverbHighPassRight.HighPass(right) - air);
            var level = Loudness * Math.Clamp(Math.Min(time / Opening, (length - time) / Closing), 0, 1);
            stereo[i] = (left + 0.3f * echo.Left) * level;
            stereo[i + 1] = (right + 0.3f * echo.Right) * level;
        }
    }

    /// <summary>Starts a note. If no voice is free, the quietest one plays it.</summary>
    void Begin(Note note)
    {
        var free = voices[0];
        for (var i = 1; i < voices.Length && !free.IsSilent; i++)
        {
            if (voices[i].IsSilent || voices[i].Level < free.Level)
                free = voices[i];
        }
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
            // If the two tones kept the phases of the last note, they could cancel each other out, and the start would be silent.
            one = new();
            two = new(0.75f);
            modulator = new();
            IsSilent = false;
        }

        public float Next(float time)
        {
            var sound = note.Sound;
            var isHeld = time < (sound.IsStruck ? note.Begin + Struck : note.End);
            var level = loudness.Next(isHeld ? strength : 0);
            IsSilent = !isHeld && level < Inaudible;
            var shaking = sound.ModulationDepth * level / strength * Synth.Sine(modulator.Next(note.Pitch * sound.Ratio));
            return level * (Synth.Sine(one.Next(note.Pitch) + shaking)
                + Synth.Sine(two.Next(note.Pitch * (1 + sound.Detune)) + shaking));
        }
    }
}
