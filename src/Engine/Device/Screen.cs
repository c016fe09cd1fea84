using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The picture that the game draws: the largest part of the window that is 16:9, in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static float Dpi { get; set; } = 96;

    /// <summary>The part that no notch or rounded corner covers, from the lower left.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    public static Vector2 Size => new(Width, Height);

    public static void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        foreach (var canvas in Scenes.All<Canvas>(includeInactive: true)) canvas.Fit();
    }

    /// <summary>Where in a window the picture goes.</summary>
    public static (int X, int Y, int Width, int Height) FitInto(int windowWidth, int windowHeight)
    {
        var width = Math.Min(windowWidth, windowHeight * 16 / 9);
        var height = Math.Min(windowHeight, windowWidth * 9 / 16);
        return ((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }
}
