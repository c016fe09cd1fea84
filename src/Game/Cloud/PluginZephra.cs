namespace Verdanova.Game;

/// <summary>
/// The bridge to the publisher's plugin, which this machine doesn't have: what it would do is done here, or only noted. There is
/// one bridge, so its state is static; the object listens to the key that leads out of the game.
/// </summary>
public sealed partial class PluginZephra : Component
{
    static PluginZephra? pInstance;

    /// <summary>The player's account with the publisher, once that has told it.</summary>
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
        if (Input.WasPressed(Key.Escape)) ExitGame(); // nobody else had a use for it
    }

    /// <summary>Asks first.</summary>
    public static void ExitGame()
    {
        Log.Info("[Android]->ExitGame()");
        AppDelegate.ConfirmQuit();
    }

    // Of no use here.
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
