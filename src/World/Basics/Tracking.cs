using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.World;

/// <summary>Tracks how the game is played. The data stays on this machine.</summary>
public static class Tracking
{
    /// <summary>Raised for each tracked event, with its name and attributes.</summary>
    public static event Action<string, IReadOnlyDictionary<string, object>>? Tracked;

    public static void Log(string title, Attributes? attributes = null)
    {
        Ashgrove.Log($"TRACKING EVENT: {title}");
        RaiseTracked(title, attributes ?? []);
    }

    public static void RaiseTracked(string title, Attributes attributes)
    {
        if (!Sandbox.IsActive)
            Tracked?.Invoke(title, attributes);
    }
}
