using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Draws the frames of the game: first the stage, and then the canvases in the order of their nodes.</summary>
public static class Painter
{
    /// <summary>The state that a view inherits from its ancestors while it is painted.</summary>
    readonly record struct Surroundings(SKCanvas Canvas, SKMatrix Corner, SKRectI Visible, float Opacity);

    static GRRecordingContext? context;
    static int pictures;
    // An image that hides everything behind it, or null. Nothing is painted until this image is reached.
    static Image? occluder;

    /// <summary>The GPU context for drawing, or null if there is none or it has been lost.</summary>
    internal static GRRecordingContext? GpuContext => context is { Handle: not 0, IsAbandoned: false } ? context : null;

    /// <summary>The last image that has shown a blurred picture of what is behind it.</summary>
    internal static Image? LastBlur { get; set; }

    /// <summary>Whether the last frame showed everything in full detail. If not, the next frames will be more detailed.</summary>
    public static bool HasFullDetail { get; internal set; }

    static Painter() => NativeHeap.Keep(megabytes: 64);

    /// <summary>
    /// Whether everything has to be drawn in full detail, however long that takes. True while a screenshot is taken.
    /// </summary>
    public static bool IsFullQuality { get; private set; }

    /// <summary>
    /// Draws a frame that fills the clip of the canvas. The upper-left corner of the frame is at the origin of the canvas.
    /// </summary>
    /// <param name="only">
    /// The only <see cref="Canvas"/> to paint, or null for all of them. The stage is painted in any case.
    /// </param>
    public static void Paint(SKCanvas canvas, Canvas? only = null)
    {
        context = canvas.Context;
        // The GPU keeps copies of the images that it draws. Copies that haven't been drawn for three seconds are released.
        if (++pictures % 60 == 0)
            (GpuContext as GRContext)?.PurgeUnusedResources(milliseconds: 3000);
        HasFullDetail = true;
        RasterCache.BeginPicture();
        var corner = canvas.TotalMatrix;
        canvas.Clear(SKColors.Black);
        var all = new Surroundings(canvas, corner, canvas.DeviceClipBounds, 1);
        occluder = only == null && LastBlur is { IsActive: true } blur && IsUnobstructed(blur)
            && blur.HidesAll(ToCanvas(blur.Node, all), all.Visible) ? blur : null;
        if (occluder == null)
            Stage.Paint(canvas);
        foreach (var root in Scenes.RootList)
        {
            if (root.Get<Canvas>() is { } view && (only ?? view) == view)
                Paint(root, all);
        }
        if (only == null && Keyboard.FocusFrameTarget is { } focus)
            PaintFocus(focus, all);
        canvas.SetMatrix(corner);
    }

    /// <summary>
    /// Draws a border on top of everything, to show which control the player has selected with the Tab key. The border is inside
    /// the control, because the control may be at the edge of the screen.
    /// </summary>
    static void PaintFocus(Node control, in Surroundings all)
    {
        const float Width = 1.5f, Radius = 4;
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Width, Color = SKColors.White };
        all.Canvas.SetMatrix(ToCanvas(control, all));
        all.Canvas.DrawRoundRect(new SKRect(Width / 2, Width / 2, control.Box.Width - Width / 2, control.Box.Height - Width / 2),
            Radius, Radius, paint);
    }

    /// <summary>Returns a picture of the game as it is now.</summary>
    /// <param name="detail">
    /// The scale of the picture relative to the screen. Always 1 without a GPU, because a larger picture would take too long.
    /// </param>
    /// <param name="only">The only <see cref="Canvas"/> to show, or null for all of them. The stage is shown in any case.</param>
    public static Texture TakeScreenshot(float detail = 1, Canvas? only = null)
    {
        if (GpuContext == null)
            detail = 1;
        var width = (int)MathF.Round(Screen.Width * detail);
        var height = (int)MathF.Round(Screen.Height * detail);
        // If the GPU has enough memory, each pixel is the average of four. Otherwise, surfaces would look jagged near the edge of
        // a globe, where they are seen at a shallow angle.
        using var fine = GpuContext == null ? null : SKSurface.Create(GpuContext, true, InfoOf(width * 2, height * 2));
        using var surface = NewSurface(width, height);
        Screen.Magnify(fine == null ? detail : detail * 2, () => PaintFullQuality((fine ?? surface).Canvas, only));
        if (fine != null)
        {
            using var all = fine.Snapshot();
            surface.Canvas.DrawImage(all, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }
        return Texture.From(surface);
    }

    static void PaintFullQuality(SKCanvas canvas, Canvas? only)
    {
        LayoutEngine.Update();
        IsFullQuality = true;
        try
        {
            do Paint(canvas, only);
            while (!HasFullDetail);
        }
        finally
        {
            IsFullQuality = false;
        }
    }

    /// <summary>Returns a new surface for a separate picture, on the GPU if possible.</summary>
    internal static SKSurface NewSurface(int width, int height)
    {
        var info = InfoOf(width, height);
        return (GpuContext == null ? null : SKSurface.Create(GpuContext, true, info)) ?? SKSurface.Create(info);
    }

    static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    static void Paint(Node node, in Surroundings around)
    {
        if (!node.IsActive || !node.HasBox) return;
        var opacity = around.Opacity * (node.Get<CanvasGroup>() is { IsActive: true } group ? group.Alpha : 1);
        if (opacity <= 0) return;
        var here = around with { Opacity = opacity };
        var matrix = ToCanvas(node, around);
        var clip = node.Get<Clip>() is { IsActive: true } working ? working : null;

        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Graphic { IsActive: true } graphic && clip is not ClipShape { ShowsImage: false })
                Paint(graphic, matrix, here);
        }

        if (node.ChildList.Count == 0 || (clip != null && occluder != null)) return;
        if (clip == null)
        {
            PaintChildren(node, here);
        }
        else
        {
            var canvas = around.Canvas;
            var state = canvas.Save();
            canvas.SetMatrix(matrix);
            clip.Begin(canvas);
            var visible = canvas.DeviceClipBounds;
            if (!visible.IsEmpty)
                PaintChildren(node, here with { Visible = visible });
            clip.End(canvas, matrix);
            canvas.RestoreToCount(state);
        }
    }

    static void PaintChildren(Node node, in Surroundings around)
    {
        foreach (var child in node.ChildList)
            Paint(child, around);
    }

    static void Paint(Graphic graphic, in SKMatrix matrix, in Surroundings around)
    {
        if (occluder != null && occluder != graphic) return;
        occluder = null;
        var size = graphic.Node.Box.Size;
        if (graphic.StaysInside && !new PixelGrid(matrix).IsSeen(size, around.Visible)) return;
        var canvas = around.Canvas;
        var state = canvas.Save();
        canvas.SetMatrix(matrix);
        graphic.Guard(static (g, to) => ((Graphic)g).Paint(to.canvas, to.size, to.opacity),
            (canvas, size, opacity: around.Opacity * graphic.Alpha));
        canvas.RestoreToCount(state);
    }

    /// <summary>Returns whether a graphic is on a canvas, at full opacity, and not clipped by any ancestor.</summary>
    static bool IsUnobstructed(Graphic graphic)
    {
        if (graphic.Alpha < 1) return false;
        var node = graphic.Node;
        while (node.HasBox && node.Get<CanvasGroup>() is not { IsActive: true, Alpha: < 1 })
        {
            if (node.Parent == null) return node.Get<Canvas>() != null;
            node = node.Parent;
            if (node.Get<Clip>() != null) return false;
        }
        return false;
    }

    static SKMatrix ToCanvas(Node node, in Surroundings around) => SKMatrix.Concat(around.Corner, ToPixels(node));

    /// <summary>
    /// Returns the matrix that converts coordinates of a view to pixels of the frame. Both are measured from the upper-left
    /// corner, with y pointing down.
    /// </summary>
    internal static SKMatrix ToPixels(Node node)
    {
        var world = node.WorldMatrix;
        var corner = node.Box.ToScreen(new Vector2(0, node.Box.Height));
        return new SKMatrix(world.M11, -world.M21, corner.X, -world.M12, world.M22, Screen.Height - corner.Y, 0, 0, 1);
    }
}
