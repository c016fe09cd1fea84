using System.Numerics;

namespace Verdanova.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

public readonly record struct LogLine(DateTime Time, LogLevel Level, string Text)
{
    public override string ToString() => $"{Time:yyyy-MM-dd HH:mm:ss.fff} {Level}: {Text}";
}

/// <summary>
/// The log of the game, which any thread can write to. The console, log files, and tests receive its lines through
/// <see cref="Written"/>. The latest lines are also kept in <see cref="Recent"/>.
/// </summary>
public static class Log
{
    const int MaxKeptLines = 500;
    static readonly Queue<LogLine> recent = new(MaxKeptLines);
    static readonly Dictionary<string, int> errorCounts = [];
    [ThreadStatic] static bool isNotifying;

    public static event Action<LogLevel, string>? Written;

    public static LogLine[] Recent
    {
        get
        {
            lock (recent)
                return [.. recent];
        }
    }

    public static void Debug(string text) => Write(LogLevel.Debug, text);
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>
    /// Logs an exception. If the same exception occurs again, it is only logged the second, fourth, eighth time, and so on, so
    /// that an error in every frame doesn't flood the log.
    /// </summary>
    public static void Error(Exception error, string where) => Write(LogLevel.Error, error, where);

    /// <summary>
    /// Logs an exception that isn't the game's fault, such as a full disk. Repeated ones are left out as for errors.
    /// </summary>
    public static void Warning(Exception error, string where) => Write(LogLevel.Warning, error, where);

    internal static void Reset()
    {
        lock (errorCounts)
            errorCounts.Clear();
    }

    static void Write(LogLevel level, Exception error, string where)
    {
        var text = $"{where}: {error}";
        int times;
        lock (errorCounts)
        {
            if (errorCounts.Count == MaxKeptLines)
                errorCounts.Clear();
            times = errorCounts[text] = errorCounts.GetValueOrDefault(text) + 1;
        }
        if (BitOperations.IsPow2(times))
            Write(level, times == 1 ? text : $"{text}\n({times} times)");
    }

    static void Write(LogLevel level, string text)
    {
        lock (recent)
        {
            if (recent.Count == MaxKeptLines)
                recent.Dequeue();
            recent.Enqueue(new LogLine(Time.UtcNow, level, text));
        }
        if (isNotifying) return; // this line was written by a listener

        isNotifying = true;
        try
        {
            Written?.Invoke(level, text);
        }
        catch (Exception error)
        {
            Error(error, "A listener to the log failed");
        }
        finally
        {
            isNotifying = false;
        }
    }
}
