using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// A control for choosing a number. The player can drag its handle, tap the track, or press the arrow keys while the slider has
/// the focus.
/// </summary>
public class Slider : Control, IDragHandler
{
    float value, min, max = 1, grabOffset;
    float valueBeforePress;
    bool wholeNumbers, isVertical;

    /// <summary>Whether the current press has dragged the slider.</summary>
    bool wasDragged;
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
            var newValue = Limit(value);
            if (newValue == this.value) return;

            this.value = newValue;
            UpdateHandleAndFill();
            Raise(Changed, newValue);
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
        wasDragged = false;
        // If the handle is pressed, it keeps its offset from the pointer. A press elsewhere on the track moves it to the pointer.
        var isHandlePressed = handle.Exists() && handle.Box.Contains(e.PositionOn(handle));
        grabOffset = isHandlePressed ? GetPositionOnTrack(e) - Fraction : 0;
        FollowPointer(e);
    }

    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        var isScrollingList = e.IsDrag && !wasDragged;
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
        if (!e.IsFinger) return true;

        var movement = Vector2.Abs(e.Position - e.PressPosition);
        var isMovedVertically = movement.Y > movement.X;
        return isMovedVertically == isVertical;
    }

    public void DragBegan(PointerEvent e) => wasDragged = true;
    public void Dragged(PointerEvent e) => FollowPointer(e);
    public void DragEnded(PointerEvent e) { }

    protected internal override bool OnKeyStroke(in KeyStroke stroke)
    {
        var step = wholeNumbers ? 1 : (max - min) / 20;
        float? newValue = stroke.Key switch
        {
            Key.Left or Key.Down => value - step,
            Key.Right or Key.Up => value + step,
            Key.Home => min,
            Key.End => max,
            _ => null,
        };
        if (newValue == null) return false;
        if (!CanInteract) return true;

        Value = newValue.Value;
        Raise(Committed, value);
        return true;
    }

    /// <summary>Returns the closest value that the slider can have.</summary>
    float Limit(float newValue)
    {
        if (float.IsNaN(newValue)) return min;

        if (wholeNumbers)
            newValue = MathF.Round(newValue);
        return Math.Clamp(newValue, min, Math.Max(min, max));
    }

    void FollowPointer(PointerEvent e)
    {
        if (CanInteract)
            Value = min + (GetPositionOnTrack(e) - grabOffset) * (max - min);
    }

    /// <summary>Returns the position of the pointer along the track: 0 at the start, and 1 at the end.</summary>
    float GetPositionOnTrack(PointerEvent e)
    {
        var track = (handle ?? fill)?.Parent ?? Node;
        var position = e.PositionOn(track) / track.Box.Size;
        return isVertical ? position.Y : position.X;
    }

    void UpdateHandleAndFill()
    {
        if (fill.Exists())
            fill.Box.AnchorMax = MoveAnchor(fill.Box.AnchorMax);
        if (!handle.Exists()) return;

        handle.Box.AnchorMin = MoveAnchor(handle.Box.AnchorMin);
        handle.Box.AnchorMax = MoveAnchor(handle.Box.AnchorMax);

        Vector2 MoveAnchor(Vector2 anchor) => isVertical ? anchor with { Y = Fraction } : anchor with { X = Fraction };
    }

    void Set<T>(ref T field, T newValue)
    {
        field = newValue;
        Value = value; // clamps the value to the new range
        UpdateHandleAndFill();
    }
}
