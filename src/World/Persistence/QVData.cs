namespace Verdanova.World;

/// <summary>
/// What an installation remembers apart from its worlds: the premium points, the settings, which worlds there are, what was
/// won. Settings are texts, dictionaries and lists, each kind with keys of its own.
/// </summary>
public sealed partial class QVData : IRecordHooks
{
    const int NeverHeld = int.MinValue;

    public long firstInstalled;
    public string firstVersion = "";
    public BRDateTime lastSaved = BRDateTime.MinValue;
    public List<string> deviceIDs = [];
    public BRDateTime erisHolidaysRefreshed = BRDateTime.MinValue;

    /// <summary>What the balance begins with.</summary>
    public int orvexPoints = 20;
    public BRDateTime opChange = BRDateTime.MinValue;

    /// <summary>The balance of premium points.</summary>
    public int op = NeverHeld;
    public List<QVStringEntry> stringEntries = [];
    public List<QVDictEntry> dictEntries = [];
    public List<QVListEntry> listEntries = [];

    /// <summary>Worlds inside this record, as the first versions kept them. Nothing is added any more.</summary>
    public List<QVSavedGameEntry> gameEntries = [];

    /// <summary>The saved worlds, each in a file of its own; the one saved last stands last.</summary>
    public List<string> gameIDEntries = [];
    public List<QVGeneratedWorldEntry> worldEntries = [];
    public QVVictoryHistory victoryHistory = new();
    public DailyRewardController dailyRewards = new();
    public QVGovernorRoster governorRoster = new();

    /// <summary>Kept so that a copy from elsewhere does not bring them back.</summary>
    public List<string> deletedGames = [];

    /// <summary>
    /// Of two devices the balance counts that changed last. So no change is older than the one before it, even if the clock was ahead
    /// then: a copy from those days would win for years.
    /// </summary>
    public void ChangeBalance(int amount)
    {
        op = (int)Math.Clamp((long)op + amount, 0, int.MaxValue);
        opChange = opChange.Next();
    }

    public void Add(string key, string value) => stringEntries.AddOrReplace(new(key, value));
    public void Add(string key, QVDictionary value) => dictEntries.AddOrReplace(new(key, value));
    public void Add(string key, List<string> value) => listEntries.AddOrReplace(new(key, value));
    public void Add(string key, QVGeneratedWorld value) => worldEntries.AddOrReplace(new(key, value));
    public void Add(QVVictory victory) => victoryHistory.Add(victory);

    /// <summary>Only lists the world: it has a file of its own.</summary>
    public void Add(string key, QVSavedGame _)
    {
        RemoveGame(key);
        gameIDEntries.Add(key);
    }

    public bool ContainsKey(string key) => stringEntries.IndexOfKey(key) >= 0;
    public bool ContainsDictKey(string key) => dictEntries.IndexOfKey(key) >= 0;
    public bool ContainsListKey(string key) => listEntries.IndexOfKey(key) >= 0;
    public bool ContainsWorldKey(string key) => worldEntries.IndexOfKey(key) >= 0;
    public bool ContainsGameKey(string key) => gameIDEntries.Contains(key) || gameEntries.IndexOfKey(key) >= 0;

    /// <summary>Whether a world is listed here, or was deleted.</summary>
    public bool Knows(string id) => gameIDEntries.Contains(id) || deletedGames.Contains(id);

    public void Remove(string key) => stringEntries.RemoveKey(key);
    public void RemoveWorld(string key) => worldEntries.RemoveKey(key);
    public void RemoveGame(string key) => gameIDEntries.Remove(key);

    public string? ValueForKey(string key) => stringEntries.WithKey(key)?.value;
    public QVDictionary? DictForKey(string key) => dictEntries.WithKey(key)?.value;
    public List<string>? ListForKey(string key) => listEntries.WithKey(key)?.value;
    public QVGeneratedWorld? WorldForKey(string key) => worldEntries.WithKey(key)?.value;
    public int CountGames() => gameIDEntries.Count;

    /// <summary>Notes when and where, and hands the record as it is now to the archive.</summary>
    public void Save(bool prettyPrint)
    {
        FillBalance();
        SetDateAfter(this);
        if (Archiver.DeviceID() is { } device) deviceIDs.AddIfAbsent(device);
        QVArchiver.SaveToFile(this, "", prettyPrint);
    }

    /// <summary>
    /// A change that a kill has cut short is only finished when its record is the newer one. So none is older than the one that it
    /// replaces, even if the clock was ahead then.
    /// </summary>
    internal void SetDateAfter(QVData former) => lastSaved = former.lastSaved.Next();

    public void OnBeforeSerialize() => FillBalance();

    public void OnAfterDeserialize() => FillBalance();

    void FillBalance()
    {
        if (op == NeverHeld) op = orvexPoints;
    }
}
