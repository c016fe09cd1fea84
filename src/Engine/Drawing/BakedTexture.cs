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
/// <param name="IsCached">
/// Whether the texture is painted in advance. False for a texture that changes all the time. Such a texture is calculated for
/// every frame instead.
/// </param>
public readonly record struct BakedTexture(string Name, string Shader, int Width = 2048, int Height = 1024, float Detail = 1,
    bool IsCached = true);

/// <summary>
/// Paints a baked texture for a material. If there is no texture yet, a small version is painted immediately. The full version
/// follows over several frames, a few rows in each.
/// </summary>
sealed class TextureBaker(BakedTexture layer, Material material)
{
    /// <summary>The width of the small version, in pixels.</summary>
    const int SketchWidth = 512;

    /// <summary>The state that marks the small version, which always has to be replaced.</summary>
    const int SketchState = 1;

    /// <summary>The number of pixels that are painted in each frame.</summary>
    const int PixelsPerFrame = 1 << 17;

    readonly TextureSampler sampler = new();
    GRRecordingContext? gpuContext;
    SKImage? finishedImage;
    SKSurface? unfinished;
    SKShader? bakingShader;
    // The states of the material for which the finished and the unfinished texture were painted.
    int finishedState, unfinishedState;
    int finishedRows;

    /// <summary>
    /// Returns a shader that reads the texture. Null if the shader that paints the texture is missing or broken, or if the
    /// material has none of the textures that it needs.
    /// </summary>
    public SKShader? GetShader(float width, SKCanvas? canvas)
    {
        if (Shaders.ForRectangle(layer.Shader) is not { } program || material.HasNoTexturesFor(program)) return null;

        // Without a GPU, there isn't enough time to paint a large texture, so large surfaces get a small one. For small surfaces,
        // and at full quality, only the visible pixels are calculated.
        var gpu = canvas?.Context is { IsAbandoned: false } context ? context : null;
        var isFasterUncached = gpu == null && (width < 2 * SketchWidth || Painter.IsFullQuality);
        if (!layer.IsCached || canvas == null || isFasterUncached)
            return material.ApplyTo(program, width, null).CreateShader(SKMatrix.Identity);
        if (gpu != gpuContext)
        {
            ReleaseResources(); // the textures belong to the old GPU context, which may be lost
            gpuContext = gpu;
        }

        var textureWidth = ChooseWidth(width);
        if (bakingShader == null)
            StartPaintingIfOutdated(program, textureWidth);
        if (bakingShader != null)
            PaintNextRows();
        if (bakingShader != null || finishedState == SketchState)
            Painter.HasFullDetail = false;
        return sampler.GetShader(finishedImage!, Vector2.Zero, Vector2.One);
    }

    /// <summary>Returns the width of the texture for a surface that is a number of pixels wide on the screen.</summary>
    int ChooseWidth(float surfaceWidth)
    {
        var maximum = gpuContext == null ? Math.Min(SketchWidth, layer.Width) : layer.Width;
        var minimum = Math.Min(256, maximum);
        var wanted = (int)BitOperations.RoundUpToPowerOf2((uint)(surfaceWidth * Texture.MinPixelRatio * layer.Detail));
        return Math.Clamp(wanted, minimum, maximum);
    }

    void StartPaintingIfOutdated(ShaderProgram program, int width)
    {
        var needsSketch = finishedImage == null && width > SketchWidth;
        if (needsSketch)
        {
            StartPainting(program, SketchWidth, SketchState);
            return;
        }

        var state = HashCode.Combine(material.GetState(program), width);
        if (state != finishedState)
            StartPainting(program, width, state);
    }

    void StartPainting(ShaderProgram program, int width, int state)
    {
        var height = Math.Max(1, width * layer.Height / layer.Width);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        unfinished = gpuContext == null ? SKSurface.Create(info) : SKSurface.Create(gpuContext, true, info);
        bakingShader = material.ApplyTo(program, width, null).CreateShader(SKMatrix.Identity);
        unfinishedState = state;
        finishedRows = 0;
    }

    void PaintNextRows()
    {
        var canvas = unfinished!.Canvas;
        var width = canvas.DeviceClipBounds.Width;
        var height = canvas.DeviceClipBounds.Height;

        var end = height;
        var canTakeSeveralFrames = finishedImage != null && !Painter.IsFullQuality;
        if (canTakeSeveralFrames)
        {
            // The sketch is replaced faster than a finished texture, because it is blurred.
            var pixels = finishedState == SketchState ? PixelsPerFrame * 4 : PixelsPerFrame;
            end = Math.Min(height, finishedRows + pixels / width);
        }

        // The shader uses coordinates from 0 to 1, with y pointing up.
        var fromTextureCoordinates = new SKMatrix(width, 0, 0, 0, -height, height, 0, 0, 1);
        var bottom = 1 - end / (float)height;
        var paintedHeight = (end - finishedRows) / (float)height;
        using var paint = new SKPaint { Shader = bakingShader, BlendMode = SKBlendMode.Src };
        canvas.SetMatrix(fromTextureCoordinates);
        canvas.DrawRect(0, bottom, 1, paintedHeight, paint);
        finishedRows = end;
        if (finishedRows == height)
            FinishPainting();
    }

    void FinishPainting()
    {
        bakingShader!.Dispose();
        bakingShader = null;
        finishedImage?.Dispose();
        finishedImage = unfinished!.Snapshot();
        finishedState = unfinishedState;
        unfinished.Dispose();
        unfinished = null;
    }

    /// <summary>Releases the texture. The next call to <see cref="GetShader"/> paints it again.</summary>
    public void ReleaseResources()
    {
        sampler.ReleaseResources();
        finishedImage?.Dispose();
        unfinished?.Dispose();
        bakingShader?.Dispose();
        finishedImage = null;
        unfinished = null;
        bakingShader = null;
        finishedState = 0;
    }
}
