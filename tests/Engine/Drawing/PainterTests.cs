using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class PainterTests : IDisposable
{
    readonly HeadlessHost host = new(80, 45);
    readonly Node canvas = new("Canvas");

    public PainterTests() => canvas.Add<Canvas>().Resolution = 80;

    public void Dispose() => host.Dispose();

    static Image AddImage(Node parent, float x, float y, float width, float height, Color color)
    {
        var view = Node.View("image", parent);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var image = view.Add<Image>();
        image.Color = color;
        return image;
    }

    [Fact]
    public void Opacity_is_multiplied_down_the_tree_and_can_fade()
    {
        var group = Node.View("group", canvas);
        group.Box.Fill();
        group.Add<CanvasGroup>().Alpha = 0.5f;
        var image = AddImage(group, 0, 0, 10, 10, new Color(1, 1, 1, 0.8f));
        Assert.Equal(102, GetRed());

        image.FadeTo(0, 1);
        host.Step(0.5);
        Assert.Equal(51, GetRed());

        host.Step(0.5);
        Assert.Equal(0, GetRed());

        int GetRed()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(5, 5).Red;
        }
    }

    [Fact]
    public void A_sprite_is_repainted_only_after_it_was_invalidated()
    {
        var color = new SKColor(200, 0, 0);
        var sprite = AddImage(canvas, 0, 0, 10, 10, Color.White).Sprite = new Sprite(10, 10, canvas => canvas.Clear(color));
        Assert.Equal(200, GetRed());

        color = new SKColor(100, 0, 0);
        Assert.Equal(200, GetRed());

        sprite.Invalidate();
        Assert.Equal(100, GetRed());

        int GetRed()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(5, 5).Red;
        }
    }

    [Fact]
    public void Clips_hide_what_is_outside_their_view_or_shape()
    {
        var window = AddImage(canvas, 10, 10, 20, 20, Color.Black);
        window.Node.Add<ClipRect>();
        AddImage(window.Node, -5, -5, 15, 15, new Color(1, 0, 0));

        var shape = AddImage(canvas, 40, 10, 20, 20, Color.White);
        shape.Sprite = new Sprite(2, 2, static canvas => canvas.DrawRect(0, 0, 1, 2, new SKPaint()));
        shape.Node.Add<ClipShape>().ShowsImage = false;
        AddImage(shape.Node, 0, 0, 30, 30, new Color(0, 0, 1));

        var coin = AddImage(canvas, 60, 10, 20, 20, Color.Black);
        coin.CornerRadius = 10;
        coin.Node.Add<ClipShape>();
        AddImage(coin.Node, 0, 0, 20, 20, new Color(0, 1, 0));

        using var picture = host.TakeScreenshot();
        (int X, int Y, SKColor Color)[] expectedPixels =
        [
            (8, 8, Black), (12, 12, SKColors.Red), (25, 25, Black), (45, 15, SKColors.Blue), (55, 15, Black), (45, 35, Black),
            (61, 11, Black), (70, 20, SKColors.Lime),
        ];
        Assert.All(expectedPixels, pixel => Assert.Equal(pixel.Color, picture.GetPixel(pixel.X, pixel.Y)));
    }

    [Fact]
    public void Content_fades_out_at_the_bottom_of_its_clip()
    {
        var window = AddImage(canvas, 0, 0, 20, 20, Color.Black);
        window.Node.Add<ClipRect>().Fade = 10;
        AddImage(window.Node, 0, 0, 20, 40, new Color(1, 0, 0));
        using var picture = host.TakeScreenshot();
        Assert.Equal((255, 255), (picture.GetPixel(5, 1).Red, picture.GetPixel(5, 9).Red));
        Assert.InRange(picture.GetPixel(5, 15).Red, 90, 165);
        Assert.InRange(picture.GetPixel(5, 19).Red, 0, 30);
    }

    static SKColor Black => SKColors.Black;

    [Fact]
    public void Only_visible_sprites_are_painted()
    {
        var list = AddImage(canvas, 0, 0, 40, 40, Color.White);
        list.Node.Add<ClipRect>();
        var painted = 0;
        for (var i = 0; i < 100; i++)
            AddImage(list.Node, 0, i * 10 - 195, 40, 8, Color.White).Sprite = new Sprite(40, 8, _ => painted++);
        host.TakeScreenshot().Dispose();
        Assert.Equal(5, painted);
    }

    [Fact]
    public void A_failing_image_doesnt_stop_the_others_from_being_painted()
    {
        using var log = new LogRecorder();
        var failing = AddImage(canvas, 0, 0, 10, 10, new Color(1, 0, 0));
        failing.Sprite = new Sprite(10, 10, static _ => throw new InvalidOperationException("no ink"));
        failing.CornerRadius = 2;
        AddImage(canvas, 0, 0, 40, 40, new Color(0, 1, 0));
        using var picture = host.TakeScreenshot();
        Assert.Equal(SKColors.Lime, picture.GetPixel(30, 30));
        Assert.Contains("no ink", Assert.Single(log.Lines));
    }

    [Fact]
    public void A_blur_covers_its_view_evenly_and_follows_what_is_behind_it()
    {
        var below = AddImage(canvas, 0, 0, 80, 45, Color.White);
        var blur = AddImage(canvas, 0, 0, 40, 45, new Color(0, 0, 0, 0.5f));
        blur.Material = new Material("Blur");

        using (var picture = host.TakeScreenshot())
        {
            Assert.Single(Enumerable.Range(0, 40).Select(x => picture.GetPixel(x, x)).Distinct());
            Assert.InRange(picture.GetPixel(0, 0).Red, 126, 129);
            Assert.Equal(SKColors.White, picture.GetPixel(41, 10));
        }

        below.Color = new Color(1, 0, 0);
        Assert.InRange(GetBlueAfter(0.2), 120, 129);
        Assert.InRange(GetBlueAfter(0.5), 50, 80); // the blur changes gradually
        Assert.Equal(0, GetBlueAfter(0.6));

        // A blur that is partly outside the screen still shows exactly what is behind it.
        below.Node.Box.PlaceFromTopLeft(0, 0, 20, 45);
        blur.Node.Box.PlaceFromTopLeft(-40, 0, 80, 45);
        GetBlueAfter(2);
        host.Step(1);
        using var moved = host.TakeScreenshot();
        Assert.Equal([true, false], new[] { 10, 30 }.Select(x => moved.GetPixel(x, 20).Red > 64));

        int GetBlueAfter(double seconds)
        {
            host.Step(seconds);
            using var later = host.TakeScreenshot();
            return later.GetPixel(10, 10).Blue;
        }
    }

    [Fact]
    public void A_blur_that_only_touches_its_clip_causes_no_error()
    {
        using var log = new LogRecorder();
        var list = AddImage(canvas, 0, 0, 40, 45, Color.White);
        list.Node.Add<ClipRect>();
        var blur = AddImage(list.Node, 40, 0, 20, 45, Color.Black);
        blur.Material = new Material("Blur");
        host.TakeScreenshot().Dispose();
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void Images_behind_a_blur_are_painted_again_when_it_fades()
    {
        var painted = 0;
        var below = AddImage(canvas, 0, 0, 80, 45, Color.White);
        var popup = Node.View("popup", canvas);
        popup.Box.Fill();
        var blur = AddImage(popup, 0, 0, 80, 45, Color.Black);
        blur.Material = new Material("Blur");
        host.TakeScreenshot().Dispose();

        below.Sprite = new Sprite(80, 45, canvas =>
        {
            painted++;
            canvas.Clear(SKColors.White);
        });
        host.TakeScreenshot().Dispose();
        Assert.Equal(0, painted);

        popup.Add<CanvasGroup>().Alpha = 0.5f;
        using (var fading = host.TakeScreenshot())
            Assert.InRange(fading.GetPixel(10, 10).Red, 126, 129);
        popup.Active = false;
        using var open = host.TakeScreenshot();
        Assert.Equal(SKColors.White, open.GetPixel(10, 10));
    }

    [Fact]
    public void A_screenshot_shows_the_picture()
    {
        AddImage(canvas, 0, 0, 10, 10, new Color(1, 0, 0));
        var screenshot = Painter.TakeScreenshot();
        Assert.Equal((80, 45), (screenshot.Width, screenshot.Height));
        Assert.Equal([SKColors.Red, SKColors.Black], [screenshot[5, 40], screenshot[5, 5]]);
    }
}
