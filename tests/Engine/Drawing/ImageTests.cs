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

    Image Add(float x, float y, float width, float height, Sprite? sprite = null, Node? parent = null)
    {
        var view = Node.View("image", parent ?? canvas);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var image = view.Add<Image>();
        image.Sprite = sprite;
        return image;
    }

    static Sprite Plain(float width, float height, SKColor color) => new(width, height, canvas => canvas.Clear(color));

    static int CountInRow(SKBitmap picture, int y, SKColor color) =>
        Enumerable.Range(0, picture.Width).Count(x => picture.GetPixel(x, y) == color);

    [Fact]
    public void Thin_lines_are_equally_thick_everywhere_and_keep_to_the_edges_of_their_view()
    {
        for (var place = 0f; place < 20; place += 0.37f)
        {
            var cell = Add(place, 5, 40, 20);
            cell.Color = new Color(0, 0, 1);
            foreach (var x in new[] { 0f, 39 })
                Add(x, 0, 1, 20, parent: cell.Node).Color = new Color(1, 0, 0);
            using var picture = host.TakeScreenshot();
            Assert.Equal(2, CountInRow(picture, 15, SKColors.Red));
            var row = string.Concat(Enumerable.Range(0, 80)
                .Select(x => picture.GetPixel(x, 15) == SKColors.Red
                ? "|"
                : picture.GetPixel(x, 15) == SKColors.Blue ? "-" : ""));
            Assert.Matches("^[|]-+[|]$", row);
            cell.Node.DestroyNow();
        }
    }

    [Theory]
    [InlineData(100, 1)] // a unit is less than a pixel
    [InlineData(72, 1)]
    [InlineData(50, 2)]
    public void A_frame_is_as_wide_on_both_sides_of_the_view_before_it(int units, int pixels)
    {
        canvas.Get<Canvas>()!.Resolution = units;
        var sprite = new Sprite(8, 8, static canvas =>
        {
            canvas.ClipRect(new SKRect(1, 1, 7, 7), SKClipOperation.Difference);
            canvas.Clear(SKColors.Red);
        })
        { Borders = 2, Rim = 1 };
        for (var place = 2f; place < 9; place += 0.37f)
        {
            var frame = Add(place - 1, 4, 32, 22, sprite);
            frame.Style = ImageStyle.Sliced;
            var view = Add(place, 5, 30, 20);
            view.Color = new Color(0, 0, 1);
            using var picture = host.TakeScreenshot();
            var row = string.Concat(Enumerable.Range(0, 80)
                .Select(x => picture.GetPixel(x, 15) == SKColors.Red
                ? "|"
                : picture.GetPixel(x, 15) == SKColors.Blue ? "-" : " "));
            Assert.Matches($"^ *[|]{{{pixels}}}-+[|]{{{pixels}}} *$", row);
            frame.Node.DestroyNow();
            view.Node.DestroyNow();
        }
    }

    [Fact]
    public void Views_that_touch_leave_no_seam()
    {
        for (var i = 0; i < 9; i++)
            Add(5, 1 + i * 4.13f, 30, 4.13f).Color = new Color(1, 1, 1, 0.5f);
        using var picture = host.TakeScreenshot();
        Assert.Single(Enumerable.Range(2, 38).Select(y => picture.GetPixel(20, y)).Distinct());
    }

    [Fact]
    public void A_sliced_sprite_keeps_its_borders_and_has_no_seams()
    {
        var frame = new Sprite(9, 9, canvas =>
        {
            canvas.Clear(SKColors.Red.WithAlpha(128));
            canvas.ClipRect(new SKRect(3, 3, 6, 6));
            canvas.Clear(SKColors.Blue.WithAlpha(128));
        })
        { Borders = 3 };
        Add(9, 9, 45, 18, frame).Style = ImageStyle.Sliced;
        using var picture = host.TakeScreenshot();
        var row = Enumerable.Range(10, 50).Select(x => picture.GetPixel(x, 20)).ToList();
        Assert.Equal(2, row.Distinct().Count());
        Assert.Equal(6, row.Count(pixel => pixel.Red > 0));

        // Borders keep their width, even if there is no middle between them.
        Add(9, 30, 45, 9, new Sprite(8, 8, static canvas =>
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
    public void A_filled_image_shows_a_part(FillDirection direction, float amount, string quarters)
    {
        foreach (var sprite in new[] { null, Plain(10, 10, SKColors.White) })
        {
            var image = Add(9, 9, 18, 18, sprite);
            image.Style = ImageStyle.Filled;
            image.FillDirection = direction;
            image.FillAmount = amount;
            using var picture = host.TakeScreenshot();
            var shown = new[] { (15, 15), (25, 15), (15, 25),
                (25, 25) }.Select(p => picture.GetPixel(p.Item1, p.Item2).Red > 128 ? '#' : '.');
            Assert.Equal(quarters, string.Concat(shown));
            image.Node.DestroyNow();
        }
    }

    [Fact]
    public void A_texture_lies_upright_and_can_be_cut()
    {
        var texture = new Texture(2, 2);
        texture.SetPixels([SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.White]);
        Add(0, 0, 18, 18, new Sprite(texture));
        Add(36, 0, 18, 18, new Sprite(texture, new Rect(1, 0, 1, 1)));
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
    public void Touches_go_through_where_the_sprite_is_too_clear()
    {
        var below = Add(0, 0, 72, 36);
        // Only the left half of the sprite is opaque. The sprite fills the middle third of the view.
        var image = Add(0, 0, 72, 24, new Sprite(10, 10, static canvas => canvas.DrawRect(0, 0, 5, 10, new SKPaint())));
        image.KeepsAspect = true;
        Assert.Equal(image, Pointer.HitTest(new Vector2(45, 30)));
        image.AlphaThreshold = 0.1f;
        Assert.Equal([below, image, below], new[] { 5, 32, 45 }.Select(x => Pointer.HitTest(new Vector2(x, 30))));
    }

    [Fact]
    public void A_drawing_is_made_anew_for_few_sizes_and_is_exact_at_rest()
    {
        var made = new List<float>();
        var image = Add(36, 20, 18, 18, new Sprite(18, 18, canvas => made.Add(canvas.TotalMatrix.ScaleX)));
        image.Node.Box.Pivot = new Vector2(0.5f);
        for (var frame = 0; frame <= 120; frame++)
        {
            image.Node.LocalScale = new Vector3(1 + 0.5f * Math.Min(1, frame / 100f));
            host.TakeScreenshot().Dispose();
        }
        Assert.InRange(made.Count, 3, 6);
        Assert.Equal(30 / 18f, made[^1]);
    }

    [Fact]
    public void Pictures_of_sprites_are_kept_while_they_are_shown_and_not_forever()
    {
        Screen.Resize(2000, 1125);
        var made = 0;
        var some = Make();
        var others = Make();
        foreach (var (shown, expected) in new[] { (some, 8), (some, 8), (others, 16), (others, 16), (some, 24) })
        {
            for (var i = 0; i < 8; i++)
                canvas.Children[i].Get<Image>()!.Sprite = shown[i];
            host.TakeScreenshot().Dispose();
            Assert.Equal(expected, made);
        }

        Sprite[] Make()
        {
            for (var i = 0; i < 4; i++)
                Add(0, 0, 72, 40.5f);
            return Enumerable.Range(0, 8).Select(_ => new Sprite(9, 9, _ => made++)).ToArray();
        }
    }
}
