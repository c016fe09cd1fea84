using System.Numerics;

namespace Verdanova.Engine;

public static partial class Input
{
    enum Kind { MouseMove, MouseLeave, MouseButton, Wheel, Key, Text, Composition, Touch }

    readonly record struct Event(Kind Kind, int Id = 0, int State = 0, Vector2 Position = default, string Text = "");

    static readonly Queue<Event> events = new();

    public static void PostMouseMove(Vector2 position) => events.Enqueue(new(Kind.MouseMove, Position: position));

    /// <summary>
    /// Reports that the mouse has left the window. The mouse keeps its last position, but no longer hovers over anything.
    /// </summary>
    public static void PostMouseLeave() => events.Enqueue(new(Kind.MouseLeave));

    public static void PostMouseButton(MouseButton button, bool down) =>
        events.Enqueue(new(Kind.MouseButton, (int)button, down ? 1 : 0));
    public static void PostWheel(Vector2 notches) => events.Enqueue(new(Kind.Wheel, Position: notches));

    /// <summary>
    /// Reports that a key has been pressed or released. Pressing a key that is already down counts as a repeat.
    /// </summary>
    public static void PostKey(Key key, bool down) => events.Enqueue(new(Kind.Key, (int)key, down ? 1 : 0));

    public static void PostText(string text) => events.Enqueue(new(Kind.Text, Text: text));

    /// <summary>
    /// Reports the text that an input method is composing, and the position of the caret in it. The text is empty when the
    /// composition has ended.
    /// </summary>
    public static void PostComposition(string text, int caret) => events.Enqueue(new(Kind.Composition, State: caret, Text: text));

    /// <summary>Discards the unfinished text of the input method, because the player has left the field.</summary>
    internal static void CancelComposition() => Composition = ("", 0);

    public static void PostTouch(int id, TouchPhase phase, Vector2 position) =>
        events.Enqueue(new(Kind.Touch, id, (int)phase, position));

    internal static void BeginStep()
    {
        buttons.BeginStep();
        keys.BeginStep();
        strokes.Clear();
        Wheel = Vector2.Zero;
        RenewTouches();

        // An event that would hide an earlier one in this tick, such as a release right after a press, has to wait for the next
        // tick. So do all events after it.
        while (events.TryPeek(out var next) && TryApply(next))
            events.Dequeue();
    }

    /// <summary>
    /// Removes the fingers that have been lifted. The others count as stationary until they move. If only one finger is allowed,
    /// the touches of the others are canceled.
    /// </summary>
    static void RenewTouches()
    {
        touches.RemoveAll(static t => !t.IsDown);
        for (var i = 0; i < touches.Count; i++)
        {
            var isAllowed = i == 0 || MultiTouch;
            touches[i] = touches[i] with
            {
                Phase = isAllowed ? TouchPhase.Stationary : TouchPhase.Canceled,
                Delta = Vector2.Zero,
            };
        }
    }

    internal static void Reset()
    {
        events.Clear();
        buttons.Reset();
        keys.Reset();
        touches.Clear();
        strokes.Clear();
        Wheel = MousePosition = Vector2.Zero;
        CancelComposition();
        IsHovering = false;
        MultiTouch = true;
    }

    static bool TryApply(in Event e)
    {
        switch (e.Kind)
        {
            // Some systems report every touch as a mouse event, too. These mouse events are ignored.
            case Kind.MouseMove or Kind.MouseButton when touches.Count > 0 && !buttons.IsHeld((int)MouseButton.Left):
                return true;
            case Kind.MouseMove:
                if (buttons.HaveChanged) return false; // the click happened at the old position

                MousePosition = e.Position;
                IsHovering = true;
                return true;
            case Kind.MouseLeave:
                IsHovering = false;
                return true;
            case Kind.MouseButton:
                return buttons.TrySet(e.Id, e.State != 0);
            case Kind.Wheel:
                Wheel += e.Position;
                return true;
            case Kind.Key:
                if (!keys.TrySet(e.Id, e.State != 0)) return false;

                if (e.State != 0)
                    AddStroke((Key)e.Id, "");
                return true;
            case Kind.Text:
                AddStroke(Key.None, e.Text);
                return true;
            case Kind.Composition:
                Composition = (e.Text, e.State);
                return true;
            default:
                return TryApplyTouch(e.Id, (TouchPhase)e.State, e.Position);
        }
    }

    static void AddStroke(Key key, string text)
    {
        strokes.Add(new(key, text, IsDown(Key.Shift), IsDown(Key.Control) || IsDown(Key.Command), IsDown(Key.Alt)));

        static bool IsDown(Key key) => keys.IsPhysicallyDown((int)key);
    }

    static bool TryApplyTouch(int id, TouchPhase phase, Vector2 position)
    {
        var index = FindTouch(id);
        if (index < 0)
        {
            if (phase != TouchPhase.Began) return true; // a finger that was ignored when it touched the screen

            // While one finger is on the screen, others are ignored. If it has just been lifted, the next one waits for a tick.
            if (touches.Count > 0 && !MultiTouch) return touches[0].IsDown;

            index = touches.Count;
            touches.Add(new(id, phase, position, Vector2.Zero));
        }
        else
        {
            var last = touches[index];
            var continuesMovement = last.Phase == TouchPhase.Moved && phase == TouchPhase.Moved;
            if (last.Phase != TouchPhase.Stationary && !continuesMovement) return false;
            touches[index] = new(id, phase, position, last.Delta + position - last.Position);
        }

        if (index == 0)
            MousePosition = position;
        IsHovering = false;
        return true;
    }

    /// <summary>Returns the index of a finger in <see cref="touches"/>, or -1 if it isn't there.</summary>
    static int FindTouch(int id)
    {
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].Id == id) return i;
        }
        return -1;
    }
}
