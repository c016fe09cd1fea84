namespace Verdanova.World;

// Saves and loads the game's settings, which are part of the installation record. A setting is a text, a dictionary, or a list,
// and has a key. Numbers are saved as texts.
public sealed partial class QVArchiver
{
    public static void Save(string value, string identifier) => Change(nameof(Save), record => record.Add(identifier, value));
    public static void Save(bool value, string identifier) => Save(value.ToString(), identifier);
    public static void Save(int value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(long value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(float value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);
    public static void Save(double value, string identifier) => Save(Numbers.ToInvariantString(value), identifier);

    /// <summary>
    /// Saves a dictionary as a setting. The record refers to the same object, so later changes to the dictionary are written with
    /// the next save.
    /// </summary>
    public static void Save(QVDictionary value, string identifier) =>
        Change(nameof(Save), record => record.Add(identifier, value));
    public static void Save(List<string> value, string identifier) =>
        Change(nameof(Save), record => record.Add(identifier, value));

    // A missing number is 0, and a missing flag is false. A text that can't be converted throws an exception.
    public static string? Load(string identifier) => LoadAll().ValueForKey(identifier);
    public static bool LoadBool(string identifier) => Load(identifier).boolValue();
    public static int LoadInt(string identifier) => Load(identifier).intValue();

    public static QVDictionary? LoadDict(string identifier) => LoadAll().DictForKey(identifier);
    public static List<string>? LoadList(string identifier) => LoadAll().ListForKey(identifier);

    /// <summary>Adds a value to a list, unless the list already contains it.</summary>
    public static void SaveListEntry(string value, string identifier)
    {
        if (LoadList(identifier)?.Contains(value) == true) return;

        Change(nameof(Save), record =>
        {
            var list = record.ListForKey(identifier);
            if (list != null)
                list.Add(value);
            else
                record.Add(identifier, [value]);
        });
    }

    /// <summary>Returns whether there is a setting of any type or a world with this key.</summary>
    public static bool Exists(string identifier)
    {
        var record = LoadAll();
        var isWorld = record.ContainsGameKey(identifier) || record.ContainsWorldKey(identifier);
        return isWorld || record.ContainsKey(identifier) || record.ContainsDictKey(identifier)
            || record.ContainsListKey(identifier);
    }

    // These methods only save a value if the key isn't used yet.
    public static void SaveDefault(string value, string identifier) =>
        SaveIfNew(identifier, record => record.Add(identifier, value));
    public static void SaveDefault(bool value, string identifier) => SaveDefault(value.ToString(), identifier);
    public static void SaveDefault(int value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(long value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(float value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(double value, string identifier) => SaveDefault(Numbers.ToInvariantString(value), identifier);
    public static void SaveDefault(QVDictionary value, string identifier) =>
        SaveIfNew(identifier, record => record.Add(identifier, value));
    public static void SaveDefault(List<string> value, string identifier) =>
        SaveIfNew(identifier, record => record.Add(identifier, value));

    /// <summary>Deletes the text with this key. A dictionary or a list with the same key remains.</summary>
    public static void Delete(string identifier) => Change(nameof(Delete), record => record.Remove(identifier));

    /// <summary>Returns the local time of the first start, or a date in the year 1601 if it hasn't been saved yet.</summary>
    public static DateTime firstInstalled()
    {
        try
        {
            return FileTime.ToLocal(LoadAll().firstInstalled);
        }
        catch (ArgumentOutOfRangeException error)
        {
            LogError("FirstInstalled", error);
            return DateTime.MinValue;
        }
    }

    public static DailyRewardController DailyRewards() => LoadAll().dailyRewards;

    public static void DeliverDailyRewards()
    {
        try
        {
            var wasDelivered = DailyRewards().DeliverReward(forceDeliver: false, showPopup: true);
            if (wasDelivered)
                LoadAll().Save(prettyPrint);
        }
        catch (Exception error)
        {
            LogError(nameof(DeliverDailyRewards), error);
        }
    }

    static void SaveIfNew(string identifier, Action<QVData> add)
    {
        if (!Exists(identifier))
            Change(nameof(SaveDefault), add);
    }
}
