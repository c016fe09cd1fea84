using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class StarfieldTests : GameTest
{
    /// <summary>After a window has grown, the sky is only scaled up at first. It is painted again a moment later.</summary>
    [Fact]
    public void In_a_window_that_has_grown_the_sky_is_as_sharp_as_if_it_had_always_been_so_large()
    {
        Screen.Resize(640, 360);
        new Node("Eye").Add<Camera>().Size = 0.8f;
        Hang();
        SeeStars();
        Screen.Resize(960, 540);
        var magnified = SeeStars();
        Host.Step(1); // the sky is painted again after half a second
        BackgroundTasks.Finish();
        Host.Step(0.1);
        var painted = SeeStars();

        Scenes.Find("Background Image")!.DestroyNow();
        Hang();
        Assert.Equal(SeeStars(), painted);
        Assert.NotEqual(magnified, painted);

        static void Hang()
        {
            Starfield.Prepare();
            Starfield.AddBackground();
        }

        SKColor[] SeeStars()
        {
            Host.TakeScreenshot().Dispose(); // sprites are sharp from the second frame on
            using var picture = Host.TakeScreenshot();
            return picture.Pixels;
        }
    }
}
