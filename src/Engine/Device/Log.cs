namespace Verdanova.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>What the game says about itself. Whoever wants to read it (the console, a file, a test) listens.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    public static void Debug(string text) => Write(LogLevel.Debug, text);
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);
    public static void Error(Exception error, string where) => Write(LogLevel.Error, $"{where}: {error}");

    static void Write(LogLevel level, string text) => Written?.Invoke(level, text);
}
