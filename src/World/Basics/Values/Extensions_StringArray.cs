namespace Verdanova.World;

public static class Extensions_StringArray
{
    /// <summary>Without what editors keep beside a file. The files themselves stay.</summary>
    public static List<string> PruneMetaFiles(this IEnumerable<string> paths) =>
        [.. paths.Where(static path => !path.EndsWith(".meta", StringComparison.Ordinal))];
}
