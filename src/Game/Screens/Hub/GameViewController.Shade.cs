using SkiaSharp;

namespace Verdanova.Game;

// The dark gradients at the edges of the screen, which keep text readable in front of any world.
public sealed partial class GameViewController
{
    /// <summary>The distance over which the gradients fade out at the top and bottom.</summary>
    const float ShadeFadeLength = 30;

    /// <summary>Adds a dark gradient at the left or right edge of the screen.</summary>
    /// <param name="start">The x position where the gradient starts.</param>
    /// <param name="edge">The x position of the screen edge, where the gradient is darkest: 0 or <see cref="Width"/>.</param>
    /// <param name="darkFrom">Where the gradient becomes almost fully dark, from 0 (at the start) to 1 (at the edge).</param>
    Image AddEdgeShade(float start, float edge, float darkFrom, float bottom)
    {
        var width = (int)MathF.Abs(edge - start);
        var height = (int)(bottom - CornerSize);
        var shade = UIKit.addImage(MathF.Min(start, edge), CornerSize, width, height, statusLayer);
        shade.KeepsAspect = false;
        shade.IsHitTestVisible = false;

        var isRightEdge = start < edge;
        shade.Sprite = new(Texture.Draw(width, height, canvas => DrawShade(canvas, width, height, isRightEdge, darkFrom)));
        return shade;
    }

    /// <summary>Draws a gradient that darkens toward an edge and fades out at the top and bottom.</summary>
    static void DrawShade(SKCanvas canvas, int width, int height, bool isRightEdge, float darkFrom)
    {
        var start = new SKPoint(isRightEdge ? 0 : width, 0);
        var end = new SKPoint(isRightEdge ? width : 0, 0);
        SKColor[] darkness = [default, SKColors.Black.WithAlpha(140), SKColors.Black.WithAlpha(170)];
        using var horizontal = SKShader.CreateLinearGradient(start, end, darkness, [0, darkFrom, 1], SKShaderTileMode.Clamp);

        var fadeLength = ShadeFadeLength / height;
        SKColor[] visibility = [default, SKColors.Black, SKColors.Black, default];
        using var vertical = SKShader.CreateLinearGradient(default, new(0, height), visibility,
            [0, fadeLength, 1 - fadeLength, 1], SKShaderTileMode.Clamp);

        using var shader = SKShader.CreateCompose(horizontal, vertical, SKBlendMode.DstIn);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }
}
