namespace Verdanova.World;

// Worlds: saved ones in files of their own, drawn ones in the installation's record; and what was won on them.
public sealed partial class QVArchiver
{
    /// <summary>Writes the world as it is now, and with it the installation's record, which lists it.</summary>
    public static void Save(QVSavedGame value, string identifier) => WriteAfter(() =>
    {
        try
        {
            SaveToFile(value, identifier, prettyPrint);
            Change("Save Archive", data => data.Add(identifier, value));
        }
        catch (Exception error)
        {
            Note("Save Archive", error);
            Instance.HandleSaveResult(identifier, false);
        }
    });

    /// <summary>An empty world when there is no file of this id, none when the file and its backups cannot be read.</summary>
    public static QVSavedGame? LoadGame(string identifier)
    {
        try
        {
            _ = DataPath(identifier); // the id may come from elsewhere: a bad one ends here
            CreateArchive(identifier);
            QVSavedGame? blank = null;
            foreach (var world in ReadWithBackups<QVSavedGame>(identifier))
                if (world.HasId(identifier)) return world;
                else if (world.planetName == "") blank = world;
            return blank;
        }
        catch (Exception error)
        {
            Note("LoadGameFile", error);
            return null;
        }
    }

    /// <summary>Those that can be played, the one saved last at the end.</summary>
    public static List<QVSavedGame> AllGames() => [.. LoadGamesNewestFirst().Reverse()];

    /// <summary>Each is read when it is asked for: late worlds take a tenth of a second.</summary>
    /// <param name="except">The id of one that isn't meant.</param>
    public static IEnumerable<QVSavedGame> LoadGamesNewestFirst(string? except = null) => LoadAll().gameIDEntries.Where(id => id != except)
        .Reverse().ToArray().Select(LoadGame).OfType<QVSavedGame>().Where(static world => world.planetName != "");

    /// <summary>The one saved last. Not that of an event that the player has left after its end.</summary>
    /// <inheritdoc cref="LoadGamesNewestFirst"/>
    public static QVSavedGame? LastGame(string? except = null) =>
        LoadGamesNewestFirst(except).FirstOrDefault(static world => world.game is not { isLTE: true, limitedTimeEvent.WasDismissed: true });

    /// <summary>The world's own files stay.</summary>
    public static void DeleteGame(string identifier) => Change(nameof(DeleteGame), data =>
    {
        data.RemoveGame(identifier);
        data.deletedGames.AddIfAbsent(identifier);
    });

    public static int CountGames() => LoadAll().CountGames();

    public static void Save(QVGeneratedWorld value, string identifier) =>
        Change(nameof(Save), data => data.Add(identifier, value));
    public static QVGeneratedWorld? LoadWorld(string identifier) => LoadAll().WorldForKey(identifier);
    public static List<string> AllGeneratedWorldNames() => LoadAll().worldEntries.ConvertAll(entry => entry.key);

    public static void Save(QVVictory entry) => Change(nameof(Save), data => data.Add(entry));
    public static QVVictoryHistory VictoryHistory() => LoadAll().victoryHistory;

    /// <summary>Everything that changes the installation's record writes it.</summary>
    static void Change(string operation, Action<QVData> change)
    {
        try
        {
            var data = LoadAll();
            change(data);
            data.Save(prettyPrint);
        }
        catch (Exception error)
        {
            Note(operation, error);
            Instance.HandleSaveResult("", false);
        }
    }
}
