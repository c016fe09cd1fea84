using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>
/// Collects the errors that the game logs until <see cref="Dispose"/> is called. Tests can add errors of their own.
/// </summary>
sealed class Complaints : IDisposable
{
    public Complaints() => Log.Written += Listen;

    public List<string> All { get; } = [];

    public void Dispose() => Log.Written -= Listen;

    public void AssertNone() => Assert.True(All.Count == 0, string.Join('\n', All));

    void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            All.Add(text);
    }
}
