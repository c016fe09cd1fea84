using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// A piece of music: a sequence of chords, over which each instrument repeats its line. Chords are separated by "|". The notes of
/// a chord are written from the lowest one up, as in "d3 a3 f#4". The piece ends with its first chord.
/// </summary>
/// <param name="Rounds">How many times the sequence of chords is played.</param>
/// <param name="ReverbTime">The time in which echoes die away, in seconds.</param>
/// <param name="WindVolume">The volume of the wind in the background, from 0 to 1.</param>
sealed record Score(string Name, float SecondsPerBeat, int BeatsPerChord, int Rounds, string Chords, float ReverbTime,
    float WindVolume, params Line[] Lines)
{
    /// <summary>The time that the last notes have to fade away, in seconds.</summary>
    const float EndingDuration = 6;

    static readonly string[] noteNames = ["c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"];

    /// <summary>In seconds.</summary>
    public float Length => ChordCount * BeatsPerChord * SecondsPerBeat + EndingDuration;

    int ChordCount => Chords.Split('|').Length * Rounds + 1;

    /// <summary>Returns all notes, in the order in which they start.</summary>
    public Note[] CreateNotes()
    {
        // Timing and loudness vary a little, as if the music were played by hand. The seed makes it sound the same every time.
        var random = new SeededRandom(Name.ConvertToSeed());
        var chords = Array.ConvertAll(Chords.Split('|'), ReadChord);
        return [.. Lines.SelectMany(line => GetNotes(line, chords, random)).OrderBy(static note => note.Begin)];
    }

    /// <summary>Returns the pitches of the notes in a chord, in hertz.</summary>
    static float[] ReadChord(string text) =>
        Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), GetPitch);

    IEnumerable<Note> GetNotes(Line line, float[][] chords, SeededRandom random)
    {
        var steps = line.Steps.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var stepsPerChord = BeatsPerChord * line.StepsPerBeat;
        var stepDuration = SecondsPerBeat / line.StepsPerBeat;
        var end = ChordCount * stepsPerChord;
        for (var i = line.FirstChord * stepsPerChord; i < end; i++)
        {
            var step = GetStep(i);
            if (step is Line.Hold or Line.Silence) continue;

            var duration = 1;
            while (i + duration < end && GetStep(i + duration) == Line.Hold)
                duration++;

            var beginTime = i * stepDuration + random.Float(0, 0.02f);
            var endTime = beginTime + duration * stepDuration;
            var chord = chords[i / stepsPerChord % chords.Length];
            var pitches = GetPitches(step, chord);
            for (var number = 0; number < pitches.Length; number++)
            {
                var pitch = pitches[number] * MathF.Pow(2, line.Octave);
                var loudness = line.Loudness * random.Float(0.75f, 1);
                var pan = line.Pan + GetPanOffset(number);
                yield return new(beginTime, endTime, pitch, loudness, pan, line.Sound);
            }
        }

        string GetStep(int index) => steps[index % steps.Length]; // the line is repeated
    }

    /// <summary>
    /// Spreads a chord to both sides. Returns 0 for its lowest note (number 0), 0.1 for the next one, and then -0.1, 0.2, -0.2,
    /// and so on.
    /// </summary>
    static float GetPanOffset(int number)
    {
        var distance = 0.1f * ((number + 1) / 2);
        var isOnRight = number % 2 == 1;
        return isOnRight ? distance : -distance;
    }

    /// <summary>Returns the pitches that an instrument plays in a step, in hertz.</summary>
    static float[] GetPitches(string step, float[] chord)
    {
        if (step == Line.WholeChord) return chord;
        if (int.TryParse(step, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return [chord[number - 1]];
        return [GetPitch(step)];
    }

    /// <summary>Returns the pitch of a note such as "f#4", in hertz.</summary>
    static float GetPitch(string note)
    {
        // The pitch is counted in semitones from a4.
        var octaves = note[^1] - '4';
        var semitones = Array.IndexOf(noteNames, note[..^1]) - Array.IndexOf(noteNames, "a");
        return Synth.Pitch(semitones + 12 * octaves);
    }
}

/// <summary>
/// The line of one instrument: a list of steps, which is repeated until the piece ends. A step is a note ("f#4"), the number of a
/// note in the current chord ("2"), the whole chord ("*"), "-" to hold the previous step, or "." for silence.
/// </summary>
sealed record Line(Timbre Sound, float Loudness, string Steps)
{
    public const string WholeChord = "*", Hold = "-", Silence = ".";

    public int StepsPerBeat { get; init; } = 1;

    public int Octave { get; init; }

    /// <summary>The number of chords that are played before the instrument joins in.</summary>
    public int FirstChord { get; init; }

    /// <summary>The position between the speakers, from 0 (left) to 1 (right).</summary>
    public float Pan { get; init; } = 0.5f;
}

/// <param name="Begin">In seconds from the start of the piece, like <paramref name="End"/>.</param>
readonly record struct Note(float Begin, float End, float Pitch, float Loudness, float Pan, Timbre Sound);
