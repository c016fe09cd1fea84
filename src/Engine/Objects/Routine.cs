using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Engine;

/// <summary>
/// A sequence of steps that runs on the main thread and may wait between them. It yields null (go on in the next frame), a
/// <see cref="Wait"/>, another routine or iterator (go on when it has ended) or a background task.
/// </summary>
public sealed class Routine
{
    // An iterator that yields an iterator waits for it: the innermost one runs.
    readonly Stack<IEnumerator> steps = new(1);
    readonly Component owner;
    IEnumerator? running;
    object? waitingFor;
    double due;
    int since = -1;

    internal Routine(Component owner, string name, IEnumerator first)
    {
        this.owner = owner;
        Name = name;
        steps.Push(first);
    }

    public string Name { get; }

    public bool IsRunning => steps.Count > 0;

    /// <summary>What is still to be done in a "finally" is done. A step that stops its own routine goes on to its next wait.</summary>
    public void Stop()
    {
        while (steps.TryPop(out var step))
            if (step != running) End(step);
    }

    void End(IEnumerator step) => Loop.Try($"{Name}, a routine of {owner}", () => (step as IDisposable)?.Dispose());

    /// <summary>Goes on if what it waits for has come.</summary>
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
            Stop(); // those that wait for the failed one end with it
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
                if (!steps.Contains(current)) // it stopped itself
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
        waitingFor = awaited is null or Wait or Routine or Task ? awaited : throw new InvalidOperationException($"cannot wait for {awaited}");
        since = Time.Frame;
        if (awaited is Wait wait) due = Time.SinceStart + wait.Duration;
    }

    bool IsReady(bool endOfFrame) => waitingFor switch
    {
        Wait { AtEndOfFrame: true } => endOfFrame,
        _ when endOfFrame || since == Time.Frame => false,
        // Half a step of tolerance: n seconds are the same number of frames wherever they begin.
        Wait { Condition: null } => Time.SinceStart >= due - Time.Step / 2,
        Wait wait => wait.Condition!(),
        Routine other => !other.IsRunning,
        Task task => HasEnded(task),
        _ => true,
    };

    bool HasEnded(Task task)
    {
        if (task.Exception is { } error) Log.Error(error, $"a task that {Name} of {owner} waited for");
        return task.IsCompleted;
    }
}

/// <summary>What a routine can wait for besides the next frame.</summary>
public sealed class Wait
{
    Wait() { }

    internal float Duration { get; private init; }
    internal bool AtEndOfFrame { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    /// <summary>After the frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new() { AtEndOfFrame = true };

    /// <summary>Seconds of game time; 0 is the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Duration = seconds };

    /// <summary>Asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };
}

public abstract partial class Component
{
    List<Routine>? routines;

    /// <summary>
    /// Runs the first step at once and the others in later frames, until the iterator ends or this component goes away.
    /// The routine is named after the method that made the iterator.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps, [CallerArgumentExpression(nameof(steps))] string call = "")
    {
        var routine = new Routine(this, MethodName(call), steps);
        if (IsDestroyed) routine.Stop();
        (routines ??= []).RemoveAll(static r => !r.IsRunning);
        routines.Add(routine);
        routine.Resume(endOfFrame: false);
        if (routine.IsRunning) Loop.Routines.Add(routine);
        return routine;
    }

    /// <summary>Stops all routines and timers of this name.</summary>
    public void StopRoutine(string name) => routines?.FindAll(r => r.Name == name).ForEach(static r => r.Stop());

    public void StopRoutines()
    {
        var stopped = routines;
        routines = null; // those that begin while others end go on
        stopped?.ForEach(static r => r.Stop());
    }

    public bool IsRunning(string name) => routines?.Exists(r => r.IsRunning && r.Name == name) ?? false;

    /// <summary>Calls <paramref name="action"/> again and again: first after a delay (0 is the next frame), then every period.</summary>
    public Routine Repeat(Action action, float delay, float period, [CallerArgumentExpression(nameof(action))] string name = "")
    {
        return StartRoutine(Calls(), name);

        IEnumerator Calls()
        {
            for (var wait = Wait.Seconds(delay); ; wait = Wait.Seconds(period))
            {
                yield return wait;
                Guard(_ => action());
            }
        }
    }

    /// <summary>"UIKit.FadeIn(view, 0.25f)" is the routine FadeIn.</summary>
    static string MethodName(string call)
    {
        var end = call.IndexOf('(');
        var path = end < 0 ? call : call[..end];
        return path[(path.LastIndexOf('.') + 1)..];
    }
}
