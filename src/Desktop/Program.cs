using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using static SDL.SDL3;

Culture.UseInvariant();
Log.Written += (level, text) => (level < LogLevel.Warning ? Console.Out : Console.Error).WriteLine($"{level}: {text}");

// A press is a touch or a click, never both.
foreach (var hint in new[] { "SDL_TOUCH_MOUSE_EVENTS", "SDL_MOUSE_TOUCH_EVENTS", "SDL_PEN_TOUCH_EVENTS" }) SDL_SetHint(hint, "0");
SDL_SetAppMetadata("Verdanova", typeof(Program).Assembly.GetName().Version?.ToString(3), "verdanova");
if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
{
    Console.Error.WriteLine($"Verdanova needs a display, and there is none: {SDL_GetError()}");
    return 1;
}

using var platform = new DesktopPlatform();
using var log = new LogFile(Path.Combine(platform.DataFolder, "log.txt"));
Device.Platform = platform;
using var window = platform.Window = new Window();
window.Opened += () =>
{
    Log.Info($"Open after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s.");
    Speaker.TryOpen();
};
// Whoever ends the program from outside gets the same farewell as the window's closing.
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

GameScenes.AddAll();
Scenes.Load(GameScenes.First);
window.Run();
Loop.Quit();
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    window.Close();
}
