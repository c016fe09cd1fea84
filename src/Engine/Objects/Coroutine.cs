using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Engine;

/// <summary>
/// A coroutine: a sequence of steps that runs on the main thread and can wait between them. It yields what it waits for: null for
/// the next frame, a <see cref="Wait"/>, a background task, or another routine or iterator that has to end first.
/// </summary>
public sealed class Coroutine
{
    // Nested iterators. One that yields another iterator waits until that has ended, so only the top one runs.
    readonly Stack<IEnumerator> steps = new(1);
    readonly Component owner;
    IEnumerator? running;
    object? waitingFor;
    double due;
    int since = -1;

    internal Coroutine(Component owner, string name, IEnumerator first)
    {
        this.owner = owner;
        Name = name;
        steps.Push(first);
    }

    public string Name { get; }

    public bool IsRunning => steps.Count > 0;

    /// <summary>
    /// Stops the routine and runs its "finally" blocks. A routine that stops itself still runs until its next yield.
    /// </summary>
    public void Stop()
    {
        while (steps.TryPop(out var step))
            if (step != running) End(step);
    }

    void End(IEnumerator step) => Loop.Guard($"{Name}, a routine of {owner}", () => (step as IDisposable)?.Dispose());

    /// <summary>Continues the routine if it no longer has to wait.</summary>
    internal void Resume(bool endOfFrame)
    {
        try
        {
            if (IsRunning && IsReady(endOfFrame)) Advance();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{Name}, a routine of {owner}");
            running = null;
            Stop(); // the iterators that wait for the failed one end too
        }
    }

    void Advance()
    {
        while (steps.TryPeek(out var current))
        {
            waitingFor = null;
            running = current;
            var goesOn = current.MoveNext();
            running = null;
            if (goesOn)
            {
                if (!steps.Contains(current)) // the routine has stopped itself
                {
                    End(current);
                    return;
                }
                if (current.Current is not IEnumerator inner)
                {
                    WaitFor(current.Current);
                    return;
                }
                steps.Push(inner);
            }
            else if (steps.TryPeek(out var top) && top == current) steps.Pop();
        }
    }

    void WaitFor(object? awaited)
    {
        waitingFor = awaited is null or Wait or Coroutine or Task ? awaited : throw new InvalidOperationException($"cannot wait for {awaited}");
        since = Time.Frame;
        if (awaited is Wait wait) due = Time.SinceStart + wait.Duration;
    }

    bool IsReady(bool endOfFrame) => waitingFor switch
    {
        Wait { AtEndOfFrame: true } => endOfFrame,
        _ when endOfFrame || since == Time.Frame => false,
        // The tolerance of half a step makes sure that a wait always takes the same number of frames, whenever it begins.
        Wait { Condition: null } => Time.SinceStart >= due - Time.Step / 2,
        Wait wait => wait.Condition!(),
        Coroutine other => !other.IsRunning,
        Task task => HasEnded(task),
        _ => true,
    };

    bool HasEnded(Task task)
    {
        if (task.Exception is { } error) Log.Error(error, $"a task that {Name} of {owner} waited for");
        return task.IsCompleted;
    }
}

/// <summary>Something that a routine can wait for: a time, a condition or the end of the frame.</summary>
public sealed class Wait
{
    Wait() { }

    internal float Duration { get; private init; }
    internal bool AtEndOfFrame { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    /// <summary>A wait that ends after the frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new() { AtEndOfFrame = true };

    /// <summary>Waits for some seconds of game time. 0 waits for the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Duration = seconds };

    /// <summary>Waits until a condition is true. It is checked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };
}

public abstract partial class Component
{
    List<Coroutine>? routines;

    /// <summary>
    /// Starts a routine. Its first step runs immediately and the others in later frames, until the iterator ends or this
    /// component is destroyed. The name of the routine is that of the method that created the iterator.
    /// </summary>
    public Coroutine StartCoroutine(IEnumerator steps, [CallerArgumentExpression(nameof(steps))] string call = "")
    {
        var routine = new Coroutine(this, MethodName(call), steps);
        if (IsDestroyed) routine.Stop();
        (routines ??= []).RemoveAll(static r => !r.IsRunning);
        routines.Add(routine);
        routine.Resume(endOfFrame: false);
        if (routine.IsRunning) Loop.Routines.Add(routine);
        return routine;
    }

    /// <summary>Stops all routines with a name, including those that were started by <see cref="Repeat"/>.</summary>
    public void StopCoroutine(string name) => routines?.FindAll(r => r.Name == name).ForEach(static r => r.Stop());

    public void StopCoroutines()
    {
        var stopped = routines;
        routines = null; // routines that are started while these are being stopped keep running
        stopped?.ForEach(static r => r.Stop());
    }

    public bool IsRunning(string name) => routines?.Exists(r => r.IsRunning && r.Name == name) ?? false;

    /// <summary>
    /// Calls <paramref name="action"/> repeatedly: first after a delay (0 for the next frame), then once every period, both in
    /// seconds.
    /// </summary>
    public Coroutine Repeat(Action action, float delay, float period, [CallerArgumentExpression(nameof(action))] string name = "")
    {
        return StartCoroutine(Calls(), name);

        IEnumerator Calls()
        {
            for (var wait = Wait.Seconds(delay); ; wait = Wait.Seconds(period))
            {
                yield return wait;
                Guard(_ => action());
            }
        }
    }

    /// <summary>Returns the name of the method in a call: "FadeIn" for "UIKit.FadeIn(view, 0.25f)".</summary>
    static string MethodName(string call)
    {
        var end = call.IndexOf('(');
        var path = end < 0 ? call : call[..end];
        return path[(path.LastIndexOf('.') + 1)..];
    }
}
