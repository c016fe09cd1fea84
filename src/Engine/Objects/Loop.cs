namespace Verdanova.Engine;

/// <summary>The order of one step of the game: input, behaviour, farewells, layout, picture.</summary>
public static class Loop
{
    internal static readonly List<Component> Starting = [];
    internal static readonly CallList Frames = new(), LateFrames = new();
    internal static readonly List<Routine> Routines = [];
    static readonly List<object> doomed = [];

    /// <summary>Advances the game by one step of 1/60 s. <paramref name="draw"/> paints what has come of it, if anybody looks.</summary>
    public static void Step(Action? draw = null)
    {
        Time.Frame++;
        Input.BeginStep();
        StartNew();
        Try("input", Pointer.Step);
        Try("input", Keyboard.Step);
        Frames.Run(static c => c.Frame());
        Resume(endOfFrame: false);
        LateFrames.Run(static c => c.LateFrame());
        StartNew(); // nobody is seen before his start
        Bury();
        Try("layout", Layouts.Update);
        if (draw != null) Try("drawing", draw);
        Resume(endOfFrame: true);
        Bury();
        Scenes.EndStep();
    }

    /// <summary>The player turned to another window or came back.</summary>
    public static void Focus(bool focused) => Tell(focused ? static c => c.Focus(true) : static c => c.Focus(false));

    /// <summary>The window is closing: the last chance to save.</summary>
    public static void Quit()
    {
        Tell(static c => c.Quit());
        Device.Settings.Save();
    }

    /// <summary>Ends everything, so that another game can begin in this process.</summary>
    public static void Reset()
    {
        while (Scenes.RootList.Count > 0) Scenes.RootList[^1].DestroyNow();
        Background.End();
        Starting.Clear();
        Routines.Clear();
        doomed.Clear();
        Time.Frame = 0;
        Scenes.Reset();
        Input.Reset();
        Pointer.Reset();
        Mixer.Reset();
        Log.Reset();
    }

    /// <summary>One failing part must not take the others with it.</summary>
    internal static void Try(string what, Action part)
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

    internal static void DestroyLater(object doomedOne) => doomed.Add(doomedOne);

    static void StartNew()
    {
        // Starting one may add others; they start in the same frame.
        for (var i = 0; i < Starting.Count; i++)
            if (Starting[i] is { IsDestroyed: false, IsWorking: true } component)
            {
                component.Start();
                Starting[i] = null!;
            }
        Starting.RemoveAll(static c => c is null or { IsDestroyed: true });
    }

    static void Resume(bool endOfFrame)
    {
        var count = Routines.Count; // what starts now goes on in the next frame
        for (var i = 0; i < count; i++) Routines[i].Resume(endOfFrame);
        Routines.RemoveAll(static r => !r.IsRunning);
    }

    static void Bury()
    {
        for (var i = 0; i < doomed.Count; i++)
            if (doomed[i] is Node node) node.DestroyNow();
            else ((Component)doomed[i]).DestroyNow();
        doomed.Clear();
    }

    static void Tell(Action<Component> call)
    {
        foreach (var root in Scenes.RootList.ToArray())
            foreach (var component in root.GetAllBelow<Component>())
                if (component.IsWorking) call(component);
    }
}

/// <summary>Components that are called every frame, in the order in which they came; they may come and go while it runs.</summary>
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
            if (members[i] is { } component) call(component);
        if (!hasHoles) return;
        members.RemoveAll(static c => c is null);
        hasHoles = false;
    }
}
