namespace Verdanova.World;

/// <summary>Paths of files whose names come from elsewhere, such as a downloaded list of worlds.</summary>
public static class SafePath
{
    /// <summary>A file directly in a folder.</summary>
    /// <exception cref="ArgumentException">The name would lead somewhere else. That is logged.</exception>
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
