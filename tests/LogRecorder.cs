using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>Records the lines that the game logs until <see cref="Dispose"/> is called.</summary>
sealed class LogRecorder : IDisposable
{
    readonly List<(LogLevel Level, string Text)> lines = [];

    public LogRecorder() => Log.Written += Record;

    public List<string> Lines => GetTexts(LogLevel.Debug);
    public List<string> WarningsAndErrors => GetTexts(LogLevel.Warning);
    public List<string> Errors => GetTexts(LogLevel.Error);

    public void Dispose() => Log.Written -= Record;

    // Background threads can write to the log at any time.
    void Record(LogLevel level, string text)
    {
        lock (lines)
            lines.Add((level, text));
    }

    List<string> GetTexts(LogLevel minimum)
    {
        lock (lines)
            return [.. lines.Where(line => line.Level >= minimum).Select(static line => line.Text)];
    }
}
