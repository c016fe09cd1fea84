using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

public enum MouseButton { Left, Right, Middle }

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen. It is listed once more in the step in which it leaves.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta)
{
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
}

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
/// A key going down, or repeating while it is held, or a piece of typed text (then the key is none). Control is also the
/// Command key, where there is one.
/// </summary>
public readonly record struct KeyStroke(Key Key, string Text, bool Shift, bool Control, bool Alt);

/// <summary>
/// What the player's hands do in this step. Positions are pixels of the picture from its lower left corner. The window posts
/// what happens as it happens; a step sees what has come since the last one.
/// </summary>
public static partial class Input
{
    static readonly Switches buttons = new(3), keys = new(Enum.GetValues<Key>().Length);
    static readonly List<Touch> touches = [];
    static readonly List<KeyStroke> strokes = [];

    /// <summary>Where the mouse is, or the first finger if one has touched since the mouse last moved.</summary>
    public static Vector2 MousePosition { get; private set; }

    /// <summary>Notches since the last step: y grows away from the player, x to the right.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>The fingers, in the order in which they came down.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(touches);

    /// <summary>Keys and typed text in the order in which they came.</summary>
    public static ReadOnlySpan<KeyStroke> KeyStrokes => CollectionsMarshal.AsSpan(strokes);

    /// <summary>The text that an input method is still composing, and the caret in it.</summary>
    public static (string Text, int Caret) Composition { get; private set; } = ("", 0);

    /// <summary>Without it, fingers that come down while another one is there do not count.</summary>
    public static bool MultiTouch { get; set; } = true;

    /// <summary>A mouse hovers, a finger does not.</summary>
    internal static bool IsHovering { get; private set; }

    public static bool IsHeld(MouseButton button) => buttons.IsOn((int)button);
    public static bool WasPressed(MouseButton button) => buttons.WentOn((int)button);
    public static bool WasReleased(MouseButton button) => buttons.WentOff((int)button);

    public static bool IsHeld(Key key) => keys.IsOn((int)key);
    public static bool WasPressed(Key key) => keys.WentOn((int)key);
    public static bool WasReleased(Key key) => keys.WentOff((int)key);

    /// <summary>Whoever has answered a key keeps it from everybody else until it is pressed anew.</summary>
    public static void Consume(Key key) => keys.Mute((int)key);

    /// <summary>Things that are on or off and change at most once a step, so that no change is missed.</summary>
    sealed class Switches(int count)
    {
        readonly bool[] on = new bool[count], changed = new bool[count], muted = new bool[count];

        public bool HaveChanged { get; private set; }

        public bool IsDown(int i) => on[i];
        public bool IsOn(int i) => on[i] && !muted[i];
        public bool WentOn(int i) => changed[i] && on[i] && !muted[i];
        public bool WentOff(int i) => changed[i] && !on[i] && !muted[i];

        /// <summary>False when the change has to wait for the next step.</summary>
        public bool TrySet(int i, bool value)
        {
            if (on[i] == value) return true;
            if (changed[i]) return false;
            on[i] = value;
            changed[i] = HaveChanged = true;
            if (value) muted[i] = false;
            return true;
        }

        public void Mute(int i) => muted[i] = true;

        public void BeginStep()
        {
            if (HaveChanged) Array.Clear(changed);
            HaveChanged = false;
        }

        public void Reset()
        {
            Array.Clear(on);
            Array.Clear(muted);
            HaveChanged = true;
            BeginStep();
        }
    }
}
