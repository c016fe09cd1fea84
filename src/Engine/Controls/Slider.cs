using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// A control for choosing a number. The player can drag its handle, tap the track, or press the arrow keys while the slider has
/// the focus.
/// </summary>
public class Slider : Control, IDragHandler
{
    float value, min, max = 1, grip;
    float valueBeforePress;
    bool wholeNumbers, isVertical, isDragged;
    Node? fill, handle;

    public Slider() => TakesFocus = true;

    public event Action<float>? Changed;

    /// <summary>
    /// Raised with the final value when the player releases the slider or presses a key that moves it. During a drag, only
    /// <see cref="Changed"/> is raised.
    /// </summary>
    public event Action<float>? Committed;

    public float Value
    {
        get => value;
        set
        {
            var wanted = float.IsNaN(value)
                ? min
                : Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, Math.Max(min, max));
            if (wanted == this.value) return;
            this.value = wanted;
            Place();
            Raise(Changed, wanted);
        }
    }

    public float Min { get => min; set => Set(ref min, value); }
    public float Max { get => max; set => Set(ref max, value); }
    public bool WholeNumbers { get => wholeNumbers; set => Set(ref wholeNumbers, value); }

    /// <summary>Whether the value increases from bottom to top instead of from left to right.</summary>
    public bool IsVertical { get => isVertical; set => Set(ref isVertical, value); }

    /// <summary>The view that fills the track up to the current value. Its parent is the track.</summary>
    public Node? Fill { get => fill; set => Set(ref fill, value); }

    /// <summary>The view that marks the current value. It moves along the track, which is its parent.</summary>
    public Node? Handle { get => handle; set => Set(ref handle, value); }

    /// <summary>The position of the value between <see cref="Min"/> and <see cref="Max"/>, from 0 to 1.</summary>
    public float Fraction => max > min ? (value - min) / (max - min) : 0;

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        valueBeforePress = value;
        // If the handle is pressed, it keeps its offset from the pointer. A press elsewhere on the track moves it to the pointer.
        grip = handle.Exists() && handle.Box.Contains(e.PositionOn(handle)) ? Along(e) - Fraction : 0;
        Follow(e);
    }

    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        var isScrollingList = e.IsDrag && !isDragged;
        if (isScrollingList)
            Value = valueBeforePress; // the press has moved the handle, but wasn't meant for the slider
        else if (CanInteract)
            Raise(Committed, value);
    }

    /// <summary>
    /// Returns whether the slider follows a drag. It ignores a finger that moves across the slider instead of along it, so that a
    /// list that contains the slider can scroll.
    /// </summary>
    public bool WantsDrag(PointerEvent e)
    {
        var direction = Vector2.Abs(e.Position - e.PressPosition);
        return !e.IsFinger || isVertical == direction.Y > direction.X;
    }

    public void DragBegan(PointerEvent e) => isDragged = true;
    public void Dragged(PointerEvent e) => Follow(e);
    public void DragEnded(PointerEvent e) => isDragged = false;

    protected internal override bool OnKeyStroke(in KeyStroke stroke)
    {
        var step = wholeNumbers ? 1 : (max - min) / 20;
        float? wanted = stroke.Key switch
        {
            Key.Left or Key.Down => value - step,
            Key.Right or Key.Up => value + step,
            Key.Home => min,
            Key.End => max,
            _ => null,
        };
        if (wanted == null) return false;
        if (!CanInteract) return true;
        Value = wanted.Value;
        Raise(Committed, value);
        return true;
    }

    void Follow(PointerEvent e)
    {
        if (CanInteract)
            Value = min + (Along(e) - grip) * (max - min);
    }

    /// <summary>Returns the position of the pointer along the track: 0 at the start, and 1 at the end.</summary>
    float Along(PointerEvent e)
    {
        var track = (handle ?? fill)?.Parent ?? Node;
        var position = e.PositionOn(track) / track.Box.Size;
        return isVertical ? position.Y : position.X;
    }

    void Place()
    {
        if (fill.Exists())
            fill.Box.AnchorMax = At(fill.Box.AnchorMax);
        if (!handle.Exists()) return;
        handle.Box.AnchorMin = At(handle.Box.AnchorMin);
        handle.Box.AnchorMax = At(handle.Box.AnchorMax);

        Vector2 At(Vector2 anchor) => isVertical ? anchor with { Y = Fraction } : anchor with { X = Fraction };
    }

    void Set<T>(ref T field, T wanted)
    {
        field = wanted;
        Value = value; // clamps the value to the new range
        Place();
    }
}
