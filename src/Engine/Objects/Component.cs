using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Verdanova.Engine;

/// <summary>
/// A part of a node that gives it behavior or an appearance. Its methods are called in this order: OnCreate while the component
/// is being added, OnEnable, OnStart once before its first tick, OnFrame and OnLateFrame in every tick, OnDisable, and OnDestroy.
/// </summary>
public abstract partial class Component
{
    readonly Hooks hooks;
    bool enabled = true;
    bool isActive, started;

    protected Component() => hooks = Hooks.Of(GetType());

    public Node Node { get; private set; } = null!;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the component is enabled and its node is active.</summary>
    public bool IsActive => isActive;

    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            UpdateActivity();
        }
    }

    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>Called when the game's window gains the focus (true) or loses it (false).</summary>
    protected virtual void OnWindowFocusChanged(bool focused) { }

    protected virtual void OnQuit() { }

    public void Destroy() => Loop.DestroyLater(this);

    public void DestroyNow()
    {
        if (!Node.Remove(this)) return;

        enabled = false;
        UpdateActivity();
        CallSafely(static c => c.OnDestroy());
        IsDestroyed = true;
        StopCoroutines();
    }

    internal void Attach(Node node)
    {
        Node = node;
        if (this is Graphic or Canvas)
            node.AddBox();
        CallSafely(static c => c.OnCreate());
        if (hooks.Start)
            Loop.Starting.Add(this);
        else
            started = true;
        UpdateActivity();
    }

    internal void UpdateActivity()
    {
        var shouldBeActive = enabled && Node.IsActive && !IsDestroyed;
        if (isActive == shouldBeActive) return;

        isActive = shouldBeActive;
        if (hooks.Frame)
            Loop.Frames.Set(this, isActive);
        if (hooks.LateFrame)
            Loop.LateFrames.Set(this, isActive);
        if (isActive)
            CallSafely(static c => c.OnEnable());
        else
            CallSafely(static c => c.OnDisable());
    }

    internal void Start()
    {
        started = true;
        CallSafely(static c => c.OnStart());
    }

    // A component that was added during this tick may not have started yet. It starts before the frame is drawn, and its first
    // OnFrame follows in the next tick.
    internal void Frame()
    {
        if (started)
            CallSafely(static c => c.OnFrame());
    }

    internal void LateFrame()
    {
        if (started)
            CallSafely(static c => c.OnLateFrame());
    }

    internal void Focus(bool focused) =>
        CallSafely(focused ? static c => c.OnWindowFocusChanged(true) : static c => c.OnWindowFocusChanged(false));
    internal void Quit() => CallSafely(static c => c.OnQuit());

    /// <summary>
    /// Calls a method of the component. Exceptions are logged, so that a failing component doesn't stop the others.
    /// </summary>
    internal void CallSafely(Action<Component> step) => CallSafely(static (component, step) => step(component), step);

    internal void CallSafely<T>(Action<Component, T> step, T argument)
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

    /// <summary>
    /// Records which of OnStart, OnFrame, and OnLateFrame a class overrides. To save time, the others are never called.
    /// </summary>
    sealed record Hooks(bool Start, bool Frame, bool LateFrame)
    {
        static readonly ConcurrentDictionary<Type, Hooks> known = new();

        public static Hooks Of(Type type) => known.GetOrAdd(type, static t =>
            new Hooks(Overrides(t, nameof(OnStart)), Overrides(t, nameof(OnFrame)), Overrides(t, nameof(OnLateFrame))));

        static bool Overrides(Type type, string name)
        {
            var method = type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
            return method.DeclaringType != typeof(Component);
        }
    }
}

public static class Existence
{
    /// <summary>
    /// Returns whether a node is neither null nor destroyed. Use this method to check any reference that was stored earlier.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
