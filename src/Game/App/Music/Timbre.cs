namespace Verdanova.Game;

/// <summary>
/// The sound of an instrument: two tones next to each other, coloured by a third one that shakes them. The faster it shakes, and
/// the more, the brighter they are.
/// </summary>
/// <param name="Attack">Seconds until a note is there.</param>
/// <param name="Release">Seconds until it is gone again.</param>
/// <param name="ModulationDepth">How much it is shaken at its loudest.</param>
/// <param name="Ratio">How often, for each of its own turns.</param>
/// <param name="Detune">By which part of their pitch the two tones differ.</param>
/// <param name="IsStruck">It fades from the beginning, however long it is held.</param>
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
