using SkiaSharp;

namespace Verdanova.Game;

/// <summary>Takes pictures of what the main camera sees, with a transparent background and without the interface.</summary>
public static class zzTransparencyCapture
{
    public static void captureScreenshot(string path) =>
        SafeFile.Write(path, capture(new(0, 0, Screen.Width, Screen.Height)).ToPng());

    /// <param name="area">The part of the screen to capture, in pixels from the lower-left corner.</param>
    public static Texture capture(Rect area)
    {
        var camera = Camera.Main!;
        var background = camera.Background;
        var emptyCanvas = new Node("Nothing").Add<Canvas>();

        try
        {
            var onBlack = Take(Color.Black).GetPixels();
            var picture = Take(Color.White);
            picture.SetPixels([.. onBlack.Zip(picture.GetPixels(), Uncover)]);
            return picture;
        }
        finally
        {
            camera.Background = background;
            emptyCanvas.Node.DestroyNow();
        }

        Texture Take(Color backgroundColor)
        {
            camera.Background = backgroundColor;
            var screenshot = Painter.TakeScreenshot(only: emptyCanvas);
            return screenshot.Crop((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        }
    }

    /// <summary>
    /// Returns the color of a pixel, including its transparency, from how it looks on black and on white. The more the two
    /// differ, the more transparent the pixel is.
    /// </summary>
    internal static SKColor Uncover(SKColor onBlack, SKColor onWhite)
    {
        var alpha = 255 + onBlack.Red - onWhite.Red;
        if (alpha <= 0) return default;

        return new(Unmultiply(onBlack.Red), Unmultiply(onBlack.Green), Unmultiply(onBlack.Blue), (byte)Math.Min(alpha, 255));

        byte Unmultiply(byte channel) => (byte)Math.Min(255, channel * 255 / alpha);
    }
}
