namespace Verdanova.Game;

// The event of these days. There is none yet.
public sealed partial class QVLimitedTimeEvent
{
    public static bool IsOffered(bool logFailureReasons) => false;

    /// <summary>The one of these days if none is named.</summary>
    public static bool HasStartedEvent(string? eventID) => false;

    public static string EventID() => "";
}
