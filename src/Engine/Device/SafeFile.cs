namespace Verdanova.Engine;

public static class SafeFile
{
    /// <summary>
    /// Puts a file in the place of the old one in a single move, once all of it is on the disk: whatever happens meanwhile,
    /// there is a whole file, the old one or the new one. Half a file is of no use to anybody and leaves its room to others.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        try
        {
            using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            Move(fresh, path);
        }
        finally
        {
            File.Delete(fresh);
        }
    }

    /// <summary>
    /// In a single step, also over another file. On Windows whoever looks at one of them, such as a virus scanner, keeps it shut for
    /// a moment: it is tried again for a second.
    /// </summary>
    public static void Move(string from, string to)
    {
        for (var tries = 1; ; tries++)
            try
            {
                File.Move(from, to, overwrite: true);
                return;
            }
            catch (Exception error) when (tries < 40 && IsShut(error))
            {
                Thread.Sleep(25);
            }
    }

    static bool IsShut(Exception error)
    {
        const int AccessDenied = 5, SharingViolation = 32, LockViolation = 33;
        return OperatingSystem.IsWindows() && (error.HResult & 0xFFFF) is AccessDenied or SharingViolation or LockViolation;
    }
}
