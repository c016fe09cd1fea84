using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class PainterTests : IDisposable
{
    readonly HeadlessHost host = new(80, 45);
    readonly Node canvas = new("Canvas");

    public PainterTests() => canvas.Add<Canvas>().Resolution = 80;

    public void Dispose() => host.Dispose();

    static Image Add(Node parent, float x, float y, float width, float height, Color color)
    {
        var view = Node.View("image", parent);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var image = view.Add<Image>();
        image.Color = color;
        return image;
    }

    [Fact]
    public void Opacity_is_multiplied_down_the_tree_and_fades_with_time()
    {
        var group = Node.View("group", canvas);
        group.Box.Fill();
        group.Add<CanvasGroup>().Alpha = 0.5f;
        var image = Add(group, 0, 0, 10, 10, new Color(1, 1, 1, 0.8f));
        Assert.Equal(102, Red());
        image.FadeTo(0, 1);
        host.Step(0.5);
        Assert.Equal(51, Red());
        host.Step(0.5);
        Assert.Equal(0, Red());

        int Red()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(5, 5).Red;
        }
    }

    [Fact]
    public void A_drawing_is_kept_until_it_has_changed()
    {
        var light = new SKColor(200, 0, 0);
        var sprite = Add(canvas, 0, 0, 10, 10, Color.White).Sprite = new Sprite(10, 10, canvas => canvas.Clear(light));
        Assert.Equal(200, Red());
        light = new SKColor(100, 0, 0);
        Assert.Equal(200, Red());
        sprite.Invalidate();
        Assert.Equal(100, Red());

        int Red()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(5, 5).Red;
        }
    }

    [Fact]
    public void Clips_hide_what_is_outside_their_view_or_shape()
    {
        var window = Add(canvas, 10, 10, 20, 20, Color.Black);
        window.Node.Add<ClipRect>();
        Add(window.Node, -5, -5, 15, 15, new Color(1, 0, 0));

        var shape = Add(canvas, 40, 10, 20, 20, Color.White);
        shape.Sprite = new Sprite(2, 2, static canvas => canvas.DrawRect(0, 0, 1, 2, new SKPaint()));
        shape.Node.Add<ClipShape>().ShowsImage = false;
        Add(shape.Node, 0, 0, 30, 30, new Color(0, 0, 1));

        var coin = Add(canvas, 60, 10, 20, 20, Color.Black);
        coin.CornerRadius = 10;
        coin.Node.Add<ClipShape>();
        Add(coin.Node, 0, 0, 20, 20, new Color(0, 1, 0));

        using var picture = host.TakeScreenshot();
        var pixels = new[] { (8, 8), (12, 12), (25, 25), (45, 15), (55, 15), (45, 35), (61, 11),
            (70, 20) }.Select(p => picture.GetPixel(p.Item1, p.Item2));
        Assert.Equal([Black, SKColors.Red, Black, SKColors.Blue, Black, Black, Black, SKColors.Lime], pixels);
    }

    [Fact]
    public void What_goes_on_below_its_window_fades_there()
    {
        var window = Add(canvas, 0, 0, 20, 20, Color.Black);
        window.Node.Add<ClipRect>().Fade = 10;
        Add(window.Node, 0, 0, 20, 40, new Color(1, 0, 0));
        using var picture = host.TakeScreenshot();
        Assert.Equal((255, 255), (picture.GetPixel(5, 1).Red, picture.GetPixel(5, 9).Red));
        Assert.InRange(picture.GetPixel(5, 15).Red, 90, 165);
        Assert.InRange(picture.GetPixel(5, 19).Red, 0, 30);
    }

    static SKColor Black => SKColors.Black;

    [Fact]
    public void Only_what_can_be_seen_is_painted()
    {
        var list = Add(canvas, 0, 0, 40, 40, Color.White);
        list.Node.Add<ClipRect>();
        var painted = 0;
        for (var i = 0; i < 100; i++)
            Add(list.Node, 0, i * 10 - 195, 40, 8, Color.White).Sprite = new Sprite(40, 8, _ => painted++);
        host.TakeScreenshot().Dispose();
        Assert.Equal(5, painted);
    }

    [Fact]
    public void A_graphic_that_fails_takes_nothing_else_with_it()
    {
        var log = new List<string>();
        void Listen(LogLevel level, string text) => log.Add(text);
        Log.Written += Listen;
        var bad = Add(canvas, 0, 0, 10, 10, new Color(1, 0, 0));
        bad.Sprite = new Sprite(10, 10, static _ => throw new InvalidOperationException("no ink"));
        bad.CornerRadius = 2;
        Add(canvas, 0, 0, 40, 40, new Color(0, 1, 0));
        using var picture = host.TakeScreenshot();
        Log.Written -= Listen;
        Assert.Equal(SKColors.Lime, picture.GetPixel(30, 30));
        Assert.Contains("no ink", Assert.Single(log));
    }

    [Fact]
    public void A_blur_covers_its_view_evenly_and_follows_what_is_behind_it()
    {
        var below = Add(canvas, 0, 0, 80, 45, Color.White);
        var blur = Add(canvas, 0, 0, 40, 45, new Color(0, 0, 0, 0.5f));
        blur.Material = new Material("Blur");
        using (var picture = host.TakeScreenshot())
        {
            Assert.Single(Enumerable.Range(0, 40).Select(x => picture.GetPixel(x, x)).Distinct());
            Assert.InRange(picture.GetPixel(0, 0).Red, 126, 129);
            Assert.Equal(SKColors.White, picture.GetPixel(41, 10));
        }
        below.Color = new Color(1, 0, 0);
        Assert.InRange(BlueAfter(0.2), 120, 129);
        Assert.InRange(BlueAfter(0.5), 50, 80); // the blur changes gradually
        Assert.Equal(0, BlueAfter(0.6));

        // A blur that is partly outside the screen still shows exactly what is behind it.
        below.Node.Box.PlaceFromTopLeft(0, 0, 20, 45);
        blur.Node.Box.PlaceFromTopLeft(-40, 0, 80, 45);
        BlueAfter(2);
        host.Step(1);
        using var moved = host.TakeScreenshot();
        Assert.Equal([true, false], new[] { 10, 30 }.Select(x => moved.GetPixel(x, 20).Red > 64));

        int BlueAfter(double seconds)
        {
            host.Step(seconds);
            using var later = host.TakeScreenshot();
            return later.GetPixel(10, 10).Blue;
        }
    }

    [Fact]
    public void A_blur_that_only_touches_its_clip_paints_nothing()
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text) => errors.Add(text);
        Log.Written += Listen;
        var list = Add(canvas, 0, 0, 40, 45, Color.White);
        list.Node.Add<ClipRect>();
        var blur = Add(list.Node, 40, 0, 20, 45, Color.Black);
        blur.Material = new Material("Blur");
        host.TakeScreenshot().Dispose();
        Log.Written -= Listen;
        Assert.Empty(errors);
    }

    [Fact]
    public void What_a_blur_hides_comes_back_when_the_blur_fades()
    {
        var painted = 0;
        var below = Add(canvas, 0, 0, 80, 45, Color.White);
        var popup = Node.View("popup", canvas);
        popup.Box.Fill();
        var blur = Add(popup, 0, 0, 80, 45, Color.Black);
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
    public void A_photograph_is_the_picture()
    {
        Add(canvas, 0, 0, 10, 10, new Color(1, 0, 0));
        var photo = Painter.TakeScreenshot();
        Assert.Equal((80, 45), (photo.Width, photo.Height));
        Assert.Equal([SKColors.Red, SKColors.Black], [photo[5, 40], photo[5, 5]]);
    }
}
