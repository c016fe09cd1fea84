using System.Text;

namespace Verdanova.World;

/// <summary>
/// Stores textures that the game has made, such as maps of planets and of the resources in their ground, in files beside the
/// saves. The game can do without any of these files.
/// </summary>
public static class TextureFiles
{
    const int MaxCached = 8;

    // The latest textures. They are read constantly, for a few pixels at a time, and on several threads.
    static readonly List<(string Path, DateTime Written, Texture Picture)> inMemory = [];

    /// <summary>The path of the folder, with a separator at the end.</summary>
    public static string Folder => QVArchiver.ArchivePath() + "Textures/";

    /// <summary>
    /// Encodes a name that comes from a player or a download, so that it can be part of a file name. Characters that could lead
    /// out of the folder are escaped. The underscore is escaped, too, because it separates the parts of a file name. Different
    /// names therefore never result in the same file.
    /// </summary>
    public static string Encode(string name)
    {
        return string.Concat(name.EnumerateRunes().Select(EncodeCharacter)).Replace("..", "%2E%2E");

        static string EncodeCharacter(Rune character)
        {
            if (Rune.IsLetterOrDigit(character) || " -'.".EnumerateRunes().Contains(character)) return character.ToString();
            return string.Concat(Encoding.UTF8.GetBytes(character.ToString()).Select(static value => $"%{value:X2}"));
        }
    }

    /// <summary>Returns the texture in a file, or null if the file doesn't exist or isn't a picture.</summary>
    public static Texture? Read(string name)
    {
        var path = SafePath.Combine(Folder, name);
        if (FindInMemory(path) is { } texture) return texture;

        try
        {
            if (File.Exists(path) && Texture.FromPng(File.ReadAllBytes(path)) is { } picture) return Remember(path, picture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"Reading '{name}'");
        }
        return null;
    }

    /// <summary>Returns a texture from memory, or null if it isn't there or the file has changed.</summary>
    static Texture? FindInMemory(string path)
    {
        var written = GetDate(path);
        lock (inMemory)
            return inMemory.Find(file => file.Path == path && file.Written == written).Picture;
    }

    public static Texture Write(string name, Texture picture) => Write(name, picture, picture.ToPng());

    public static Texture Write(string name, Texture picture, byte[] png)
    {
        var path = SafePath.Combine(Folder, name);
        try
        {
            SafeFile.Write(path, png);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"Writing '{name}'"); // the game can do without the file
        }
        return Remember(path, picture);
    }

    static Texture Remember(string path, Texture picture)
    {
        lock (inMemory)
        {
            inMemory.RemoveAll(file => file.Path == path);
            if (inMemory.Count == MaxCached)
                inMemory.RemoveAt(0);
            inMemory.Add((path, GetDate(path), picture));
        }
        return picture;
    }

    /// <summary>Returns when a file was last written. If the disk has failed, returns the same date for all files.</summary>
    static DateTime GetDate(string path)
    {
        try
        {
            return File.GetLastWriteTimeUtc(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return DateTime.MinValue;
        }
    }
}
