namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    /// <summary>
    /// Deletes the pictures of planets and games that no longer exist. The names of these files end with the ID of a game, or
    /// have three parts: a type, a planet, and a map.
    /// </summary>
    public static void clearTexturesAndSaveFiles()
    {
        var folder = new DirectoryInfo(TextureFiles.Folder);
        if (!folder.Exists) return;

        var gameIDs = QVArchiver.LoadAll().gameIDEntries.ConvertAll(TextureFiles.Encode);
        var planetNames = QVConstants.allPlanets.Concat(QVArchiver.AllGeneratedWorldNames());
        var planets = planetNames.Select(TextureFiles.Encode).ToHashSet();
        foreach (var file in folder.EnumerateFiles("*.png"))
        {
            if (!IsNeeded(Path.GetFileNameWithoutExtension(file.Name)))
                TryDelete(file);
        }

        bool IsNeeded(string name) => name.Split('_') switch
        {
            [_, var planet, _] => planets.Contains(planet) || HasGameOn(planet),
            { Length: < 3 } => true, // not a picture of a planet or game
            _ => gameIDs.Exists(id => name.EndsWith("_" + id, StringComparison.Ordinal)),
        };

        bool HasGameOn(string planet) => gameIDs.Exists(id => id.StartsWith(planet + "-", StringComparison.Ordinal));
    }

    static void TryDelete(FileInfo file)
    {
        try
        {
            file.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"'{file.Name}' could not be deleted");
        }
    }
}
