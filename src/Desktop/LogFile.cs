using Verdanova.Engine;

namespace Verdanova.Desktop;

/// <summary>Writes the log to the console and to a file that a player can send; the file of the run before is kept beside it.</summary>
sealed class LogFile : IDisposable
{
    const long MostBytes = 10_000_000;

    readonly StreamWriter? file;

    public LogFile(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, "log.txt");
            if (File.Exists(path)) File.Move(path, Path.Combine(folder, "log-before.txt"), overwrite: true);
            file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No log is written: {error.Message}");
        }
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        file?.Dispose();
    }

    void Write(LogLevel level, string text)
    {
        lock (this)
        {
            var line = $"{DateTime.Now:HH:mm:ss.fff} {level,-7} {text}";
            (level < LogLevel.Warning ? Console.Out : Console.Error).WriteLine(line);
            // An error that comes with every frame must not fill the disk.
            if (file?.BaseStream.Length < MostBytes) file.WriteLine(line);
        }
    }
}
