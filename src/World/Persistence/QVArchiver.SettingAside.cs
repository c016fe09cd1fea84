namespace Verdanova.World;

// Sets saves aside if they are in the way of new ones. Instead of being deleted, they are moved to a folder beside the save
// folder, with the date in its name.
public sealed partial class QVArchiver
{
    /// <summary>Sets aside the installation record, all worlds, and all of their backups.</summary>
    public static void SetAsideAll()
    {
        Instance.writeQueue.Discard(static _ => true);
        FinishWriting();
        MoveAside(FindFiles("data*"));
        MarkDataCacheDirty();
    }

    /// <summary>
    /// Copies the whole save folder before other saves replace it, because the new saves may turn out to be older.
    /// </summary>
    /// <exception cref="IOException">There isn't enough space for the copy. No part of it remains.</exception>
    public static void SetAsideCopy()
    {
        if (!RetryAndFinish()) throw new IOException("Earlier saves are still waiting to be written, because the disk is full.");

        var files = FindFiles("*");
        if (files.Length == 0) return;

        var folder = CreateSetAsideFolder();
        try
        {
            foreach (var file in files)
                file.CopyTo(Path.Combine(folder, file.Name));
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
        var readableIds = AllGames().ConvertAll(static world => world.gameID); // only worlds of past limited-time events are left
        var hadUnreadableWorlds = LoadAll().gameIDEntries.Count > readableIds.Count;
        if (hadUnreadableWorlds)
            Change(nameof(SetAsideUnreadable), record => record.gameIDEntries = readableIds);

        FinishWriting();
        var unreadableFiles = Array.FindAll(FindFiles("data*"), IsUnreadable);
        MoveAside(unreadableFiles);
        return unreadableFiles.Length > 0 || hadUnreadableWorlds;
    }

    /// <summary>Returns whether a file is a damaged installation record, or a world or its backup that can't be read.</summary>
    static bool IsUnreadable(FileInfo file)
    {
        if (file.Name.EndsWith(".damaged")) return true;

        var isWorld = file.Name.StartsWith("data_") && !file.Name.StartsWith("data_backup");
        return isWorld && IsFileValid(file.FullName) && Read<QVSavedGame>(file.FullName) == null;
    }

    /// <summary>Moves files to a new folder. Files that the system has locked stay where they are.</summary>
    static void MoveAside(FileInfo[] files)
    {
        string? folder = null;
        foreach (var file in files)
        {
            try
            {
                folder ??= CreateSetAsideFolder();
                Disk.Move(file.FullName, Path.Combine(folder, file.Name));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, $"'{file.Name}' could not be set aside");
            }
        }
    }

    /// <summary>Creates a folder that is named after the current time, and returns its path.</summary>
    static string CreateSetAsideFolder()
    {
        var datedPath = $"{RootPath()}/SavedData {Time.Now:yyyy-MM-dd HH.mm.ss}";
        var path = datedPath;
        while (Directory.Exists(path))
            path = $"{datedPath} {GraphicExtensions.RandomStringOfLength(4)}";
        return Directory.CreateDirectory(path).FullName;
    }
}
