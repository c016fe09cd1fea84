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

        var games = QVArchiver.LoadAll().gameIDEntries.ConvertAll(TextureFiles.Encode);
        var planets = QVConstants.allPlanets.Concat(QVArchiver.AllGeneratedWorldNames()).Select(TextureFiles.Encode).ToHashSet();
        foreach (var file in folder.EnumerateFiles("*.png"))
        {
            if (!IsNeeded(Path.GetFileNameWithoutExtension(file.Name)))
                TryDelete(file);
        }

        bool IsNeeded(string name) => name.Split('_') switch
        {
            [_, var planet, _] =>
                planets.Contains(planet) || games.Exists(id => id.StartsWith(planet + "-", StringComparison.Ordinal)),
            { Length: < 3 } => true,
            _ => games.Exists(id => name.EndsWith("_" + id, StringComparison.Ordinal)),
        };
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
