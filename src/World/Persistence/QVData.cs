namespace Verdanova.World;

/// <summary>
/// The installation record. It contains everything that is saved apart from the worlds: the premium points, the settings, the
/// list of worlds, and the victories. Settings are texts, dictionaries, or lists. Each of these types has its own keys.
/// </summary>
public sealed partial class QVData : IRecordHooks
{
    /// <summary>The value of <see cref="op"/> while the record has no balance yet.</summary>
    const int NoBalance = int.MinValue;

    public long firstInstalled;
    public string firstVersion = "";
    public BRDateTime lastSaved = BRDateTime.MinValue;
    public List<string> deviceIDs = [];
    public BRDateTime erisHolidaysRefreshed = BRDateTime.MinValue;

    /// <summary>The initial balance of premium points.</summary>
    public int orvexPoints = VNRemoteResources.Instance.NewGame.Get<int>("starting_orvex_points");
    public BRDateTime opChange = BRDateTime.MinValue;

    /// <summary>The balance of premium points.</summary>
    public int op = NoBalance;
    public List<QVStringEntry> stringEntries = [];
    public List<QVDictEntry> dictEntries = [];
    public List<QVListEntry> listEntries = [];

    /// <summary>Worlds that the first versions of the game saved in this record. No new ones are added.</summary>
    public List<QVSavedGameEntry> gameEntries = [];

    /// <summary>
    /// The IDs of the saved worlds, each of which has its own file. The world that was saved last is at the end.
    /// </summary>
    public List<string> gameIDEntries = [];
    public List<QVGeneratedWorldEntry> worldEntries = [];
    public QVVictoryHistory victoryHistory = new();
    public DailyRewardController dailyRewards = new();
    public QVGovernorRoster governorRoster = new();

    /// <summary>The IDs of deleted worlds, so that a copy from another device doesn't bring them back.</summary>
    public List<string> deletedGames = [];

    /// <summary>
    /// Adds a positive or negative amount to the balance. If two devices have different balances, the one that changed last
    /// counts. Each change therefore gets a later date than the one before, even if the clock was ahead at that time. Otherwise,
    /// an old copy with a date in the future could win for years. Does nothing in a <see cref="Sandbox"/>.
    /// </summary>
    public void ChangeBalance(int amount)
    {
        if (Sandbox.IsActive) return;

        var newBalance = (long)op + amount;
        op = (int)Math.Clamp(newBalance, 0, int.MaxValue);
        opChange = opChange.GetNextDate();
    }

    public void Add(string key, string value) => stringEntries.AddOrReplace(new(key, value));
    public void Add(string key, QVDictionary value) => dictEntries.AddOrReplace(new(key, value));
    public void Add(string key, List<string> value) => listEntries.AddOrReplace(new(key, value));
    public void Add(string key, QVGeneratedWorld value) => worldEntries.AddOrReplace(new(key, value));
    public void Add(QVVictory victory) => victoryHistory.Add(victory);

    /// <summary>Adds a world to the end of the list. The world itself is saved in its own file.</summary>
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

    /// <summary>Returns whether a world is in the list or has been deleted.</summary>
    public bool Knows(string id) => gameIDEntries.Contains(id) || deletedGames.Contains(id);

    public void Remove(string key) => stringEntries.RemoveKey(key);
    public void RemoveWorld(string key) => worldEntries.RemoveKey(key);
    public void RemoveGame(string key) => gameIDEntries.Remove(key);

    public string? ValueForKey(string key) => stringEntries.FindByKey(key)?.value;
    public QVDictionary? DictForKey(string key) => dictEntries.FindByKey(key)?.value;
    public List<string>? ListForKey(string key) => listEntries.FindByKey(key)?.value;
    public QVGeneratedWorld? WorldForKey(string key) => worldEntries.FindByKey(key)?.value;
    public int CountGames() => gameIDEntries.Count;

    /// <summary>Saves the current state of the record, with the date and the ID of the device.</summary>
    public void Save(bool prettyPrint)
    {
        InitializeBalance();
        SetDateAfter(this);
        var deviceId = Archiver.DeviceID();
        if (deviceId != null)
            deviceIDs.AddIfAbsent(deviceId);
        QVArchiver.SaveToFile(this, QVArchiver.RecordPrefix, prettyPrint);
    }

    /// <summary>
    /// Gives this record a later date than the one that it replaces, even if the clock was ahead at that time. If the game is
    /// killed while it saves a change, the next start only finishes the change if its record has the later date.
    /// </summary>
    internal void SetDateAfter(QVData previousRecord) => lastSaved = previousRecord.lastSaved.GetNextDate();

    public void OnBeforeSerialize() => InitializeBalance();

    public void OnAfterDeserialize() => InitializeBalance();

    void InitializeBalance()
    {
        if (op == NoBalance)
            op = orvexPoints;
    }
}
