namespace Verdanova.Engine.Tests;

/// <summary>
/// A tap and a piece of music, made from the parts of the synthesizer in the same way as the sounds of the game.
/// </summary>
static class SampleSounds
{
    /// <summary>A sound like a drop on glass.</summary>
    public static readonly Sound Tap = new(0.25f, static () =>
    {
        var body = new Phase();
        var ring = new Phase();
        var loudness = new Envelope(0.002f, 0.12f);
        var shimmer = new Envelope(0.001f, 0.04f);
        var age = 0;
        return stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                var isStruck = age++ < 0.002f * Mixer.SampleRate;
                var fall = shimmer.MoveToward(isStruck ? 1 : 0);
                var sound = Synth.Sine(body.Advance(760 + 240 * fall)) * loudness.MoveToward(isStruck ? 1 : 0)
                    + 0.25f * Synth.Sine(ring.Advance(2280)) * fall;
                stereo[i] = stereo[i + 1] = 0.22f * sound;
            }
        };
    });

    /// <summary>Music with slow chords over a deep tone, a few bells, and the echo of a very large room.</summary>
    public static readonly Sound Music = new(Sound.Endless, static () => new MusicGenerator(seed: 5).Fill);

    sealed class MusicGenerator(int seed)
    {
        const float ChordTime = 14;

        // In semitones from A4. Each chord shares notes with the next one.
        static readonly float[][] chords = [[-12, -5, 0, 4, 7], [-15, -8, 0, 4, 9], [-10, -3, 2, 4, 9], [-17, -5, -1, 2, 7]];
        static readonly float[] scale = [-5, -3, 0, 2, 4, 7, 9, 12];

        readonly SeededRandom random = new(seed);
        readonly Reverb reverb = new(9, 0.35f);
        readonly Note[] notes = [.. Enumerable.Range(0, 10).Select(i => new Note(i))];
        readonly Bell[] bells = [new(), new(), new()];
        Filter leftFilter = new(900), rightFilter = new(900), windFilter = new(900, 0.7f);
        Phase bassPhase, swellPhase, gustPhase = new(0.75f);
        Envelope bassPitch = new(3, 3) { Level = Synth.Pitch(-24) }, fadeIn = new(6, 1);
        long age;
        long nextBell = 9 * Mixer.SampleRate;
        int chord = -1, bell;
        float root;

        public void Fill(Span<float> stereo)
        {
            for (var i = 0; i < stereo.Length; i += 2, age++)
            {
                if (age % (long)(ChordTime * Mixer.SampleRate) == 0)
                    NextChord();
                if (age == nextBell)
                    StrikeBell();

                var left = 0f;
                var right = 0f;
                foreach (var note in notes)
                {
                    var sound = note.Next();
                    left += sound * (1 - note.Pan);
                    right += sound * note.Pan;
                }
                var swell = 0.8f + 0.2f * Synth.Sine(swellPhase.Advance(0.07f));
                left = leftFilter.LowPass(left) * swell;
                right = rightFilter.LowPass(right) * swell;

                foreach (var struck in bells)
                {
                    var sound = struck.Next();
                    left += sound * (1 - struck.Pan);
                    right += sound * struck.Pan;
                }
                var gust = 1 + Synth.Sine(gustPhase.Advance(0.031f));
                var air = windFilter.BandPass(random.Float(-1, 1)) * gust * gust * 0.003f;
                var echo = reverb.Process(left + air, right - air);
                var bass = 0.05f * Synth.Sine(bassPhase.Advance(bassPitch.MoveToward(root))) * swell;
                var level = fadeIn.MoveToward(1);
                stereo[i] = (0.5f * left + 0.25f * echo.Left + bass) * level;
                stereo[i + 1] = (0.5f * right + 0.25f * echo.Right + bass) * level;
            }
        }

        void NextChord()
        {
            chord = (chord + 1) % chords.Length;
            root = Synth.Pitch(chords[chord][0] - 12);
            // Half of the notes play the new chord, while the other half let the old one fade.
            for (var i = 0; i < notes.Length; i++)
            {
                if (i / 5 == chord % 2)
                    notes[i].Begin(Synth.Pitch(chords[chord][i % 5]), random.Float(0.998f, 1.002f));
                else
                    notes[i].IsHeld = false;
            }
        }

        void StrikeBell()
        {
            bells[bell].Strike(Synth.Pitch(scale[random.Integer(0, scale.Length)]), random.Float(0.2f, 0.8f),
                random.Float(0.3f, 1));
            bell = (bell + 1) % bells.Length;
            nextBell = age + (long)(random.Float(2.5f, 9) * Mixer.SampleRate);
        }
    }

    sealed class Note(int number)
    {
        Phase one = new(number * 0.37f), two = new(number * 0.61f);
        Envelope loudness = new(7, 9);
        float pitch = 220, detune = 1;

        public readonly float Pan = 0.15f + 0.7f * (number * 3 % 5) / 4;
        public bool IsHeld;

        public void Begin(float newPitch, float newDetune) => (pitch, detune, IsHeld) = (newPitch, newDetune, true);

        public float Next()
        {
            var tones = Synth.Triangle(one.Advance(pitch)) + Synth.Triangle(two.Advance(pitch * detune));
            return tones * loudness.MoveToward(IsHeld ? 0.09f : 0);
        }
    }

    sealed class Bell
    {
        Phase tone, overtone;
        Envelope loudness = new(0.01f, 4), shimmer = new(0.005f, 1.2f);
        float pitch = 440, strength;
        int struck;

        public float Pan { get; private set; } = 0.5f;

        public void Strike(float newPitch, float pan, float newStrength)
        {
            pitch = newPitch;
            Pan = pan;
            strength = newStrength;
            struck = Mixer.SampleRate / 50;
        }

        public float Next()
        {
            var goal = struck-- > 0 ? strength : 0;
            var modulation = 0.3f * shimmer.MoveToward(goal) * Synth.Sine(overtone.Advance(pitch * 3.01f));
            return Synth.Sine(tone.Advance(pitch) + modulation) * loudness.MoveToward(goal) * 0.1f;
        }
    }
}
