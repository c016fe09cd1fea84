using Microsoft.Win32.SafeHandles;

namespace Verdanova.Engine;

public static class SafeFile
{
    /// <summary>The maximum number of attempts to use a file that another program has locked.</summary>
    const int MaxAttempts = 40;

    /// <summary>The time between two attempts, in milliseconds.</summary>
    const int RetryDelay = 25;

    /// <summary>
    /// Returns when everything that was written to a file has reached the disk. Tests replace this method to see whether it is
    /// called.
    /// </summary>
    public static Action<SafeFileHandle> FlushToDisk { get; set; } = RandomAccess.FlushToDisk;

    /// <summary>
    /// Writes a file in a way that is safe against crashes: the file always has either its complete old content or its complete
    /// new content. The new content is first written to a temporary file, which then replaces the old file in a single step. If
    /// writing fails, the temporary file is deleted, so that it doesn't take up disk space.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var temporaryPath = path + ".new";
        try
        {
            using (var file = new FileStream(temporaryPath, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                file.Write(content);
                FlushToDisk(file.SafeFileHandle);
            }
            Move(temporaryPath, path);
        }
        finally
        {
            File.Delete(temporaryPath);
        }
    }

    /// <summary>
    /// Reads a file. Another program may lock it for a moment, so reading is attempted repeatedly for up to a second.
    /// </summary>
    public static byte[] Read(string path)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return File.ReadAllBytes(path);
            }
            catch (IOException error) when (attempt < MaxAttempts && IsFileLocked(error))
            {
                Thread.Sleep(RetryDelay);
            }
        }
    }

    /// <summary>
    /// Moves a file in a single step, replacing any existing file. On Windows, another program such as a virus scanner may lock
    /// one of the files for a moment, so the move is attempted repeatedly for up to a second.
    /// </summary>
    public static void Move(string from, string to)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                File.Move(from, to, overwrite: true);
                return;
            }
            catch (Exception error) when (attempt < MaxAttempts && IsFileLocked(error))
            {
                Thread.Sleep(RetryDelay);
            }
        }
    }

    static bool IsFileLocked(Exception error)
    {
        const int AccessDenied = 5, SharingViolation = 32, LockViolation = 33; // on Windows
        const int LockedOnLinux = 11, LockedOnMac = 35;
        var code = error.HResult & 0xFFFF;
        return OperatingSystem.IsWindows()
            ? code is AccessDenied or SharingViolation or LockViolation
            : code is LockedOnLinux or LockedOnMac;
    }
}
