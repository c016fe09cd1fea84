using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>What the game finds wrong with itself while this is there. A test may add its own.</summary>
sealed class Complaints : IDisposable
{
    public Complaints() => Log.Written += Listen;

    public List<string> All { get; } = [];

    public void Dispose() => Log.Written -= Listen;

    public void AssertNone() => Assert.True(All.Count == 0, string.Join('\n', All));

    void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error) All.Add(text);
    }
}
