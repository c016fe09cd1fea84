using SkiaSharp;

namespace Verdanova.Game;

/// <summary>What the main camera sees, without what is behind everything: there the picture is transparent.</summary>
public static class zzTransparencyCapture
{
    public static void captureScreenshot(string path) => SafeFile.Write(path, capture(new(0, 0, Screen.Width, Screen.Height)).ToPng());

    /// <param name="area">In pixels of the screen, from its lower left corner.</param>
    public static Texture capture(Rect area)
    {
        var eye = Camera.Main!;
        var background = eye.Background;
        var nothing = new Node("Nothing").Add<Canvas>();
        try
        {
            var (onBlack, picture) = (Take(Color.Black).GetPixels(), Take(Color.White));
            picture.SetPixels([.. onBlack.Zip(picture.GetPixels(), Uncover)]);
            return picture;
        }
        finally
        {
            eye.Background = background;
            nothing.Node.DestroyNow();
        }

        Texture Take(Color behind)
        {
            eye.Background = behind;
            return Painter.TakeScreenshot(only: nothing).Crop((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        }
    }

    /// <summary>The more of the white comes through, the less there is before it.</summary>
    internal static SKColor Uncover(SKColor onBlack, SKColor onWhite)
    {
        var alpha = 255 + onBlack.Red - onWhite.Red;
        return alpha <= 0 ? default : new(Part(onBlack.Red), Part(onBlack.Green), Part(onBlack.Blue), (byte)Math.Min(alpha, 255));

        byte Part(byte color) => (byte)Math.Min(255, color * 255 / alpha);
    }
}
