using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class StarfieldTests : GameTest
{
    /// <summary>While a window grows, its sky is only magnified.</summary>
    [Fact]
    public void On_the_next_screen_the_sky_is_as_sharp_as_in_a_window_that_was_always_so_large()
    {
        Screen.Resize(640, 360);
        new Node("Eye").Add<Camera>().Size = 0.8f;
        Assert.NotEmpty(NextScreen());
        Screen.Resize(720, 405);
        SeeStars();
        var grown = NextScreen();
        Starfield.AddAll();
        Assert.Equal(NextScreen(), grown);

        SKColor[] NextScreen()
        {
            Scenes.Find("Background Image")?.DestroyNow();
            Starfield.Prepare();
            Starfield.Hang();
            return SeeStars();
        }

        SKColor[] SeeStars()
        {
            Host.Picture().Dispose(); // they are sharp from the second one
            using var picture = Host.Picture();
            return picture.Pixels;
        }
    }
}
