namespace Verdanova.Engine;

/// <summary>The settings that affect the layout of text. They are documented in <see cref="Label"/>.</summary>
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
