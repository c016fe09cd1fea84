using SkiaSharp;

namespace Verdanova.Game;

// The picture that is shown while the game starts.
public static partial class Pictures
{
    static IEnumerable<Sprite> CreateSplashes() => [new(400, 200, DrawEmblem) { Name = "Splash/Verdanova" }];

    /// <summary>Draws a world in a hexagon. One half of the world is dead, and the other is alive.</summary>
    static void DrawEmblem(SKCanvas canvas)
    {
        const string Hexagon = "M200 22 L267.5 61 V139 L200 178 L132.5 139 V61 Z";
        const string LinesBesideHexagon = "M20 100 H118 M282 100 H380";
        const string DeadHalf = "M198 54 A46 46 0 0 0 198 146 A17 46 0 0 0 198 54 Z";
        const string LivingHalf = "M202 54 A46 46 0 0 1 202 146 A17 46 0 0 0 202 54 Z";

        canvas.Line(Hexagon, 1.4f, lineColor, glow: 6);
        canvas.Line(LinesBesideHexagon, 0.7f, lineColor.WithAlpha(0.45f));
        canvas.Fill(DeadHalf, Color.FromBytes(232, 158, 104), Color.FromBytes(122, 66, 44));
        canvas.Fill(LivingHalf, Color.FromBytes(120, 208, 255), Color.FromBytes(46, 150, 96));
    }
}
