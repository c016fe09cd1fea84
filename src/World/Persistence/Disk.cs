namespace Verdanova.World;

/// <summary>The steps in which files of the archive change, small enough that a cut between any two leaves whole files.</summary>
public static class Disk
{
    /// <summary>Hears of every step before it is taken, with the file. This is where tests cut the power.</summary>
    public static Action<DiskStep, string>? Next { get; set; }

    /// <summary>All of it is on the disk afterwards.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Next?.Invoke(DiskStep.Write, path);
        // Shared with the tests: on Windows they could neither look at it nor damage it otherwise.
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        file.Write(content);
        Next?.Invoke(DiskStep.Flush, path);
        file.Flush(flushToDisk: true);
    }

    /// <summary>
    /// For what is not the only one of its kind: it reaches the disk when the system likes, and counts as made now. Without room
    /// for all of it nothing is left of it: the next save needs that room.
    /// </summary>
    public static void Copy(string from, string to)
    {
        Next?.Invoke(DiskStep.Copy, to);
        var fresh = to + ".new";
        try
        {
            File.Copy(from, fresh, overwrite: true);
            File.SetLastWriteTimeUtc(fresh, DateTime.UtcNow);
            Move(fresh, to);
        }
        finally
        {
            File.Delete(fresh);
        }
    }

    /// <summary>What the system keeps shut stays, for the next start to clear away.</summary>
    public static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Left behind: {error.Message}");
        }
    }

    /// <summary>In a single step, also over another file.</summary>
    public static void Move(string from, string to)
    {
        Next?.Invoke(DiskStep.Move, from);
        SafeFile.Move(from, to);
    }
}

public enum DiskStep { Write, Flush, Copy, Move }
