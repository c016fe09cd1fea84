using SkiaSharp;

namespace Verdanova.Game;

// The features of the face. The parameter "side" is -1 for the left side of the picture and 1 for the right side, which is in the
// shade.
sealed partial class PersonPainter
{
    void Fill(Color color, FormattableString onFace) => Fill(ProjectOntoFace(ParsePath(onFace)), color);

    void Line(Color color, float width, FormattableString onFace) => Line(ProjectOntoFace(ParsePath(onFace)), width, color);

    void DrawEar(int side)
    {
        if (side * turnSin > 0.25f) return; // hidden behind the face

        var x = side * (person.Temples * turnCos - 0.6f) - 2.4f * turnSin;
        var size = side * person.Ears; // negative on the left, so that the ear is mirrored
        var ear = ParsePath($"""
            M{x} -3 C{x + size * 3} -6.5 {x + size * 5.4f} -4 {x + size * 4.4f} 1
            C{x + size * 3.8f} 5 {x + size * 3} 9.5 {x + size * 0.4f} 9 L{x - size * 3} 4 Z
            """);
        Fill(ear, side < 0 ? person.Skin : shade);
        var fold = ParsePath($"M{x + size} -2 C{x + size * 3.4f} -3.6 {x + size * 3.6f} -0.5 {x + size * 2} 3.5");
        Line(fold, 0.6f, side < 0 ? shade : darkShade);
    }

    void DrawEye(int side)
    {
        var open = person.Eyes.Open;
        var slant = person.Eyes.Slant;
        var fold = person.Eyes.Fold;
        var middle = side * person.Eyes.Apart;
        var inner = middle - side * person.Eyes.Size;
        var outer = middle + side * person.Eyes.Size;

        // The edges of the eyelids. Those of a closed eye are below its middle.
        var isOpen = open > 0;
        var top = isOpen ? -3.5f * open : 2.6f;
        var bottom = isOpen ? 1.7f * Math.Min(open, 1) - person.Eyes.Squint : 2;

        var socketColor = side < 0 ? Color.Lerp(person.Skin, shade, 0.45f) : shade;
        Fill(socketColor, $"""
            M{inner - side * 1.4f} 1.4 C{inner - side * 2.4f} -2 {inner - side * 1.6f} -4.8 {inner + side * 1.5f} -5.2
            C{middle} -5.6 {outer} -4.9 {outer + side * 1.4f} -1.6
            C{middle} {-3.5f * open - 0.6f} {inner + side} -2 {inner - side * 1.4f} 1.4 Z
            """);

        if (isOpen)
        {
            var eyeball = ProjectOntoFace(ParsePath($"""
                M{inner} 0.8 C{inner + side * 1.6f} {top} {middle + side * 1.8f} {top - slant * 0.6f} {outer} {-slant}
                C{middle + side * 2} {bottom + 0.3f} {middle - side * 1.5f} {bottom + 0.5f} {inner} 0.8 Z
                """));
            Fill(eyeball, side < 0 ? new(0.9f, 0.88f, 0.86f) : new(0.72f, 0.7f, 0.73f));
            canvas.Save();
            canvas.ClipPath(eyeball, antialias: true);

            var pupil = Project(middle + person.Eyes.LookX, person.Eyes.LookY - 0.7f, GetDepth(middle, 0));
            DrawDot(pupil, 0, 0, 2.5f, Color.Lerp(person.Iris, Paint.Night, 0.25f));
            DrawDot(pupil, 0.2f, 0.5f, 1.7f, person.Iris);
            DrawDot(pupil, 0, 0, 1.15f, Paint.Night);
            canvas.Restore();
            DrawDot(pupil, -0.9f, -0.9f, 0.55f, Color.White); // a reflection of the light
        }

        // The lashes get thicker toward the temple.
        Fill(Paint.Night, $"""
            M{inner - side * 0.4f} 1
            C{inner + side * 1.6f} {top - 0.6f} {middle + side * 2} {top - slant * 0.6f - 1} {outer + side} {-slant - 0.6f}
            C{middle + side * 1.8f} {top - slant * 0.6f + 0.35f} {inner + side * 1.8f} {top + 0.4f} {inner - side * 0.4f} 1 Z
            """);

        // There is a crease below the eye, and often another one above it.
        var creaseColor = Color.Lerp(shade, darkShade, 0.5f);
        Line(creaseColor, 0.35f, $"""
            M{middle - side * 2} {bottom + 0.5f}
            C{middle} {bottom + 0.8f} {middle + side * 2} {bottom + 0.5f} {outer} {0.4f - slant}
            """);
        if (fold > 0)
        {
            var lid = Math.Min(top, -2);
            Line(creaseColor, 0.45f, $"""
                M{inner + side * 0.6f} {lid * 0.55f - fold}
                C{inner + side * 2.5f} {lid - fold} {middle + side * 2} {lid - fold - slant * 0.5f}
                {outer + side * 0.8f} {-slant - fold * 1.1f}
                """);
        }

        DrawEyebrow(side, inner, middle, outer);
    }

    void DrawEyebrow(int side, float inner, float middle, float outer)
    {
        var thick = person.Brow.Thick;
        var arch = person.Brow.Arch;
        var worry = person.Brow.Worry;
        var y = -person.Brow.Height - (side < 0 ? person.Brow.Raised : 0);
        var eyebrow = ParsePath($"""
            M{inner - side * 1.3f} {y + 1.2f - worry + thick * 0.6f}
            C{middle - side} {y - arch + thick * 0.8f} {middle + side * 2} {y - arch + thick * 0.9f}
            {outer + side * 1.9f} {y + 1.6f + worry * 0.5f}
            C{middle + side * 2.5f} {y - arch - thick * 0.5f} {middle - side * 1.5f} {y - arch - thick * 0.3f}
            {inner - side * 1.5f} {y + 1 - worry - thick * 0.6f} Z
            """);
        Fill(ProjectOntoFace(eyebrow, lift: 1), Color.Lerp(person.BrowColor, Paint.Night, 0.15f));
    }

    void DrawNose()
    {
        var length = person.Nose.Length;
        var width = person.Nose.Width;
        var top = Project(0, -4, 18.5f);
        var middle = Project(0, length * 0.4f, 21.5f + person.Nose.Bridge);
        var tip = Project(0, length - 1.2f + person.Nose.Tip, 26);
        var under = Project(0, length + 1.2f, 21);
        var left = Project(-width, length, 18);
        var right = Project(width, length, 18);
        var cheek = Project(width + 1.5f, length - 3, 17.5f);
        var corner = Project(3, -1, 16.5f); // the inner corner of the eye

        var shadedSide = ParsePath($"""
            M{top.X + 0.6f} {top.Y} C{middle.X + 0.8f} {middle.Y - 3} {middle.X + 0.8f} {middle.Y} {tip.X + 1.2f} {tip.Y - 0.6f}
            C{tip.X + 1.4f} {tip.Y + 1} {under.X + 1} {under.Y + 0.8f} {under.X} {under.Y + 0.7f}
            C{right.X - 1} {right.Y + 2} {right.X + 1.2f} {right.Y + 1.4f} {right.X + 0.6f} {right.Y - 1.2f}
            C{cheek.X - 1} {cheek.Y - 2} {corner.X + 1} {corner.Y + 3} {corner.X} {corner.Y} Z
            """);
        Fill(shadedSide, shade);

        var lowerEdge = ParsePath($"""
            M{left.X} {left.Y - 2} C{left.X - 1} {left.Y + 0.8f} {left.X + 0.6f} {left.Y + 1.6f} {left.X + 1.6f} {left.Y + 0.9f}
            C{under.X - 1} {under.Y + 1.4f} {under.X + 1} {under.Y + 1.4f} {right.X - 1.6f} {right.Y + 1}
            """);
        Line(lowerEdge, 0.8f, darkShade);

        var bridge = ParsePath($"""
            M{top.X - 0.4f} {top.Y + 3}
            C{middle.X - 0.4f} {middle.Y - 1} {middle.X - 0.2f} {middle.Y + 1} {tip.X - 0.4f} {tip.Y - 1}
            """);
        Line(bridge, 0.8f, highlight);
    }

    void DrawMouth()
    {
        var width = person.Mouth.Width;
        var full = person.Mouth.Full;
        var y = person.Mouth.At;
        var lipColor = person.Lips ?? Color.Lerp(person.Skin, new(0.55f, 0.2f, 0.2f), 0.42f);

        // How far these points are below the middle of the mouth.
        var leftCorner = -person.Mouth.Smile;
        var rightCorner = -person.Mouth.Smile - person.Mouth.Smirk;
        var lowerLip = person.Mouth.Open * 1.3f;

        // The upper lip is darker than the lower one.
        Fill(Color.Lerp(lipColor, Paint.Night, 0.3f), $"""
            M{-width} {y + leftCorner} C{-width * 0.5f} {y - full * 0.6f} -1.6 {y - full * 1.1f} 0 {y - full * 0.7f}
            C1.6 {y - full * 1.1f} {width * 0.5f} {y - full * 0.6f} {width} {y + rightCorner}
            C{width * 0.4f} {y + 0.6f} {-width * 0.4f} {y + 0.6f} {-width} {y + leftCorner} Z
            """);
        Fill(lipColor, $"""
            M{-width * 0.85f} {y + leftCorner * 0.7f + 0.3f}
            C{-width * 0.4f} {y + 0.6f} {width * 0.4f} {y + 0.6f} {width * 0.85f} {y + rightCorner * 0.7f + 0.3f}
            C{width * 0.5f} {y + full * 1.5f + lowerLip} {-width * 0.5f} {y + full * 1.5f + lowerLip}
            {-width * 0.85f} {y + leftCorner * 0.7f + 0.3f} Z
            """);

        // An open mouth shows the upper teeth. Otherwise, there is only a dark line between the lips.
        var darkness = Color.Lerp(lipColor, Paint.Night, 0.8f);
        if (person.Mouth.Open > 0)
        {
            var opening = ProjectOntoFace(ParsePath($"""
                M{-width * 0.9f} {y + leftCorner}
                C{-width * 0.4f} {y + 0.4f} {width * 0.4f} {y + 0.4f} {width * 0.9f} {y + rightCorner}
                C{width * 0.5f} {y + 0.8f + lowerLip} {-width * 0.5f} {y + 0.8f + lowerLip} {-width * 0.9f} {y + leftCorner} Z
                """));
            Fill(opening, darkness);
            canvas.Save();
            canvas.ClipPath(opening, antialias: true);

            var teethBottom = y + 0.8f + person.Mouth.Open * 0.6f;
            Fill(new(0.92f, 0.9f, 0.87f), $"""
                M{-width} {y + leftCorner - 1} C{-width * 0.4f} {y - 1} {width * 0.4f} {y - 1} {width} {y + rightCorner - 1}
                L{width} {y + rightCorner + 0.6f}
                C{width * 0.4f} {teethBottom} {-width * 0.4f} {teethBottom} {-width} {y + leftCorner + 0.6f} Z
                """);
            canvas.Restore();
        }
        else
        {
            Line(darkness, 0.75f, $"""
                M{-width - 0.5f} {y + leftCorner * 1.15f} C{-width * 0.5f} {y + 0.8f} {width * 0.5f} {y + 0.8f}
                {width + 0.5f} {y + rightCorner * 1.15f}
                """);
        }

        // The lower lip casts a shadow on the chin.
        var shadowTop = y + full * 1.5f + lowerLip + 1.2f;
        Fill(shade, $"""
            M-3.4 {shadowTop} C-1.5 {shadowTop + 0.9f} 1.5 {shadowTop + 0.9f} 3.4 {shadowTop}
            C1.5 {shadowTop + 0.1f} -1.5 {shadowTop + 0.1f} -3.4 {shadowTop} Z
            """);
    }

    /// <summary>Draws the wrinkles, which depend on the person's age.</summary>
    void DrawWrinkles()
    {
        var age = person.Age;
        var wrinkle = Color.Lerp(person.Skin, shade, 0.85f);
        if (age <= 0) return;

        DrawWrinklesOnSide(-1);
        DrawWrinklesOnSide(1);
        if (age >= 1)
            Line(wrinkle, 0.45f, $"M-9 -13 C-4 -14.4 3 -14.2 8 -13 M-7.5 -16.5 C-3 -17.6 3 -17.4 7 -16.4");
        if (age >= 2)
            Line(wrinkle, 0.5f, $"M-13 8 C-12 11 -11.6 13 -12 15 M-6 -19.5 C-3 -20.3 2 -20.2 5 -19.4");

        void DrawWrinklesOnSide(int side)
        {
            var nose = side * person.Nose.Width;
            var mouth = side * person.Mouth.Width;
            var eye = side * person.Eyes.Apart;
            var nostril = person.Nose.Length;
            var corner = person.Mouth.At - person.Mouth.Smile;

            Line(Color.Lerp(shade, darkShade, 0.25f), 0.35f + age * 0.25f, $"""
                M{nose + side} {nostril - 0.5f}
                C{nose + side * 3} {nostril + 2} {mouth + side * 2.4f} {corner - 2} {mouth + side * 2.2f} {corner + 1}
                """);
            if (age < 0.7f) return;

            Line(Color.Lerp(shade, darkShade, 0.1f), 0.3f + age * 0.15f, $"""
                M{eye - side * 3.6f} 3
                C{eye - side} {4.6f + age * 0.5f} {eye + side * 2.5f} {4.4f + age * 0.4f} {eye + side * 4.2f} 2.6
                """);
            if (age < 1) return;

            Line(wrinkle, 0.45f, $"""
                M{eye + side * 6} -1.6 L{eye + side * 8} -3 M{eye + side * 6} 0.2 L{eye + side * 8.4f} 0
                M{eye + side * 5.8f} 1.8 L{eye + side * 8} 2.8
                """);
            if (age < 2) return;

            Line(wrinkle, 0.5f, $"""
                M{mouth + side * 2} {corner + 3}
                C{mouth + side * 2.6f} {corner + 5} {mouth + side * 2.2f} {corner + 6} {mouth + side} {corner + 7.5f}
                """);
        }
    }

    void DrawDot(SKPoint at, float x, float y, float radius, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = color };
        canvas.DrawCircle(at.X + x, at.Y + y, radius, paint);
    }
}
