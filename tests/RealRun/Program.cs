using System.Diagnostics;
using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

// Runs the real program on a virtual screen, with a mouse and a keyboard. The program must open, respond, and close.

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
    // A second game, which has no window, gets the same input. It shows where the controls are and
    // what the screen should look like.
    using var referenceGame = new HeadlessHost(1280, 800);
    GameScenes.AddAll();
    referenceGame.Open(nameof(AppDelegate));
    referenceGame.Step(2);

    using var screen = new VirtualScreen(Screen.Width, Screen.Height);
    var program = Open();
    screen.SendInput("key", "F11");
    var consent = AppDelegate.gdprPopup!.Get<QVPermissionPopup>()!;
    WaitUntilVisible("a new player is asked for consent", consent.titleBar);

    // At first, the popup ignores taps, because they may have been meant for what it covers.
    Thread.Sleep(TimeSpan.FromSeconds(consent.dismissDelay * 2));

    Tap(consent.yesButton.Node);
    referenceGame.Step(30); // by then, the guide has begun to speak
    WaitUntilVisible("the hub opens", Scenes.FindComponent<GameViewController>()!.hexField!.Find("centerButton")!);
    var guide = Scenes.FindComponent<QVMultipleMessagePopup>()!;
    WaitUntilVisible("somebody welcomes the player", guide.Body);
    Tap(guide.popupView);
    referenceGame.Step(5);
    WaitUntilVisible("the guide goes on after a tap", guide.Body);
    screen.SendInput("key", "Return");
    referenceGame.PressKey(Key.Enter);
    referenceGame.Step(5);
    WaitUntilVisible("the guide goes on after a key", guide.Body);

    screen.SendInput("getwindowfocus", "windowminimize");
    WaitUntil("the window is away", () => !IsInFront());
    var second = screen.Start(new("./play"));
    WaitUntil("a second start ends, and the window is back", () => second.HasExited && IsInFront());

    program.Kill();
    program = Open(); // the killed program must not prevent the next start

    screen.SendInput("key", "alt+F4");
    WaitUntil("the program ends", () => program.HasExited);
    if (program.ExitCode != 0) throw new InvalidOperationException($"the program ended with {program.ExitCode}.");

    Process Open()
    {
        var started = screen.Start(new("./play") { RedirectStandardOutput = true });
        var isOpen = false;
        started.OutputDataReceived += (_, line) => isOpen |= line.Data?.Contains("Open after") == true;
        started.BeginOutputReadLine();
        WaitUntil("the window opens", () => isOpen && IsInFront());
        return started;
    }

    bool IsInFront() => screen.SendInput("getwindowfocus", "getwindowname") == "Verdanova\n";

    void Tap(Node view)
    {
        var position = HeadlessHost.CenterOf(view);
        screen.SendInput("mousemove", $"{position.X:0}", $"{Screen.Height - position.Y:0}", "click", "1");
        referenceGame.Tap(position);
    }

    // Waits until a view on the virtual screen looks the same as in the second game.
    void WaitUntilVisible(string description, Node view)
    {
        using var expected = referenceGame.TakeScreenshot();
        var corner = view.Box.ToScreen(new(0, view.Box.Height));
        var size = view.Box.ToScreen(view.Box.Size) - view.Box.ToScreen(default);
        WaitUntil(description, () =>
        {
            using var picture = screen.TakeScreenshot();
            var difference = (
                from x in Enumerable.Range((int)corner.X, (int)size.X)
                from y in Enumerable.Range(Screen.Height - (int)corner.Y, (int)size.Y)
                select Math.Abs(picture.GetPixel(x, y).Green - expected.GetPixel(x, y).Green)).Average();
            return difference < 1;
        });
    }

    // Waits until a condition is true. The limit is generous, because the machine may be slow.
    void WaitUntil(string description, Func<bool> isTrue)
    {
        for (var start = Stopwatch.GetTimestamp(); !isTrue(); Thread.Sleep(50))
        {
            if (Stopwatch.GetElapsedTime(start).TotalMinutes > 3)
            {
                Directory.CreateDirectory("out");
                using (var picture = screen.TakeScreenshot())
                using (var file = File.Create("out/real-run.png"))
                    picture.Encode(file, SKEncodedImageFormat.Png, 100);
                throw new TimeoutException($"waited in vain until {description}; out/real-run.png shows the screen.");
            }
        }
    }
}
