using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Paints a baked texture for a material. If there is no texture yet, a small version is painted immediately. The full version
/// follows over several frames, a few rows in each.
/// </summary>
sealed class TextureBaker(BakedTexture layer, Material material)
{
    /// <summary>The width of the small version, in pixels.</summary>
    const int SketchWidth = 512;

    /// <summary>The number of pixels that are painted in each frame.</summary>
    const int PixelsPerFrame = 1 << 17;

    readonly TextureSampler sampler = new();
    GRRecordingContext? gpuContext;
    SKImage? finishedImage;

    /// <summary>Whether the finished texture is the small version, which always has to be replaced.</summary>
    bool isSketch;

    /// <summary>The state of the material for which the finished texture was painted.</summary>
    int finishedState;

    /// <summary>The texture that will replace the finished one, or null if nothing has to be painted.</summary>
    Painting? painting;

    /// <summary>
    /// Paints the next part of the texture if the material has changed, and returns a shader that reads the texture. Null if the
    /// shader that paints the texture is missing or broken, or if the material has none of the textures that it needs.
    /// </summary>
    /// <param name="width">The width of the surface on the screen, in pixels.</param>
    /// <param name="canvas">The canvas to draw on. Without one, the texture isn't painted in advance.</param>
    public SKShader? PrepareShader(float width, SKCanvas? canvas)
    {
        if (Shaders.ForRectangle(layer.Shader) is not { } program || material.HasNoTexturesFor(program)) return null;

        var gpu = canvas?.Context is { IsAbandoned: false } context ? context : null;
        if (canvas == null || !ShouldPaintInAdvance(width, hasGpu: gpu != null)) return CreatePaintingShader(program, width);

        SwitchTo(gpu);
        PaintNextPart(program, ChooseWidth(width));
        var isInFullDetail = painting == null && !isSketch;
        if (!isInFullDetail)
            Painter.HasFullDetail = false; // so that the next frames continue the painting
        return sampler.GetShader(finishedImage!, Vector2.Zero, Vector2.One);
    }

    /// <summary>
    /// Returns whether to paint a texture instead of calculating the visible pixels for every frame. Without a GPU, there is only
    /// enough time for a small texture. Large surfaces use it, but small surfaces and screenshots look better without it.
    /// </summary>
    bool ShouldPaintInAdvance(float surfaceWidth, bool hasGpu)
    {
        if (!layer.IsCached) return false;

        var isLargeSurface = surfaceWidth >= 2 * SketchWidth;
        return hasGpu || (isLargeSurface && !Painter.IsFullQuality);
    }

    /// <summary>Makes sure that the textures belong to the current GPU context, because the old one may be lost.</summary>
    void SwitchTo(GRRecordingContext? gpu)
    {
        if (gpu == gpuContext) return;

        ReleaseResources();
        gpuContext = gpu;
    }

    /// <summary>Returns the width of the texture for a surface that is a number of pixels wide on the screen.</summary>
    int ChooseWidth(float surfaceWidth)
    {
        var maximum = gpuContext == null ? Math.Min(SketchWidth, layer.Width) : layer.Width;
        var minimum = Math.Min(256, maximum);
        var wanted = (int)BitOperations.RoundUpToPowerOf2((uint)(surfaceWidth * Texture.MinPixelRatio * layer.Detail));
        return Math.Clamp(wanted, minimum, maximum);
    }

    /// <summary>
    /// Continues the current painting. If there is none, starts one if the finished texture is missing or outdated.
    /// </summary>
    void PaintNextPart(ShaderProgram program, int width)
    {
        painting ??= StartPaintingIfOutdated(program, width);
        if (painting == null) return;

        PaintNextRows(painting);
        if (painting.IsComplete)
            FinishPainting(painting);
    }

    Painting? StartPaintingIfOutdated(ShaderProgram program, int width)
    {
        var state = HashCode.Combine(material.GetState(program), width);
        var needsSketch = finishedImage == null && width > SketchWidth;
        if (needsSketch) return StartPainting(program, SketchWidth, state, isSketch: true);

        var isUpToDate = finishedImage != null && !isSketch && state == finishedState;
        return isUpToDate ? null : StartPainting(program, width, state, isSketch: false);
    }

    Painting StartPainting(ShaderProgram program, int width, int state, bool isSketch)
    {
        var height = Math.Max(1, width * layer.Height / layer.Width);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var surface = gpuContext == null ? SKSurface.Create(info) : SKSurface.Create(gpuContext, true, info);
        return new(surface, CreatePaintingShader(program, width), width, height, state, isSketch);
    }

    /// <summary>Returns the shader that calculates the texture from the values of the material.</summary>
    SKShader CreatePaintingShader(ShaderProgram program, float width) =>
        material.ApplyTo(program, width, null).CreateShader(SKMatrix.Identity);

    /// <summary>Paints as many rows as there is time for in a frame. Without a finished texture, paints all of them.</summary>
    void PaintNextRows(Painting painting)
    {
        var rows = painting.Height;
        var canTakeSeveralFrames = finishedImage != null && !Painter.IsFullQuality;
        if (canTakeSeveralFrames)
        {
            // The sketch is replaced faster than a finished texture, because it is blurred.
            var pixels = isSketch ? PixelsPerFrame * 4 : PixelsPerFrame;
            rows = pixels / painting.Width;
        }
        painting.PaintRows(rows);
    }

    void FinishPainting(Painting finished)
    {
        finishedImage?.Dispose();
        finishedImage = finished.Surface.Snapshot();
        finishedState = finished.State;
        isSketch = finished.IsSketch;
        finished.Dispose();
        painting = null;
    }

    /// <summary>Releases the texture. The next call to <see cref="PrepareShader"/> paints it again.</summary>
    public void ReleaseResources()
    {
        sampler.ReleaseResources();
        finishedImage?.Dispose();
        finishedImage = null;
        painting?.Dispose();
        painting = null;
    }

    /// <summary>A texture that is being painted, from top to bottom.</summary>
    /// <param name="State">The state of the material when the painting started.</param>
    /// <param name="IsSketch">Whether this is the small version.</param>
    sealed record Painting(SKSurface Surface, SKShader Shader, int Width, int Height, int State, bool IsSketch) : IDisposable
    {
        int paintedRows;

        public bool IsComplete => paintedRows == Height;

        public void PaintRows(int count)
        {
            var end = Math.Min(Height, paintedRows + count);

            // The shader uses coordinates from 0 to 1, with y pointing up.
            var fromTextureCoordinates = new SKMatrix(Width, 0, 0, 0, -Height, Height, 0, 0, 1);
            var bottom = 1 - end / (float)Height;
            var paintedHeight = (end - paintedRows) / (float)Height;
            using var paint = new SKPaint { Shader = Shader, BlendMode = SKBlendMode.Src };
            Surface.Canvas.SetMatrix(fromTextureCoordinates);
            Surface.Canvas.DrawRect(0, bottom, 1, paintedHeight, paint);
            paintedRows = end;
        }

        public void Dispose()
        {
            Surface.Dispose();
            Shader.Dispose();
        }
    }
}
