using System.Security.Cryptography;
using System.Text;

namespace Verdanova.World;

/// <summary>
/// Saves and loads small text files, which can be encrypted. Also provides the IDs of the player and the device.
/// </summary>
public static partial class Archiver
{
    // The generated IDs by the paths of their files. An ID stays the same until the game ends, even if its file can't be written.
    static readonly Dictionary<string, string> drawnIds = [];

    public static string ArchivePath() => QVArchiver.ArchivePath();

    /// <summary>
    /// Returns the player's ID, which is generated when the game starts for the first time. A given ID replaces it. The ID must
    /// not be logged, because other files may be encrypted with it.
    /// </summary>
    public static string? PlayerID(string? preexistingPlayerID = null) => Id("playerID.txt", preexistingPlayerID);

    public static string? DeviceID(string? preexistingDeviceID = null) => Id("deviceID.txt", preexistingDeviceID);

    /// <summary>
    /// Writes a text file, and encrypts it if there is a key. The old file is only replaced once the new one is complete.
    /// </summary>
    public static void SyncSaveFile(string filePath, string json, string? encryptionKey = null) =>
        Save(filePath, json, encryptionKey, "Error with sync save");

    public static string? SyncLoadFile(string filePath, string? encryptionKey = null)
    {
        try
        {
            return string.IsNullOrWhiteSpace(encryptionKey)
                ? File.ReadAllText(filePath)
                : Encryption.Decrypt(File.ReadAllBytes(filePath), encryptionKey);
        }
        catch (Exception error)
        {
            Log.Error(error, "Error with sync load");
            return null;
        }
    }

    public static string CalculateSHA256Hash(string input) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));

    static void Save(string filePath, string json, string? encryptionKey, string failure)
    {
        try
        {
            var content = string.IsNullOrWhiteSpace(encryptionKey)
                ? [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(json)]
                : Encryption.Encrypt(json, encryptionKey);
            if (content != null) SafeFile.Write(filePath, content);
        }
        catch (Exception error)
        {
            Log.Error(error, failure);
        }
    }

    static string? Id(string file, string? preexisting)
    {
        var path = ArchivePath() + file;
        if (string.IsNullOrEmpty(preexisting))
        {
            if (File.Exists(path)) return SyncLoadFile(path);
            if (!drawnIds.TryGetValue(path, out preexisting)) drawnIds[path] = preexisting = Ids.New();
        }
        SyncSaveFile(path, preexisting);
        return preexisting;
    }
}
