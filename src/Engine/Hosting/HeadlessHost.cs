using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A clock that only advances when <see cref="Advance"/> is called.</summary>
public sealed class ManualClock : Clock
{
    DateTime utcNow = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    TimeSpan monotonic;

    public override DateTime UtcNow => utcNow;
    public override TimeSpan Monotonic => monotonic;
    public override TimeZoneInfo Zone => TimeZoneInfo.Utc;

    public void Advance(TimeSpan time)
    {
        utcNow += time;
        monotonic += time;
    }

    /// <summary>
    /// Sets the date and time, as the player can do in the system settings. This doesn't affect <see cref="Monotonic"/>.
    /// </summary>
    public void SetDate(DateTime utc) => utcNow = utc;
}

/// <summary>Runs the game without a window, for tests, screenshots, and measurements.</summary>
public sealed class HeadlessHost : IDisposable
{
    public HeadlessHost(int width = 1280, int height = 720)
    {
        Culture.UseInvariant();
        Loop.Reset();
        Time.Clock = Clock;
        Device.Platform = new Platform();
        SeededRandom.Shared.Seed(1);
        Fonts.Language = "en";
        Screen.Resize(width, height);
    }

    public ManualClock Clock { get; } = new();

    /// <summary>
    /// Whether to wait for all background work before each tick, so that the results appear in the same tick every time.
    /// </summary>
    public bool WaitsForBackgroundWork { get; init; }

    public void Dispose()
    {
        Loop.Reset();
        Device.Platform.Dispose();
    }

    /// <summary>Advances the clock and the game by a number of seconds. The default is a single tick.</summary>
    public void Step(double seconds = Time.Step)
    {
        for (var steps = Math.Max(1, Math.Round(seconds * 60)); steps > 0; steps--)
        {
            if (WaitsForBackgroundWork)
                BackgroundTasks.Finish();
            Clock.Advance(TimeSpan.FromSeconds(1) / 60);
            Loop.Step();
        }
    }

    /// <summary>
    /// Runs the game until a condition is true, without advancing the clock. Waits for all background work before each tick, so
    /// that the number of ticks is the same on every machine.
    /// </summary>
    public static void StepUntil(Func<bool> condition)
    {
        const int MaxSteps = 20_000;
        for (var steps = 0; !condition(); steps++)
        {
            if (steps == MaxSteps) throw new TimeoutException("The expected state was never reached.");

            BackgroundTasks.Finish();
            Loop.Step();
        }
    }

    public void Open(string scene)
    {
        Scenes.Load(scene);
        Step();
        Step();
    }

    public void PressMouse(Vector2 position)
    {
        Input.PostMouseMove(position);
        Input.PostMouseButton(MouseButton.Left, down: true);
        Step();
    }

    public void MoveTo(Vector2 position)
    {
        Input.PostMouseMove(position);
        Step();
    }

    public void ReleaseMouse()
    {
        Input.PostMouseButton(MouseButton.Left, down: false);
        Step();
    }

    public void Tap(Vector2 position)
    {
        PressMouse(position);
        ReleaseMouse();
    }

    /// <summary>Taps the center of the active object with the given name or path.</summary>
    public void Tap(string path)
    {
        var node = Scenes.Find(path)
            ?? throw new ArgumentException($"There is no active node '{path}'. The active controls are: {ListControls()}");
        Tap(CenterOf(node));
    }

    /// <summary>Returns the names of all active controls, each after the name of its parent, as in "SafeArea/16".</summary>
    static string ListControls()
    {
        var paths = Scenes.FindComponents<Control>()
            .Select(static control => $"{control.Node.Parent?.Name}/{control.Node.Name}");
        return string.Join(", ", paths.Distinct());
    }

    public void Drag(Vector2 from, Vector2 to, int steps = 6)
    {
        PressMouse(from);
        for (var i = 1; i <= steps; i++)
            MoveTo(Vector2.Lerp(from, to, i / (float)steps));
        ReleaseMouse();
    }

    /// <summary>Simulates a finger that touches the screen, moves, or is lifted.</summary>
    public void Touch(int finger, TouchPhase phase, Vector2 position)
    {
        Input.PostTouch(finger, phase, position);
        Step();
    }

    /// <summary>Presses and releases a key while other keys, such as Shift, are held down.</summary>
    public void PressKey(Key key, params ReadOnlySpan<Key> modifiers)
    {
        foreach (var modifier in modifiers)
            Input.PostKey(modifier, down: true);
        Input.PostKey(key, down: true);
        Step();
        Input.PostKey(key, down: false);
        foreach (var modifier in modifiers)
            Input.PostKey(modifier, down: false);
        Step();
    }

    public void Type(string text)
    {
        Input.PostText(text);
        Step();
    }

    public void TurnWheel(float notches)
    {
        Input.PostWheel(new Vector2(0, notches));
        Step();
    }

    /// <summary>Draws the current screen and returns it as a bitmap.</summary>
    public SKBitmap TakeScreenshot()
    {
        var bitmap = new SKBitmap(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(bitmap.Info, bitmap.GetPixels());
        LayoutEngine.Update();
        Painter.Paint(surface.Canvas);
        return bitmap;
    }

    public static Vector2 CenterOf(Node view) => view.Box.ToScreen(view.Box.Size / 2);
}
