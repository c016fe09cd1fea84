using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The state of the mouse or of one finger, including its current press. The engine updates and reuses this object, so copy any
/// values that you need later.
/// </summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last tick, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement of the mouse wheel, in notches. Y is positive away from the player.</summary>
    public Vector2 Wheel { get; internal set; }

    public bool IsFinger { get; internal set; }

    /// <summary>The number of taps in quick succession: 1 for a single tap, 2 for a double tap, and so on.</summary>
    public int Taps { get; internal set; }

    /// <summary>Whether the press has become a drag, so that it no longer counts as a tap.</summary>
    public bool IsDrag { get; internal set; }

    /// <summary>The topmost graphic under the pointer when the press began, or null if there was none.</summary>
    public Graphic? Target { get; internal set; }

    /// <summary>Returns the position of the pointer on a view, measured from the view's lower-left corner.</summary>
    public Vector2 PositionOn(Node view) => view.Box.FromScreen(Position);
}

// Components implement these interfaces to handle input on their object and on everything below it in the tree. If several
// objects could handle the same input, only the one nearest to the touched graphic receives it. Hovering is the exception: all of
// them receive it. A component that is notified when something begins is also notified when it ends, even if the component has
// been hidden or disabled in the meantime.

public interface IPressHandler
{
    void PointerDown(PointerEvent e);
    void PointerUp(PointerEvent e);
}

public interface ITapHandler
{
    void Tapped(PointerEvent e);
}

public interface IDragHandler
{
    /// <summary>
    /// Returns whether the component handles a drag in the direction in which the pointer has moved. If not, the drag goes to the
    /// nearest parent that handles it. If there is none, the press doesn't become a drag.
    /// </summary>
    bool WantsDrag(PointerEvent e) => true;

    /// <summary>
    /// Returns whether a press counts as a drag immediately, before it has moved. This lets the player catch a moving list
    /// without pressing or tapping anything on it.
    /// </summary>
    bool StartsDragOnPress(PointerEvent e) => false;

    void DragBegan(PointerEvent e);

    /// <summary>Called in every tick in which the pointer has moved, starting with the tick in which the drag began.</summary>
    void Dragged(PointerEvent e);

    void DragEnded(PointerEvent e);
}

/// <summary>
/// Handles the mouse entering and leaving an object. Everything below the object in the tree counts as part of it. Fingers don't
/// hover.
/// </summary>
public interface IHoverHandler
{
    void PointerEntered(PointerEvent e);
    void PointerLeft(PointerEvent e);
}

public interface IWheelHandler
{
    /// <summary>
    /// Returns whether the component can scroll in the direction of the wheel. If not, the wheel scrolls the nearest parent that
    /// can.
    /// </summary>
    bool WantsWheel(PointerEvent e) => true;

    void WheelTurned(PointerEvent e);
}

/// <summary>Finds the components that presses, drags, and wheel movements are meant for, and notifies them.</summary>
public static partial class Pointer
{
    static readonly Press mouse = new();
    static readonly List<Press> fingers = [], unusedPresses = [];
    static readonly List<Component> hovered = [], wheelHandlers = [];

    /// <summary>Taps a point on the screen, for players who use the keyboard instead of a mouse or finger.</summary>
    public static void Tap(Vector2 point)
    {
        var press = new Press();
        press.MoveTo(point);
        press.Begin(HitTest(point));
        press.End();
    }

    /// <summary>
    /// Returns whether the mouse is still at a point, apart from small movements of the hand, and the player hasn't moved the
    /// focus with the Tab key.
    /// </summary>
    /// <param name="point">The earlier position of the mouse.</param>
    public static bool RestsAt(Vector2 point) =>
        Input.IsHovering && !Keyboard.IsFocusVisible
            && Vector2.Distance(Input.MousePosition, point) <= Press.MouseSlack * Screen.Dpi;

    internal static void Step()
    {
        StepMouse();
        foreach (var touch in Input.Touches)
            StepFinger(touch);
    }

    internal static void Reset()
    {
        mouse.Reset();
        fingers.Clear();
        unusedPresses.Clear(); // they remember when a finger last tapped
        hovered.Clear();
    }

    static void StepMouse()
    {
        var target = Input.IsHovering ? HitTest(Input.MousePosition) : null;
        mouse.MoveTo(Input.MousePosition);
        UpdateHover(target);
        if (Input.WasPressed(MouseButton.Left))
            mouse.Begin(target);
        if (Input.WasReleased(MouseButton.Left))
            mouse.End();
        if (Input.Wheel != Vector2.Zero)
            TurnWheel(target);
    }

    /// <summary>
    /// Passes the movement of the wheel to the nearest components that can scroll in its direction. If there are none, the
    /// nearest components that handle the wheel receive it, so that nothing behind them scrolls.
    /// </summary>
    static void TurnWheel(Graphic? target)
    {
        mouse.Event.Wheel = Input.Wheel;
        if (!TryFindWillingHandlers<IWheelHandler>(target?.Node, wheelHandlers, mouse.Event, static (h, e) => h.WantsWheel(e)))
            FindHandlers<IWheelHandler>(target?.Node, wheelHandlers);
        Notify(wheelHandlers, mouse.Event, static (c, e) => ((IWheelHandler)c).WheelTurned(e));
    }

    static void StepFinger(in Touch touch)
    {
        var press = GetPress(touch.Id);
        press.MoveTo(touch.Position);
        if (touch.Phase == TouchPhase.Began)
            press.Begin(HitTest(touch.Position));
        if (touch.IsDown) return;

        press.End(canTap: touch.Phase == TouchPhase.Ended);
        fingers.Remove(press);
        unusedPresses.Add(press);
    }

    /// <summary>Returns the press of a finger. A new finger gets an unused press if there is one.</summary>
    static Press GetPress(int finger)
    {
        foreach (var press in fingers)
        {
            if (press.Finger == finger) return press;
        }

        Press newPress;
        if (unusedPresses.Count > 0)
        {
            newPress = unusedPresses[^1];
            unusedPresses.RemoveAt(unusedPresses.Count - 1);
        }
        else
        {
            newPress = new Press();
        }

        newPress.Finger = finger;
        fingers.Add(newPress);
        return newPress;
    }

    /// <summary>Notifies components that the mouse has left or entered them.</summary>
    static void UpdateHover(Graphic? target)
    {
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            var component = hovered[i];
            if (component.IsActive && IsWithin(target, component.Node)) continue;

            hovered.RemoveAt(i);
            Notify(component, mouse.Event, static (c, e) => ((IHoverHandler)c).PointerLeft(e));
        }
        for (var node = target?.Node; node != null; node = node.Parent)
        {
            // While the mouse button is held, only the pressed object and its parents can be entered.
            if (mouse.IsDown && !IsWithin(mouse.Event.Target, node)) continue;

            for (var i = 0; i < node.ComponentList.Count; i++)
            {
                if (node.ComponentList[i] is { IsActive: true } component and IHoverHandler && !hovered.Contains(component))
                {
                    hovered.Add(component);
                    Notify(component, mouse.Event, static (c, e) => ((IHoverHandler)c).PointerEntered(e));
                }
            }
        }
    }

    static bool IsWithin(Graphic? graphic, Node node)
    {
        var ancestor = graphic?.Node;
        while (ancestor != null && ancestor != node)
            ancestor = ancestor.Parent;
        return ancestor != null;
    }

    /// <summary>
    /// Finds the nearest object, starting at <paramref name="from"/> and going up the tree, that has active components of type
    /// <typeparamref name="T"/>. Fills the list with these components, and returns the object, or null if there is none.
    /// </summary>
    static Node? FindHandlers<T>(Node? from, List<Component> handlers) where T : class
    {
        handlers.Clear();
        for (var node = from; node != null; node = node.Parent)
        {
            for (var i = 0; i < node.ComponentList.Count; i++)
            {
                if (node.ComponentList[i] is { IsActive: true } component and T)
                    handlers.Add(component);
            }
            if (handlers.Count > 0) return node;
        }
        return null;
    }

    /// <summary>
    /// Finds the nearest object, like <see cref="FindHandlers"/>, but skips objects unless all of their components want the
    /// event. Returns whether an object was found.
    /// </summary>
    static bool TryFindWillingHandlers<T>(Node? from, List<Component> handlers, PointerEvent e, Func<T, PointerEvent, bool> wants)
        where T : class
    {
        for (var node = FindHandlers<T>(from, handlers); node != null; node = FindHandlers<T>(node.Parent, handlers))
        {
            var allWant = true;
            foreach (var handler in handlers)
                allWant &= wants((T)(object)handler, e);
            if (allWant) return true;
        }
        return false;
    }

    static void Notify(List<Component> handlers, PointerEvent e, Action<Component, PointerEvent> call)
    {
        for (var i = 0; i < handlers.Count; i++)
            Notify(handlers[i], e, call);
    }

    static void Notify(Component handler, PointerEvent e, Action<Component, PointerEvent> call)
    {
        if (handler.Exists())
            handler.CallSafely(call, e);
    }
}
