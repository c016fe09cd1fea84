using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine.Tests;

/// <summary>The canvas is 72 units wide and the screen 80 pixels, so that edges don't align with pixels by chance.</summary>
public sealed class ImageTests : IDisposable
{
    readonly HeadlessHost host = new(80, 45);
    readonly Node canvas = new("Canvas");

    public ImageTests() => canvas.Add<Canvas>().Resolution = 72;

    public void Dispose() => host.Dispose();

    Image AddImage(float x, float y, float width, float height, Sprite? sprite = null, Node? parent = null)
    {
        var view = Node.View("image", parent ?? canvas);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var image = view.Add<Image>();
        image.Sprite = sprite;
        return image;
    }

    static Sprite CreatePlainSprite(float width, float height, SKColor color) =>
        new(width, height, canvas => canvas.Clear(color));

    /// <summary>Describes a row of pixels: "|" stands for red, "-" for blue, and a space for any other color.</summary>
    static string DescribeRow(SKBitmap picture, int y)
    {
        var pixels = Enumerable.Range(0, picture.Width).Select(x => picture.GetPixel(x, y));
        return string.Concat(pixels.Select(pixel => pixel == SKColors.Red ? '|' : pixel == SKColors.Blue ? '-' : ' '));
    }

    static int CountInRow(SKBitmap picture, int y, SKColor color) =>
        Enumerable.Range(0, picture.Width).Count(x => picture.GetPixel(x, y) == color);

    [Fact]
    public void Thin_lines_are_one_pixel_wide_and_stay_at_the_edges_of_their_view()
    {
        for (var position = 0f; position < 20; position += 0.37f)
        {
            var cell = AddImage(position, 5, 40, 20);
            cell.Color = new Color(0, 0, 1);
            foreach (var x in new[] { 0f, 39 })
                AddImage(x, 0, 1, 20, parent: cell.Node).Color = new Color(1, 0, 0);
            using var picture = host.TakeScreenshot();
            Assert.Matches("^ *[|]-+[|] *$", DescribeRow(picture, 15));
            cell.Node.DestroyNow();
        }
    }

    [Theory]
    [InlineData(100, 1)] // a unit is less than a pixel
    [InlineData(72, 1)]
    [InlineData(50, 2)]
    public void A_frame_is_equally_wide_on_both_sides_of_its_view(int units, int pixels)
    {
        canvas.Get<Canvas>()!.Resolution = units;
        var sprite = new Sprite(8, 8, static canvas =>
        {
            canvas.ClipRect(new SKRect(1, 1, 7, 7), SKClipOperation.Difference);
            canvas.Clear(SKColors.Red);
        })
        { Borders = 2, Rim = 1 };
        for (var position = 2f; position < 9; position += 0.37f)
        {
            var frame = AddImage(position - 1, 4, 32, 22, sprite);
            frame.Style = ImageStyle.Sliced;
            var view = AddImage(position, 5, 30, 20);
            view.Color = new Color(0, 0, 1);
            using var picture = host.TakeScreenshot();
            Assert.Matches($"^ *[|]{{{pixels}}}-+[|]{{{pixels}}} *$", DescribeRow(picture, 15));
            frame.Node.DestroyNow();
            view.Node.DestroyNow();
        }
    }

    [Fact]
    public void There_is_no_gap_between_adjacent_views()
    {
        for (var i = 0; i < 9; i++)
            AddImage(5, 1 + i * 4.13f, 30, 4.13f).Color = new Color(1, 1, 1, 0.5f);
        using var picture = host.TakeScreenshot();
        Assert.Single(Enumerable.Range(2, 38).Select(y => picture.GetPixel(20, y)).Distinct());
    }

    [Fact]
    public void A_sliced_sprite_keeps_its_borders_and_has_no_gaps()
    {
        var frame = new Sprite(9, 9, canvas =>
        {
            canvas.Clear(SKColors.Red.WithAlpha(128));
            canvas.ClipRect(new SKRect(3, 3, 6, 6));
            canvas.Clear(SKColors.Blue.WithAlpha(128));
        })
        { Borders = 3 };

        AddImage(9, 9, 45, 18, frame).Style = ImageStyle.Sliced;
        using var picture = host.TakeScreenshot();
        var row = Enumerable.Range(10, 50).Select(x => picture.GetPixel(x, 20)).ToList();
        Assert.Equal(2, row.Distinct().Count());
        Assert.Equal(6, row.Count(pixel => pixel.Red > 0));

        // Borders keep their width, even if there is no middle between them.
        AddImage(9, 30, 45, 9, new Sprite(8, 8, static canvas =>
        {
            canvas.Clear(SKColors.Blue);
            canvas.ClipRect(new SKRect(0, 0, 4, 8));
            canvas.Clear(SKColors.Red);
        })
        { Borders = 4 }).Style = ImageStyle.Sliced;
        using var pill = host.TakeScreenshot();
        Assert.Equal(4, CountInRow(pill, 37, SKColors.Red));
    }

    /// <summary>
    /// The characters stand for the quarters of the image: upper left, upper right, lower left, and lower right. # means filled.
    /// </summary>
    [Theory]
    [InlineData(FillDirection.Right, 0.4f, "#.#.")]
    [InlineData(FillDirection.Left, 0.4f, ".#.#")]
    [InlineData(FillDirection.Up, 0.4f, "..##")]
    [InlineData(FillDirection.Down, 0.4f, "##..")]
    [InlineData(FillDirection.Down, 0, "....")]
    [InlineData(FillDirection.Clockwise, 0.3f, ".#..")]
    [InlineData(FillDirection.Clockwise, 0.6f, ".#.#")]
    [InlineData(FillDirection.Counterclockwise, 0.3f, "#...")]
    [InlineData(FillDirection.Clockwise, 0, "....")]
    [InlineData(FillDirection.Clockwise, 1, "####")]
    public void A_filled_image_shows_the_given_part(FillDirection direction, float amount, string quarters)
    {
        foreach (var sprite in new[] { null, CreatePlainSprite(10, 10, SKColors.White) })
        {
            var image = AddImage(9, 9, 18, 18, sprite);
            image.Style = ImageStyle.Filled;
            image.FillDirection = direction;
            image.FillAmount = amount;
            using var picture = host.TakeScreenshot();
            (int X, int Y)[] centers = [(15, 15), (25, 15), (15, 25), (25, 25)];
            var shownQuarters = centers.Select(center => picture.GetPixel(center.X, center.Y).Red > 128 ? '#' : '.');
            Assert.Equal(quarters, string.Concat(shownQuarters));
            image.Node.DestroyNow();
        }
    }

    [Fact]
    public void A_texture_is_upright_and_can_be_cropped()
    {
        var texture = new Texture(2, 2);
        texture.SetPixels([SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.White]);
        AddImage(0, 0, 18, 18, new Sprite(texture));
        AddImage(36, 0, 18, 18, new Sprite(texture, new Rect(1, 0, 1, 1)));

        using (var picture = host.TakeScreenshot())
        {
            Assert.Equal([SKColors.Blue, SKColors.Red], [picture.GetPixel(1, 1), picture.GetPixel(1, 18)]);
            Assert.Equal(SKColors.Lime, picture.GetPixel(50, 10));
        }

        texture[1, 0] = SKColors.Black;
        using var changed = host.TakeScreenshot();
        Assert.Equal(SKColors.Black, changed.GetPixel(50, 10));
    }

    [Fact]
    public void Touches_pass_through_transparent_parts_of_a_sprite()
    {
        var below = AddImage(0, 0, 72, 36);
        // Only the left half of the sprite is opaque. The sprite fills the middle third of the view.
        var image = AddImage(0, 0, 72, 24, new Sprite(10, 10, static canvas => canvas.DrawRect(0, 0, 5, 10, new SKPaint())));
        image.KeepsAspect = true;
        Assert.Equal(image, Pointer.HitTest(new Vector2(45, 30)));
        image.AlphaThreshold = 0.1f;
        Assert.Equal([below, image, below], new[] { 5, 32, 45 }.Select(x => Pointer.HitTest(new Vector2(x, 30))));
    }

    [Fact]
    public void A_growing_sprite_is_repainted_for_few_sizes_but_always_for_the_last_one()
    {
        var scales = new List<float>();
        var image = AddImage(36, 20, 18, 18, new Sprite(18, 18, canvas => scales.Add(canvas.TotalMatrix.ScaleX)));
        image.Node.Box.Pivot = new Vector2(0.5f);
        for (var frame = 0; frame <= 120; frame++)
        {
            image.Node.LocalScale = new Vector3(1 + 0.5f * Math.Min(1, frame / 100f));
            host.TakeScreenshot().Dispose();
        }
        Assert.InRange(scales.Count, 3, 6);
        Assert.Equal(30 / 18f, scales[^1]);
    }

    [Fact]
    public void Painted_sprites_are_cached_while_they_are_shown()
    {
        Screen.Resize(2000, 1125);
        var painted = 0;
        var sprites = CreateSprites();
        var otherSprites = CreateSprites();
        foreach (var (shown, expected) in new[]
        {
            (sprites, 8), (sprites, 8), (otherSprites, 16), (otherSprites, 16), (sprites, 24),
        })
        {
            for (var i = 0; i < 8; i++)
                canvas.Children[i].Get<Image>()!.Sprite = shown[i];
            host.TakeScreenshot().Dispose();
            Assert.Equal(expected, painted);
        }

        Sprite[] CreateSprites()
        {
            for (var i = 0; i < 4; i++)
                AddImage(0, 0, 72, 40.5f);
            return Enumerable.Range(0, 8).Select(_ => new Sprite(9, 9, _ => painted++)).ToArray();
        }
    }
}
