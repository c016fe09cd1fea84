namespace Verdanova.World;

// Saves and loads worlds. Each world that the player has played has its own file. Generated worlds and victories are part of the
// installation record.
public sealed partial class QVArchiver
{
    /// <summary>Saves the current state of a world, together with the installation record, which lists it.</summary>
    public static void Save(QVSavedGame value, string identifier) => WriteAfter(() =>
    {
        try
        {
            SaveToFile(value, identifier, prettyPrint);
            Change("Save Archive", record => record.Add(identifier, value));
        }
        catch (Exception error)
        {
            LogError("Save Archive", error);
            Instance.HandleSaveResult(identifier, isSaved: false);
        }
    });

    /// <summary>
    /// Loads a world. Returns an empty world if there is no file for this ID, and null if neither the file nor its backups can be
    /// read.
    /// </summary>
    public static QVSavedGame? LoadGame(string identifier)
    {
        try
        {
            _ = DataPath(identifier); // rejects invalid IDs, which may come from other devices
            CreateArchive(identifier);

            QVSavedGame? emptyWorld = null;
            foreach (var world in ReadWithBackups<QVSavedGame>(identifier))
            {
                if (world.HasId(identifier)) return world;

                if (world.planetName == "")
                    emptyWorld = world;
            }
            return emptyWorld;
        }
        catch (Exception error)
        {
            LogError("LoadGameFile", error);
            return null;
        }
    }

    /// <summary>Returns all worlds that can be played. The one that was saved last is at the end.</summary>
    public static List<QVSavedGame> AllGames() => [.. LoadGamesNewestFirst().Reverse()];

    /// <summary>
    /// Returns all worlds that can be played, starting with the one that was saved last. Each world is loaded when the caller
    /// gets to it, because loading a late-game world takes a tenth of a second.
    /// </summary>
    /// <param name="except">The ID of a world to leave out.</param>
    public static IEnumerable<QVSavedGame> LoadGamesNewestFirst(string? except = null)
    {
        var ids = LoadAll().gameIDEntries.Where(id => id != except).Reverse().ToArray(); // a copy, because the list may change
        return ids.Select(LoadGame).OfType<QVSavedGame>().Where(static world => world.planetName != "");
    }

    /// <summary>
    /// Returns the world that was saved last. The world of a limited-time event doesn't count once the event is over and the
    /// player has left it.
    /// </summary>
    /// <inheritdoc cref="LoadGamesNewestFirst"/>
    public static QVSavedGame? LastGame(string? except = null)
    {
        return LoadGamesNewestFirst(except).FirstOrDefault(static world => !IsDismissedEvent(world.game));

        static bool IsDismissedEvent(QVGame world) => world is { isLTE: true, limitedTimeEvent.WasDismissed: true };
    }

    /// <summary>Removes a world from the list of worlds. Its files remain.</summary>
    public static void DeleteGame(string identifier) => Change(nameof(DeleteGame), record =>
    {
        record.RemoveGame(identifier);
        record.deletedGames.AddIfAbsent(identifier);
    });

    public static int CountGames() => LoadAll().CountGames();

    public static void Save(QVGeneratedWorld value, string identifier) =>
        Change(nameof(Save), record => record.Add(identifier, value));
    public static QVGeneratedWorld? LoadWorld(string identifier) => LoadAll().WorldForKey(identifier);
    public static List<string> AllGeneratedWorldNames() => LoadAll().worldEntries.ConvertAll(static entry => entry.key);

    public static void Save(QVVictory entry) => Change(nameof(Save), record => record.Add(entry));
    public static QVVictoryHistory VictoryHistory() => LoadAll().victoryHistory;

    /// <summary>Changes the installation record, and saves it. Does nothing in a <see cref="Sandbox"/>.</summary>
    static void Change(string operation, Action<QVData> change)
    {
        if (Sandbox.IsActive) return;

        try
        {
            var record = LoadAll();
            change(record);
            record.Save(prettyPrint);
        }
        catch (Exception error)
        {
            LogError(operation, error);
            Instance.HandleSaveResult(RecordPrefix, isSaved: false);
        }
    }
}
