namespace Verdanova.World;

public static partial class Archiver
{
    static Task? currentSaveTask;

    public static string RootPath() => QVArchiver.RootPath();

    /// <summary>Writes in the background. None, and nothing is written, while the one before is still at it.</summary>
    public static Task? AsyncSaveFile(string filePath, string json, string? encryptionKey = null) =>
        currentSaveTask is { IsCompleted: false }
            ? null
            : currentSaveTask = BackgroundTasks.Run(() => Save(filePath, json, encryptionKey, "Error with async save"));

    public static string CalculateMD5Hash(string input) => Encryption.GetMD5Hash(input);
    public static string CalculateMD5Hash(byte[] input) => Encryption.GetMD5Hash(input);
}
