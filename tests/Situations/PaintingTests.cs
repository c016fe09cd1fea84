using SkiaSharp;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

public sealed class PaintingTests
{
    /// <summary>
    /// With OpenGL, many textures are drawn in advance and then updated in small steps. The player must not notice any of that.
    /// </summary>
    [Fact]
    public void A_changing_world_looks_the_same_with_and_without_OpenGl()
    {
        using var host = Situations.Enter("gallery", 640, 360);
        using var screen = new OffscreenRenderer(640, 360);
        var globe = Scenes.FindComponent<WorldSphere>()!;
        HeadlessHost.StepUntil(() => globe.IsFinished);
        Assert.InRange(GetDifference(), 0, 0.01);

        PaintFully(); // draws the textures again, because the plain screenshot has discarded them
        globe.surfaceMaterial.Set("WaterLevel", 0.8f);
        PaintFully();
        Assert.InRange(GetDifference(), 0, 0.01);

        void PaintFully()
        {
            do screen.Paint();
            while (!Painter.HasFullDetail);
        }

        // Returns the share of pixels that look different with and without OpenGL.
        double GetDifference()
        {
            using var image = screen.TakeScreenshot();
            using var openGl = SKBitmap.FromImage(image);
            using var plain = host.TakeScreenshot();
            var count = openGl.Pixels.Zip(plain.Pixels).Count(static pair =>
                Math.Abs(pair.First.Red - pair.Second.Red) + Math.Abs(pair.First.Green - pair.Second.Green)
                + Math.Abs(pair.First.Blue - pair.Second.Blue) > 60);
            return count / (double)(openGl.Width * openGl.Height);
        }
    }

    [Fact]
    public void A_photograph_has_twice_the_resolution_and_shows_only_the_given_canvas()
    {
        using var host = Situations.Enter("hub-sky-mars", 640, 360);
        using var screen = new OffscreenRenderer(640, 360);

        var caption = new Node("Caption").Add<Canvas>();
        var mark = UIKit.addImage(0, 0, caption.Node.Box.Width / 2, 10, caption.Node);
        mark.Color = new(1, 0, 0);

        HeadlessHost.StepUntil(static () => Scenes.FindComponent<WorldSphere>()!.IsFinished);
        using var before = TakeFinishedScreenshot(screen);
        var photograph = Painter.TakeScreenshot(2, caption);
        Assert.Equal((1280, 720), (photograph.Width, photograph.Height));
        Assert.Equal([true, false], new[] { 630, 650 }.Select(x => photograph[x, 715] == SKColors.Red));

        using var after = TakeFinishedScreenshot(screen);
        Assert.Equal(before.Pixels, after.Pixels);
    }

    /// <summary>
    /// After the loss of a graphics device, the window opens again. Everything must then be drawn again, even if it was cached,
    /// such as the stars and the globe behind a city.
    /// </summary>
    [Fact]
    public void A_reopened_window_shows_the_same_picture()
    {
        using var host = Situations.Enter("city", 640, 360);
        HeadlessHost.StepUntil(static () => Scenes.FindComponent<WorldSphere>()!.IsFinished);
        using var before = OpenAndTakeScreenshot();
        using var after = OpenAndTakeScreenshot();
        Assert.Equal(before.Pixels, after.Pixels);

        static SKBitmap OpenAndTakeScreenshot()
        {
            using var screen = new OffscreenRenderer(640, 360);
            for (var i = 0; i < 4; i++)
                screen.Paint(); // until the background counts as static and is cached
            return TakeFinishedScreenshot(screen);
        }
    }

    static SKBitmap TakeFinishedScreenshot(OffscreenRenderer screen)
    {
        do screen.Paint();
        while (!Painter.HasFullDetail);
        using var picture = screen.TakeScreenshot();
        return SKBitmap.FromImage(picture);
    }
}
