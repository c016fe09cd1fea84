using static Verdanova.Game.Timbre;

namespace Verdanova.Game;

/// <summary>All music of the game. The pieces that are played in turn are named after valleys on Mars.</summary>
static class Scores
{
    public static readonly Score[] All =
    [
        // The first morning on a new world: calm and full of hope.
        new("Kasei", SecondsPerBeat: 1, BeatsPerChord: 8, Rounds: 2,
            "d3 a3 e4 f#4 | d3 b3 e4 g#4 | b2 a3 c#4 f#4 | g2 b3 d4 f#4 | " +
            "e3 b3 d4 g4 | a2 a3 b3 e4 | f#2 a3 c#4 e4 | g2 b3 d4 a4",
            ReverbTime: 7, WindVolume: 0.4f,
            new(Strings, 0.045f, "* - - - - - - -"),
            new(Bass, 0.1f, "1 - - - - - - -") { Octave = -1 },
            new(Bell, 0.05f, """
                . . f#5 - - e5 - -  . . g#5 - - b5 - -  a5 - - f#5 - - . .  . . . d5 - - - -
                . . g5 - f#5 - e5 -  . . b4 - - e5 - -  c#5 - - e5 - - a5 -  b5 - - - a5 - - -
                """) { FirstChord = 1, Pan = 0.6f },
            new(Bell, 0.02f, "a6 . . . . . e6 . . . . b6 .") { FirstChord = 2, Pan = 0.25f },
            new(Harp, 0.035f, ". 2 3 4 . 3 . 4") { Octave = 1, FirstChord = 8, Pan = 0.35f }),

        // Flowing water.
        new("Nirgal", SecondsPerBeat: 1, BeatsPerChord: 6, Rounds: 3,
            "e3 b3 d4 g4 b4 | c3 g3 b3 e4 g4 | g2 d3 b3 d4 a4 | d3 a3 d4 e4 a4 | " +
            "e3 g3 b3 d4 a4 | c3 g3 d4 e4 b4 | a2 e3 g3 c4 e4 | b2 f#3 a3 e4 f#4",
            ReverbTime: 5, WindVolume: 0.15f,
            new(Harp, 0.06f, "1 3 5 4 3 4 2 4 5 3 4 3") { StepsPerBeat = 2, Pan = 0.35f },
            new(Harp, 0.035f, "5 . 4 . . 3 . . 5 . . . 4 . .") { StepsPerBeat = 2, Octave = 1, FirstChord = 4, Pan = 0.75f },
            new(Strings, 0.03f, "* - - - - -") { FirstChord = 2 },
            new(Bass, 0.08f, "1 - - - - -") { Octave = -1, FirstChord = 1 },
            new(Flute, 0.04f, """
                b4 - - d5 - -  e5 - - - - .  d5 - - b4 - a4  a4 - - - - .
                g4 - - b4 - -  e5 - - d5 - -  c5 - - b4 - g4  f#4 - - - - .
                """) { FirstChord = 8, Pan = 0.5f }),

        // A night under two moons, with music from far away.
        new("Al-Qahira", SecondsPerBeat: 0.75f, BeatsPerChord: 8, Rounds: 3,
            "d3 a3 d4 | d3 a#3 d4 g4 | d3 a3 d4 f#4 | d3 g3 c4 d#4 | d3 a3 d4 | g2 g3 a#3 d4 | c3 g3 c4 d#4 | d3 a3 d4",
            ReverbTime: 6, WindVolume: 0.5f,
            new(Strings, 0.04f, "* - - - - - - -"),
            new(Bass, 0.09f, "d2 - - - - - - - - - - - - - - -"),
            new(Drum, 0.13f, "d2 . . d2 . . a1 .") { FirstChord = 4 },
            new(Wood, 0.018f, ". . d5 . . d5 . d5 . . a4 . d5 . . .") { StepsPerBeat = 2, FirstChord = 8, Pan = 0.75f },
            new(Flute, 0.05f, """
                . . . . a4 - a#4 a4  g4 - - - a4 a#4 g4 -  f#4 - - - g4 - f#4 -  d#4 - - - - - - .
                d5 - - - c5 a#4 a4 -  a#4 - - - a4 g4 - -  g4 - - - f4 - d#4 -  d4 - - - - - - .
                """) { FirstChord = 2, Pan = 0.4f }),

        // Cold, and far from home.
        new("Shalbatana", SecondsPerBeat: 1.5f, BeatsPerChord: 8, Rounds: 2,
            "f#2 c#3 g#3 a3 c#4 | d2 a2 f#3 g#3 c#4 | b2 f#3 g#3 d4 | c#3 g#3 b3 f#4 | a2 e3 g#3 b3 | d2 a2 c#4 e4",
            ReverbTime: 9, WindVolume: 1,
            new(Ice, 0.047f, "* - - - - - - -"),
            new(Bass, 0.13f, "1 - - - - - - -") { Octave = -1 },
            new(Ice, 0.019f, "c#6 - - - . . . . g#5 - - - - . . . . .") { FirstChord = 1, Pan = 0.8f },
            new(Bell, 0.058f, ". . . c#5 . . . . . . . . g#4 . . a4 . . . . . . .") { FirstChord = 1, Pan = 0.3f }),

        // The first plants, growing toward the light.
        new("Harmakhis", SecondsPerBeat: 0.6f, BeatsPerChord: 8, Rounds: 4,
            "f2 c3 a3 c4 f4 | d3 a3 c4 f4 | a#2 f3 a3 d4 | c3 g3 c4 f4 | " +
            "a2 f3 c4 f4 | a#2 f3 c4 d4 | g2 d3 a#3 f4 | c3 g3 a#3 e4",
            ReverbTime: 5, WindVolume: 0.1f,
            new(Strings, 0.045f, "* - - - - - - -"),
            new(Bass, 0.1f, "1 - - - - - 1 -") { Octave = -1, FirstChord = 4 },
            new(Wood, 0.035f, "2 3 4 3 2 3 4 3") { Octave = 1, FirstChord = 8, Pan = 0.3f },
            new(Harp, 0.03f, ". 4 . 3 . 4 . . . 4 . 2") { StepsPerBeat = 2, Octave = 1, FirstChord = 16, Pan = 0.7f },
            new(Bell, 0.04f, """
                c5 - - - f5 - g5 -  a5 - - - - - . .  f5 - - - a5 - g5 -  c6 - - - - - . .
                a5 - - - g5 - f5 -  f5 - - - d5 - - -  a#4 - - - d5 - f5 -  e5 - - - - - . .
                """) { FirstChord = 8, Pan = 0.55f }),

        // The following pieces are repeated in the scenes that show the end of a world.

        // A sea without land, and a bell under the waves.
        new("Flood", SecondsPerBeat: 0.8f, BeatsPerChord: 12, Rounds: 2,
            "d3 a3 d4 f4 | a#2 f3 d4 f4 | g2 d3 a#3 f4 | a2 e3 c4 e4 | " +
            "d3 a3 e4 f4 | c3 g3 d4 e4 | a#2 f3 a3 d4 | a2 e3 a3 c#4",
            ReverbTime: 9, WindVolume: 0.8f,
            new(Strings, 0.04f, "* - - - - - - - - - - -"),
            new(Bass, 0.1f, "1 - - - - - 1 - - - - -") { Octave = -1 },
            new(Harp, 0.035f, "2 3 4 3 2 . 2 3 4 3 . .") { Octave = 1, FirstChord = 2, Pan = 0.3f },
            new(Bell, 0.05f, ". . . . . . . . . d4 . . . . . . . . . . . . . .") { FirstChord = 1, Pan = 0.7f },
            new(Flute, 0.035f, """
                . . . a4 - - f4 - - e4 - -  d4 - - - - - - - - . . .  . . . a#4 - - a4 - - g4 - -  e4 - - - - - - - - . . .
                . . . a4 - - d5 - - c5 - -  e4 - - - - - g4 - - - - -  f4 - - - - - d4 - - - - -  c#4 - - - - - - - - . . .
                """) { FirstChord = 4, Pan = 0.55f }),

        // A snowstorm on an empty world.
        new("SnowStorm", SecondsPerBeat: 1.2f, BeatsPerChord: 8, Rounds: 2,
            "e3 b3 f#4 g4 | c3 g3 e4 b4 | a2 e3 b3 c4 | b2 f#3 a3 d4 | " +
            "e3 b3 d4 g4 | g2 d3 b3 f#4 | a2 e3 g3 c4 | b2 f#3 b3 d#4",
            ReverbTime: 9, WindVolume: 1,
            new(Ice, 0.045f, "* - - - - - - -"),
            new(Bass, 0.09f, "1 - - - - - - -") { Octave = -1 },
            new(Bell, 0.018f, "b6 . . f#6 . . . . . g6 . . . . . . . e6 . .") { StepsPerBeat = 2, FirstChord = 1, Pan = 0.8f },
            new(Ice, 0.02f, ". . . . b5 - - - - - . . . . . . a5 - - - g5 - - -") { FirstChord = 2, Pan = 0.25f },
            new(Bell, 0.04f, ". . e4 . . . . . . . . . . . b4 . . . g4 . . . . .") { FirstChord = 4, Pan = 0.4f }),

        // Lava, and ground that moves as if it were breathing.
        new("Lava", SecondsPerBeat: 0.8f, BeatsPerChord: 8, Rounds: 3,
            "c2 g2 c3 d#3 | c2 g#2 c3 d#3 | c2 g2 c#3 e3 | c2 f2 g#2 c3 | " +
            "a#1 f2 a#2 c#3 | g#1 d#2 g#2 c3 | g1 d2 g2 g#2 | g1 d2 g2 b2",
            ReverbTime: 7, WindVolume: 0.6f,
            new(Strings, 0.045f, "* - - - - - - -") { Octave = 1 },
            new(Bass, 0.105f, "1 - - - 1 - - -"),
            new(Drum, 0.12f, "c2 . . . . . c2 c2 c2 . . . g1 . . .") { FirstChord = 1 },
            new(Wood, 0.015f, ". . c4 . . . . c4 . . . g#3 . . . .") { StepsPerBeat = 2, FirstChord = 4, Pan = 0.75f },
            new(Strings, 0.022f, "g4 - - - g#4 - - - g4 - - - f#4 - - -") { FirstChord = 8, Pan = 0.35f }),
    ];
}
