using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// A piece of music: a sequence of chords, over which each instrument repeats its line. Chords are separated by "|". The notes of
/// a chord are written from the lowest one up, as in "d3 a3 f#4". The piece ends with its first chord.
/// </summary>
/// <param name="Rounds">How many times the sequence of chords is played.</param>
/// <param name="Room">The time in which echoes die away, in seconds.</param>
/// <param name="Wind">The volume of the wind in the background, from 0 to 1.</param>
sealed record Score(string Name, float SecondsPerBeat, int BeatsPerChord, int Rounds, string Chords, float Room, float Wind,
    params Line[] Lines)
{
    /// <summary>The time that the last notes have to fade away, in seconds.</summary>
    const float Ending = 6;

    static readonly string[] noteNames = ["c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"];

    public float Length => Bars * BeatsPerChord * SecondsPerBeat + Ending;

    int Bars => Chords.Split('|').Length * Rounds + 1;

    /// <summary>Returns all notes, in the order in which they start.</summary>
    public Note[] Notes()
    {
        // Timing and loudness vary a little, as if the music were played by hand. The seed makes it sound the same every time.
        var chance = new SeededRandom(Name.ConvertToSeed());
        float[][] chords = [.. Chords.Split('|')
            .Select(chord => chord.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Pitch).ToArray())];
        return [.. Lines.SelectMany(Played).OrderBy(note => note.Begin)];

        IEnumerable<Note> Played(Line line)
        {
            var signs = line.Signs.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            var beat = SecondsPerBeat / line.NotesPerBeat;
            var end = Bars * BeatsPerChord * line.NotesPerBeat;
            for (var i = line.From * BeatsPerChord * line.NotesPerBeat; i < end; i++)
            {
                var sign = signs[i % signs.Length];
                var length = 1;
                if (sign is "-" or ".") continue;
                while (i + length < end && signs[(i + length) % signs.Length] == "-")
                    length++;
                var begin = i * beat + chance.Float(0, 0.02f);
                var side = 0f;
                foreach (var pitch in Pitches(sign, chords[i / line.NotesPerBeat / BeatsPerChord % chords.Length]))
                {
                    yield return new(begin, begin + length * beat, pitch * MathF.Pow(2, line.Octave),
                        line.Loudness * chance.Float(0.75f, 1),
                        line.Pan + side, line.Sound);
                    side = side <= 0 ? 0.1f - side : -side; // spreads a chord to both sides, with its lowest note in the middle
                }
            }
        }
    }

    static float[] Pitches(string sign, float[] chord) =>
        sign == "*" ? chord : int.TryParse(sign, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        ? [chord[number - 1]]
        : [Pitch(sign)];

    static float Pitch(string note) => Synth.Pitch(Array.IndexOf(noteNames, note[..^1]) - 9 + 12 * (note[^1] - '4'));
}

/// <summary>
/// The line of one instrument: a list of signs, which is repeated until the piece ends. A sign is a note ("f#4"), the number of a
/// note in the current chord ("2"), the whole chord ("*"), "-" to hold the previous sign, or "." for silence.
/// </summary>
sealed record Line(Timbre Sound, float Loudness, string Signs)
{
    /// <summary>The number of signs for each beat.</summary>
    public int NotesPerBeat { get; init; } = 1;

    public int Octave { get; init; }

    /// <summary>The number of chords that are played before the instrument joins in.</summary>
    public int From { get; init; }

    /// <summary>The position between the speakers, from 0 (left) to 1 (right).</summary>
    public float Pan { get; init; } = 0.5f;
}

/// <param name="Begin">In seconds from the start of the piece, like <paramref name="End"/>.</param>
readonly record struct Note(float Begin, float End, float Pitch, float Loudness, float Pan, Timbre Sound);
