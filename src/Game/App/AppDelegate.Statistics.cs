using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static void LogCustom(string title, Attributes? attributes = null) => Tracking.Log(title, attributes);

    public static void AdjustTrackCustomEvent(string eventName, Attributes? parameters, EconomyChange? economyTransaction) =>
        currentGame.Track(eventName, parameters ?? []);
}
