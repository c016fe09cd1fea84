using System.Diagnostics;
using System.Runtime.InteropServices;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;

Culture.UseInvariant();
using var platform = new DesktopPlatform();
Device.Platform = platform;
if (!SingleInstance.TryAcquire()) return 0;
using var calls = new CancellationTokenSource();
_ = SingleInstance.Listen(() => platform.Window?.RequestActivation(), calls.Token);
using var log = new LogFile(Path.Combine(platform.DataFolder, "log.txt"));
Log.Written += (level, text) => (level < LogLevel.Warning ? Console.Out : Console.Error).WriteLine($"{level}: {text}");
AppDomain.CurrentDomain.UnhandledException += (_, e) => Log.Error($"The game has crashed: {e.ExceptionObject}");
AppDelegate.isWindows = true; // on all systems, because it means that there is a mouse

var firstPicture = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
BackgroundTasks.FirstFrameShown = firstPicture.Task;

// The first screen is prepared while the window opens.
GameScenes.AddAll();
Scenes.Loaded += static _ => MemoryTrimmer.TrimSoon();
Scenes.LoadInBackground(DeveloperTools.Open(args) ?? GameScenes.First).MayStart = true;

if (!Window.FindDisplay()) return 1;
using var window = platform.Window = new Window();
window.FirstFrameShown += () =>
{
    Log.Info($"Open after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s.");
    AudioOutput.FindDevices();
    MemoryTrimmer.Trim();
    firstPicture.SetResult();
};
// If the program is ended from outside, it saves as usual, but asks no questions, because nobody may be there to answer.
var isOrdered = false;
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
// The player may have to confirm closing the game. The window comes to the front for this, because it may have been closed while
// it was hidden.
for (window.Run(); !isOrdered && !AppDelegate.TryQuit(); window.Run())
    window.RequestActivation();
calls.Cancel(); // from now on, a new copy of the program waits until everything is saved
Loop.Quit();
AudioOutput.End();
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = isOrdered = true;
    window.Close();
}
