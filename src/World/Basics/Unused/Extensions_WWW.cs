namespace Verdanova.World;

public static class Extensions_WWW
{
    /// <summary>Returns whether all downloads have ended, including those that failed.</summary>
    public static bool DownloadsCompleted(this IEnumerable<Task> downloadTasks) =>
        downloadTasks.All(static task => task.IsCompleted);
}
