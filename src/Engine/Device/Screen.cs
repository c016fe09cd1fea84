using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The picture that the game draws, in pixels. It fills windows between 4:3 and 20:9; others have bars. An open scene keeps the
/// shape that it was laid out for, but gives way a little: a title bar more or less makes no bars.
/// </summary>
public static class Screen
{
    const float MinAspectRatio = 4 / 3f, MaxAspectRatio = 20 / 9f, Slack = 1 / 15f, Unseen = 1 / 100f;

    static (int Width, int Height) window = (1280, 720);

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>The picture for which the open scene was laid out.</summary>
    internal static Vector2 LayoutSize { get; private set; } = new(1280, 720);

    /// <summary>How wide the bars beside and above the picture are.</summary>
    public static int Left { get; private set; }
    public static int Top { get; private set; }

    /// <summary>
    /// The height of the largest part that is 16:9. The stage is measured by it: all that is in that part can be seen in every
    /// shape, and others show more around it.
    /// </summary>
    public static float StageHeight => Math.Min(Height, Width * 9 / 16f);

    public static float Dpi { get; set; } = 96;

    /// <summary>The part that no notch or rounded corner covers, from the lower left.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    public static Vector2 Size => new(Width, Height);

    /// <summary>The open scene was laid out for another shape: it has bars, or is stretched by more than a little.</summary>
    public static bool NeedsRelayout => MathF.Abs(LayoutSize.X * Largest.Y / (LayoutSize.Y * Largest.X) - 1) > Unseen;

    static Vector2 Largest => new(
        MathF.Min(window.Width, MathF.Round(window.Height * MaxAspectRatio)), MathF.Min(window.Height, MathF.Round(window.Width / MinAspectRatio)));

    /// <summary>Fits the picture into a window.</summary>
    public static void Resize(int windowWidth, int windowHeight)
    {
        window = (windowWidth, windowHeight);
        if (Scenes.Active == "") UpdateLayoutSize();
        else Fit();
    }

    /// <summary>What is laid out from now on has the window's shape.</summary>
    internal static void UpdateLayoutSize()
    {
        LayoutSize = Largest;
        Fit();
    }

    /// <summary>What is drawn meanwhile has so many pixels for one, in each direction.</summary>
    internal static void Magnify(float times, Action draw)
    {
        var size = (Width, Height);
        try
        {
            (Width, Height) = ((int)MathF.Round(Width * times), (int)MathF.Round(Height * times));
            FitCanvases();
            draw();
        }
        finally
        {
            (Width, Height) = size;
            FitCanvases();
        }
    }

    static void Fit()
    {
        var shape = LayoutSize.X / LayoutSize.Y;
        (Width, Height) = (FillWithinSlack(Largest.X, window.Height * shape), FillWithinSlack(Largest.Y, window.Width / shape));
        (Left, Top) = ((window.Width - Width) / 2, (window.Height - Height) / 2);
        FitCanvases();
    }

    static void FitCanvases()
    {
        foreach (var canvas in Scenes.FindComponents<Canvas>(includeInactive: true)) canvas.FitToScreen();
    }

    static int FillWithinSlack(float all, float needed) => (int)(all <= needed * (1 + Slack) ? all : MathF.Round(needed));
}
