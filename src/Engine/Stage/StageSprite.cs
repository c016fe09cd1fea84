using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Shows a sprite on the stage, centered on its node and facing the negative z direction. One world unit is 100 sprite units.
/// </summary>
public sealed class StageSprite : Prop
{
    const float UnitsPerWorldUnit = 100;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    SKMatrix lastTransform;

    /// <summary>The size in pixels for which the sprite was last drawn.</summary>
    Vector2 rasterSize;

    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    protected internal override int? StateFor(Camera camera) =>
        HashCode.Combine(Sprite, Sprite?.Version, Color, camera.GetModelViewMatrix(Node));

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (Sprite == null || Color.A <= 0) return;

        var transform = GetTransform(camera);
        canvas.Concat(in transform);
        var area = SKRect.Create(-Sprite.Size.X / 2, -Sprite.Size.Y / 2, Sprite.Size.X, Sprite.Size.Y);
        if (canvas.QuickReject(area)) return;

        if (Painter.IsFullQuality && Sprite.Texture == null)
            PaintFullDetail(canvas, area);
        else
            PaintCached(canvas, area, transform);
    }

    /// <summary>Returns the matrix that converts sprite units, with y pointing down, to pixels of the picture.</summary>
    SKMatrix GetTransform(Camera camera)
    {
        var view = Matrix4x4.CreateScale(1 / UnitsPerWorldUnit) * camera.GetModelViewMatrix(Node);
        var right = Vector3.TransformNormal(Vector3.UnitX, view);
        var down = Vector3.TransformNormal(-Vector3.UnitY, view);
        return camera.PlaneToCanvas(view.Translation, right, down);
    }

    /// <summary>
    /// Draws the cached pixels of the sprite. A sprite at rest is drawn for exactly the pixels that it covers. While it moves,
    /// its last drawing is scaled.
    /// </summary>
    void PaintCached(SKCanvas canvas, SKRect area, SKMatrix transform)
    {
        var isResting = transform == lastTransform;
        lastTransform = transform;
        if (isResting || rasterSize == default)
            rasterSize = MeasureInPixels(Sprite!.Size, transform);

        var width = Math.Max(1, (int)MathF.Round(rasterSize.X));
        var height = Math.Max(1, (int)MathF.Round(rasterSize.Y));
        var image = Sprite!.ToRaster(width, height).Image;

        var isUpright = transform is { SkewX: 0, SkewY: 0, Persp0: 0, Persp1: 0 };
        paint.ColorF = Color.White.WithAlpha(Color.A);
        paint.ColorFilter = TintFilters.Get(Color);
        paint.IsAntialias = !isUpright;

        var canAlignToPixels = isUpright && isResting;
        if (!canAlignToPixels)
        {
            canvas.DrawImage(image, area, smooth, paint);
            return;
        }

        var exact = canvas.TotalMatrix.MapRect(area);
        var aligned = new SKRect(
            MathF.Round(exact.Left), MathF.Round(exact.Top), MathF.Round(exact.Right), MathF.Round(exact.Bottom));
        var hasSameSize = image.Width == aligned.Width && image.Height == aligned.Height;
        canvas.ResetMatrix();
        canvas.DrawImage(image, aligned, hasSameSize ? SKSamplingOptions.Default : smooth, paint);
    }

    /// <summary>Returns the size of a sprite in the picture, in pixels.</summary>
    static Vector2 MeasureInPixels(Vector2 size, SKMatrix transform)
    {
        var scaleX = Length(transform.ScaleX, transform.SkewY);
        var scaleY = Length(transform.SkewX, transform.ScaleY);
        return size * new Vector2(scaleX, scaleY) / transform.Persp2;

        static float Length(float x, float y) => MathF.Sqrt(x * x + y * y);
    }

    /// <summary>Draws the sprite in full detail, without caching its pixels.</summary>
    void PaintFullDetail(SKCanvas canvas, SKRect area)
    {
        using var tint = new SKPaint { ColorF = Color.White.WithAlpha(Color.A), ColorFilter = TintFilters.Get(Color) };
        var isTinted = Color != Color.White;
        if (isTinted)
            canvas.SaveLayer(area, tint);
        canvas.Translate(area.Left, area.Top);
        Sprite!.Draw(canvas);
        if (isTinted)
            canvas.Restore();
    }
}
