using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// A piece of music. Chords follow one another, each written from its lowest note up ("d3 a3 f#4"), and in the end the first one
/// returns. The lines repeat above them.
/// </summary>
/// <param name="SecondsPerBeat">In seconds.</param>
/// <param name="BeatsPerChord">For each chord.</param>
/// <param name="Rounds">How often the chords are played.</param>
/// <param name="Room">Seconds until an echo has died away.</param>
/// <param name="Wind">How much of it is heard, from 0 to 1.</param>
sealed record Score(string Name, float SecondsPerBeat, int BeatsPerChord, int Rounds, string Chords, float Room, float Wind, params Line[] Lines)
{
    /// <summary>In seconds: time for the last notes to fade away.</summary>
    const float Ending = 6;

    static readonly string[] noteNames = ["c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"];

    public float Length => Bars * BeatsPerChord * SecondsPerBeat + Ending;

    int Bars => Chords.Split('|').Length * Rounds + 1;

    /// <summary>In the order in which they begin.</summary>
    public Note[] Notes()
    {
        // Nobody plays like a clock: but every time in the same way.
        var chance = new SeededRandom(Name.ConvertToSeed());
        float[][] chords = [.. Chords.Split('|').Select(chord => chord.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Pitch).ToArray())];
        return [.. Lines.SelectMany(Played).OrderBy(note => note.Begin)];

        IEnumerable<Note> Played(Line line)
        {
            var signs = line.Signs.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            var beat = SecondsPerBeat / line.NotesPerBeat;
            var end = Bars * BeatsPerChord * line.NotesPerBeat;
            for (var i = line.From * BeatsPerChord * line.NotesPerBeat; i < end; i++)
            {
                var (sign, length) = (signs[i % signs.Length], 1);
                if (sign is "-" or ".") continue;
                while (i + length < end && signs[(i + length) % signs.Length] == "-") length++;
                var begin = i * beat + chance.Float(0, 0.02f);
                var side = 0f;
                foreach (var pitch in Pitches(sign, chords[i / line.NotesPerBeat / BeatsPerChord % chords.Length]))
                {
                    yield return new(begin, begin + length * beat, pitch * MathF.Pow(2, line.Octave), line.Loudness * chance.Float(0.75f, 1),
                        line.Pan + side, line.Sound);
                    side = side <= 0 ? 0.1f - side : -side; // a chord fills the room, with its lowest note in the middle
                }
            }
        }
    }

    static float[] Pitches(string sign, float[] chord) =>
        sign == "*" ? chord : int.TryParse(sign, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? [chord[number - 1]] : [Pitch(sign)];

    static float Pitch(string note) => Synth.Pitch(Array.IndexOf(noteNames, note[..^1]) - 9 + 12 * (note[^1] - '4'));
}

/// <summary>
/// What one instrument plays, a sign for every beat: a note ("f#4"), its number in the chord ("2") or all of them ("*"); "-"
/// holds it, "." is silence.
/// </summary>
sealed record Line(Timbre Sound, float Loudness, string Signs)
{
    /// <summary>Signs in a beat.</summary>
    public int NotesPerBeat { get; init; } = 1;

    public int Octave { get; init; }

    /// <summary>The chord with which it enters, counted from 0.</summary>
    public int From { get; init; }

    /// <summary>From 0 (left) to 1 (right).</summary>
    public float Pan { get; init; } = 0.5f;
}

/// <param name="Begin">In seconds, as its end.</param>
readonly record struct Note(float Begin, float End, float Pitch, float Loudness, float Pan, Timbre Sound);
