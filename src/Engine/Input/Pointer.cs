using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The mouse or a finger, and one press of it, from its going down to its coming up. Kept by the engine: don't store it.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last step.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>In notches, y away from the player.</summary>
    public Vector2 Wheel { get; internal set; }

    public bool IsFinger { get; internal set; }

    /// <summary>1 for a tap, 2 for a double one, and so on.</summary>
    public int Taps { get; internal set; }

    /// <summary>The press has moved too far to be a tap, and somebody takes it as a drag.</summary>
    public bool IsDrag { get; internal set; }

    /// <summary>The topmost graphic under the press when it began.</summary>
    public Graphic? Target { get; internal set; }

    /// <summary>Where it is on a view, from the view's lower left corner.</summary>
    public Vector2 PositionOn(Node view) => view.Box.FromScreen(Position);
}

// A component that implements one of these is told of what happens on its object and on the graphics below it, unless an
// object nearer to the touched graphic takes the same thing. Whoever has been told of a beginning is told of the end, even
// if it was hidden or disabled in between.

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
    /// Wants a drag this way from where it was pressed. Otherwise an object further out that does gets it; if there is none, the
    /// press stays one.
    /// </summary>
    bool WantsDrag(PointerEvent e) => true;

    /// <summary>A press here is a drag before it has moved: what flies by is caught, and nothing on it is pressed or tapped.</summary>
    bool StartsDragOnPress(PointerEvent e) => false;

    void DragBegan(PointerEvent e);

    /// <summary>It has moved; the first time in the step in which the drag began.</summary>
    void Dragged(PointerEvent e);

    void DragEnded(PointerEvent e);
}

/// <summary>For the mouse only. An object stays entered while the mouse is on something below it.</summary>
public interface IHoverHandler
{
    void PointerEntered(PointerEvent e);
    void PointerLeft(PointerEvent e);
}

public interface IWheelHandler
{
    /// <summary>Has something to turn this way. Otherwise an object further out gets the wheel, if one has.</summary>
    bool WantsWheel(PointerEvent e) => true;

    void WheelTurned(PointerEvent e);
}

/// <summary>Finds out whom a press, a drag or a turn of the wheel is meant for.</summary>
public static partial class Pointer
{
    static readonly Press mouse = new();
    static readonly List<Press> fingers = [], idle = [];
    static readonly List<Component> hovered = [], wheeled = [];

    /// <summary>What a tap there does, for a player who has no pointer in hand.</summary>
    public static void Tap(Vector2 point)
    {
        var press = new Press();
        press.MoveTo(point);
        press.Begin(HitTest(point));
        press.End();
    }

    /// <summary>The player has moved neither the mouse, but for the trembling of a hand, nor the focus by keys.</summary>
    /// <param name="point">Where the mouse was.</param>
    public static bool RestsAt(Vector2 point) =>
        Input.IsHovering && !Keyboard.IsFocusVisible && Vector2.Distance(Input.MousePosition, point) <= Press.MouseSlack * Screen.Dpi;

    internal static void Step()
    {
        StepMouse();
        foreach (var touch in Input.Touches) StepFinger(touch);
    }

    internal static void Reset()
    {
        mouse.Forget();
        fingers.Clear();
        hovered.Clear();
    }

    static void StepMouse()
    {
        var top = Input.IsHovering ? HitTest(Input.MousePosition) : null;
        mouse.MoveTo(Input.MousePosition);
        Hover(top);
        if (Input.WasPressed(MouseButton.Left)) mouse.Begin(top);
        if (Input.WasReleased(MouseButton.Left)) mouse.End();
        if (Input.Wheel == Vector2.Zero) return;
        mouse.Event.Wheel = Input.Wheel;
        if (!Find<IWheelHandler>(top?.Node, wheeled, mouse.Event, static (t, e) => t.WantsWheel(e))) Gather<IWheelHandler>(top?.Node, wheeled);
        Tell(wheeled, mouse.Event, static (c, e) => ((IWheelHandler)c).WheelTurned(e));
    }

    static void StepFinger(in Touch touch)
    {
        var i = 0;
        while (i < fingers.Count && fingers[i].Finger != touch.Id) i++;
        if (i == fingers.Count)
        {
            fingers.Add(idle.Count > 0 ? idle[^1] : new Press());
            if (idle.Count > 0) idle.RemoveAt(idle.Count - 1);
        }
        var press = fingers[i];
        press.Finger = touch.Id;
        press.MoveTo(touch.Position);
        if (touch.Phase == TouchPhase.Began) press.Begin(HitTest(touch.Position));
        if (touch.IsDown) return;
        press.End(mayTap: touch.Phase == TouchPhase.Ended);
        fingers.RemoveAt(i);
        idle.Add(press);
    }

    static void Hover(Graphic? top)
    {
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            var component = hovered[i];
            if (component.IsActive && IsWithin(top, component.Node)) continue;
            hovered.RemoveAt(i);
            Tell(component, mouse.Event, static (c, e) => ((IHoverHandler)c).PointerLeft(e));
        }
        for (var node = top?.Node; node != null; node = node.Parent)
        {
            // What is pressed stays the only thing that answers, wherever the mouse goes meanwhile.
            if (mouse.IsDown && !IsWithin(mouse.Event.Target, node)) continue;
            for (var i = 0; i < node.ComponentList.Count; i++)
                if (node.ComponentList[i] is { IsActive: true } component and IHoverHandler && !hovered.Contains(component))
                {
                    hovered.Add(component);
                    Tell(component, mouse.Event, static (c, e) => ((IHoverHandler)c).PointerEntered(e));
                }
        }
    }

    static bool IsWithin(Graphic? graphic, Node node)
    {
        var above = graphic?.Node;
        while (above != null && above != node) above = above.Parent;
        return above != null;
    }

    /// <summary>Fills the list with the components that take something on the nearest object that has any, and returns it.</summary>
    static Node? Gather<T>(Node? from, List<Component> takers) where T : class
    {
        takers.Clear();
        for (var node = from; node != null; node = node.Parent)
        {
            for (var i = 0; i < node.ComponentList.Count; i++)
                if (node.ComponentList[i] is { IsActive: true } component and T) takers.Add(component);
            if (takers.Count > 0) return node;
        }
        return null;
    }

    /// <summary>Like <see cref="Gather"/>, but for the nearest object whose takers all want what happens.</summary>
    static bool Find<T>(Node? from, List<Component> takers, PointerEvent e, Func<T, PointerEvent, bool> wants) where T : class
    {
        for (var node = Gather<T>(from, takers); node != null; node = Gather<T>(node.Parent, takers))
        {
            var all = true;
            foreach (var taker in takers) all &= wants((T)(object)taker, e);
            if (all) return true;
        }
        return false;
    }

    static void Tell(List<Component> takers, PointerEvent e, Action<Component, PointerEvent> call)
    {
        for (var i = 0; i < takers.Count; i++) Tell(takers[i], e, call);
    }

    static void Tell(Component taker, PointerEvent e, Action<Component, PointerEvent> call)
    {
        if (taker.Exists()) taker.Guard(call, e);
    }
}
