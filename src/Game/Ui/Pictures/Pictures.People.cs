using SkiaSharp;

namespace Verdanova.Game;

// Those who speak for the factions: dark figures before the light of their emblem.
public static partial class Pictures
{
    const float Waist = 190;

    /// <param name="Back">What is seen behind the head: hair, a hood.</param>
    /// <param name="Head">Without it the face is behind glass.</param>
    /// <param name="Signs">Thin lines of light that tell who it is.</param>
    readonly record struct Person(string Back, string Head, string Body, string Front, string Signs);

    const string Face = "M60 24 C75 24 82 35 81 49 C80 64 71 77 60 77 C49 77 40 64 39 49 C38 35 45 24 60 24 Z";

    /// <summary>In the order of <see cref="QVFaction"/>.</summary>
    static readonly Person[] people =
    [
        // Long hair with a twig in it, and a wide collar.
        new("M60 14 C84 13 92 32 90 52 C89 70 96 84 91 99 C82 107 38 107 29 99 C24 84 31 70 30 52 C28 32 36 13 60 14 Z",
            Face,
            "M50 70 H70 L72 88 C88 92 104 98 109 118 L112 190 H8 L11 118 C16 98 32 92 48 88 Z",
            "M38 52 C37 33 44 21 60 20 C77 21 83 34 82 52 C78 42 70 35 58 32 C50 38 42 42 38 52 Z",
            "M38 96 C46 112 74 112 82 96 M79 27 C88 25 93 19 94 11 C85 11 79 17 79 27 Z M79 27 C80 21 86 16 90 14"),
        // Broad, bearded, with goggles on the forehead and a leather apron.
        new("M60 15 C80 15 85 32 83 50 H37 C35 32 40 15 60 15 Z",
            Face,
            "M44 66 H76 L78 86 C99 89 114 98 117 122 L119 190 H1 L3 122 C6 98 21 89 42 86 Z",
            "M38 44 C40 58 46 64 52 60 C55 57 65 57 68 60 C74 64 80 58 82 44 C85 70 77 93 60 96 C43 93 35 70 38 44 Z",
            "M37 33 H83 M49 33 m-8 0 a8 7 0 1 0 16 0 a8 7 0 1 0 -16 0 M71 33 m-8 0 a8 7 0 1 0 16 0 a8 7 0 1 0 -16 0 M34 88 L40 128 H80 L86 88"),
        // A spacesuit with the helmet on.
        new("M60 8 C86 8 98 26 98 48 C98 72 84 88 60 88 C36 88 22 72 22 48 C22 26 36 8 60 8 Z",
            "",
            "M34 80 H86 L90 90 C104 94 113 104 115 122 L117 190 H3 L5 122 C7 104 16 94 30 90 Z",
            "M60 24 C79 24 87 33 87 47 C87 62 78 72 60 72 C42 72 33 62 33 47 C33 33 41 24 60 24 Z",
            "M60 24 C79 24 87 33 87 47 C87 62 78 72 60 72 C42 72 33 62 33 47 C33 33 41 24 60 24 Z M30 90 C44 98 76 98 90 90 M42 42 C45 35 50 32 57 31 M44 122 H76 V140 H44 Z M50 131 H60"),
        // Hair combed to the side, a suit with a tie.
        new("M60 14 C80 12 87 28 84 48 L80 56 H40 L36 48 C33 30 40 16 60 14 Z",
            Face,
            "M51 68 H69 L71 86 C90 91 105 96 108 116 L111 190 H9 L12 116 C15 96 30 91 49 86 Z",
            "M37 46 C35 26 44 14 62 13 C79 12 88 24 83 46 C81 38 78 33 74 30 C62 34 48 32 42 30 C39 35 38 40 37 46 Z",
            "M50 86 L60 102 L70 86 M49 86 L42 104 L58 136 M71 86 L78 104 L62 136 M60 102 L56 109 L60 136 L64 109 Z"),
        // A hood, and a glass before the eyes.
        new("M60 6 C86 8 95 32 93 58 C92 78 88 92 82 100 H38 C32 92 28 78 27 58 C25 32 34 8 60 6 Z",
            "M60 22 C74 22 80 34 79 49 C78 64 70 78 60 78 C50 78 42 64 41 49 C40 34 46 22 60 22 Z",
            "M40 84 H80 C96 92 106 102 108 122 L112 190 H8 L12 122 C14 102 24 92 40 84 Z",
            "M40 44 L80 44 L78 56 C70 60 64 58 60 54 C56 58 50 60 42 56 Z",
            "M40 44 H80 L78 56 C70 60 64 58 60 54 C56 58 50 60 42 56 Z M60 16 C78 18 84 34 83 54 C82 74 76 88 60 106 C44 88 38 74 37 54 C36 34 42 18 60 16 Z"),
    ];

    static IEnumerable<Sprite> People() => people.SelectMany((person, faction) => new[]
    {
        new Sprite(120, 120, canvas => Portrait(canvas, person, emblems[faction].Color)) { Name = $"FactionCharacter_{faction}_cropped" },
        new Sprite(120, Waist, canvas => Portrait(canvas, person, emblems[faction].Color)) { Name = $"FactionCharacter_{faction}" },
    });

    static void Portrait(SKCanvas canvas, Person person, Color light)
    {
        canvas.Translate(0, 4);
        using (var halo = SKShader.CreateRadialGradient(
            new(60, 56), 60, [light.WithAlpha(0.55f).ToBytes(), light.WithAlpha(0.16f).ToBytes(), light.WithAlpha(0).ToBytes()], [0, 0.62f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = halo, IsDither = true })
            canvas.DrawCircle(60, 56, 60, paint);
        Lit(canvas, person.Back, 0.16f, light);
        Lit(canvas, person.Body, 0.2f, light);
        if (person.Head != "") Lit(canvas, person.Head, 0.5f, light);
        Lit(canvas, person.Front, 0.12f, light);
        canvas.Line(person.Signs, 1.1f, Color.Lerp(light, Color.White, 0.35f), glow: 2.5f);
    }

    /// <summary>A dark shape that the light touches from the upper left.</summary>
    static void Lit(SKCanvas canvas, string outline, float brightness, Color light)
    {
        var night = Color.FromBytes(8, 14, 24);
        canvas.Fill(outline, Color.Lerp(night, light, brightness), Color.Lerp(night, light, brightness * 0.3f));
        using var path = SKPath.ParseSvgPathData(outline);
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        canvas.Translate(1.2f, 1.2f);
        canvas.Line(outline, 2, light.WithAlpha(0.55f), glow: 3);
        canvas.Restore();
    }
}
