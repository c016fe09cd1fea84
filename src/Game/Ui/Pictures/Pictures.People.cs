using SkiaSharp;

namespace Verdanova.Game;

// Portraits of the governors, in full and as a face in a hexagon, and of the leaders of the factions.
public static partial class Pictures
{
    static IEnumerable<Sprite> Governors() => Enumerable.Range(0, (int)QVGovernorType.Count).SelectMany(static number => new[]
    {
        new Sprite(120, 150, canvas =>
        {
            var (who, light) = Governor((QVGovernorType)number);
            PersonPainter.DrawWhole(canvas, who, light);
        })
        { Name = $"Governor_{number}" },
        new Sprite(78, 90, canvas =>
        {
            var (who, light) = Governor((QVGovernorType)number);
            PersonPainter.DrawFace(canvas, who, light);
        })
        { Name = $"Governor_{number}_Face" },
    });

    static (Person Who, Color Light) Governor(QVGovernorType type) => type switch
    {
        < QVGovernorType.Rare1 => (People.Common[(int)type], TierColor(QVGovernorTier.Common)),
        < QVGovernorType.Epic1 => (People.Rare[type - QVGovernorType.Rare1], TierColor(QVGovernorTier.Rare)),
        _ => (People.Epic[type - QVGovernorType.Epic1], TierColor(QVGovernorTier.Epic)),
    };

    static IEnumerable<Sprite> Leaders() => emblems.SelectMany(static (emblem, faction) => new[]
    {
        new Sprite(120, 120,
            canvas => PersonPainter.DrawWhole(canvas, People.Leaders[faction],
            emblem.Color)) { Name = $"FactionCharacter_{faction}_cropped" },
        new Sprite(120, 120,
            canvas => DrawSilhouette(canvas, People.Leaders[faction],
            emblem.Color)) { Name = $"FactionCharacter_{faction}_cropped_Silhouette" },
        new Sprite(120, 190,
            canvas => PersonPainter.DrawWhole(canvas, People.Leaders[faction],
            emblem.Color)) { Name = $"FactionCharacter_{faction}" },
    });

    /// <summary>
    /// Draws a person as a dark silhouette in front of a light, for somebody who doesn't want to be recognized.
    /// </summary>
    static void DrawSilhouette(SKCanvas canvas, Person who, Color light)
    {
        using var glow = SKShader.CreateRadialGradient(new(60, 74), 60, [(SKColor)(SKColorF)light, SKColors.Transparent],
            SKShaderTileMode.Clamp);
        using var lamp = new SKPaint { Shader = glow };
        canvas.DrawPaint(lamp);
        using var dark = SKColorFilter.CreateBlendMode(new SKColor(8, 12, 20), SKBlendMode.SrcIn);
        using var shade = new SKPaint { ColorFilter = dark };
        canvas.SaveLayer(shade);
        PersonPainter.DrawWhole(canvas, who, light);
        canvas.Restore();
    }
}
