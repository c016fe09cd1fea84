namespace Verdanova.Engine;

/// <summary>The settings that the lines and glyphs of a text depend on. <see cref="Label"/> explains each one.</summary>
readonly record struct TextFormat()
{
    public string Font { get; init; } = Fonts.BuiltIn;
    public bool Bold { get; init; }
    public bool IsMarkup { get; init; } = true;
    public float Size { get; init; } = 14;
    public bool BestFit { get; init; }
    public float BestFitMin { get; init; } = 10;
    public float BestFitMax { get; init; } = 40;
    public Alignment Alignment { get; init; }
    public float LetterSpacing { get; init; }
    public float LineSpacing { get; init; } = 1;
    public bool Wraps { get; init; } = true;
    public bool CutsOffOverflow { get; init; }
}
