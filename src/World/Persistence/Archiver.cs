using System.Security.Cryptography;
using System.Text;

namespace Verdanova.World;

/// <summary>Small files of text, plain or encrypted, and the two ids that an installation is known by.</summary>
public static partial class Archiver
{
    // By their files: one that can't be written is still the same at the next request.
    static readonly Dictionary<string, string> drawnIds = [];

    public static string ArchivePath() => QVArchiver.ArchivePath();

    /// <summary>Drawn at the first start. A given id takes its place. It is the key of other files: no log may have it.</summary>
    public static string? PlayerID(string? preexistingPlayerID = null) => Id("playerID.txt", preexistingPlayerID);

    public static string? DeviceID(string? preexistingDeviceID = null) => Id("deviceID.txt", preexistingDeviceID);

    /// <summary>Encrypts when there is a key. The file is replaced whole or not at all.</summary>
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
