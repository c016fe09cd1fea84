using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Engine;

/// <summary>
/// A method that runs on the main thread in several steps. Between the steps, it waits for what it yields: null for the next
/// tick, a <see cref="Wait"/>, a background task, or another coroutine or iterator that has to end first.
/// </summary>
public sealed class Coroutine
{
    /// <summary>
    /// Nested iterators. An iterator that yields another one waits until the other has ended, so only the top one runs.
    /// </summary>
    readonly Stack<IEnumerator> steps = new(1);
    readonly Component owner;

    /// <summary>The iterator whose code is running right now, or null.</summary>
    IEnumerator? running;

    /// <summary>What the coroutine has yielded: null, a <see cref="Wait"/>, a coroutine, or a task.</summary>
    object? waitingFor;

    /// <summary>The number of the tick in which the coroutine began to wait, and the time at which a timed wait ends.</summary>
    int waitingSince = -1;
    double dueTime;

    internal Coroutine(Component owner, string name, IEnumerator first)
    {
        this.owner = owner;
        Name = name;
        steps.Push(first);
    }

    public string Name { get; }

    public bool IsRunning => steps.Count > 0;

    /// <summary>
    /// Stops the coroutine and runs its finally blocks. A coroutine that stops itself continues until its next yield.
    /// </summary>
    public void Stop()
    {
        while (steps.TryPop(out var step))
        {
            if (step != running)
                End(step);
        }
    }

    void End(IEnumerator step) => Loop.RunSafely($"Coroutine '{Name}' of {owner}", () => (step as IDisposable)?.Dispose());

    /// <summary>Continues the coroutine if it no longer has to wait.</summary>
    internal void Resume(bool endOfFrame)
    {
        try
        {
            if (IsRunning && IsReady(endOfFrame))
                Advance();
        }
        catch (Exception error)
        {
            Log.Error(error, $"Coroutine '{Name}' of {owner}");
            running = null;
            Stop(); // also ends the iterators that were waiting for the failed one
        }
    }

    /// <summary>Runs the coroutine until it has to wait, or until it ends.</summary>
    void Advance()
    {
        while (steps.TryPeek(out var current))
        {
            waitingFor = null;
            running = current;
            var hasYielded = current.MoveNext();
            running = null;

            var hasStoppedItself = !steps.Contains(current);
            if (hasStoppedItself)
            {
                if (hasYielded)
                    End(current); // Stop couldn't do this while the iterator was running
                return;
            }

            if (!hasYielded)
            {
                steps.Pop(); // next, the iterator that was waiting for this one continues
            }
            else if (current.Current is IEnumerator inner)
            {
                steps.Push(inner);
            }
            else
            {
                WaitFor(current.Current);
                return;
            }
        }
    }

    void WaitFor(object? condition)
    {
        if (condition is not (null or Wait or Coroutine or Task))
            throw new InvalidOperationException($"A coroutine can't wait for {condition}.");
        waitingFor = condition;
        waitingSince = Time.Frame;
        if (condition is Wait wait)
            dueTime = Time.SinceStart + wait.Duration;
    }

    bool IsReady(bool endOfFrame)
    {
        if (waitingFor is Wait { AtEndOfFrame: true }) return endOfFrame;
        if (endOfFrame || waitingSince == Time.Frame) return false;

        return waitingFor switch
        {
            // Without the tolerance of half a tick, rounding errors would sometimes make a wait one tick longer.
            Wait { Condition: null } => Time.SinceStart >= dueTime - Time.Step / 2,
            Wait wait => wait.Condition!(),
            Coroutine other => !other.IsRunning,
            Task task => HasEnded(task),
            _ => true,
        };
    }

    bool HasEnded(Task task)
    {
        if (task.Exception is { } error)
            Log.Error(error, $"The task that coroutine '{Name}' of {owner} was waiting for");
        return task.IsCompleted;
    }
}

/// <summary>Something that a coroutine can wait for: a duration, a condition, or the end of the tick.</summary>
public sealed class Wait
{
    Wait() { }

    internal float Duration { get; private init; }
    internal bool AtEndOfFrame { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    /// <summary>A wait until the end of the tick, after the frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new() { AtEndOfFrame = true };

    /// <summary>Waits for a number of seconds of game time. 0 waits for the next tick.</summary>
    public static Wait Seconds(float seconds) => new() { Duration = seconds };

    /// <summary>Waits until a condition is true. The condition is checked once per tick.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };
}

public abstract partial class Component
{
    List<Coroutine>? routines;

    /// <summary>
    /// Starts a coroutine. It runs immediately up to its first yield, and continues in later ticks until it ends or this
    /// component is destroyed. The coroutine is named after the method that created the iterator.
    /// </summary>
    public Coroutine StartCoroutine(IEnumerator steps, [CallerArgumentExpression(nameof(steps))] string call = "")
    {
        var routine = new Coroutine(this, MethodName(call), steps);
        if (IsDestroyed)
            routine.Stop();
        (routines ??= []).RemoveAll(static r => !r.IsRunning);
        routines.Add(routine);
        routine.Resume(endOfFrame: false);
        if (routine.IsRunning)
            Loop.Coroutines.Add(routine);
        return routine;
    }

    /// <summary>Stops all coroutines with a name, including those that <see cref="Repeat"/> has started.</summary>
    public void StopCoroutine(string name) => routines?.FindAll(r => r.Name == name).ForEach(static r => r.Stop());

    public void StopCoroutines()
    {
        var stopped = routines;
        routines = null; // coroutines that are started while these are being stopped keep running
        stopped?.ForEach(static r => r.Stop());
    }

    public bool IsRunning(string name) => routines?.Exists(r => r.IsRunning && r.Name == name) ?? false;

    /// <summary>
    /// Calls <paramref name="action"/> repeatedly. <paramref name="delay"/> is the time before the first call (0 for the next
    /// tick), and <paramref name="period"/> is the time between calls, both in seconds.
    /// </summary>
    public Coroutine Repeat(Action action, float delay, float period, [CallerArgumentExpression(nameof(action))] string name = "")
    {
        return StartCoroutine(CallRepeatedly(), name);

        IEnumerator CallRepeatedly()
        {
            for (var wait = Wait.Seconds(delay); ; wait = Wait.Seconds(period))
            {
                yield return wait;
                CallSafely(_ => action());
            }
        }
    }

    /// <summary>Returns the name of the method in a call, such as "FadeIn" for "UIKit.FadeIn(view, 0.25f)".</summary>
    static string MethodName(string call)
    {
        var end = call.IndexOf('(');
        var path = end < 0 ? call : call[..end];
        return path[(path.LastIndexOf('.') + 1)..];
    }
}
