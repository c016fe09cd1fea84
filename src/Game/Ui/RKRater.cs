namespace Verdanova.Game;

public static class RKRater
{
    /// <summary>The page of the game's store. A setting: "" when there is none.</summary>
    public static string appStoreURL() => Device.Settings.GetString("Store page");
}
