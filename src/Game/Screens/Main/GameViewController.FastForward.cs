namespace Verdanova.Game;

// The way to skip hours.
public sealed partial class GameViewController
{
    /// <summary>Again after each time that hours were skipped.</summary>
    public void ShowFastForwardPopup()
    {
        PluginZephra.Data_Event("fastForward");
        if (AppDelegate.currentGame.MayAct()) new Node(nameof(QVPermissionPopup)).Add<FastForwardPopup>().Open();
    }
}
