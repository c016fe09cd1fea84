using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class StarfieldTests : GameTest
{
    /// <summary>After a window has grown, the sky is only scaled up at first. It is painted again a moment later.</summary>
    [Fact]
    public void The_sky_is_painted_again_after_the_window_has_grown()
    {
        Screen.Resize(640, 360);
        new Node("Eye").Add<Camera>().Size = 0.8f;
        AddStarfield();
        TakePicture();

        Screen.Resize(960, 540);
        var magnified = TakePicture();
        Host.Step(1); // the sky is painted again after half a second
        BackgroundTasks.Finish();
        Host.Step(0.1);
        var painted = TakePicture();

        Scenes.Find("Background Image")!.DestroyNow();
        AddStarfield();
        Assert.Equal(TakePicture(), painted);
        Assert.NotEqual(magnified, painted);

        static void AddStarfield()
        {
            Starfield.Prepare();
            Starfield.AddBackground();
        }

        SKColor[] TakePicture()
        {
            Host.TakeScreenshot().Dispose(); // sprites are sharp from the second frame on
            using var picture = Host.TakeScreenshot();
            return picture.Pixels;
        }
    }
}
