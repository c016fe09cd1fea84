using System.Diagnostics;
using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.RealRun;

// The program that players start, with a real mouse and a real keyboard: it must open, answer and close.

Culture.UseInvariant();
try
{
    Run();
    return 0;
}
catch (Exception error)
{
    Console.WriteLine($"The real run failed: {error.Message}");
    return 1;
}

static void Run()
{
    // A twin without a window has the same hands: it tells where everything is, and what must be seen.
    using var twin = new HeadlessHost();
    GameScenes.AddAll();
    twin.Open("Gallery");
    var field = HeadlessHost.CenterOf(Scenes.First<InputField>()!.Node);

    using var screen = new VirtualScreen(Screen.Width, Screen.Height);
    var program = screen.Start(new("./play") { RedirectStandardOutput = true });
    var isOpen = false;
    program.OutputDataReceived += (_, line) => isOpen |= line.Data?.Contains("Open after") == true;
    program.BeginOutputReadLine();
    Until("the window opens", () => isOpen && screen.Do("getwindowfocus", "getwindowname") == "Verdanova\n");
    screen.Do("key", "F11");
    Until("it fills the screen with its picture", ShowsTwinsTitle);

    screen.Do("mousemove", $"{field.X}", $"{Screen.Height - field.Y}", "click", "1", "type", "Ares");
    twin.Tap(field);
    twin.Type("Ares");
    Until("the typed name is the title", ShowsTwinsTitle);

    screen.Do("key", "alt+F4");
    Until("the program ends", () => program.HasExited);
    if (program.ExitCode != 0) throw new InvalidOperationException($"the program ended with {program.ExitCode}.");

    bool ShowsTwinsTitle()
    {
        using var picture = screen.Picture();
        using var expected = twin.Picture();
        var difference = (
            from x in Enumerable.Range(40, 200)
            from y in Enumerable.Range(30, 50)
            select Math.Abs(picture.GetPixel(x, y).Green - expected.GetPixel(x, y).Green)).Average();
        return difference < 1;
    }

    void Until(string what, Func<bool> isTrue)
    {
        for (var start = Stopwatch.GetTimestamp(); !isTrue(); Thread.Sleep(50))
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > 30)
            {
                Directory.CreateDirectory("out");
                using (var picture = screen.Picture())
                using (var file = File.Create("out/real-run.png")) picture.Encode(file, SKEncodedImageFormat.Png, 100);
                throw new TimeoutException($"waited in vain until {what}; out/real-run.png shows the screen.");
            }
    }
}
