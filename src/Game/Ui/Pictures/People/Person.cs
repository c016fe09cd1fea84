namespace Verdanova.Game;

/// <summary>
/// Somebody with a face. (0, 0) lies between the eyes, the chin about 27 units below, the top of the skull 29 above. All that
/// belongs to the head is drawn as it is seen from the front: it turns, nods and leans with it.
/// </summary>
sealed record Person
{
    public required Color Skin { get; init; }
    public Color BrowColor { get; init; } = Paint.Ink;
    public Color Iris { get; init; } = Paint.Chestnut;
    public Color? Lips { get; init; }

    /// <summary>How the head is held, in degrees: to the viewer's right, downwards, and leaning to the right.</summary>
    public float Turn { get; init; }
    public float Nod { get; init; }
    public float Lean { get; init; }

    // Half the width of the head at the temples, the cheekbones, the jaw and the chin, and of the neck.
    public float Temples { get; init; } = 17.5f;
    public float Cheeks { get; init; } = 17;
    public float Jaw { get; init; } = 14;
    public float Chin { get; init; } = 6.5f;
    public float Neck { get; init; } = 9.5f;

    /// <summary>From the eyes to the chin.</summary>
    public float Length { get; init; } = 27;
    public float Ears { get; init; } = 1;

    /// <summary>0 for a smooth face, 1 for one that has lived, 2 for one that has lived long.</summary>
    public float Age { get; init; }

    public Eyes Eyes { get; init; } = new(Open: 1);
    public Brow Brow { get; init; } = new(Height: 6.4f);
    public Nose Nose { get; init; } = new(Length: 10.5f);
    public Mouth Mouth { get; init; } = new(Width: 6.4f);
    public required Body Body { get; init; }

    // From the back to the front. Hats and what stands around the head count as hair.
    public PersonShape[] Behind { get; init; } = [];
    public PersonShape[] BackHair { get; init; } = [];
    public PersonShape[] Clothes { get; init; } = [];
    public PersonShape[] Face { get; init; } = [];
    public PersonShape[] FrontHair { get; init; } = [];
    public PersonShape[] Front { get; init; } = [];
}

/// <param name="Open">How far; 0 for closed ones.</param>
/// <param name="Slant">How much higher the outer corners lie.</param>
/// <param name="Fold">How far above the lashes the lid folds; 0 if it doesn't.</param>
/// <param name="Squint">How much the cheeks push from below.</param>
readonly record struct Eyes(
    float Open = 1, float Size = 4.6f, float Apart = 8.3f, float Slant = 0.5f, float Fold = 1.4f, float Squint = 0,
    float LookX = 0, float LookY = 0);

/// <param name="Worry">How much higher the inner ends are; less than 0 for a frown.</param>
/// <param name="Raised">How much higher the left one is than the right one.</param>
readonly record struct Brow(float Height = 6.4f, float Thick = 1.3f, float Arch = 1.5f, float Worry = 0, float Raised = 0);

/// <param name="Bridge">How far it stands out there.</param>
/// <param name="Tip">How much it hangs down.</param>
readonly record struct Nose(float Length = 10.5f, float Width = 4, float Bridge = 0, float Tip = 0);

/// <param name="Smile">How much higher the corners are than the middle.</param>
/// <param name="Smirk">How much higher the right one is than the left one.</param>
/// <param name="Open">How far; the upper teeth are seen.</param>
/// <param name="At">How far below the eyes.</param>
readonly record struct Mouth(
    float Width = 6.4f, float Full = 1.8f, float Smile = 1, float Smirk = 0, float Open = 0, float At = 17.3f);

/// <param name="Width">Half that of the shoulders.</param>
/// <param name="Shoulders">How far they are below the eyes.</param>
/// <param name="Neckline">From the right side of the neck to the left one, as SVG writes it.</param>
readonly record struct Body(Color Color, float Width = 42, float Shoulders = 42, string Neckline = "C8 43 -8 43 -12 33");

/// <summary>A part of a drawing.</summary>
/// <param name="Width">Of a line; 0 for a shape.</param>
/// <param name="Curl">How large the curls are of which its edge consists.</param>
readonly record struct PersonShape(Color Color, string Outline, float Width, float Curl, bool IsFlat)
{
    /// <summary>A shape in the light.</summary>
    public static PersonShape Form(Color color, string outline) => new(color, outline, 0, 0, false);

    public static PersonShape Flat(Color color, string outline) => new(color, outline, 0, 0, true);

    public static PersonShape Line(Color color, float width, string outline) => new(color, outline, width, 0, true);

    /// <summary>Hair, wool, fur.</summary>
    public static PersonShape Curls(Color color, float size, string outline, bool isFlat = false) =>
        new(color, outline, 0, size, isFlat);
}
