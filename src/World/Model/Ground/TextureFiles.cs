using System.Text;

namespace Verdanova.World;

/// <summary>
/// Pictures that the game has made and keeps beside the saves: maps of planets and of what lies in their ground. All of them
/// can be made again.
/// </summary>
public static class TextureFiles
{
    const int MaxCached = 8;

    // They are asked for constantly, for a few pixels each time, and on several threads.
    static readonly List<(string Path, DateTime Written, Texture Picture)> inMemory = [];

    /// <summary>With a separator at its end.</summary>
    public static string Folder => QVArchiver.ArchivePath() + "Textures/";

    /// <summary>
    /// A name from a player or a download as a part of a file's name. Whatever could lead out of the folder is written in another
    /// way, and so is the mark between parts: different names never give the same file.
    /// </summary>
    public static string Encode(string name)
    {
        return string.Concat(name.EnumerateRunes().Select(Write)).Replace("..", "%2E%2E");

        static string Write(Rune letter) => Rune.IsLetterOrDigit(letter) || " -'.".EnumerateRunes().Contains(letter)
            ? letter.ToString()
            : string.Concat(Encoding.UTF8.GetBytes(letter.ToString()).Select(part => $"%{part:X2}"));
    }

    /// <summary>None if there is no such file, or no picture in it.</summary>
    public static Texture? Read(string name)
    {
        var path = SafePath.In(Folder, name);
        var written = File.GetLastWriteTimeUtc(path);
        lock (inMemory)
        {
            var known = inMemory.FindIndex(file => file.Path == path);
            if (known >= 0 && inMemory[known].Written == written) return inMemory[known].Picture;
        }
        try
        {
            if (File.Exists(path) && Texture.FromPng(File.ReadAllBytes(path)) is { } picture) return Remember(path, picture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"reading '{name}'");
        }
        return null;
    }

    public static Texture Write(string name, Texture picture) => Write(name, picture, picture.ToPng());

    public static Texture Write(string name, Texture picture, byte[] png)
    {
        var path = SafePath.In(Folder, name);
        try
        {
            SafeFile.Write(path, png);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"writing '{name}'"); // then it is made anew next time
        }
        return Remember(path, picture);
    }

    static Texture Remember(string path, Texture picture)
    {
        lock (inMemory)
        {
            inMemory.RemoveAll(file => file.Path == path);
            if (inMemory.Count == MaxCached) inMemory.RemoveAt(0);
            inMemory.Add((path, File.GetLastWriteTimeUtc(path), picture));
        }
        return picture;
    }
}
