using System.Numerics;
using SDL;
using Verdanova.Desktop;
using Verdanova.Engine;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Verdanova.Tests;

public sealed class WindowTests
{
    /// <summary>Tests that the window passes on what the system reports about the keyboard and the mouse.</summary>
    [Fact]
    public unsafe void Keys_clicks_and_the_mouse_wheel_arrive_in_the_game()
    {
        uint[] codes = [SDLK_UP, SDLK_DOWN, SDLK_LEFT, SDLK_RIGHT, SDLK_PAGEUP, SDLK_PAGEDOWN, SDLK_HOME, SDLK_END];
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.PageUp, Key.PageDown, Key.Home, Key.End];

        using var host = new HeadlessHost();
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8); // opens windows that nobody sees
        Assert.True(Window.FindDisplay());
        using (var window = new Window())
        {
            var input = new Node("Player").Add<InputRecorder>();
            foreach (var code in codes)
                Send(new() { key = new() { type = SDL_EVENT_KEY_DOWN, key = (SDL_Keycode)code, down = true } });
            Send(new() { button = new() { type = SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, x = 30, y = 20, down = true } });
            Send(new() { wheel = new() { type = SDL_EVENT_MOUSE_WHEEL, x = 1, y = 2 } });
            Send(new() { quit = new() { type = SDL_EVENT_QUIT } });
            window.Run(); // until the last event
            host.Step();

            Assert.Equal(keys, input.Keys);
            Assert.True(Input.IsHeld(MouseButton.Left));
            Assert.Equal(new(30, Screen.Height - 20), Input.MousePosition);
            Assert.Equal(new(1, 2), input.Wheel); // to the right, and away from the player
        }
        SDL_Quit();

        static void Send(SDL_Event e) => Assert.True(SDL_PushEvent(&e));
    }

    /// <summary>Adds up the input of all ticks.</summary>
    sealed class InputRecorder : Component
    {
        public List<Key> Keys { get; } = [];
        public Vector2 Wheel { get; private set; }

        protected override void OnFrame()
        {
            foreach (var stroke in Input.KeyStrokes)
                Keys.Add(stroke.Key);
            Wheel += Input.Wheel;
        }
    }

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
