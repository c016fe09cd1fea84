namespace Verdanova.Engine;

public enum ControlState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>
/// Specifies whether a control shows its state by tinting its <see cref="Control.Target"/>, by changing the target's sprite, or
/// not at all.
/// </summary>
public enum Transition { None, Tint, Sprites }

/// <summary>The tint colors for the states of a control, and the time that it takes to fade between them, in seconds.</summary>
public sealed record Tints
{
    public static readonly Tints Default = new();

    public Color Normal { get; init; } = Color.White;
    public Color Highlighted { get; init; } = Color.FromBytes(245, 245, 245);
    public Color Pressed { get; init; } = Color.FromBytes(200, 200, 200);
    public Color Selected { get; init; } = Color.FromBytes(245, 245, 245);
    public Color Disabled { get; init; } = Color.FromBytes(200, 200, 200, 128);
    public float FadeTime { get; init; } = 0.1f;

    internal Color For(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}

/// <summary>
/// The sprites for the states of a control. If the sprite for a state is null, the target shows its own sprite.
/// </summary>
public sealed record StateSprites(Sprite? Highlighted = null, Sprite? Pressed = null, Sprite? Selected = null,
    Sprite? Disabled = null)
{
    public static readonly StateSprites None = new();

    internal Sprite? For(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => null,
    };
}

/// <summary>
/// The base class of buttons, sliders, and other controls. Responds to presses and taps, and shows the current state of the
/// control.
/// </summary>
public abstract class Control : Component, IPressHandler, ITapHandler, IHoverHandler
{
    bool interactable = true, isHovered, isPressed;
    Transition transition = Transition.Tint;
    Graphic? target;
    Tints tints = Tints.Default;
    StateSprites sprites = StateSprites.None;

    /// <summary>
    /// Whether the control itself allows interaction. A <see cref="CanvasGroup"/> on the same object or on a parent can still
    /// prevent it.
    /// </summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            if (IsActive)
                UpdateState();
        }
    }

    /// <summary>Whether the player can currently use the control.</summary>
    public bool CanInteract => interactable && IsActive && CanvasGroup.AllowsInteraction(Node);

    public Transition Transition
    {
        get => transition;
        set
        {
            // Undo the effect of the previous transition.
            if (target.Exists())
                target.Tint = Color.White;
            if (target is Image image)
                image.StateSprite = null;
            Set(ref transition, value);
        }
    }

    /// <summary>
    /// The graphic that shows the state of the control. By default, this is the graphic that was already on the object when the
    /// control was added.
    /// </summary>
    public Graphic? Target { get => target; set => Set(ref target, value); }

    public Tints Tints { get => tints; set => Set(ref tints, value); }
    public StateSprites Sprites { get => sprites; set => Set(ref sprites, value); }

    /// <summary>
    /// Whether pressing the control gives it the keyboard focus. The Tab key can focus the control even if this is false.
    /// </summary>
    public bool TakesFocus { get; set; }

    /// <summary>Whether using the control has any effect. The Tab key skips controls that do nothing.</summary>
    internal virtual bool HasAction => true;

    public bool HasFocus => Keyboard.Focus == this;

    /// <summary>Whether the control appears selected while it has the focus.</summary>
    protected virtual bool ShowsFocus => Keyboard.IsFocusVisible;

    public ControlState State { get; private set; }

    public event Action<ControlState>? StateChanged;

    protected override void OnCreate() => target = Node.Get<Graphic>();

    protected override void OnEnable() => UpdateStateAndLook();

    protected override void OnDisable()
    {
        isHovered = false;
        isPressed = false;
        if (HasFocus)
            Keyboard.Focus = null;
    }

    /// <summary>
    /// Performs the action of the control if the player can currently use it. Taps call this method, and so do the Enter and
    /// Space keys while the control has the focus.
    /// </summary>
    public void Tap()
    {
        if (CanInteract)
            OnTap();
    }

    protected virtual void OnTap() { }

    /// <summary>Called when the control has gained (true) or lost (false) the keyboard focus.</summary>
    protected internal virtual void OnFocusChanged(bool focused) { }

    /// <summary>
    /// Called for each keystroke while the control has the focus. Returns true if the control has handled the keystroke, so that
    /// nothing else responds to it.
    /// </summary>
    protected internal virtual bool OnKeyStroke(in KeyStroke stroke)
    {
        if (stroke.Key is not (Key.Enter or Key.Space)) return false;

        if (Input.WasPressed(stroke.Key))
            Tap(); // only once, even if the key is held
        return true;
    }

    public virtual void PointerDown(PointerEvent e)
    {
        isPressed = true;
        isHovered |= e.IsFinger;
        UpdateState();
    }

    public virtual void PointerUp(PointerEvent e)
    {
        isPressed = false;
        isHovered &= !e.IsFinger;
        UpdateState();
    }

    public void PointerEntered(PointerEvent e)
    {
        isHovered = true;
        UpdateState();
    }

    public void PointerLeft(PointerEvent e)
    {
        isHovered = false;
        UpdateState();
    }

    void ITapHandler.Tapped(PointerEvent e) => Tap();

    /// <summary>
    /// Updates the state. Called when something that the state depends on may have changed. If there is a new state, the target
    /// fades to its look.
    /// </summary>
    internal void UpdateState()
    {
        var newState = GetCurrentState();
        if (newState != State)
            ApplyState(newState, tints.FadeTime);
    }

    /// <summary>
    /// Updates the state, and then the look of the target without a fade. Called when the look may have changed even if the state
    /// hasn't.
    /// </summary>
    void UpdateStateAndLook() => ApplyState(GetCurrentState(), fadeTime: 0);

    void ApplyState(ControlState newState, float fadeTime)
    {
        if (newState != State)
        {
            State = newState;
            Raise(StateChanged, newState);
        }
        if (newState == ControlState.Disabled && HasFocus)
            Keyboard.Focus = null;

        if (!target.Exists()) return;
        if (transition == Transition.Tint)
            target.TintTo(tints.For(newState), fadeTime);
        else if (transition == Transition.Sprites && target is Image image)
            image.StateSprite = sprites.For(newState);
    }

    ControlState GetCurrentState()
    {
        if (!CanInteract) return ControlState.Disabled;
        if (isPressed && isHovered) return ControlState.Pressed;
        if (HasFocus && ShowsFocus) return ControlState.Selected;
        return isHovered ? ControlState.Highlighted : ControlState.Normal;
    }

    /// <summary>
    /// Calls all listeners in the order in which they were added. Logs any exception, so that one failing listener doesn't stop
    /// the others.
    /// </summary>
    protected void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            CallSafely(static (_, listener) => listener(), listener);
    }

    protected void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            CallSafely(static (_, call) => call.listener(call.value), (listener, value));
    }

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsActive)
            UpdateStateAndLook();
    }
}
