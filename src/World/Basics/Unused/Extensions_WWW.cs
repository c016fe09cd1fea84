namespace Verdanova.World;

public static class Extensions_WWW
{
    /// <summary>Nothing is under way any more; some may have failed.</summary>
    public static bool DownloadsCompleted(this IEnumerable<Task> downloadTasks) => downloadTasks.All(static task => task.IsCompleted);
}
