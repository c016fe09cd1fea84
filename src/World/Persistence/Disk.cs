namespace Verdanova.World;

/// <summary>
/// Changes files in small steps. If the power fails between any two of them, all files are still complete.
/// </summary>
public static class Disk
{
    /// <summary>Called before each step, with the path of the file. Tests use this to simulate a power failure.</summary>
    public static Action<DiskStep, string>? BeforeStep { get; set; }

    /// <summary>Writes a file, and returns when all of it has reached the disk.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        BeforeStep?.Invoke(DiskStep.Write, path);
        // Shared, because tests read and damage the open file, which Windows would prevent otherwise.
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        file.Write(content);
        BeforeStep?.Invoke(DiskStep.Flush, path);
        SafeFile.FlushToDisk(file.SafeFileHandle);
    }

    /// <summary>
    /// Copies a file, and sets the date of the copy to the current time. The copy may reach the disk later, so it must not be the
    /// only version of the data. If there isn't enough space, no part of the copy remains, because the next save needs that
    /// space.
    /// </summary>
    public static void Copy(string from, string to)
    {
        BeforeStep?.Invoke(DiskStep.Copy, to);
        var tempPath = to + ".new";
        try
        {
            File.Copy(from, tempPath, overwrite: true);
            File.SetLastWriteTimeUtc(tempPath, DateTime.UtcNow);
            Move(tempPath, to);
        }
        finally
        {
            File.Delete(tempPath);
        }
    }

    /// <summary>Deletes a temporary file. If the system has locked it, it is deleted the next time the game starts.</summary>
    public static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A temporary file could not be deleted: {error.Message}");
        }
    }

    /// <summary>Moves a file in a single step, and replaces any file that is already there.</summary>
    public static void Move(string from, string to)
    {
        BeforeStep?.Invoke(DiskStep.Move, from);
        SafeFile.Move(from, to);
    }
}

public enum DiskStep { Write, Flush, Copy, Move }
