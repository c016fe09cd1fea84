using System.Diagnostics.CodeAnalysis;

namespace Verdanova.Engine;

/// <summary>
/// A behaviour or a picture on an object. Its life: created (inside the call that adds it), enabled, started (once, before
/// its first frame), then every frame, disabled, destroyed.
/// </summary>
public abstract partial class Component
{
    readonly Hooks hooks;
    bool enabled = true;
    bool working, started;

    protected Component() => hooks = Hooks.Of(GetType());

    public Node Node { get; private set; } = null!;

    public bool IsDestroyed { get; private set; }

    /// <summary>At work: enabled, on an active object.</summary>
    public bool IsWorking => working;

    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            UpdateWork();
        }
    }

    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>The player turned to another window (false) or came back (true).</summary>
    protected virtual void OnFocus(bool focused) { }

    protected virtual void OnQuit() { }

    public void Destroy() => Loop.DestroyLater(this);

    public void DestroyNow()
    {
        if (!Node.Remove(this)) return;
        enabled = false;
        UpdateWork();
        Guard(static c => c.OnDestroy());
        IsDestroyed = true;
        StopRoutines();
    }

    internal void Attach(Node node)
    {
        Node = node;
        if (this is Graphic or Canvas) node.AddBox();
        Guard(static c => c.OnCreate());
        if (hooks.Start) Loop.Starting.Add(this);
        else started = true;
        UpdateWork();
    }

    internal void UpdateWork()
    {
        var now = enabled && Node.IsActive && !IsDestroyed;
        if (working == now) return;
        working = now;
        if (hooks.Frame) Loop.Frames.Set(this, now);
        if (hooks.LateFrame) Loop.LateFrames.Set(this, now);
        if (now) Guard(static c => c.OnEnable());
        else Guard(static c => c.OnDisable());
    }

    internal void Start()
    {
        started = true;
        Guard(static c => c.OnStart());
    }

    // Whoever comes in the middle of a frame is started before it is drawn, and has its own first frame next.
    internal void Frame()
    {
        if (started) Guard(static c => c.OnFrame());
    }

    internal void LateFrame()
    {
        if (started) Guard(static c => c.OnLateFrame());
    }

    internal void Focus(bool focused) => Guard(focused ? static c => c.OnFocus(true) : static c => c.OnFocus(false));
    internal void Quit() => Guard(static c => c.OnQuit());

    /// <summary>One failing component must not take the frame with it.</summary>
    internal void Guard(Action<Component> step) => Guard(static (component, step) => step(component), step);

    internal void Guard<T>(Action<Component, T> step, T argument)
    {
        try
        {
            step(this, argument);
        }
        catch (Exception error)
        {
            Log.Error(error, ToString());
        }
    }

    public override string ToString() => $"{GetType().Name} on '{Node?.Name}'";

    /// <summary>Which of the steps a class has at all, so that the frame calls no empty ones.</summary>
    sealed record Hooks(bool Start, bool Frame, bool LateFrame)
    {
        static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Hooks> known = new();

        public static Hooks Of(Type type) => known.GetOrAdd(type, static t =>
            new Hooks(Has(t, nameof(OnStart)), Has(t, nameof(OnFrame)), Has(t, nameof(OnLateFrame))));

        static bool Has(Type type, string step) =>
            type.GetMethod(step, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
    }
}

public static class Existence
{
    /// <summary>False for nothing and for what has been destroyed: the test for every reference that is kept.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
