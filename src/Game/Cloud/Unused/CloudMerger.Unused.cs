namespace Verdanova.Game;

public static partial class CloudMerger
{
    /// <summary>Returns whether a text is "true" or "false", ignoring case.</summary>
    public static bool ValueIsBool(string value) => value.ToLowerInvariant() is "true" or "false";

    /// <summary>
    /// Returns whether a directory contains a file with exactly this name. The comparison is case-sensitive even if the disk
    /// isn't.
    /// </summary>
    public static bool DirectoryContains(string directory, string fileName) =>
        Directory.GetFiles(directory).Any(path => Path.GetFileName(path) == fileName);
}
