namespace Verdanova.World;

public sealed partial class QVArchiver
{
    public static long LoadLong(string identifier) => Load(identifier).longValue();
    public static double LoadDouble(string identifier) => Load(identifier).doubleValue();

    /// <summary>Unlike the others it must be there.</summary>
    public static float LoadFloat(string identifier) => Load(identifier)!.floatValue();

    /// <summary>Puts a list back to nothing but "false", which is not written yet, and returns what it held.</summary>
    public static List<string>? RestListValue(string identifier) => LoadAll().ResetForKey(identifier);

    public static int CountEntries() => LoadAll().CountEntries();
    public static int CountDicts() => LoadAll().CountDicts();
    public static int CountLists() => LoadAll().CountLists();

    public static string firstVersion() => LoadAll().firstVersion;
    public static List<QVGeneratedWorld> AllWorlds() => LoadAll().worldEntries.ConvertAll(entry => entry.value);
    public static int CountWorlds() => LoadAll().CountWorlds();

    public static void DeleteGeneratedWorld(string identifier) => Change(nameof(DeleteGeneratedWorld), data =>
    {
        data.RemoveWorld(identifier);
        data.deletedGames.AddIfAbsent(identifier);
    });
}
