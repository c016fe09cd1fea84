using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A texture that isn't set on a material, but painted by another shader from the values of the same material. It doesn't depend
/// on the light or the viewer. So it is painted in advance, and only painted again when the material changes.
/// </summary>
/// <param name="Name">The name of the texture in the shader that reads it.</param>
/// <param name="Shader">The name of the shader that paints the texture.</param>
/// <param name="Width">The maximum width in pixels. The texture is smaller while its surface is small on the screen.</param>
/// <param name="Detail">
/// The resolution relative to other textures. Thin lines need more than 1, because they would be broken otherwise.
/// </param>
/// <param name="IsKept">
/// Whether the texture is painted in advance. False for a texture that changes all the time. Such a texture is calculated for
/// every frame instead.
/// </param>
public readonly record struct BakedTexture(string Name, string Shader, int Width = 2048, int Height = 1024, float Detail = 1,
    bool IsKept = true);

/// <summary>
/// Paints a baked texture for a material. If there is no texture yet, a small version is painted immediately. The full version
/// follows over several frames, a few rows in each.
/// </summary>
sealed class TextureBaker(BakedTexture layer, Material material)
{
    /// <summary>
    /// The minimum number of texture pixels per pixel on the screen. With many more, the texture would flicker: see
    /// <see cref="Texture.ImageFor"/>.
    /// </summary>
    const float Enough = 0.7f;

    const int SketchWidth = 512, Sketch = 1, PixelsInAFrame = 1 << 17;

    readonly TextureSampler reader = new();
    GRRecordingContext? context;
    SKImage? shown;
    SKSurface? next;
    SKShader? brush;
    // The states of the material for which shown and next were painted, and the number of rows in next that are finished.
    int shownState, nextState, rows;

    /// <summary>
    /// Returns a shader that reads the texture. Null if the shader that paints the texture is missing or broken, or if the
    /// material has none of the textures that it needs.
    /// </summary>
    public SKShader? Read(float width, SKCanvas? canvas)
    {
        if (Shaders.ForRectangle(layer.Shader) is not { } program || material.HasNoTexturesFor(program)) return null;
        // Without a GPU, there isn't enough time to paint a large texture, so large surfaces get a small one. For small surfaces,
        // and at full quality, only the visible pixels are calculated.
        var here = canvas?.Context is { IsAbandoned: false } working ? working : null;
        if (!layer.IsKept || canvas == null || (here == null && (width < 2 * SketchWidth || Painter.IsFullQuality)))
            return material.Fill(program, width, null).Make(SKMatrix.Identity);
        if (here != context)
        {
            ReleaseResources(); // the textures belong to the old GPU context, which may be lost
            context = here;
        }

        var finest = here == null ? Math.Min(SketchWidth, layer.Width) : layer.Width;
        var size = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)(width * Enough * layer.Detail)), Math.Min(256, finest),
            finest);
        var state = HashCode.Combine(material.StateFor(program), size);
        if (shown == null)
            (size, state) = size > SketchWidth ? (SketchWidth, Sketch) : (size, state);
        if (brush == null && state != shownState)
            Begin(program, size, state);
        if (brush != null)
            Continue();
        if (brush != null || shownState == Sketch)
            Painter.HasFullDetail = false;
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
        var width = canvas.DeviceClipBounds.Width;
        var height = canvas.DeviceClipBounds.Height;
        var end = shown == null || Painter.IsFullQuality
            ? height
            : Math.Min(height, rows + PixelsInAFrame * (shownState == Sketch ? 4 : 1) / width);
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

    /// <summary>Releases the texture. The next call to <see cref="Read"/> paints it again.</summary>
    public void ReleaseResources()
    {
        reader.ReleaseResources();
        shown?.Dispose();
        next?.Dispose();
        brush?.Dispose();
        shown = null;
        next = null;
        brush = null;
        shownState = 0;
    }
}
