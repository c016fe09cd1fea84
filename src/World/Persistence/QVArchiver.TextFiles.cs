using System.Text;

namespace Verdanova.World;

// Reads and writes small text files in the save folder. They are written in the same way as saves, but have no backups.
public sealed partial class QVArchiver
{
    /// <summary>Returns whether a prefix is the name of a text file.</summary>
    public static bool IsTextFile(string prefix) => prefix.EndsWith(".txt", StringComparison.Ordinal);

    /// <summary>Returns whether a prefix is the name of a text file that is in the save folder.</summary>
    static bool IsExistingTextFile(string prefix) => IsTextFile(prefix) && File.Exists(FinalPath(prefix));

    internal static void SaveTextFile(string name, string text) =>
        Instance.writeQueue.Add(name, buffer => Encoding.UTF8.GetBytes(text, buffer));

    internal static bool HasTextFile(string name) => Instance.writeQueue.Find(name) != null || File.Exists(FinalPath(name));

    /// <summary>Loads a text file. Returns null if it doesn't exist or can't be read.</summary>
    public static string? LoadTextFile(string name)
    {
        var waitingText = Instance.writeQueue.Find(name);
        if (waitingText != null) return Encoding.UTF8.GetString(waitingText);

        var path = FinalPath(name);
        return File.Exists(path) ? Archiver.SyncLoadFile(path) : null;
    }

    internal static void DeleteTextFile(string name)
    {
        Instance.writeQueue.Discard(file => file == name);
        File.Delete(FinalPath(name));
    }
}
