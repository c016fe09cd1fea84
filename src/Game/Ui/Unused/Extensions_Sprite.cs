namespace Verdanova.Game;

public static class Extensions_Sprite
{
    /// <summary>
    /// Returns a copy of a sprite with another one of the same size on top. Pixels of the upper sprite replace those below it if
    /// they are at least half opaque. There is no blending.
    /// </summary>
    public static Sprite Overlay(this Sprite source, Sprite overlay)
    {
        var start = Time.UtcNow;
        var width = (int)MathF.Max(source.Size.X, overlay.Size.X);
        var height = (int)MathF.Max(source.Size.Y, overlay.Size.Y);
        var pixels = source.ToTexture().GetPixels();
        var upperTexture = overlay.ToTexture();
        for (var i = 0; i < pixels.Length; i++)
        {
            var upperPixel = upperTexture[i % width, i / width];
            if (upperPixel.Alpha > 127)
                pixels[i] = upperPixel;
        }
        var combined = new Texture(width, height);
        combined.SetPixels(pixels);

        var milliseconds = (Time.UtcNow - start).TotalMilliseconds;
        Ashgrove.Log($"Combining Texture: {Numbers.ToInvariantString(milliseconds)} ms");
        return new Sprite(combined);
    }
}
