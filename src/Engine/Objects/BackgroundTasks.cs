namespace Verdanova.Engine;

/// <summary>
/// Runs work on background threads, and waits for it when the game ends. Otherwise, unfinished work would write to the folder,
/// the log, and the caches of the next game in the same process.
/// </summary>
public static class BackgroundTasks
{
    static readonly List<Task> running = [];

    /// <summary>
    /// A task that completes when the first frame has been shown. Long-running work should wait for this task, because until then
    /// all processors are needed to prepare that frame.
    /// </summary>
    public static Task FirstFrameShown { get; set; } = Task.CompletedTask;

    public static Task Run(Action work) => Track(Task.Run(work));
    public static Task<T> Run<T>(Func<T> work) => Track(Task.Run(work));
    public static Task<T> Run<T>(Func<Task<T>> work) => Track(Task.Run(work));

    /// <summary>Waits until all background work has finished, including work that is started in the meantime.</summary>
    public static void Finish()
    {
        while (true)
        {
            var unfinished = TakeRunning();
            if (unfinished.Length == 0) return;
            Task.WhenAll(unfinished).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        }
    }

    static T Track<T>(T task) where T : Task
    {
        lock (running)
        {
            running.RemoveAll(static one => one.IsCompleted);
            running.Add(task);
        }
        return task;
    }

    static Task[] TakeRunning()
    {
        lock (running)
        {
            Task[] runningTasks = [.. running];
            running.Clear();
            return runningTasks;
        }
    }
}
