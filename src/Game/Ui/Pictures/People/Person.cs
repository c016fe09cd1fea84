namespace Verdanova.Game;

/// <summary>
/// The look of a person. The point (0, 0) is between the eyes, with the chin about 27 units below it and the top of the head 29
/// above. Everything on the head is defined as seen from the front, and follows the head when it turns, nods, or leans.
/// </summary>
sealed record Person
{
    public required Color Skin { get; init; }
    public Color BrowColor { get; init; } = Paint.Ink;
    public Color Iris { get; init; } = Paint.Chestnut;
    public Color? Lips { get; init; }

    /// <summary>
    /// The pose of the head, in degrees: how far it turns to the viewer's right, nods down, and leans to the right.
    /// </summary>
    public float Turn { get; init; }
    public float Nod { get; init; }
    public float Lean { get; init; }

    // Half of the head's width at the temples, the cheekbones, the jaw, and the chin, and half of the neck's width.
    public float Temples { get; init; } = 17.5f;
    public float Cheeks { get; init; } = 17;
    public float Jaw { get; init; } = 14;
    public float Chin { get; init; } = 6.5f;
    public float Neck { get; init; } = 9.5f;

    /// <summary>The distance from the eyes to the chin.</summary>
    public float Length { get; init; } = 27;
    public float Ears { get; init; } = 1;

    /// <summary>0 for a smooth face, 1 for a mature one, and 2 for an old one.</summary>
    public float Age { get; init; }

    public Eyes Eyes { get; init; } = new(Open: 1);
    public Brow Brow { get; init; } = new(Height: 6.4f);
    public Nose Nose { get; init; } = new(Length: 10.5f);
    public Mouth Mouth { get; init; } = new(Width: 6.4f);
    public required Body Body { get; init; }

    // The shapes of the drawing, from back to front. Hats and anything else around the head count as hair.
    public PersonShape[] Behind { get; init; } = [];
    public PersonShape[] BackHair { get; init; } = [];
    public PersonShape[] Clothes { get; init; } = [];
    public PersonShape[] Face { get; init; } = [];
    public PersonShape[] FrontHair { get; init; } = [];
    public PersonShape[] Front { get; init; } = [];
}

/// <param name="Open">How far the eyes are open: 0 for closed, 1 for normal.</param>
/// <param name="Slant">How much higher the outer corners are than the inner ones.</param>
/// <param name="Fold">The distance between the lashes and the crease of the eyelid, or 0 for no crease.</param>
/// <param name="Squint">How far the cheeks push up the lower eyelids.</param>
readonly record struct Eyes(
    float Open = 1, float Size = 4.6f, float Apart = 8.3f, float Slant = 0.5f, float Fold = 1.4f, float Squint = 0,
    float LookX = 0, float LookY = 0);

/// <param name="Worry">How much higher the inner ends are. Negative for a frown.</param>
/// <param name="Raised">How much higher the left eyebrow is than the right one.</param>
readonly record struct Brow(float Height = 6.4f, float Thick = 1.3f, float Arch = 1.5f, float Worry = 0, float Raised = 0);

/// <param name="Bridge">How far the bridge of the nose sticks out.</param>
/// <param name="Tip">How far the tip of the nose hangs down.</param>
readonly record struct Nose(float Length = 10.5f, float Width = 4, float Bridge = 0, float Tip = 0);

/// <param name="Smile">How much higher the corners are than the middle.</param>
/// <param name="Smirk">How much higher the right corner is than the left one.</param>
/// <param name="Open">How far the mouth is open. In an open mouth, the upper teeth are visible.</param>
/// <param name="At">The distance from the eyes down to the mouth.</param>
readonly record struct Mouth(
    float Width = 6.4f, float Full = 1.8f, float Smile = 1, float Smirk = 0, float Open = 0, float At = 17.3f);

/// <param name="Width">Half of the width of the shoulders.</param>
/// <param name="Shoulders">The distance from the eyes down to the shoulders.</param>
/// <param name="Neckline">The edge of the clothes from the right side of the neck to the left, in SVG path syntax.</param>
readonly record struct Body(Color Color, float Width = 42, float Shoulders = 42, string Neckline = "C8 43 -8 43 -12 33");

/// <summary>A shape or a line in the drawing of a person.</summary>
/// <param name="Width">The width of a line, or 0 for a filled shape.</param>
/// <param name="Curl">The size of the curls along the edge, or 0 for a smooth edge.</param>
readonly record struct PersonShape(Color Color, string Outline, float Width, float Curl, bool IsFlat)
{
    /// <summary>Creates a shape with light and shade.</summary>
    public static PersonShape Form(Color color, string outline) => new(color, outline, 0, 0, false);

    public static PersonShape Flat(Color color, string outline) => new(color, outline, 0, 0, true);

    public static PersonShape Line(Color color, float width, string outline) => new(color, outline, width, 0, true);

    /// <summary>Creates a shape with a curly edge, for hair, wool, or fur.</summary>
    public static PersonShape Curls(Color color, float size, string outline, bool isFlat = false) =>
        new(color, outline, 0, size, isFlat);
}
