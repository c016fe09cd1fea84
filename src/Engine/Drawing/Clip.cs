using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Clips the content of a view, which is everything below its node. The clipped parts can neither be seen nor touched.
/// </summary>
public abstract class Clip : Component
{
    /// <summary>Returns whether the clip shows its content at a point on the screen.</summary>
    public bool ShowsPoint(Vector2 screenPoint)
    {
        var position = Node.Box.FromScreen(screenPoint);
        return Node.Box.Contains(position) && IsInsideShape(position);
    }

    /// <summary>
    /// Returns whether a point is inside the shape of the clip. The point is inside the view's rectangle, and is measured from
    /// its lower-left corner.
    /// </summary>
    protected virtual bool IsInsideShape(Vector2 position) => true;

    /// <summary>
    /// Applies the clip to the canvas before the content is painted. The canvas uses the coordinates of the view, as in
    /// <see cref="Graphic.Paint"/>.
    /// </summary>
    internal virtual void Begin(SKCanvas canvas) => ClipTo(canvas, new SKRect(0, 0, Node.Box.Width, Node.Box.Height), default);

    /// <summary>
    /// Completes the clip after the content has been painted. The canvas is still as <see cref="Begin"/> left it.
    /// <paramref name="matrix"/> restores the coordinates of the view.
    /// </summary>
    internal virtual void End(SKCanvas canvas, in SKMatrix matrix) { }

    private protected void ClipTo(SKCanvas canvas, SKRect area, CornerRadius corners)
    {
        var grid = new PixelGrid(canvas.TotalMatrix);
        if (grid.IsAxisAligned)
        {
            canvas.ResetMatrix();
            area = grid.Snap(area, Node);
        }
        if (corners == default)
            canvas.ClipRect(area, antialias: !grid.IsAxisAligned);
        else
            canvas.ClipRoundRect(corners.ToRoundRect(area, grid.Unit), antialias: true);
    }
}

/// <summary>Clips the content of a view to the view's rectangle.</summary>
public sealed class ClipRect : Clip
{
    static readonly SKPaint fadePaint = new()
    {
        BlendMode = SKBlendMode.DstIn,
        Shader = SKShader.CreateLinearGradient(default, new(0, 1), [SKColors.White, SKColors.Transparent],
            SKShaderTileMode.Clamp),
    };

    /// <summary>
    /// The height of the fade at the lower edge, in units. The fade shows the player that there is more content below.
    /// </summary>
    public float Fade { get; set; }

    internal override void Begin(SKCanvas canvas)
    {
        base.Begin(canvas);
        if (Fade > 0)
            canvas.SaveLayer(null);
    }

    internal override void End(SKCanvas canvas, in SKMatrix matrix)
    {
        if (Fade <= 0) return;

        canvas.SetMatrix(matrix);
        canvas.Translate(0, Node.Box.Height - Fade);
        canvas.Scale(1, Fade);
        canvas.DrawRect(0, 0, Node.Box.Width, 1, fadePaint);
    }
}

/// <summary>Clips the content of a view to the shape of the <see cref="Image"/> on the same node.</summary>
public sealed class ClipShape : Clip
{
    /// <summary>Whether the image itself is drawn, too.</summary>
    public bool ShowsImage { get; set; } = true;

    protected override bool IsInsideShape(Vector2 position) =>
        Node.Get<Image>() is not { } image || image.AlphaAt(position) >= 0.5f;

    internal override void Begin(SKCanvas canvas)
    {
        if (Node.Get<Image>() is not { } image) return;

        ClipTo(canvas, image.GetSpriteArea(Node.Box.Size), image.CornerRadius);
        if (image.ShownSprite != null)
            canvas.SaveLayer(null);
    }

    internal override void End(SKCanvas canvas, in SKMatrix matrix)
    {
        if (Node.Get<Image>() is not { ShownSprite: not null } image) return;

        canvas.SetMatrix(matrix);
        image.PaintMask(canvas, Node.Box.Size);
    }
}
