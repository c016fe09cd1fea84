namespace Verdanova.Game;

/// <summary>Turns a score into sound: its notes, their echoes, and the wind in the background.</summary>
sealed class ScorePlayer(Score score)
{
    const int VoiceCount = 40;
    const float Loudness = 1.2f, EchoLoudness = 0.3f;

    /// <summary>In seconds.</summary>
    const float FadeInDuration = 2, FadeOutDuration = 9;

    readonly float length = score.Length;
    readonly Note[] notes = score.CreateNotes();
    readonly Voice[] voices = [.. Enumerable.Range(0, VoiceCount).Select(_ => new Voice())];
    readonly Reverb reverb = new(score.ReverbTime, brightness: 0.3f);
    readonly SeededRandom random = new(1);
    // The wave of a tone that is modulated at its own frequency isn't centered on zero. These filters remove the offset.
    Filter dcBlockerLeft = new(25), dcBlockerRight = new(25);
    // These filters keep low tones out of the reverb, where they would drone.
    Filter reverbHighPassLeft = new(180), reverbHighPassRight = new(180);
    Filter windFilter = new(500, resonance: 0.75f);
    Phase gusts = new(0.75f);

    /// <summary>The index of the next note to play.</summary>
    int nextNote;

    /// <summary>The number of samples that have been generated for each channel.</summary>
    int sampleCount;

    /// <summary>Generates the next samples, alternating between left and right.</summary>
    public void Fill(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2)
        {
            var time = sampleCount / (float)Mixer.SampleRate;
            while (nextNote < notes.Length && notes[nextNote].Begin <= time)
            {
                Begin(notes[nextNote]);
                nextNote++;
            }

            var (left, right) = MixVoices(time);
            left = dcBlockerLeft.HighPass(left);
            right = dcBlockerRight.HighPass(right);

            var wind = GenerateWind();
            var echo = reverb.Process(reverbHighPassLeft.HighPass(left) + wind, reverbHighPassRight.HighPass(right) - wind);

            var volume = Loudness * GetFade(time);
            stereo[i] = (left + EchoLoudness * echo.Left) * volume;
            stereo[i + 1] = (right + EchoLoudness * echo.Right) * volume;
            sampleCount++;
        }
    }

    (float Left, float Right) MixVoices(float time)
    {
        var left = 0f;
        var right = 0f;
        foreach (var voice in voices)
        {
            if (voice.IsSilent) continue;

            var sample = voice.GenerateSample(time);
            left += sample * (1 - voice.Pan);
            right += sample * voice.Pan;
        }
        return (left, right);
    }

    /// <summary>Generates a sample of the wind: noise that swells and fades.</summary>
    float GenerateWind()
    {
        var gust = 1 + Synth.Sine(gusts.Advance(0.043f));
        return windFilter.BandPass(random.Float(-1, 1)) * gust * gust * 0.012f * score.WindVolume;
    }

    /// <summary>Returns the volume of the piece, which is less than 1 at its beginning and end.</summary>
    float GetFade(float time)
    {
        var fadeIn = time / FadeInDuration;
        var fadeOut = (length - time) / FadeOutDuration;
        return Math.Clamp(Math.Min(fadeIn, fadeOut), 0, 1);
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
        /// <summary>The time for which a struck note is held, in seconds.</summary>
        const float StrikeDuration = 0.02f;

        /// <summary>The level below which a note has ended.</summary>
        const float Inaudible = 1e-5f;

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

        /// <param name="time">The time since the start of the piece, in seconds.</param>
        public float GenerateSample(float time)
        {
            var sound = note.Sound;
            var holdEnd = sound.IsStruck ? note.Begin + StrikeDuration : note.End;
            var isHeld = time < holdEnd;
            var level = loudness.MoveToward(isHeld ? strength : 0);
            IsSilent = !isHeld && level < Inaudible;

            // Frequency modulation: the louder the note, the more its tones are shifted back and forth, which makes them
            // brighter.
            var modulationDepth = sound.ModulationDepth * level / strength;
            var modulation = modulationDepth * Synth.Sine(modulator.Advance(note.Pitch * sound.Ratio));
            var firstTone = Synth.Sine(tone1.Advance(note.Pitch) + modulation);
            var secondTone = Synth.Sine(tone2.Advance(note.Pitch * (1 + sound.Detune)) + modulation);
            return level * (firstTone + secondTone);
        }
    }
}
