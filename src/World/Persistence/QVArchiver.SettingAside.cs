namespace Verdanova.World;

// Sets saves aside if they are in the way of new ones. Instead of being deleted, they are moved to a folder beside the save
// folder, with the date in its name.
public sealed partial class QVArchiver
{
    /// <summary>Sets aside the installation record, all worlds, and all of their backups.</summary>
    public static void SetAsideAll()
    {
        Instance.writing.Discard(static _ => true);
        SetAside(_ => true);
        MarkDataCacheDirty();
    }

    /// <summary>The same with a copy: for when others are to take the place of the saves, and may turn out to be older.</summary>
    /// <exception cref="IOException">There is no room for it, and nothing is left of it.</exception>
    public static void SetAsideCopy()
    {
        if (!RetryAndFinish()) throw new IOException("There is no room for what it has yet to take.");
        var files = FindFiles("*");
        if (files.Length == 0) return;
        var folder = CreateSetAsideFolder();
        try
        {
            foreach (var file in files) file.CopyTo(Path.Combine(folder, file.Name));
        }
        catch
        {
            Directory.Delete(folder, recursive: true);
            throw;
        }
    }

    /// <summary>
    /// Sets aside all files that have content, but can't be read. Called when there is no world that can be played. Returns
    /// whether there used to be any.
    /// </summary>
    public static bool SetAsideUnreadable()
    {
        var readable = AllGames().ConvertAll(world => world.gameID); // only worlds of past limited-time events are left
        var wereListed = LoadAll().gameIDEntries.Count > readable.Count;
        if (wereListed) Change(nameof(SetAsideUnreadable), data => data.gameIDEntries = readable);
        return SetAside(IsUnreadable) || wereListed;

        static bool IsUnreadable(string name) => name.EndsWith(".damaged")
            || (name.StartsWith("data_") && !name.StartsWith("data_backup") && IsFileValid(ArchivePath() + name)
                && Read<QVSavedGame>(ArchivePath() + name) == null);
    }

    /// <summary>Moves files to a new folder, and returns whether there were any.</summary>
    static bool SetAside(Func<string, bool> isMeant)
    {
        FinishWriting();
        var files = FindFiles("data*").Where(file => isMeant(file.Name)).ToList();
        string? folder = null;
        foreach (var file in files)
            try
            {
                folder ??= CreateSetAsideFolder();
                Disk.Move(file.FullName, Path.Combine(folder, file.Name));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, $"'{file.Name}' could not be set aside");
            }
        return files.Count > 0;
    }

    static string CreateSetAsideFolder()
    {
        var folder = $"{RootPath()}/SavedData {Time.Now:yyyy-MM-dd HH.mm.ss}";
        for (var name = folder; Directory.Exists(folder); folder = $"{name} {GraphicExtensions.RandomStringOfLength(4)}") { }
        return Directory.CreateDirectory(folder).FullName;
    }
}
