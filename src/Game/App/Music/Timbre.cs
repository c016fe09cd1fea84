namespace Verdanova.Game;

/// <summary>
/// The sound of an instrument. Two tones with slightly different pitches are modulated by a third one. The faster and deeper the
/// modulation, the brighter the sound.
/// </summary>
/// <param name="Attack">The time in which a note reaches its full loudness, in seconds.</param>
/// <param name="Release">The time in which a note fades away, in seconds.</param>
/// <param name="ModulationDepth">The depth of the modulation while the note is loudest.</param>
/// <param name="Ratio">The frequency of the modulation, as a multiple of the note's own frequency.</param>
/// <param name="Detune">The difference between the two tones, as a fraction of their pitch.</param>
/// <param name="IsStruck">Whether a note fades right after its start, however long it is held, as with a bell.</param>
sealed record Timbre(float Attack, float Release, float ModulationDepth, float Ratio, float Detune, bool IsStruck = false)
{
    public static readonly Timbre
        Strings = new(2.5f, 3.5f, 0.24f, 1, 0.004f),
        Ice = new(4, 6, 0.07f, 3, 0.0025f),
        Bass = new(1.2f, 2.5f, 0.18f, 1, 0.001f),
        Flute = new(0.18f, 0.5f, 0.06f, 2, 0.003f),
        Bell = new(0.004f, 5, 0.22f, 3.5f, 0.001f, IsStruck: true),
        Harp = new(0.004f, 1.8f, 0.25f, 1, 0.0015f, IsStruck: true),
        Wood = new(0.003f, 0.7f, 0.2f, 4, 0.001f, IsStruck: true),
        Drum = new(0.006f, 0.45f, 0.3f, 0.5f, 0.01f, IsStruck: true);
}
