using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class TextureTests
{
    /// <summary>
    /// Creates a texture in which each pixel contains its position: the column in red, and the row,
    /// counted from the bottom, in green.
    /// </summary>
    static Texture CreateCoordinateTexture(int width, int height, bool gray = false)
    {
        var texture = new Texture(width, height, gray);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                texture[x, y] = new SKColor((byte)x, (byte)y, 7, (byte)(x % 2 == 0 ? 255 : 9));
        }
        return texture;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pixels_can_be_copied_and_saved(bool gray)
    {
        var texture = CreateCoordinateTexture(5, 3, gray);
        var copy = new Texture(5, 3, gray);
        copy.SetPixels(texture.GetPixels());
        var levels = new Texture(5, 3, gray: true);
        levels.SetGrayValues(texture.GetGrayValues());
        var read = Texture.FromPng(texture.ToPng())!;

        Assert.Equal(gray, read.IsGray);
        Assert.Equal(texture.GetPixels(), copy.GetPixels());
        Assert.Equal(texture.GetPixels(), read.GetPixels());
        Assert.Equal(texture.GetGrayValues(), levels.GetGrayValues());
        Assert.Equal(texture[3, 0], texture.GetPixels()[3]);
        Assert.Equal(texture[4, 2], texture[-1, 5]);
    }

    /// <summary>
    /// Odd widths work, too. Transparent pixels count as much as others, because shaders can use
    /// the alpha channel for something else.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_pixel_of_a_smaller_image_is_the_mean_of_four(bool gray)
    {
        var small = CreateCoordinateTexture(9, 6, gray).ImageFor(width: 5);
        Assert.Equal((4, 3), (small.Width, small.Height));

        using var pixels = small.PeekPixels();
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 4; x++)
            {
                var bytes = pixels.GetPixelSpan<byte>(x, y);
                var red = 2 * x + 1; // halves are rounded up
                Assert.Equal(gray ? [(byte)red] : new byte[] { 7, (byte)(5 - 2 * y), (byte)red, 132 },
                    bytes[..(gray ? 1 : 4)].ToArray());
            }
        }
    }

    [Theory]
    [InlineData(-2, 5, 0, 5)]
    [InlineData(99, 0, 97, 0)]
    [InlineData(10, 98, 10, 97)]
    public void A_crop_is_moved_inside_the_texture(int x, int y, int column, int row)
    {
        var block = CreateCoordinateTexture(100, 100).Crop(x, y, 3, 3);
        Assert.Equal(new SKColor((byte)column, (byte)row, 7, (byte)(column % 2 == 0 ? 255 : 9)), block[0, 0]);
        Assert.Equal((byte)(row + 2), block[0, 2].Green);
    }

    [Fact]
    public void The_average_color_is_rounded_down()
    {
        var texture = new Texture(3, 3);
        texture[1, 2] = new SKColor(17, 18, 8, 255);
        Assert.Equal(new SKColor(1, 2, 0, 28), texture.Average());
    }

    [Fact]
    public void The_image_is_upright_and_follows_changes()
    {
        var texture = new Texture(2, 2);
        texture[0, 0] = SKColors.Red;
        var before = texture.Image;
        Assert.Same(before, texture.Image);

        texture[1, 1] = SKColors.Lime;

        using var drawn = SKBitmap.FromImage(texture.Image);
        Assert.NotSame(before, texture.Image);
        Assert.Equal(SKColors.Red, drawn.GetPixel(0, 1));
        Assert.Equal(SKColors.Lime, drawn.GetPixel(1, 0));
    }

    [Fact]
    public void Transparent_pixels_dont_bleed_into_their_neighbors()
    {
        var texture = new Texture(2, 1);
        texture.SetPixels([new SKColor(200, 0, 0), new SKColor(0, 255, 0, 0)]);
        using var drawn = new SKBitmap(20, 10);
        using var canvas = new SKCanvas(drawn);
        canvas.DrawImage(texture.Image, new SKRect(0, 0, 20, 10), new SKSamplingOptions(SKFilterMode.Linear));
        Assert.Equal(0, drawn.GetPixel(10, 5).Green);
        Assert.Equal(new SKColor(0, 255, 0, 0), texture[1, 0]);
    }

    [Fact]
    public void Invalid_and_oversized_pictures_are_null_and_logged()
    {
        using var log = new LogRecorder();
        var png = CreateCoordinateTexture(50, 40).ToPng();
        Assert.Null(Texture.FromPng([1, 2, 3]));
        Assert.Null(Texture.FromPng(png.AsSpan(0, png.Length / 2)));
        // Byte 16 is part of the width, which is now much too large. The checksum is wrong, too, so either error may be reported.
        png[16] = 1;
        Assert.Null(Texture.FromPng(png));
        Assert.Equal(3, log.Lines.Count);
    }
}
