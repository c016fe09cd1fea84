using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

public enum MouseButton { Left, Right, Middle }

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>
/// A finger on the screen. In the tick in which it is lifted, it is still listed, but <see cref="IsDown"/> is false.
/// </summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta)
{
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
}

/// <summary>The keys that the game can identify. Typed text is reported separately, as <see cref="KeyStroke.Text"/>.</summary>
public enum Key
{
    None, Escape, Enter, Tab, Space, Backspace, Delete, Insert, Home, End, PageUp, PageDown, Left, Right, Up, Down,
    Shift, Control, Alt, Command,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>
/// A key that was pressed or is repeating, or a piece of typed text. For text, the key is None. Control is also true while the
/// Command key is held.
/// </summary>
public readonly record struct KeyStroke(Key Key, string Text, bool Shift, bool Control, bool Alt);

/// <summary>
/// The player's mouse, touch, and keyboard input in the current tick. Positions are in pixels from the lower-left corner of the
/// game's picture. The window posts events as they happen, and each tick processes those that have arrived since the previous
/// one.
/// </summary>
public static partial class Input
{
    static readonly ButtonStates buttons = new(3), keys = new(Enum.GetValues<Key>().Length);
    static readonly List<Touch> touches = [];
    static readonly List<KeyStroke> strokes = [];

    /// <summary>
    /// The position of the mouse, or of the first finger if it has touched the screen since the mouse last moved.
    /// </summary>
    public static Vector2 MousePosition { get; private set; }

    /// <summary>
    /// The movement of the mouse wheel since the last tick, in notches. Y is positive away from the player, and x is positive to
    /// the right.
    /// </summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>The fingers on the screen, in the order in which they touched it.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(touches);

    /// <summary>The keystrokes and typed text since the last tick, in the order in which they arrived.</summary>
    public static ReadOnlySpan<KeyStroke> KeyStrokes => CollectionsMarshal.AsSpan(strokes);

    /// <summary>
    /// The text that an input method is composing, and the position of the caret in it. The text is empty if nothing is being
    /// composed.
    /// </summary>
    public static (string Text, int Caret) Composition { get; private set; } = ("", 0);

    /// <summary>
    /// Whether several fingers can be used at once. If not, other fingers are ignored while one is on the screen.
    /// </summary>
    public static bool MultiTouch { get; set; } = true;

    /// <summary>
    /// Whether the mouse is over the window. A touch sets this to false until the mouse moves again, because fingers don't hover.
    /// </summary>
    internal static bool IsHovering { get; private set; }

    public static bool IsHeld(MouseButton button) => buttons.IsHeld((int)button);
    public static bool WasPressed(MouseButton button) => buttons.WasPressed((int)button);
    public static bool WasReleased(MouseButton button) => buttons.WasReleased((int)button);

    public static bool IsHeld(Key key) => keys.IsHeld((int)key);
    public static bool WasPressed(Key key) => keys.WasPressed((int)key);
    public static bool WasReleased(Key key) => keys.WasReleased((int)key);

    /// <summary>Marks a key as handled, so that no other code sees it until it is pressed again.</summary>
    public static void Consume(Key key) => keys.Consume((int)key);

    /// <summary>
    /// The states of buttons or keys, which are either on or off. Each state changes at most once per tick, so that no change is
    /// missed.
    /// </summary>
    sealed class ButtonStates(int count)
    {
        readonly bool[] down = new bool[count], changed = new bool[count], consumed = new bool[count];

        public bool HaveChanged { get; private set; }

        public bool IsPhysicallyDown(int i) => down[i];
        public bool IsHeld(int i) => down[i] && !consumed[i];
        public bool WasPressed(int i) => changed[i] && down[i] && !consumed[i];
        public bool WasReleased(int i) => changed[i] && !down[i] && !consumed[i];

        /// <summary>
        /// Changes a state. Returns false if it has already changed in this tick, so that the new change has to wait for the next
        /// one.
        /// </summary>
        public bool TrySet(int i, bool value)
        {
            if (down[i] == value) return true;
            if (changed[i]) return false;

            down[i] = value;
            changed[i] = HaveChanged = true;
            if (value)
                consumed[i] = false;
            return true;
        }

        public void Consume(int i) => consumed[i] = true;

        public void BeginStep()
        {
            if (HaveChanged)
                Array.Clear(changed);
            HaveChanged = false;
        }

        public void Reset()
        {
            Array.Clear(down);
            Array.Clear(consumed);
            HaveChanged = true;
            BeginStep();
        }
    }
}
