using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;

Culture.UseInvariant();
using var platform = new DesktopPlatform();
Device.Platform = platform;
if (!SingleInstance.TryAcquire()) return 0;
using var listening = new CancellationTokenSource();
_ = SingleInstance.Listen(() => platform.Window?.RequestActivation(), listening.Token);
using var log = new LogFile(Path.Combine(platform.DataFolder, "log.txt"));
Log.Written += WriteToConsole;
LogVersionAndSystem();
AppDomain.CurrentDomain.UnhandledException += (_, e) => Log.Error($"The game has crashed: {e.ExceptionObject}");
AppDelegate.isWindows = true; // on all systems, because it means that there is a mouse

var firstFrame = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
BackgroundTasks.FirstFrameShown = firstFrame.Task;

// The first screen is prepared while the window opens.
GameScenes.AddAll();
Scenes.Loaded += static _ => MemoryTrimmer.TrimSoon();
var firstScene = DeveloperTools.StartTool(args) ?? GameScenes.First;
Scenes.LoadInBackground(firstScene).MayStart = true;

if (!Window.FindDisplay()) return 1;
using var window = new Window();
platform.Window = window;
window.FirstFrameShown += () =>
{
    var startupTime = DateTime.Now - Process.GetCurrentProcess().StartTime;
    Log.Info($"Open after {startupTime.TotalSeconds:0.00} s.");
    AudioOutput.FindDevices();
    MemoryTrimmer.Trim();
    firstFrame.SetResult();
};
// If the program is ended from outside, it saves as usual, but asks no questions, because nobody may be there to answer.
var isTerminated = false;
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Terminate);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Terminate);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Terminate);

window.Run();
while (!isTerminated && !AppDelegate.TryQuit())
{
    // The player has to confirm closing the game. The window comes to the front for this, because it may have been closed while
    // it was hidden.
    window.RequestActivation();
    window.Run();
}
listening.Cancel(); // from now on, a new copy of the program waits until everything is saved
Loop.Quit();
AudioOutput.End();
return 0;

void Terminate(PosixSignalContext signal)
{
    isTerminated = true;
    signal.Cancel = true; // the program ends by itself after saving
    window.Close();
}

// Reports from players usually include the log, so it has to say which build they have.
static void LogVersionAndSystem()
{
    var build = typeof(Program).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>(); // includes the commit
    var system = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.OSArchitecture}";
    Log.Info($"Verdanova {build?.InformationalVersion} on {system}");
}

static void WriteToConsole(LogLevel level, string text)
{
    var output = level < LogLevel.Warning ? Console.Out : Console.Error;
    output.WriteLine($"{level}: {text}");
}
