using System.IO.Compression;
using System.IO.Hashing;

namespace Verdanova.Game;

/// <summary>The files of the save folder in one archive, and out of it again.</summary>
public static class ZipMaster
{
    /// <summary>In bytes, of all files together: sixty late worlds, each of two million.</summary>
    public const long MaxTotalSize = 128 << 20;

    /// <summary>What unpacks to much more than a late world would fill the memory before it is found to be none.</summary>
    const long LargestFile = 90 << 20;

    /// <summary>An archive knows no years but those from 1980 to 2107, which a wrong clock may show.</summary>
    static readonly DateTimeOffset noDate = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Paths without a file are left out. None when there is nothing to save, or when it fails.</summary>
    public static Task<byte[]?> CompressSaveGames(IEnumerable<string> files, CompressionLevel level)
    {
        // Read at once: the game goes on, and saves, while they are packed.
        var contents = Try(() => Read(files));
        return BackgroundTasks.Run(() => contents == null ? null : Try(() => Pack(contents, level)));
    }

    static List<(string Name, byte[] Content)>? Read(IEnumerable<string> files)
    {
        if (!Directory.EnumerateFiles(QVArchiver.ArchivePath()).Any())
        {
            Log.Error("Data folder is empty");
            return null;
        }
        var there = files.Where(File.Exists).ToList();
        CheckSizes(there.ConvertAll(static file => new FileInfo(file).Length), MaxTotalSize); // it could never come back
        return there.ConvertAll(static file => (Path.GetFileName(file), File.ReadAllBytes(file)));
    }

    static void CheckSizes(List<long> files, long limit)
    {
        if (files.Count > 10_000 || files.Exists(static size => size > LargestFile) || files.Sum() > limit)
            throw new InvalidDataException("The archive is too large.");
    }

    static T? Try<T>(Func<T?> work) where T : class
    {
        try
        {
            return work();
        }
        catch (Exception error)
        {
            Log.Error(error, "Failed to compress files");
            return null;
        }
    }

    /// <summary>
    /// False when the archive is damaged, when a name leads out of the folder, or when a file cannot be written. What was written
    /// before stays, so the folder should hold nothing of value.
    /// </summary>
    /// <param name="limit">Of all files, in bytes.</param>
    public static bool ExtractZipContent(byte[] zipFile, string outputFolder, long limit = MaxTotalSize)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(zipFile));
            var files = zip.Entries.Where(entry => entry.Name != "").ToList(); // the others are folders
            CheckSizes(files.ConvertAll(static entry => entry.Length), limit);
            foreach (var entry in files)
            {
                var path = PathOf(entry, outputFolder);
                var size = Extract(entry, path, Math.Min(limit, LargestFile));
                limit -= size;
                Ashgrove.Log($"Extracting file {path} with size {Numbers.Format(size / 1024)} KB");
            }
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, "Failed to unpack files");
            return false;
        }
    }

    static byte[] Pack(List<(string Name, byte[] Content)> files, CompressionLevel level)
    {
        var path = Path.Combine(Directory.CreateDirectory(Device.CacheFolder).FullName, "Saves.zip");
        using (var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create))
            foreach (var (name, content) in files)
            {
                var entry = zip.CreateEntry(name, level);
                entry.LastWriteTime = Time.UtcNow is { Year: >= 1980 and <= 2107 } now ? now : noDate;
                using var packed = entry.Open();
                packed.Write(content);
            }
        return File.ReadAllBytes(path);
    }

    static string PathOf(ZipArchiveEntry entry, string folder)
    {
        var name = entry.FullName;
        if (name.StartsWith('/') || name.Contains(':')) throw new InvalidDataException("A name leads out of the folder.");
        return name.Split('/').Aggregate(folder, SafePath.In);
    }

    /// <summary>An archive may lie about its sizes, and whether the content is what was once packed nobody else looks.</summary>
    static long Extract(ZipArchiveEntry entry, string path, long limit)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var packed = entry.Open();
        using var file = File.Create(path);
        var buffer = new byte[1 << 16];
        var hash = new Crc32();
        while (packed.Read(buffer) is > 0 and var count)
        {
            if (file.Length + count > limit) throw new InvalidDataException("The archive is too large.");
            hash.Append(buffer.AsSpan(0, count));
            file.Write(buffer, 0, count);
        }
        return hash.GetCurrentHashAsUInt32() == entry.Crc32 ? file.Length : throw new InvalidDataException($"'{entry.Name}' is damaged.");
    }
}
