using System.Text;

namespace Verdanova.World;

// Notes are small text files in the save folder. They are written in the same way as saves, but have no backups.
public sealed partial class QVArchiver
{
    internal static void SaveTextFile(string name, string text) => Instance.writing.Add(name, to => Encoding.UTF8.GetBytes(text, to));

    internal static bool HasTextFile(string name) => Instance.writing.Find(name) != null || File.Exists(PathOf(name));

    /// <summary>Loads a note. Null if it doesn't exist or can't be read.</summary>
    internal static string? LoadTextFile(string name) =>
        Instance.writing.Find(name) is { } text ? Encoding.UTF8.GetString(text)
        : File.Exists(PathOf(name)) ? Archiver.SyncLoadFile(PathOf(name)) : null;

    internal static void DeleteTextFile(string name)
    {
        Instance.writing.Discard(file => file == name);
        File.Delete(PathOf(name));
    }

    public static bool IsTextFile(string prefix) => prefix.EndsWith(".txt", StringComparison.Ordinal);
}
