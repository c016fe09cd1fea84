namespace Verdanova.World;

/// <summary>Creates paths from file names that can't be trusted, such as those in a downloaded list of worlds.</summary>
public static class SafePath
{
    /// <summary>Returns the path of a file that is directly in a folder.</summary>
    /// <exception cref="ArgumentException">
    /// The name isn't a valid file name, or leads out of the folder. This is also logged.
    /// </exception>
    public static string Combine(string folder, string name)
    {
        if (IsFileName(name))
        {
            var path = Path.Combine(folder, name);
            if (IsInFolder(path, folder)) return path;
        }

        Log.Warning($"'{Uri.EscapeDataString(name)}' was refused, because it isn't a valid file name.");
        throw new ArgumentException("This isn't a valid file name.", nameof(name));
    }

    static bool IsFileName(string name) => !name.Contains("..") && !name.Any(IsForbidden);

    static bool IsForbidden(char letter) => letter is '/' or '\\' || char.IsControl(letter);

    static bool IsInFolder(string path, string folder) =>
        Path.GetFullPath(path).StartsWith(Path.GetFullPath(folder + "/"), StringComparison.Ordinal);
}
