namespace Verdanova.World;

public static partial class Archiver
{
    static Task? currentSaveTask;

    public static string RootPath() => QVArchiver.RootPath();

    /// <summary>
    /// Writes a text file in the background. If the previous file is still being written, the method does nothing and returns
    /// null.
    /// </summary>
    public static Task? AsyncSaveFile(string filePath, string json, string? encryptionKey = null)
    {
        var isSaving = currentSaveTask is { IsCompleted: false };
        if (isSaving) return null;

        currentSaveTask = BackgroundTasks.Run(() => Save(filePath, json, encryptionKey, "Error with async save"));
        return currentSaveTask;
    }

    public static string CalculateMD5Hash(string input) => Encryption.GetMD5Hash(input);
    public static string CalculateMD5Hash(byte[] input) => Encryption.GetMD5Hash(input);
}
