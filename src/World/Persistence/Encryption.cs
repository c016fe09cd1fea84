using System.Security.Cryptography;
using System.Text;

namespace Verdanova.World;

/// <summary>
/// Encrypts and decrypts texts with AES-256 in CBC mode. The result contains nothing but the encrypted text. All methods can be
/// called from any thread.
/// </summary>
public static class Encryption
{
    const int KeyLength = 32; // in bytes

    /// <summary>
    /// The initialization vector of all files, which has 16 digits. Like the key of the saves, it comes from the settings. Both
    /// must be the same on all devices that share a cloud copy, and must never be logged.
    /// </summary>
    static byte[] Vector => Encoding.ASCII.GetBytes(Device.Settings.GetString("SaveVector", "2718281828459045"));

    /// <summary>Encrypts a text. Returns null if this fails. An empty text can't be encrypted.</summary>
    public static byte[]? Encrypt(string original, string key) => Encrypt(Encoding.UTF8.GetBytes(original), key);

    /// <summary>Encrypts a text that is already in UTF-8. Returns null if this fails. An empty text can't be encrypted.</summary>
    public static byte[]? Encrypt(ReadOnlySpan<byte> original, string key)
    {
        using var aes = Aes.Create();
        aes.Key = CreateKey(key);
        try
        {
            if (original.IsEmpty) throw new ArgumentException("There is no text to encrypt.");
            return aes.EncryptCbc(original, Vector);
        }
        catch (Exception error)
        {
            Log.Error($"Error: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Decrypts a text. Returns an empty text if this fails. With a wrong key, decryption usually fails, but it can also return
    /// garbage.
    /// </summary>
    public static string Decrypt(byte[] encryptedText, string key)
    {
        var text = DecryptBytes(encryptedText, key);
        using var reader = new StreamReader(new MemoryStream(text)); // removes a byte order mark
        return reader.ReadToEnd();
    }

    /// <summary>Decrypts a text, and returns it in UTF-8. The array is empty if this fails.</summary>
    public static byte[] DecryptBytes(byte[] encryptedText, string key)
    {
        using var aes = Aes.Create();
        aes.Key = CreateKey(key);
        try
        {
            if (encryptedText.Length == 0) throw new ArgumentException("There is nothing to decrypt.");
            return aes.DecryptCbc(encryptedText, Vector);
        }
        catch (Exception error)
        {
            Log.Error($"Error: {error.Message}");
            return [];
        }
    }

    public static string GetMD5Hash(string input) => GetMD5Hash(Encoding.UTF8.GetBytes(input));

    public static string GetMD5Hash(byte[] input) => Convert.ToHexStringLower(MD5.HashData(input));

    /// <summary>Converts a key to 32 bytes. A shorter key is repeated, and a longer one is cut off.</summary>
    static byte[] CreateKey(string key)
    {
        ArgumentException.ThrowIfNullOrEmpty(key);
        var longKey = key;
        while (longKey.Length < KeyLength)
            longKey += longKey;
        return Encoding.ASCII.GetBytes(longKey[..KeyLength]);
    }
}
