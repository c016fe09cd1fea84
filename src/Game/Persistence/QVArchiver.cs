namespace Verdanova.Game;

/// <summary>
/// Everything that the game keeps on the device: the installation's record with the settings, and a file for each world.
/// </summary>
public static class QVArchiver
{
    static QVData? infoData;

    // The files are not written yet: until they are, the record lives as long as the program.
    public static QVData LoadAll() => infoData ??= Records.Read<QVData>("{}"u8);

    /// <summary>Forgets what is held in memory, so that the next access reads the file again.</summary>
    public static void MarkDataCacheDirty() => infoData = null;

    public static void Save(QVSavedGame value, string identifier) => throw new NotImplementedException();
    public static void Save(QVGeneratedWorld value, string identifier) => LoadAll().Add(identifier, value);
    public static void Save(QVVictory entry) => LoadAll().Add(entry);
    public static QVGeneratedWorld? LoadWorld(string identifier) => LoadAll().WorldForKey(identifier);
    public static List<QVSavedGame> AllGames() => throw new NotImplementedException();
    public static int CountGames() => LoadAll().CountGames();
    public static DateTime firstInstalled() => FileTime.ToUtc(LoadAll().firstInstalled);
    public static QVVictoryHistory VictoryHistory() => LoadAll().victoryHistory;

    public static void Save(string value, string identifier) => LoadAll().Add(identifier, value);
    public static void Save(bool value, string identifier) => Save(value.ToString(), identifier);
    public static void Save(int value, string identifier) => Save(Numbers.Stored(value), identifier);
    public static void Save(long value, string identifier) => Save(Numbers.Stored(value), identifier);
    public static void Save(float value, string identifier) => Save(Numbers.Stored(value), identifier);
    public static void Save(double value, string identifier) => Save(Numbers.Stored(value), identifier);
    public static void Save(QVDictionary value, string identifier) => LoadAll().Add(identifier, value);
    public static void Save(List<string> value, string identifier) => LoadAll().Add(identifier, value);

    public static string? Load(string identifier) => LoadAll().ValueForKey(identifier);
    public static bool LoadBool(string identifier) => Load(identifier).boolValue();
    public static int LoadInt(string identifier) => Load(identifier).intValue();
    public static long LoadLong(string identifier) => Load(identifier).longValue();
    public static double LoadDouble(string identifier) => Load(identifier).doubleValue();
    public static QVDictionary? LoadDict(string identifier) => LoadAll().DictForKey(identifier);
    public static List<string>? LoadList(string identifier) => LoadAll().ListForKey(identifier);

    public static bool Exists(string identifier)
    {
        var data = LoadAll();
        return data.ContainsKey(identifier) || data.ContainsDictKey(identifier) || data.ContainsListKey(identifier)
            || data.ContainsGameKey(identifier) || data.ContainsWorldKey(identifier);
    }

    /// <summary>Only when there is nothing under this key.</summary>
    public static void SaveDefault(string value, string identifier)
    {
        if (!Exists(identifier)) Save(value, identifier);
    }

    public static void Delete(string identifier) => LoadAll().Remove(identifier);

    public static void DeliverDailyRewards() => LoadAll().dailyRewards.DeliverReward(false, true);
}
