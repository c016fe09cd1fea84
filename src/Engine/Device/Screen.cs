using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The size of the game's picture in pixels, and its position in the window. The picture fills windows with aspect ratios from
/// 4:3 to 20:9. In other windows, there are bars around it. An open scene keeps the aspect ratio that it was laid out for. If the
/// window's aspect ratio changes only slightly, for example because a title bar appears, the picture is stretched so that there
/// are no bars.
/// </summary>
public static class Screen
{
    const float MinAspectRatio = 4 / 3f, MaxAspectRatio = 20 / 9f;
    const float MaxStretch = 1 / 15f, MinNoticeableStretch = 1 / 100f;

    static (int Width, int Height) windowSize = (1280, 720);

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>The size of the picture for which the open scene was laid out, in pixels.</summary>
    internal static Vector2 LayoutSize { get; private set; } = new(1280, 720);

    /// <summary>The width of the bar to the left of the picture, in pixels.</summary>
    public static int Left { get; private set; }
    /// <summary>The height of the bar above the picture, in pixels.</summary>
    public static int Top { get; private set; }

    /// <summary>
    /// The height of the largest 16:9 area that fits in the picture, in pixels. The 3D stage is scaled to this area, so that
    /// everything in it is visible at any aspect ratio. Wider and taller pictures show more around it.
    /// </summary>
    public static float StageHeight => Math.Min(Height, Width * 9 / 16f);

    public static float Dpi { get; set; } = 96;

    /// <summary>
    /// The part of the picture that isn't covered by a notch or rounded corners, measured from the lower-left corner.
    /// </summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    public static Vector2 Size => new(Width, Height);

    /// <summary>
    /// Whether the picture has bars or is noticeably stretched, because the open scene was laid out for another aspect ratio.
    /// </summary>
    public static bool NeedsRelayout
    {
        get
        {
            var stretch = LayoutSize.X * LargestPictureSize.Y / (LayoutSize.Y * LargestPictureSize.X);
            return MathF.Abs(stretch - 1) > MinNoticeableStretch;
        }
    }

    static Vector2 LargestPictureSize => new(
        MathF.Min(windowSize.Width, MathF.Round(windowSize.Height * MaxAspectRatio)),
        MathF.Min(windowSize.Height, MathF.Round(windowSize.Width / MinAspectRatio)));

    /// <summary>Fits the picture into a window of the given size.</summary>
    public static void Resize(int windowWidth, int windowHeight)
    {
        windowSize = (windowWidth, windowHeight);
        if (Scenes.Active == "")
            UpdateLayoutSize();
        else
            FitPicture();
    }

    /// <summary>Fits <see cref="LayoutSize"/> to the window, for the scene that is about to be laid out.</summary>
    internal static void UpdateLayoutSize()
    {
        LayoutSize = LargestPictureSize;
        FitPicture();
    }

    /// <summary>Multiplies the width and height of the picture by a factor while <paramref name="draw"/> runs.</summary>
    internal static void Magnify(float factor, Action draw)
    {
        var size = (Width, Height);
        try
        {
            Width = (int)MathF.Round(Width * factor);
            Height = (int)MathF.Round(Height * factor);
            FitCanvases();
            draw();
        }
        finally
        {
            (Width, Height) = size;
            FitCanvases();
        }
    }

    static void FitPicture()
    {
        var aspectRatio = LayoutSize.X / LayoutSize.Y;
        Width = StretchToFill(LargestPictureSize.X, windowSize.Height * aspectRatio);
        Height = StretchToFill(LargestPictureSize.Y, windowSize.Width / aspectRatio);
        Left = (windowSize.Width - Width) / 2;
        Top = (windowSize.Height - Height) / 2;
        FitCanvases();
    }

    static void FitCanvases()
    {
        foreach (var canvas in Scenes.FindComponents<Canvas>(includeInactive: true))
            canvas.FitToScreen();
    }

    /// <summary>
    /// Returns the width or height of the picture: all that is available if the picture is only stretched slightly, and
    /// <paramref name="size"/> otherwise.
    /// </summary>
    static int StretchToFill(float available, float size)
    {
        var isAlmostFilled = available <= size * (1 + MaxStretch);
        return (int)(isAlmostFilled ? available : MathF.Round(size));
    }
}
