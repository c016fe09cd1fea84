namespace Verdanova.Engine;

/// <summary>
/// Writes the log to a file. When the file is full, ".old" is added to its name and a new file is started. The previous ".old"
/// file is replaced, so that there are never more than two files.
/// </summary>
public sealed class LogFile : IDisposable
{
    readonly Lock writing = new();
    readonly string path;
    readonly long maxBytes;
    StreamWriter? writer;

    public LogFile(string path, long maxBytes = 1 << 20)
    {
        this.path = path;
        this.maxBytes = maxBytes;
        Open(FileMode.Append);
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (writing)
        {
            writer?.Dispose();
            writer = null;
        }
    }

    void Write(LogLevel level, string text)
    {
        lock (writing)
        {
            try
            {
                if (writer?.BaseStream.Length >= maxBytes)
                {
                    writer.Dispose();
                    File.Move(path, path + ".old", overwrite: true);
                    Open(FileMode.Create);
                }
                writer?.WriteLine(new LogLine(Time.UtcNow, level, text));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                writer = null; // the game continues without a log file
            }
        }
    }

    void Open(FileMode mode)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var file = new FileStream(path, mode, FileAccess.Write, FileShare.Read | FileShare.Delete);
            writer = new StreamWriter(file) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            writer = null;
            Log.Error(error, "The log file could not be opened");
        }
    }
}
