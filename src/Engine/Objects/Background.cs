namespace Verdanova.Engine;

/// <summary>
/// Work behind the main thread. It belongs to the running game and ends with it: or it would write into the folder, the log and
/// the caches of the next one.
/// </summary>
public static class Background
{
    static readonly List<Task> running = [];

    /// <summary>Complete once the player sees something. Until then all processors are needed for that: long work waits for it.</summary>
    public static Task FirstPicture { get; set; } = Task.CompletedTask;

    /// <summary>The game is over. Long work that nobody waits for looks here now and then.</summary>
    public static bool IsEnding { get; private set; }

    public static Task Run(Action work) => Keep(Task.Run(work));
    public static Task<T> Run<T>(Func<T> work) => Keep(Task.Run(work));
    public static Task<T> Run<T>(Func<Task<T>> work) => Keep(Task.Run(work));

    /// <summary>Returns when nothing runs any more, nor what that has begun.</summary>
    public static void Finish()
    {
        while (Take() is { Length: > 0 } left)
            Task.WhenAll(left).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
    }

    internal static void End()
    {
        IsEnding = true;
        Finish();
        IsEnding = false;
    }

    static T Keep<T>(T task) where T : Task
    {
        lock (running)
        {
            running.RemoveAll(static one => one.IsCompleted);
            running.Add(task);
        }
        return task;
    }

    static Task[] Take()
    {
        lock (running)
        {
            Task[] taken = [.. running];
            running.Clear();
            return taken;
        }
    }
}
