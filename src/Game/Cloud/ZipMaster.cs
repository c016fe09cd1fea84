using System.IO.Compression;
using System.IO.Hashing;

namespace Verdanova.Game;

/// <summary>Packs the files of the save folder into a ZIP archive, and extracts them again.</summary>
public static class ZipMaster
{
    /// <summary>
    /// The maximum size of all files together, in bytes. This is enough for sixty late-game worlds of two million bytes each.
    /// </summary>
    public const long MaxTotalSize = 128 << 20;

    /// <summary>
    /// The maximum size of a single file, in bytes. A file that is much larger than a late-game world isn't a save, but would
    /// fill the memory before this is noticed.
    /// </summary>
    const long LargestFile = 90 << 20;

    /// <summary>The earliest date that ZIP archives support.</summary>
    static readonly DateTimeOffset earliestDate = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Packs files into a ZIP archive in the background. Missing files are left out. Returns null if the save folder is empty, or
    /// if an error occurs.
    /// </summary>
    public static Task<byte[]?> CompressSaveGames(IEnumerable<string> files, CompressionLevel level)
    {
        // Read the files now, because the game continues and saves while they are being packed.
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

        var existingFiles = files.Where(File.Exists).ToList();
        // A larger archive could never be extracted again.
        CheckSizes(existingFiles.ConvertAll(static file => new FileInfo(file).Length), MaxTotalSize);
        return existingFiles.ConvertAll(static file => (Path.GetFileName(file), File.ReadAllBytes(file)));
    }

    /// <summary>Throws an exception if there are too many files, or if they are too large.</summary>
    static void CheckSizes(List<long> sizes, long maxTotalSize)
    {
        const int MaxFiles = 10_000;
        var isTooLarge = sizes.Count > MaxFiles || sizes.Exists(static size => size > LargestFile) || sizes.Sum() > maxTotalSize;
        if (isTooLarge) throw new InvalidDataException("The archive is too large.");
    }

    /// <summary>Returns the result of some work, or null if it throws an exception, which is logged.</summary>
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
    /// Extracts a ZIP archive. Returns false if the archive is damaged, if the name of a file leads out of the folder, or if a
    /// file can't be written. Files that have already been extracted remain, so the folder shouldn't contain anything important.
    /// </summary>
    /// <param name="limit">The maximum size of all files together, in bytes.</param>
    public static bool ExtractZipContent(byte[] zipFile, string outputFolder, long limit = MaxTotalSize)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(zipFile));
            var files = zip.Entries.Where(entry => entry.Name != "").ToList(); // entries without a name are folders
            CheckSizes(files.ConvertAll(static entry => entry.Length), limit);

            foreach (var entry in files)
            {
                var path = GetSafePath(entry, outputFolder);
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
        {
            foreach (var (name, content) in files)
            {
                var entry = zip.CreateEntry(name, level);
                entry.LastWriteTime = GetValidDate();
                using var packed = entry.Open();
                packed.Write(content);
            }
        }
        return File.ReadAllBytes(path);
    }

    /// <summary>Returns the path at which to extract a file. Throws an exception if it would be outside the folder.</summary>
    static string GetSafePath(ZipArchiveEntry entry, string folder)
    {
        var name = entry.FullName;
        var isAbsolute = name.StartsWith('/') || name.Contains(':');
        if (isAbsolute) throw new InvalidDataException("A file name in the archive points outside the folder.");

        var path = folder;
        foreach (var part in name.Split('/'))
            path = SafePath.Combine(path, part);
        return path;
    }

    /// <summary>Returns the current date, or the earliest one that ZIP archives support if the clock is wrong.</summary>
    static DateTimeOffset GetValidDate()
    {
        var now = Time.UtcNow;
        var isSupported = now.Year is >= 1980 and <= 2107;
        return isSupported ? now : earliestDate;
    }

    /// <summary>
    /// Extracts a file, and returns its size. The size in the archive may be wrong, so the actual one is checked. The checksum is
    /// also checked, because nothing else does so.
    /// </summary>
    static long Extract(ZipArchiveEntry entry, string path, long limit)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var packed = entry.Open();
        using var file = File.Create(path);
        const int BufferSize = 65536;
        var buffer = new byte[BufferSize];
        var checksum = new Crc32();
        while (true)
        {
            var count = packed.Read(buffer);
            if (count == 0) break;
            if (file.Length + count > limit) throw new InvalidDataException("The archive is too large.");

            checksum.Append(buffer.AsSpan(0, count));
            file.Write(buffer, 0, count);
        }

        var isDamaged = checksum.GetCurrentHashAsUInt32() != entry.Crc32;
        if (isDamaged) throw new InvalidDataException($"'{entry.Name}' is damaged.");
        return file.Length;
    }
}
