using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Shows a sprite on the stage, centered on its node and facing the negative z direction. One world unit is 100 sprite units.
/// </summary>
public sealed class StageSprite : Prop
{
    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    SKMatrix lastTransform;
    Vector2 rasterSize;

    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    protected internal override int? StateFor(Camera camera) =>
        HashCode.Combine(Sprite, Sprite?.Version, Color, camera.GetModelViewMatrix(Node));

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (Sprite == null || Color.A <= 0) return;

        var view = Matrix4x4.CreateScale(0.01f) * camera.GetModelViewMatrix(Node);
        var transform = camera.PlaneToCanvas(view.Translation, Vector3.TransformNormal(Vector3.UnitX, view),
            Vector3.TransformNormal(-Vector3.UnitY, view));
        canvas.Concat(in transform);
        var area = SKRect.Create(-Sprite.Size.X / 2, -Sprite.Size.Y / 2, Sprite.Size.X, Sprite.Size.Y);
        if (canvas.QuickReject(area)) return;

        if (Painter.IsFullQuality && Sprite.Texture == null)
        {
            PaintFullDetail(canvas, area);
            return;
        }

        // A sprite at rest is drawn for exactly the pixels that it covers. While it moves, its last drawing is scaled.
        var isUpright = transform is { SkewX: 0, SkewY: 0, Persp0: 0, Persp1: 0 };
        var isResting = transform == lastTransform;
        lastTransform = transform;
        if (isUpright && isResting)
        {
            area = canvas.TotalMatrix.MapRect(area);
            area = new SKRect(MathF.Round(area.Left), MathF.Round(area.Top), MathF.Round(area.Right), MathF.Round(area.Bottom));
            canvas.ResetMatrix();
        }

        if (isResting || rasterSize == default)
            rasterSize = MeasureInPixels(Sprite.Size, transform);

        var width = Math.Max(1, (int)MathF.Round(rasterSize.X));
        var height = Math.Max(1, (int)MathF.Round(rasterSize.Y));
        var image = Sprite.ToRaster(width, height).Image;

        var isExact = isUpright && isResting && image.Width == area.Width && image.Height == area.Height;
        paint.ColorF = Color.White.WithAlpha(Color.A);
        paint.ColorFilter = TintFilters.Get(Color);
        paint.IsAntialias = !isUpright;
        canvas.DrawImage(image, area, isExact ? SKSamplingOptions.Default : smooth, paint);
    }

    /// <summary>Returns the size of a sprite in the picture, in pixels.</summary>
    static Vector2 MeasureInPixels(Vector2 size, SKMatrix transform)
    {
        return size
            * new Vector2(Length(transform.ScaleX, transform.SkewY), Length(transform.SkewX, transform.ScaleY))
            / transform.Persp2;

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
