namespace Verdanova.World;

/// <summary>Creates paths from file names that can't be trusted, such as those in a downloaded list of worlds.</summary>
public static class SafePath
{
    /// <summary>Returns the path of a file that is directly in a folder.</summary>
    /// <exception cref="ArgumentException">
    /// The name isn't a valid file name, or leads out of the folder. This is also logged.
    /// </exception>
    public static string In(string folder, string name)
    {
        if (!name.Contains("..") && !name.Any(letter => letter is '/' or '\\' || char.IsControl(letter)))
        {
            var path = Path.Combine(folder, name);
            if (Path.GetFullPath(path).StartsWith(Path.GetFullPath(folder + "/"), StringComparison.Ordinal)) return path;
        }
        Log.Warning($"'{Uri.EscapeDataString(name)}' was refused: it is no name of a file.");
        throw new ArgumentException("This is no name of a file.", nameof(name));
    }
}
