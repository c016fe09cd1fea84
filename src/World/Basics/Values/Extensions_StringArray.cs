namespace Verdanova.World;

public static class Extensions_StringArray
{
    /// <summary>Returns all paths except those of the ".meta" files that editors create. No files are deleted.</summary>
    public static List<string> PruneMetaFiles(this IEnumerable<string> paths) =>
        [.. paths.Where(static path => !path.EndsWith(".meta", StringComparison.Ordinal))];
}
