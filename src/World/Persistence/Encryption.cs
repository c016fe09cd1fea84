using System.Security.Cryptography;
using System.Text;

namespace Verdanova.World;

/// <summary>Turns texts into bytes that no editor shows, and back: AES-256-CBC and nothing around it. For any thread.</summary>
public static class Encryption
{
    const int KeyLength = 32;

    /// <summary>
    /// The initialisation vector of all files, 16 digits. A setting, as the key of the saves is: both are the same on all devices
    /// that share a cloud copy, and never logged.
    /// </summary>
    static byte[] Vector => Encoding.ASCII.GetBytes(Device.Settings.GetString("SaveVector", "2718281828459045"));

    /// <summary>None when it fails; an empty text does.</summary>
    public static byte[]? Encrypt(string original, string key) => Encrypt(Encoding.UTF8.GetBytes(original), key);

    /// <summary>The same for a text that is UTF-8 already.</summary>
    public static byte[]? Encrypt(ReadOnlySpan<byte> original, string key)
    {
        using var aes = Aes.Create();
        aes.Key = BytesOf(key);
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

    /// <summary>Empty when it fails. A wrong key usually fails, but may also give garbage.</summary>
    public static string Decrypt(byte[] soup, string key)
    {
        using var text = new StreamReader(new MemoryStream(DecryptBytes(soup, key))); // which heeds a byte-order mark
        return text.ReadToEnd();
    }

    /// <summary>The same, left in UTF-8.</summary>
    public static byte[] DecryptBytes(byte[] soup, string key)
    {
        using var aes = Aes.Create();
        aes.Key = BytesOf(key);
        try
        {
            if (soup.Length == 0) throw new ArgumentException("There is nothing to decrypt.");
            return aes.DecryptCbc(soup, Vector);
        }
        catch (Exception error)
        {
            Log.Error($"Error: {error.Message}");
            return [];
        }
    }

    public static string GetMD5Hash(string input) => GetMD5Hash(Encoding.UTF8.GetBytes(input));

    public static string GetMD5Hash(byte[] input) => Convert.ToHexStringLower(MD5.HashData(input));

    /// <summary>A short key is repeated, a long one cut.</summary>
    static byte[] BytesOf(string key)
    {
        ArgumentException.ThrowIfNullOrEmpty(key);
        while (key.Length < KeyLength) key += key;
        return Encoding.ASCII.GetBytes(key[..KeyLength]);
    }
}
