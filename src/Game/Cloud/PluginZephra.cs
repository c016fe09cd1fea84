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
        AppDelegate.AskToEnd();
    }

    // Of no use here.
    public static void CorvaneLogout() => Note("CorvaneLogout()");
    public static void ActiveInterstitial() => Note("ActiveInterstitial()");
    public static void ActiveBanner() => Note("ActiveBanner()");
    public static void ActiveNative() => Note("ActiveNative()");
    public static void Data_UseItem(string quantity, string item) => Note($"Data_UseItem() {quantity}");
    public static void Data_LevelBegin(string eventID) => Note($"Data_LevelBegin() {eventID}");
    public static void Data_LevelCompleted(string eventID) => Note($"Data_LevelCompleted() {eventID}");
    public static void Data_Event(string eventID) => Note($"Data_Event() {eventID}");
    public static void RateGame() => Note("RateGame()");
    public static void ShareGame() => Note("ShareGame()");
    public static void OpenGameCommunity() => Note("OpenGameCommunity()");

    static void Note(string call) => Log.Info($"[Android]->{call}");
}
