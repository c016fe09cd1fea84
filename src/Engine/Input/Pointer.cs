using System.Numerics;

namespace Verdanova.Engine;

/// <summary>One press, from the finger or button going down to its coming up.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    public MouseButton Button { get; internal set; }
    public Vector2 Wheel { get; internal set; }

    /// <summary>The press has moved too far to be a tap.</summary>
    public bool IsDrag { get; internal set; }
}

// A component that implements one of these is told of what happens on its object and on the graphics below it, unless one
// nearer to the touched graphic takes the same thing.

public interface ITakesPress
{
    void PointerDown(PointerEvent e);
    void PointerUp(PointerEvent e);
}

public interface ITakesTap
{
    void Tapped(PointerEvent e);
}

public interface ITakesDrag
{
    void DragBegan(PointerEvent e);
    void Dragged(PointerEvent e);
    void DragEnded(PointerEvent e);
}

public interface ITakesHover
{
    void PointerEntered(PointerEvent e);
    void PointerLeft(PointerEvent e);
}

public interface ITakesWheel
{
    void WheelTurned(PointerEvent e);
}

/// <summary>Finds out whom a press, a drag or a turn of the wheel is meant for.</summary>
static class Pointer
{
    internal static void Step() { }
    internal static void Reset() { }
}
