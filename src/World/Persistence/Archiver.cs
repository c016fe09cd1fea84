using System.Security.Cryptography;
using System.Text;

namespace Verdanova.World;

/// <summary>
/// Saves and loads small text files, which can be encrypted. Also provides the IDs of the player and the device.
/// </summary>
public static partial class Archiver
{
    /// <summary>
    /// The generated IDs by the paths of their files. An ID stays the same until the game ends, even if its file can't be
    /// written.
    /// </summary>
    static readonly Dictionary<string, string> generatedIds = [];

    public static string ArchivePath() => QVArchiver.ArchivePath();

    /// <summary>
    /// Returns the player's ID, which is generated when the game starts for the first time. A given ID replaces it. The ID must
    /// not be logged, because other files may be encrypted with it.
    /// </summary>
    public static string? PlayerID(string? preexistingPlayerID = null) => LoadOrCreateId("playerID.txt", preexistingPlayerID);

    /// <summary>Returns the device's ID, which is generated in the same way. A given ID replaces it.</summary>
    public static string? DeviceID(string? preexistingDeviceID = null) => LoadOrCreateId("deviceID.txt", preexistingDeviceID);

    /// <summary>
    /// Writes a text file, and encrypts it if there is a key. The old file is only replaced once the new one is complete.
    /// </summary>
    public static void SyncSaveFile(string filePath, string json, string? encryptionKey = null) =>
        Save(filePath, json, encryptionKey, "Error with sync save");

    /// <summary>Loads a text file, and decrypts it if there is a key. Null if the file can't be read.</summary>
    public static string? SyncLoadFile(string filePath, string? encryptionKey = null)
    {
        try
        {
            var content = SafeFile.Read(filePath);
            if (!string.IsNullOrWhiteSpace(encryptionKey)) return Encryption.Decrypt(content, encryptionKey);

            using var reader = new StreamReader(new MemoryStream(content)); // removes a byte order mark
            return reader.ReadToEnd();
        }
        catch (Exception error)
        {
            Log.Error(error, "Error with sync load");
            return null;
        }
    }

    public static string CalculateSHA256Hash(string input) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));

    /// <param name="errorMessage">The text to log if the file can't be written.</param>
    static void Save(string filePath, string json, string? encryptionKey, string errorMessage)
    {
        try
        {
            var content = string.IsNullOrWhiteSpace(encryptionKey)
                ? [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(json)]
                : Encryption.Encrypt(json, encryptionKey);
            if (content != null)
                SafeFile.Write(filePath, content);
        }
        catch (Exception error)
        {
            Log.Error(error, errorMessage);
        }
    }

    /// <summary>Returns the ID in a file. A given ID replaces it, and a missing one is generated.</summary>
    static string? LoadOrCreateId(string fileName, string? preexisting)
    {
        var path = ArchivePath() + fileName;
        var isGiven = !string.IsNullOrEmpty(preexisting);
        if (!isGiven && File.Exists(path)) return SyncLoadFile(path);

        var id = isGiven ? preexisting! : GenerateId(path);
        SyncSaveFile(path, id);
        return id;
    }

    static string GenerateId(string path)
    {
        if (generatedIds.TryGetValue(path, out var earlierId)) return earlierId;

        var id = Ids.New();
        generatedIds[path] = id;
        return id;
    }
}
