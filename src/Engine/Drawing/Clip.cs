using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Hides what the views below it show outside of its own; touches do not reach them there either.</summary>
public abstract class Clip : Component
{
    /// <summary>Whether the views below can be seen at a point of the screen, as far as this clip is concerned.</summary>
    public bool Shows(Vector2 screenPoint)
    {
        var place = Node.Box.FromScreen(screenPoint);
        return Node.Box.Contains(place) && Covers(place);
    }

    /// <summary>Whether a place on the rectangle is inside the shape.</summary>
    protected virtual bool Covers(Vector2 place) => true;

    /// <summary>Before the views below are painted. The canvas is as for a graphic on this object.</summary>
    internal virtual void Begin(SKCanvas canvas) => ClipTo(canvas, new SKRect(0, 0, Node.Box.Width, Node.Box.Height), default);

    /// <summary>After the views below; the canvas is as <see cref="Begin"/> left it.</summary>
    internal virtual void End(SKCanvas canvas, in SKMatrix matrix) { }

    private protected void ClipTo(SKCanvas canvas, SKRect area, CornerRadius corners)
    {
        var grid = new PixelGrid(canvas.TotalMatrix);
        if (grid.IsAxisAligned)
        {
            canvas.ResetMatrix();
            area = grid.Snap(area, Node);
        }
        if (corners == default) canvas.ClipRect(area, antialias: !grid.IsAxisAligned);
        else canvas.ClipRoundRect(corners.Cut(area, grid.Unit), antialias: true);
    }
}

/// <summary>Clips the views below to the rectangle of this one.</summary>
public sealed class ClipRect : Clip
{
    static readonly SKPaint fading = new()
    {
        BlendMode = SKBlendMode.DstIn,
        Shader = SKShader.CreateLinearGradient(default, new(0, 1), [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp),
    };

    /// <summary>So many units above the lower edge they begin to fade: a sign that there is more.</summary>
    public float Fade { get; set; }

    internal override void Begin(SKCanvas canvas)
    {
        base.Begin(canvas);
        if (Fade > 0) canvas.SaveLayer(null);
    }

    internal override void End(SKCanvas canvas, in SKMatrix matrix)
    {
        if (Fade <= 0) return;
        canvas.SetMatrix(matrix);
        canvas.Translate(0, Node.Box.Height - Fade);
        canvas.Scale(1, Fade);
        canvas.DrawRect(0, 0, Node.Box.Width, 1, fading);
    }
}

/// <summary>Clips the views below to the shape of this object's own <see cref="Image"/>.</summary>
public sealed class ClipShape : Clip
{
    /// <summary>Draw the image itself too.</summary>
    public bool ShowsImage { get; set; } = true;

    protected override bool Covers(Vector2 place) => Node.Get<Image>() is not { } image || image.AlphaAt(place) >= 0.5f;

    internal override void Begin(SKCanvas canvas)
    {
        if (Node.Get<Image>() is not { } image) return;
        ClipTo(canvas, image.AreaOn(Node.Box.Size), image.CornerRadius);
        if (image.ShownSprite != null) canvas.SaveLayer(null);
    }

    internal override void End(SKCanvas canvas, in SKMatrix matrix)
    {
        if (Node.Get<Image>() is not { ShownSprite: not null } image) return;
        canvas.SetMatrix(matrix);
        image.PaintMask(canvas, Node.Box.Size);
    }
}
