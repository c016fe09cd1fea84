namespace Verdanova.Engine;

public enum ControlState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>How a control shows its state: it colours its target, swaps the target's sprite, or leaves it alone.</summary>
public enum Transition { None, Tint, Sprites }

/// <summary>The colours that a target is tinted with.</summary>
public sealed record Tints
{
    public static readonly Tints Default = new();

    public Color Normal { get; init; } = Color.White;
    public Color Highlighted { get; init; } = Color.FromBytes(245, 245, 245);
    public Color Pressed { get; init; } = Color.FromBytes(200, 200, 200);
    public Color Selected { get; init; } = Color.FromBytes(245, 245, 245);
    public Color Disabled { get; init; } = Color.FromBytes(200, 200, 200, 128);
    public float FadeTime { get; init; } = 0.1f;

    internal Color Of(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}

/// <summary>The sprites that a target shows instead of its own; where there is none, it keeps its own.</summary>
public sealed record StateSprites(Sprite? Highlighted = null, Sprite? Pressed = null, Sprite? Selected = null, Sprite? Disabled = null)
{
    public static readonly StateSprites None = new();

    internal Sprite? Of(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => null,
    };
}

/// <summary>Something that the player uses: it takes presses and taps, and shows what state it is in.</summary>
public abstract class Control : Component, IPressHandler, ITapHandler, IHoverHandler
{
    bool interactable = true, isOver, isDown;
    Transition transition = Transition.Tint;
    Graphic? target;
    Tints tints = Tints.Default;
    StateSprites sprites = StateSprites.None;

    /// <summary>The control's own switch; the groups above it can switch it off too.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            if (IsActive) ShowState();
        }
    }

    /// <summary>Whether the player can use it now.</summary>
    public bool CanInteract => interactable && IsActive && CanvasGroup.AllowsInteraction(Node);

    public Transition Transition
    {
        get => transition;
        set
        {
            if (target.Exists()) target.Tint = Color.White; // nothing of the last one stays
            if (target is Image image) image.StateSprite = null;
            Set(ref transition, value);
        }
    }

    /// <summary>What shows the state. The graphic that is on the object when the control comes, unless another is named.</summary>
    public Graphic? Target { get => target; set => Set(ref target, value); }

    public Tints Tints { get => tints; set => Set(ref tints, value); }
    public StateSprites Sprites { get => sprites; set => Set(ref sprites, value); }

    /// <summary>Keeps the keyboard after a tap. The Tab key gives it to any other control, too.</summary>
    public bool TakesFocus { get; set; }

    /// <summary>Something happens when the player uses it.</summary>
    internal virtual bool HasAction => true;

    public bool HasFocus => Keyboard.Focus == this;

    /// <summary>Whether the focus can be seen.</summary>
    protected virtual bool ShowsFocus => Keyboard.IsFocusVisible;

    public ControlState State { get; private set; }

    public event Action<ControlState>? StateChanged;

    protected override void OnCreate() => target = Node.Get<Graphic>();

    protected override void OnEnable() => ShowState(atOnce: true);

    protected override void OnDisable()
    {
        isOver = isDown = false;
        if (HasFocus) Keyboard.Focus = null;
    }

    /// <summary>What a tap does, or Enter and Space while the control has the focus.</summary>
    public void Tap()
    {
        if (CanInteract) OnTap();
    }

    protected virtual void OnTap() { }

    /// <summary>The keyboard speaks to this control now (true) or to it no longer.</summary>
    protected internal virtual void OnFocusChanged(bool focused) { }

    /// <summary>True when the control has answered the key, which nobody else sees then.</summary>
    protected internal virtual bool OnKeyStroke(in KeyStroke stroke)
    {
        if (stroke.Key is not (Key.Enter or Key.Space)) return false;
        if (Input.WasPressed(stroke.Key)) Tap(); // once, however long it is held
        return true;
    }

    public virtual void PointerDown(PointerEvent e)
    {
        isDown = true;
        isOver |= e.IsFinger;
        ShowState();
    }

    public virtual void PointerUp(PointerEvent e)
    {
        isDown = false;
        isOver &= !e.IsFinger;
        ShowState();
    }

    public void PointerEntered(PointerEvent e)
    {
        isOver = true;
        ShowState();
    }

    public void PointerLeft(PointerEvent e)
    {
        isOver = false;
        ShowState();
    }

    void ITapHandler.Tapped(PointerEvent e) => Tap();

    internal void ShowState(bool atOnce = false)
    {
        var state = !CanInteract ? ControlState.Disabled
            : isDown && isOver ? ControlState.Pressed
            : HasFocus && ShowsFocus ? ControlState.Selected
            : isOver ? ControlState.Highlighted
            : ControlState.Normal;
        if (state == State && !atOnce) return;
        var changes = state != State;
        State = state;
        if (changes) Raise(StateChanged, state);
        if (state == ControlState.Disabled && HasFocus) Keyboard.Focus = null;
        if (!target.Exists()) return;
        if (transition == Transition.Tint) target.TintTo(tints.Of(state), atOnce ? 0 : tints.FadeTime);
        else if (transition == Transition.Sprites && target is Image image) image.StateSprite = sprites.Of(state);
    }

    /// <summary>Calls everybody who listens, in their order; one that fails doesn't keep the others from it.</summary>
    protected void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Guard(static (_, listener) => listener(), listener);
    }

    protected void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard(static (_, call) => call.listener(call.value), (listener, value));
    }

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsActive) ShowState(atOnce: true);
    }
}
