using SkiaSharp;

namespace Verdanova.Game;

// Portraits of the governors, in full and as a face in a hexagon, and of the leaders of the factions.
public static partial class Pictures
{
    static IEnumerable<Sprite> CreateGovernors()
    {
        for (QVGovernorType type = 0; type < QVGovernorType.Count; type++)
        {
            var governor = type;
            var name = $"Governor_{(int)type}";
            yield return new(120, 150, canvas => DrawGovernorPortrait(canvas, governor)) { Name = name };
            yield return new(78, 90, canvas => DrawGovernorFace(canvas, governor)) { Name = $"{name}_Face" };
        }
    }

    static void DrawGovernorPortrait(SKCanvas canvas, QVGovernorType type)
    {
        var (person, light) = GetGovernor(type);
        PersonPainter.DrawWhole(canvas, person, light);
    }

    static void DrawGovernorFace(SKCanvas canvas, QVGovernorType type)
    {
        var (person, light) = GetGovernor(type);
        PersonPainter.DrawFace(canvas, person, light);
    }

    static (Person Who, Color Light) GetGovernor(QVGovernorType type) => type switch
    {
        < QVGovernorType.Rare1 => (People.Common[(int)type], TierColor(QVGovernorTier.Common)),
        < QVGovernorType.Epic1 => (People.Rare[type - QVGovernorType.Rare1], TierColor(QVGovernorTier.Rare)),
        _ => (People.Epic[type - QVGovernorType.Epic1], TierColor(QVGovernorTier.Epic)),
    };

    static IEnumerable<Sprite> CreateLeaders()
    {
        for (var faction = 0; faction < emblems.Length; faction++)
        {
            var index = faction;
            var light = emblems[faction].Color;
            var name = $"FactionCharacter_{faction}";

            yield return new(120, 190, canvas => PersonPainter.DrawWhole(canvas, People.Leaders[index], light)) { Name = name };
            yield return new(120, 120, canvas => PersonPainter.DrawWhole(canvas, People.Leaders[index], light))
            {
                Name = $"{name}_cropped",
            };
            yield return new(120, 120, canvas => DrawSilhouette(canvas, People.Leaders[index], light))
            {
                Name = $"{name}_cropped_Silhouette",
            };
        }
    }

    /// <summary>
    /// Draws a person as a dark silhouette in front of a light, for somebody who doesn't want to be recognized.
    /// </summary>
    static void DrawSilhouette(SKCanvas canvas, Person person, Color light)
    {
        using var glow = SKShader.CreateRadialGradient(new(60, 74), 60, [(SKColor)(SKColorF)light, SKColors.Transparent],
            SKShaderTileMode.Clamp);
        using var lamp = new SKPaint { Shader = glow };
        canvas.DrawPaint(lamp);
        using var dark = SKColorFilter.CreateBlendMode(new SKColor(8, 12, 20), SKBlendMode.SrcIn);
        using var shade = new SKPaint { ColorFilter = dark };
        canvas.SaveLayer(shade);
        PersonPainter.DrawWhole(canvas, person, light);
        canvas.Restore();
    }
}
