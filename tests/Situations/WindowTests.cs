using SDL;
using Verdanova.Desktop;

namespace Verdanova.Tests;

public sealed class WindowTests
{
    /// <summary>The whole window must be visible, including its title bar.</summary>
    /// <param name="display">
    /// The part of the display that windows may use, as "left top width height". The other parameters have the same format.
    /// </param>
    [Theory]
    [InlineData("0 0 1920 1040", "300 200 1280 720", "300 200 1280 720")]
    [InlineData("0 0 1920 1040", "0 0 0 0", "192 104 1536 832")] // first start
    [InlineData("0 0 1366 728", "600 500 1280 680", "86 48 1280 680")] // last used on a larger display
    [InlineData("0 0 1366 728", "300 200 2560 1300", "137 73 1092 582")]
    [InlineData("0 0 1366 728", "0 28 1366 728", "137 73 1092 582")] // leaves no room for the title bar
    [InlineData("-1920 0 1920 1040", "-1800 100 1280 720", "-1800 100 1280 720")]
    [InlineData("-1920 0 1920 1040", "-2100 0 1280 720", "-1920 40 1280 720")]
    [InlineData("-1920 -200 1920 1040", "200 900 1280 720", "-1280 120 1280 720")] // last used on a display that is gone
    public void A_window_opens_within_the_display(string display, string lastBounds, string expected)
    {
        Assert.Equal(expected, Format(WindowBounds.FitTo(Read(display), Read(lastBounds))));

        static SDL_Rect Read(string text) => Array.ConvertAll(text.Split(' '), int.Parse) is [var x, var y, var w, var h] ? new()
        {
            x = x,
            y = y,
            w = w,
            h = h,
        } : default;
        static string Format(SDL_Rect rect) => $"{rect.x} {rect.y} {rect.w} {rect.h}";
    }
}
