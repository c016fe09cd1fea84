namespace Verdanova.World;

public sealed partial class QVArchiver
{
    public static long LoadLong(string identifier) => Load(identifier).longValue();
    public static double LoadDouble(string identifier) => Load(identifier).doubleValue();

    /// <summary>Loads a number. Unlike the similar methods, this one throws an exception if the number is missing.</summary>
    public static float LoadFloat(string identifier) => Load(identifier)!.floatValue();

    /// <summary>
    /// Resets a list to the single entry "false", and returns the former entries. The change is only written with the next save.
    /// </summary>
    public static List<string>? RestListValue(string identifier) => LoadAll().ResetForKey(identifier);

    public static int CountEntries() => LoadAll().CountEntries();
    public static int CountDicts() => LoadAll().CountDicts();
    public static int CountLists() => LoadAll().CountLists();

    public static string firstVersion() => LoadAll().firstVersion;
    public static List<QVGeneratedWorld> AllWorlds() => LoadAll().worldEntries.ConvertAll(entry => entry.value);
    public static int CountWorlds() => LoadAll().CountWorlds();

    public static void DeleteGeneratedWorld(string identifier) => Change(nameof(DeleteGeneratedWorld), record =>
    {
        record.RemoveWorld(identifier);
        record.deletedGames.AddIfAbsent(identifier);
    });
}
