namespace Verdanova.World;

// The game's settings: texts, dictionaries and lists under keys, in the installation's record. Numbers are kept as texts.
public sealed partial class QVArchiver
{
    public static void Save(string value, string identifier) => Change(nameof(Save), data => data.Add(identifier, value));
    public static void Save(bool value, string identifier) => Save(value.ToString(), identifier);
    public static void Save(int value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(long value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(float value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(double value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);

    /// <summary>The object itself is kept: what changes in it later is written with the next save.</summary>
    public static void Save(QVDictionary value, string identifier) => Change(nameof(Save), data => data.Add(identifier, value));
    public static void Save(List<string> value, string identifier) => Change(nameof(Save), data => data.Add(identifier, value));

    // A number that is missing is 0. A text that is no number is an error.
    public static string? Load(string identifier) => LoadAll().ValueForKey(identifier);
    public static bool LoadBool(string identifier) => Load(identifier).boolValue();
    public static int LoadInt(string identifier) => Load(identifier).intValue();

    public static QVDictionary? LoadDict(string identifier) => LoadAll().DictForKey(identifier);
    public static List<string>? LoadList(string identifier) => LoadAll().ListForKey(identifier);

    /// <summary>Adds to a list what it does not have yet.</summary>
    public static void SaveListEntry(string value, string identifier)
    {
        if (LoadList(identifier)?.Contains(value) == true) return;
        Change(nameof(Save), data =>
        {
            if (data.ListForKey(identifier) is { } list) list.Add(value);
            else data.Add(identifier, [value]);
        });
    }

    /// <summary>Whether anything has this key: a setting of any kind or a world.</summary>
    public static bool Exists(string identifier)
    {
        var data = LoadAll();
        return data.ContainsKey(identifier) || data.ContainsDictKey(identifier) || data.ContainsListKey(identifier)
            || data.ContainsGameKey(identifier) || data.ContainsWorldKey(identifier);
    }

    // Only when there is nothing under the key.
    public static void SaveDefault(string value, string identifier) => SaveIfNew(identifier, data => data.Add(identifier, value));
    public static void SaveDefault(bool value, string identifier) => SaveDefault(value.ToString(), identifier);
    public static void SaveDefault(int value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(long value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(float value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(double value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(QVDictionary value, string identifier) =>
        SaveIfNew(identifier, data => data.Add(identifier, value));
    public static void SaveDefault(List<string> value, string identifier) =>
        SaveIfNew(identifier, data => data.Add(identifier, value));

    /// <summary>Only the text: a dictionary or a list of this key stays.</summary>
    public static void Delete(string identifier) => Change(nameof(Delete), data => data.Remove(identifier));

    /// <summary>In local time; the year 1601 until the first start has been noted.</summary>
    public static DateTime firstInstalled()
    {
        try
        {
            return FileTime.ToLocal(LoadAll().firstInstalled);
        }
        catch (ArgumentOutOfRangeException error)
        {
            Note("FirstInstalled", error);
            return DateTime.MinValue;
        }
    }

    public static DailyRewardController DailyRewards() => LoadAll().dailyRewards;

    public static void DeliverDailyRewards()
    {
        try
        {
            if (DailyRewards().DeliverReward(false, true)) LoadAll().Save(prettyPrint);
        }
        catch (Exception error)
        {
            Note(nameof(DeliverDailyRewards), error);
        }
    }

    static void SaveIfNew(string identifier, Action<QVData> add)
    {
        if (!Exists(identifier)) Change(nameof(SaveDefault), add);
    }
}
