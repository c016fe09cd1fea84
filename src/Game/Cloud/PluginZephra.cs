namespace Verdanova.Game;

/// <summary>
/// The connection to the publisher's plugin, which isn't available on this platform. Some of its functions are replaced, and
/// calls to the others are only logged. There is just one connection, so its state is static. The component itself only reacts to
/// the Escape key, which leaves the game.
/// </summary>
public sealed partial class PluginZephra : Component
{
    static PluginZephra? pInstance;

    /// <summary>The ID of the player's account with the publisher. Null until the publisher has sent it.</summary>
    public static string? taptapID { get; private set; }

    protected override void OnCreate()
    {
        if (pInstance.Exists())
        {
            Node.Destroy();
            return;
        }
        pInstance = this;
        Node.SurvivesSceneChanges = true;
    }

    protected override void OnFrame()
    {
        if (Input.WasPressed(Key.Escape))
            ExitGame(); // nothing else has used the key
    }

    /// <summary>Asks the player whether to leave the game.</summary>
    public static void ExitGame()
    {
        Log.Info("[Android]->ExitGame()");
        AppDelegate.ConfirmQuit();
    }

    // These functions have no use on this platform.
    public static void CorvaneLogout() => LogCall("CorvaneLogout()");
    public static void ActiveInterstitial() => LogCall("ActiveInterstitial()");
    public static void ActiveBanner() => LogCall("ActiveBanner()");
    public static void ActiveNative() => LogCall("ActiveNative()");
    public static void Data_UseItem(string quantity, string item) => LogCall($"Data_UseItem() {quantity}");
    public static void Data_LevelBegin(string eventID) => LogCall($"Data_LevelBegin() {eventID}");
    public static void Data_LevelCompleted(string eventID) => LogCall($"Data_LevelCompleted() {eventID}");
    public static void Data_Event(string eventID) => LogCall($"Data_Event() {eventID}");
    public static void RateGame() => LogCall("RateGame()");
    public static void ShareGame() => LogCall("ShareGame()");
    public static void OpenGameCommunity() => LogCall("OpenGameCommunity()");

    static void LogCall(string call) => Log.Info($"[Android]->{call}");
}
