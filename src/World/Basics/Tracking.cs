using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.World;

/// <summary>What the game counts about how it is played. It stays on this machine.</summary>
public static class Tracking
{
    /// <summary>An event with its attributes, for whoever wants to know.</summary>
    public static event Action<string, IReadOnlyDictionary<string, object>>? Tracked;

    public static void Log(string title, Attributes? attributes = null)
    {
        Ashgrove.Log($"TRACKING EVENT: {title}");
        RaiseTracked(title, attributes ?? []);
    }

    public static void RaiseTracked(string title, Attributes attributes) => Tracked?.Invoke(title, attributes);
}
