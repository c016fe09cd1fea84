using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A number that the player sets by dragging a handle, by a tap on the track or, with the focus, by the arrow keys.</summary>
public class Slider : Control, IDragHandler
{
    float value, min, max = 1, grip;
    bool wholeNumbers, isVertical;
    Node? fill, handle;

    public Slider() => TakesFocus = true;

    public event Action<float>? Changed;

    /// <summary>The player has let go of it, or pressed a key: that is the value that he wants.</summary>
    public event Action<float>? Committed;

    public float Value
    {
        get => value;
        set
        {
            var wanted = float.IsNaN(value) ? min : Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, Math.Max(min, max));
            if (wanted == this.value) return;
            this.value = wanted;
            Place();
            Raise(Changed, wanted);
        }
    }

    public float Min { get => min; set => Set(ref min, value); }
    public float Max { get => max; set => Set(ref max, value); }
    public bool WholeNumbers { get => wholeNumbers; set => Set(ref wholeNumbers, value); }

    /// <summary>Grows upwards instead of to the right.</summary>
    public bool IsVertical { get => isVertical; set => Set(ref isVertical, value); }

    /// <summary>The view that reaches from the start of its parent up to the value.</summary>
    public Node? Fill { get => fill; set => Set(ref fill, value); }

    /// <summary>The view that stands at the value's place in its parent.</summary>
    public Node? Handle { get => handle; set => Set(ref handle, value); }

    /// <summary>The value as a part of the range, from 0 to 1.</summary>
    public float Fraction => max > min ? (value - min) / (max - min) : 0;

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        // The handle stays under the finger where it was gripped; anywhere else on the track it comes to the finger.
        grip = handle.Exists() && handle.Box.Contains(e.PositionOn(handle)) ? Along(e) - Fraction : 0;
        Follow(e);
    }

    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        if (CanInteract) Raise(Committed, value);
    }

    /// <summary>A finger that goes across the slider scrolls the list that it is in.</summary>
    public bool WantsDrag(PointerEvent e)
    {
        var way = Vector2.Abs(e.Position - e.PressPosition);
        return !e.IsFinger || isVertical == way.Y > way.X;
    }

    public void DragBegan(PointerEvent e) { }
    public void Dragged(PointerEvent e) => Follow(e);
    public void DragEnded(PointerEvent e) { }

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
        if (CanInteract) Value = min + (Along(e) - grip) * (max - min);
    }

    /// <summary>Where on the track the pointer is: 0 at its start, 1 at its end.</summary>
    float Along(PointerEvent e)
    {
        var track = (handle ?? fill)?.Parent ?? Node;
        var place = e.PositionOn(track) / track.Box.Size;
        return isVertical ? place.Y : place.X;
    }

    void Place()
    {
        if (fill.Exists()) fill.Box.AnchorMax = At(fill.Box.AnchorMax);
        if (!handle.Exists()) return;
        handle.Box.AnchorMin = At(handle.Box.AnchorMin);
        handle.Box.AnchorMax = At(handle.Box.AnchorMax);

        Vector2 At(Vector2 anchor) => isVertical ? anchor with { Y = Fraction } : anchor with { X = Fraction };
    }

    void Set<T>(ref T field, T wanted)
    {
        field = wanted;
        Value = value; // the range may have moved away from it
        Place();
    }
}
