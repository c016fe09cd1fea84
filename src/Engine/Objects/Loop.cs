namespace Verdanova.Engine;

/// <summary>
/// The main loop. Each tick handles input, updates components, destroys nodes, updates the layout, and draws, in this order.
/// </summary>
public static class Loop
{
    internal static readonly List<Component> Starting = [];
    internal static readonly CallList Frames = new(), LateFrames = new();
    internal static readonly List<Coroutine> Coroutines = [];
    static readonly List<object> pendingDestruction = [];

    /// <summary>
    /// Advances the game by one tick, which is 1/60 s. <paramref name="draw"/> draws the frame, or is null if nobody will see it.
    /// </summary>
    public static void Step(Action? draw = null)
    {
        Time.Frame++;
        Input.BeginStep();
        StartNew();

        RunSafely("Handling the mouse and touches", Pointer.Step);
        RunSafely("Handling the keyboard", Keyboard.Step);
        Frames.Run(static c => c.Frame());
        Resume(endOfFrame: false);
        LateFrames.Run(static c => c.LateFrame());

        StartNew(); // components that were added during this tick have to start before they are drawn
        DestroyPending();
        RunSafely("Updating the layout", LayoutEngine.Update);
        if (draw != null)
            RunSafely("Drawing a frame", draw);

        Resume(endOfFrame: true);
        DestroyPending();
        Scenes.EndStep();
    }

    /// <summary>Tells all active components that the game's window has gained or lost the focus.</summary>
    public static void Focus(bool focused) => CallAll(focused ? static c => c.Focus(true) : static c => c.Focus(false));

    /// <summary>Gives all active components a last chance to save before the program ends, and saves the settings.</summary>
    public static void Quit()
    {
        CallAll(static c => c.Quit());
        Device.Settings.Save();
    }

    /// <summary>Ends the running game, so that another one can begin in the same process.</summary>
    public static void Reset()
    {
        while (Scenes.RootList.Count > 0)
            Scenes.RootList[^1].DestroyNow();
        BackgroundTasks.Finish();
        Starting.Clear();
        Coroutines.Clear();
        pendingDestruction.Clear();

        Time.Frame = 0;
        Scenes.Reset();
        Input.Reset();
        Keyboard.Reset();
        Pointer.Reset();
        Mixer.Reset();
        Log.Reset();
    }

    /// <summary>Runs a part of a tick. Exceptions are logged, so that the other parts still run.</summary>
    internal static void RunSafely(string what, Action part)
    {
        try
        {
            part();
        }
        catch (Exception error)
        {
            Log.Error(error, what);
        }
    }

    internal static void DestroyLater(object target) => pendingDestruction.Add(target);

    static void StartNew()
    {
        // Starting a component may add others to the list. This loop starts them, too.
        for (var i = 0; i < Starting.Count; i++)
        {
            if (Starting[i] is { IsDestroyed: false, IsActive: true } component)
            {
                component.Start();
                Starting[i] = null!;
            }
        }
        Starting.RemoveAll(static c => c is null or { IsDestroyed: true });
    }

    static void Resume(bool endOfFrame)
    {
        var count = Coroutines.Count; // coroutines that are added during this loop have already run their first step
        for (var i = 0; i < count; i++)
            Coroutines[i].Resume(endOfFrame);
        Coroutines.RemoveAll(static r => !r.IsRunning);
    }

    static void DestroyPending()
    {
        for (var i = 0; i < pendingDestruction.Count; i++)
        {
            if (pendingDestruction[i] is Node node)
                node.DestroyNow();
            else
                ((Component)pendingDestruction[i]).DestroyNow();
        }
        pendingDestruction.Clear();
    }

    static void CallAll(Action<Component> call)
    {
        foreach (var root in Scenes.RootList.ToArray())
        {
            foreach (var component in root.GetAllInChildren<Component>())
            {
                if (component.IsActive)
                    call(component);
            }
        }
    }
}

/// <summary>
/// The components that are called in every tick, in the order in which they were added. Components can be added and removed
/// during the calls.
/// </summary>
sealed class CallList
{
    readonly List<Component?> members = [];
    bool hasHoles;

    public void Set(Component component, bool member)
    {
        if (member)
        {
            members.Add(component);
            return;
        }
        members[members.IndexOf(component)] = null;
        hasHoles = true;
    }

    public void Run(Action<Component> call)
    {
        var count = members.Count;
        for (var i = 0; i < count; i++)
        {
            if (members[i] is { } component)
                call(component);
        }
        if (!hasHoles) return;

        members.RemoveAll(static c => c is null);
        hasHoles = false;
    }
}
