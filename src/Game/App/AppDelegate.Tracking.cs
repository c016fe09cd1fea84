namespace Verdanova.Game;

// What the game counts about how it is played. It stays on this machine.
public sealed partial class AppDelegate
{
    /// <summary>An event with its attributes, for whoever wants to know.</summary>
    public static event Action<string, IReadOnlyDictionary<string, object>>? Tracked;

    public static void LogCustom(string title, Dictionary<string, object>? attributes = null)
    {
        Ashgrove.Log($"TRACKING EVENT: {title}");
        Tracked?.Invoke(title, attributes ?? []);
    }

    public static void AdjustTrackCustomEvent(string eventName, Dictionary<string, object>? parameters,
        EconomyChange? economyTransaction) => Tracked?.Invoke(eventName, parameters ?? []);
}
