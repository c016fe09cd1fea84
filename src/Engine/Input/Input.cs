using System.Numerics;

namespace Verdanova.Engine;

public enum MouseButton { Left, Right, Middle }

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);

/// <summary>The keys that the game knows by name; what is typed arrives as text.</summary>
public enum Key
{
    None, Escape, Enter, Tab, Space, Backspace, Delete, Insert, Home, End, PageUp, PageDown, Left, Right, Up, Down,
    Shift, Control, Alt, Command,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>
/// What the player's hands do in this step. Positions are pixels of the picture from its lower left corner. The window posts
/// what happens as it happens; a step sees what has come since the last one.
/// </summary>
public static class Input
{
    public static Vector2 MousePosition { get; private set; }

    public static void PostMouseMove(Vector2 position) => MousePosition = position;
    public static void PostMouseButton(MouseButton button, bool down) { }
    public static void PostWheel(Vector2 notches) { }
    public static void PostKey(Key key, bool down) { }
    public static void PostText(string text) { }

    /// <summary>The text that an input method is still composing.</summary>
    public static void PostComposition(string text, int caret) { }

    public static void PostTouch(int id, TouchPhase phase, Vector2 position) { }

    internal static void BeginStep() { }
    internal static void Reset() { }
}
