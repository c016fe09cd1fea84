namespace Verdanova.Game;

public static partial class CloudMerger
{
    /// <summary>In whatever letters.</summary>
    public static bool ValueIsBool(string value) => value.ToLowerInvariant() is "true" or "false";

    /// <summary>Under exactly this name, also where the disk takes capitals and small letters for the same.</summary>
    public static bool DirectoryContains(string directory, string fileName) =>
        Directory.GetFiles(directory).Any(path => Path.GetFileName(path) == fileName);
}
