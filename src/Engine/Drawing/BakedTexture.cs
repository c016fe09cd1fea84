using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A texture that a shader reads but no material sets: what another shader makes of the same material. It depends on the place
/// alone, not on light or viewer, so it is painted ahead and only painted again when the material changes.
/// </summary>
/// <param name="Name">The name of the texture in the shader that reads it.</param>
/// <param name="Width">The most pixels it takes; from afar it is painted with less.</param>
/// <param name="Detail">More than one for thin lines, which would be broken otherwise.</param>
/// <param name="IsKept">False for what changes all the time: it is worked out anew for every picture.</param>
public readonly record struct BakedTexture(string Name, string Shader, int Width = 2048, int Height = 1024, float Detail = 1, bool IsKept = true);

/// <summary>
/// Paints a layer of a material: a sketch at once when there is none yet, then a band in every frame until it is as it should be.
/// </summary>
sealed class TextureBaker(BakedTexture layer, Material material)
{
    /// <summary>Its pixels for one of the picture, as textures have it: with more of them it would flicker.</summary>
    const float Enough = 0.7f;

    const int SketchWidth = 512, Sketch = 1, PixelsInAFrame = 1 << 17;

    readonly TextureSampler reader = new();
    GRRecordingContext? context;
    SKImage? shown;
    SKSurface? next;
    SKShader? brush;
    // What the material was like when they were painted.
    int shownState, nextState, rows;

    /// <summary>None when there is nothing to make it of, or the layer's shader is broken.</summary>
    public SKShader? Read(float width, SKCanvas? canvas)
    {
        if (Shaders.ForRectangle(layer.Shader) is not { } program || material.HasNoTexturesFor(program)) return null;
        // Without a graphics processor a sketch has to do, or for small things nothing but the points that are seen.
        var here = canvas?.Context is { IsAbandoned: false } working ? working : null;
        if (!layer.IsKept || canvas == null || (here == null && (width < 2 * SketchWidth || Painter.IsFullQuality))) return material.Fill(program, width, null).Make(SKMatrix.Identity);
        if (here != context)
        {
            ReleaseResources(); // the graphics processor has lost all it had, or it is another one
            context = here;
        }

        var finest = here == null ? Math.Min(SketchWidth, layer.Width) : layer.Width;
        var size = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)(width * Enough * layer.Detail)), Math.Min(256, finest), finest);
        var state = HashCode.Combine(material.StateFor(program), size);
        if (shown == null) (size, state) = size > SketchWidth ? (SketchWidth, Sketch) : (size, state);
        if (brush == null && state != shownState) Begin(program, size, state);
        if (brush != null) Continue();
        if (brush != null || shownState == Sketch) Painter.HasFullDetail = false;
        return reader.Read(shown!, Vector2.Zero, Vector2.One);
    }

    void Begin(ShaderProgram program, int width, int state)
    {
        var height = Math.Max(1, width * layer.Height / layer.Width);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        next = context == null ? SKSurface.Create(info) : SKSurface.Create(context, true, info);
        brush = material.Fill(program, width, null).Make(SKMatrix.Identity);
        nextState = state;
        rows = 0;
    }

    void Continue()
    {
        var canvas = next!.Canvas;
        var (width, height) = (canvas.DeviceClipBounds.Width, canvas.DeviceClipBounds.Height);
        var end = shown == null || Painter.IsFullQuality ? height : Math.Min(height, rows + PixelsInAFrame * (shownState == Sketch ? 4 : 1) / width);
        using var paint = new SKPaint { Shader = brush, BlendMode = SKBlendMode.Src };
        canvas.SetMatrix(new SKMatrix(width, 0, 0, 0, -height, height, 0, 0, 1));
        canvas.DrawRect(0, 1 - end / (float)height, 1, (end - rows) / (float)height, paint);
        rows = end;
        if (rows < height) return;

        brush!.Dispose();
        brush = null;
        shown?.Dispose();
        shown = next.Snapshot();
        shownState = nextState;
        next.Dispose();
        next = null;
    }

    /// <summary>Gives back all that was painted. Whoever reads it again has it painted anew.</summary>
    public void ReleaseResources()
    {
        reader.ReleaseResources();
        shown?.Dispose();
        next?.Dispose();
        brush?.Dispose();
        (shown, next, brush, shownState) = (null, null, null, 0);
    }
}
