using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Draws the whole picture: the stage, then the canvases in the order of their objects.</summary>
public static class Painter
{
    /// <summary>What a view needs to know of the way to it.</summary>
    readonly record struct Surroundings(SKCanvas Canvas, SKMatrix Corner, SKRectI Visible, float Opacity);

    static GRRecordingContext? context;
    static int pictures;
    // Up to this one, nothing has to be painted: it hides it all.
    static Image? occluder;

    /// <summary>None if there is none that still works.</summary>
    internal static GRRecordingContext? GpuContext => context is { Handle: not 0, IsAbandoned: false } ? context : null;

    /// <summary>The last image that showed a blur in place of what is behind it.</summary>
    internal static Image? LastBlur { get; set; }

    /// <summary>False when there is something in the picture that the next ones will show in more detail.</summary>
    public static bool HasFullDetail { get; internal set; }

    static Painter() => NativeHeap.Keep(megabytes: 64);

    /// <summary>The picture is to be kept: all of it is drawn as well as can be, however long that takes.</summary>
    public static bool IsFullQuality { get; private set; }

    /// <summary>Fills the canvas' clip, with the picture's upper left corner where its matrix has the origin.</summary>
    /// <param name="only">If given, none of the other canvases is painted.</param>
    public static void Paint(SKCanvas canvas, Canvas? only = null)
    {
        context = canvas.Context;
        // The graphics processor has copies of what it draws. They are there as long as they are drawn, and some seconds.
        if (++pictures % 60 == 0) (GpuContext as GRContext)?.PurgeUnusedResources(milliseconds: 3000);
        HasFullDetail = true;
        RasterCache.BeginPicture();
        var corner = canvas.TotalMatrix;
        canvas.Clear(SKColors.Black);
        var all = new Surroundings(canvas, corner, canvas.DeviceClipBounds, 1);
        occluder = only == null && LastBlur is { IsActive: true } blur && IsUnobstructed(blur) && blur.HidesAll(ToCanvas(blur.Node, all), all.Visible) ? blur : null;
        if (occluder == null) Stage.Paint(canvas);
        foreach (var root in Scenes.RootList)
            if (root.Get<Canvas>() is { } view && (only ?? view) == view) Paint(root, all);
        if (only == null && Keyboard.FocusFrameTarget is { } focus) PaintFocus(focus, all);
        canvas.SetMatrix(corner);
    }

    /// <summary>A frame on top of everything, within the control that the Tab key has led to: it may lie at the edge of the screen.</summary>
    static void PaintFocus(Node control, in Surroundings all)
    {
        const float Width = 1.5f, Radius = 4;
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Width, Color = SKColors.White };
        all.Canvas.SetMatrix(ToCanvas(control, all));
        all.Canvas.DrawRoundRect(new SKRect(Width / 2, Width / 2, control.Box.Width - Width / 2, control.Box.Height - Width / 2), Radius, Radius, paint);
    }

    /// <summary>The picture as it is now.</summary>
    /// <param name="detail">How many pixels it has for one of the screen, in each direction. Without a graphics processor there is no time for more than one.</param>
    /// <param name="only">If given, none of the other canvases is on it.</param>
    public static Texture TakeScreenshot(float detail = 1, Canvas? only = null)
    {
        if (GpuContext == null) detail = 1;
        var (width, height) = ((int)MathF.Round(Screen.Width * detail), (int)MathF.Round(Screen.Height * detail));
        // Each pixel is the mean of four, if they find room: or what lies aslant at the edge of a globe would look frayed.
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

    /// <summary>For a picture of its own; on the graphics processor if there is one that still works.</summary>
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
            if (node.Components[i] is Graphic { IsActive: true } graphic && clip is not ClipShape { ShowsImage: false })
                Paint(graphic, matrix, here);

        if (node.ChildList.Count == 0 || (clip != null && occluder != null)) return;
        if (clip == null) PaintChildren(node, here);
        else
        {
            var canvas = around.Canvas;
            var state = canvas.Save();
            canvas.SetMatrix(matrix);
            clip.Begin(canvas);
            var visible = canvas.DeviceClipBounds;
            if (!visible.IsEmpty) PaintChildren(node, here with { Visible = visible });
            clip.End(canvas, matrix);
            canvas.RestoreToCount(state);
        }
    }

    static void PaintChildren(Node node, in Surroundings around)
    {
        foreach (var child in node.ChildList) Paint(child, around);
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
        graphic.Guard(static (g, to) => ((Graphic)g).Paint(to.canvas, to.size, to.opacity), (canvas, size, opacity: around.Opacity * graphic.Alpha));
        canvas.RestoreToCount(state);
    }

    /// <summary>On a canvas, and neither transparent nor clipped by anything above it.</summary>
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

    /// <summary>From a view's own units, y downwards from its upper left corner, to pixels of the picture, y downwards.</summary>
    internal static SKMatrix ToPixels(Node node)
    {
        var world = node.WorldMatrix;
        var corner = node.Box.ToScreen(new Vector2(0, node.Box.Height));
        return new SKMatrix(world.M11, -world.M21, corner.X, -world.M12, world.M22, Screen.Height - corner.Y, 0, 0, 1);
    }
}
