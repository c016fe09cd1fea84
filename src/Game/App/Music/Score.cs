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
    public Note[] CreateNotes()
    {
        // Timing and loudness vary a little, as if the music were played by hand. The seed makes it sound the same every time.
        var random = new SeededRandom(Name.ConvertToSeed());
        var chords = Array.ConvertAll(Chords.Split('|'), ReadChord);
        return [.. Lines.SelectMany(line => GetNotes(line, chords, random)).OrderBy(static note => note.Begin)];
    }

    static float[] ReadChord(string text) =>
        Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), GetPitch);

    IEnumerable<Note> GetNotes(Line line, float[][] chords, SeededRandom random)
    {
        var signs = line.Signs.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var signsPerChord = BeatsPerChord * line.NotesPerBeat;
        var signDuration = SecondsPerBeat / line.NotesPerBeat;
        var end = Bars * signsPerChord;
        for (var i = line.From * signsPerChord; i < end; i++)
        {
            var sign = signs[i % signs.Length];
            if (sign is "-" or ".") continue;

            var length = 1;
            while (i + length < end && signs[(i + length) % signs.Length] == "-")
                length++;

            var begin = i * signDuration + random.Float(0, 0.02f);
            var chord = chords[i / line.NotesPerBeat / BeatsPerChord % chords.Length];
            var panOffset = 0f;
            foreach (var pitch in GetPitches(sign, chord))
            {
                var loudness = line.Loudness * random.Float(0.75f, 1);
                yield return new(begin, begin + length * signDuration, pitch * MathF.Pow(2, line.Octave), loudness,
                    line.Pan + panOffset, line.Sound);
                // Spreads a chord to both sides, with its lowest note in the middle.
                panOffset = panOffset <= 0 ? 0.1f - panOffset : -panOffset;
            }
        }
    }

    static float[] GetPitches(string sign, float[] chord)
    {
        if (sign == "*") return chord;
        if (int.TryParse(sign, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return [chord[number - 1]];
        return [GetPitch(sign)];
    }

    static float GetPitch(string note)
    {
        var octave = note[^1] - '4';
        var semitone = Array.IndexOf(noteNames, note[..^1]) - Array.IndexOf(noteNames, "a");
        return Synth.Pitch(semitone + 12 * octave);
    }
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
