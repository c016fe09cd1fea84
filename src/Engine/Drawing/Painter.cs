using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Draws the frames of the game: first the stage, and then the canvases in the order of their nodes.</summary>
public static class Painter
{
    /// <summary>The state that a view inherits from its ancestors while it is painted.</summary>
    readonly record struct PaintState(SKCanvas Canvas, SKMatrix FrameMatrix, SKRectI Visible, float Opacity);

    static GRRecordingContext? context;
    static int frameCount;
    // An image that hides everything behind it, or null. Nothing is painted until this image is reached.
    static Image? occluder;

    /// <summary>The GPU context for drawing, or null if there is none or it has been lost.</summary>
    internal static GRRecordingContext? GpuContext => context is { Handle: not 0, IsAbandoned: false } ? context : null;

    /// <summary>The last image that has shown a blurred picture of what is behind it.</summary>
    internal static Image? LastBlur { get; set; }

    /// <summary>Whether the last frame showed everything in full detail. If not, the next frames will be more detailed.</summary>
    public static bool HasFullDetail { get; internal set; }

    static Painter() => NativeHeap.KeepFreedMemory(megabytes: 64);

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
        ReleaseUnusedGpuImages();
        HasFullDetail = true;
        RasterCache.BeginFrame();

        var frameMatrix = canvas.TotalMatrix;
        canvas.Clear(SKColors.Black);
        var frame = new PaintState(canvas, frameMatrix, canvas.DeviceClipBounds, 1);

        occluder = only == null ? FindOccluder(frame) : null;
        if (occluder == null)
            Stage.Paint(canvas);

        foreach (var root in Scenes.RootList)
        {
            if (root.Get<Canvas>() is { } view && (only == null || only == view))
                Paint(root, frame);
        }

        if (only == null && Keyboard.FocusFrameTarget is { } focus)
            PaintFocus(focus, frame);
        canvas.SetMatrix(frameMatrix);
    }

    /// <summary>
    /// Releases the copies of images that the GPU keeps, if they haven't been drawn for three seconds. Checks this once per
    /// second.
    /// </summary>
    static void ReleaseUnusedGpuImages()
    {
        frameCount++;
        if (frameCount % 60 == 0)
            (GpuContext as GRContext)?.PurgeUnusedResources(milliseconds: 3000);
    }

    /// <summary>
    /// Returns an image that covers the whole frame, so that nothing behind it has to be painted. Null if there is none.
    /// </summary>
    static Image? FindOccluder(in PaintState frame)
    {
        if (LastBlur is not { IsActive: true } blur || !IsUnobstructed(blur)) return null;
        return blur.HidesEverythingBehind(ToCanvas(blur.Node, frame), frame.Visible) ? blur : null;
    }

    /// <summary>
    /// Draws a border on top of everything, to show which control the player has selected with the Tab key. The border is inside
    /// the control, because the control may be at the edge of the screen.
    /// </summary>
    static void PaintFocus(Node control, in PaintState frame)
    {
        const float LineWidth = 1.5f, Radius = 4;
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = LineWidth, Color = SKColors.White };
        var middleOfLine = LineWidth / 2;
        var border = new SKRect(middleOfLine, middleOfLine, control.Box.Width - middleOfLine, control.Box.Height - middleOfLine);
        frame.Canvas.SetMatrix(ToCanvas(control, frame));
        frame.Canvas.DrawRoundRect(border, Radius, Radius, paint);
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
        using var surface = NewSurface(width, height);

        // If the GPU has enough memory, each pixel is the average of four. Otherwise, surfaces would look jagged near the edge of
        // a globe, where they are seen at a shallow angle.
        var doubleSize = CreateImageInfo(width * 2, height * 2);
        using var supersampled = GpuContext == null ? null : SKSurface.Create(GpuContext, true, doubleSize);

        if (supersampled == null)
        {
            Screen.Magnify(detail, () => PaintFullQuality(surface.Canvas, only));
        }
        else
        {
            Screen.Magnify(detail * 2, () => PaintFullQuality(supersampled.Canvas, only));
            using var picture = supersampled.Snapshot();
            surface.Canvas.DrawImage(picture, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }

        return Texture.From(surface);
    }

    static void PaintFullQuality(SKCanvas canvas, Canvas? only)
    {
        LayoutEngine.Update();
        IsFullQuality = true;
        try
        {
            do
            {
                Paint(canvas, only);
            }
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
        var info = CreateImageInfo(width, height);
        return (GpuContext == null ? null : SKSurface.Create(GpuContext, true, info)) ?? SKSurface.Create(info);
    }

    static SKImageInfo CreateImageInfo(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    static void Paint(Node node, in PaintState inherited)
    {
        if (!node.IsActive || !node.HasBox) return;

        var groupOpacity = node.Get<CanvasGroup>() is { IsActive: true } group ? group.Alpha : 1;
        var opacity = inherited.Opacity * groupOpacity;
        if (opacity <= 0) return;

        var own = inherited with { Opacity = opacity };
        var matrix = ToCanvas(node, inherited);
        var clip = node.Get<Clip>() is { IsActive: true } activeClip ? activeClip : null;

        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Graphic { IsActive: true } graphic && clip is not ClipShape { ShowsImage: false })
                Paint(graphic, matrix, own);
        }

        if (node.ChildList.Count == 0) return;

        if (clip == null)
            PaintChildren(node, own);
        else if (occluder == null) // an occluder is never inside a clip
            PaintClippedChildren(node, clip, matrix, own);
    }

    static void PaintClippedChildren(Node node, Clip clip, in SKMatrix matrix, in PaintState state)
    {
        var canvas = state.Canvas;
        var savedState = canvas.Save();
        canvas.SetMatrix(matrix);
        clip.Begin(canvas);
        var visible = canvas.DeviceClipBounds;
        if (!visible.IsEmpty)
            PaintChildren(node, state with { Visible = visible });
        clip.End(canvas, matrix);
        canvas.RestoreToCount(savedState);
    }

    static void PaintChildren(Node node, in PaintState inherited)
    {
        foreach (var child in node.ChildList)
            Paint(child, inherited);
    }

    static void Paint(Graphic graphic, in SKMatrix matrix, in PaintState inherited)
    {
        if (occluder != null && occluder != graphic) return;

        occluder = null;
        var size = graphic.Node.Box.Size;
        if (graphic.StaysInBounds && !new PixelGrid(matrix).IsVisibleIn(size, inherited.Visible)) return;

        var canvas = inherited.Canvas;
        var state = canvas.Save();
        canvas.SetMatrix(matrix);
        graphic.CallSafely(static (g, to) => ((Graphic)g).Paint(to.canvas, to.size, to.opacity),
            (canvas, size, opacity: inherited.Opacity * graphic.Alpha));
        canvas.RestoreToCount(state);
    }

    /// <summary>Returns whether a graphic is on a canvas, at full opacity, and not clipped by any ancestor.</summary>
    static bool IsUnobstructed(Graphic graphic)
    {
        if (graphic.Alpha < 1) return false;

        var node = graphic.Node;
        while (node.HasBox)
        {
            var isTransparent = node.Get<CanvasGroup>() is { IsActive: true, Alpha: < 1 };
            if (isTransparent) return false;
            if (node.Parent == null) return node.Get<Canvas>() != null;

            node = node.Parent;
            var isClipped = node.Get<Clip>() != null;
            if (isClipped) return false;
        }
        return false; // a node without a box isn't on a canvas
    }

    static SKMatrix ToCanvas(Node node, in PaintState inherited) => SKMatrix.Concat(inherited.FrameMatrix, ToPixels(node));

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
