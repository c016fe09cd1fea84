namespace Verdanova.Game;

/// <summary>Turns a score into sound: its notes, their echoes, and the wind in the background.</summary>
sealed class ScorePlayer(Score score)
{
    const float Loudness = 1.2f;

    /// <summary>In seconds.</summary>
    const float FadeInDuration = 2, FadeOutDuration = 9;

    readonly float length = score.Length;
    readonly Note[] notes = score.CreateNotes();
    readonly Voice[] voices = [.. Enumerable.Range(0, 40).Select(_ => new Voice())];
    readonly Reverb reverb = new(score.Room, 0.3f);
    readonly SeededRandom random = new(1);
    // The wave of a tone that is modulated at its own frequency isn't centered on zero. These filters remove the offset.
    Filter dcBlockerLeft = new(25), dcBlockerRight = new(25);
    // These filters keep low tones out of the reverb, where they would drone.
    Filter reverbHighPassLeft = new(180), reverbHighPassRight = new(180);
    Filter wind = new(500, 0.75f);
    Phase gusts = new(0.75f);
    int next, age;

    public void Fill(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2)
        {
            var time = age / (float)Mixer.SampleRate;
            while (next < notes.Length && notes[next].Begin <= time)
            {
                Begin(notes[next]);
                next++;
            }

            var left = 0f;
            var right = 0f;
            foreach (var voice in voices)
            {
                if (voice.IsSilent) continue;

                var sample = voice.Next(time);
                left += sample * (1 - voice.Pan);
                right += sample * voice.Pan;
            }
            left = dcBlockerLeft.HighPass(left);
            right = dcBlockerRight.HighPass(right);

            var gust = 1 + Synth.Sine(gusts.Next(0.043f));
            var air = wind.BandPass(random.Float(-1, 1)) * gust * gust * 0.012f * score.Wind;
            var echo = reverb.Next(reverbHighPassLeft.HighPass(left) + air, reverbHighPassRight.HighPass(right) - air);
            var volume = Loudness * Math.Clamp(Math.Min(time / FadeInDuration, (length - time) / FadeOutDuration), 0, 1);
            stereo[i] = (left + 0.3f * echo.Left) * volume;
            stereo[i + 1] = (right + 0.3f * echo.Right) * volume;
            age++;
        }
    }

    /// <summary>Starts a note. If no voice is free, the quietest one plays it.</summary>
    void Begin(Note note)
    {
        var voice = voices[0];
        for (var i = 1; i < voices.Length && !voice.IsSilent; i++)
        {
            if (voices[i].IsSilent || voices[i].Level < voice.Level)
                voice = voices[i];
        }
        voice.Begin(note);
    }

    internal sealed class Voice
    {
        const float StrikeDuration = 0.02f, Inaudible = 1e-5f;

        Note note;
        Phase tone1, tone2, modulator;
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
            tone1 = new();
            tone2 = new(0.75f);
            modulator = new();
            IsSilent = false;
        }

        public float Next(float time)
        {
            var sound = note.Sound;
            var isHeld = time < (sound.IsStruck ? note.Begin + StrikeDuration : note.End);
            var level = loudness.Next(isHeld ? strength : 0);
            IsSilent = !isHeld && level < Inaudible;

            var modulation = sound.ModulationDepth * level / strength * Synth.Sine(modulator.Next(note.Pitch * sound.Ratio));
            var firstTone = Synth.Sine(tone1.Next(note.Pitch) + modulation);
            var secondTone = Synth.Sine(tone2.Next(note.Pitch * (1 + sound.Detune)) + modulation);
            return level * (firstTone + secondTone);
        }
    }
}
