namespace Verdanova.Game;

/// <summary>A screen on which the back key leads somewhere. Elsewhere it asks whether to leave the game.</summary>
interface IWayBack
{
    bool HasWayBack => true;

    /// <summary>The back key was let go. Until the tutorial is over it leads nowhere.</summary>
    static bool IsAskedFor => Input.WasReleased(Key.Escape) && AppDelegate.hasCompletedTutorial();

    /// <summary>What is told or asked over a screen goes first.</summary>
    static bool ClosePopup(Node canvas)
    {
        var popup = canvas.Find(nameof(QVPopup)) ?? canvas.Find(nameof(QVPermissionPopup));
        popup?.Destroy();
        return popup != null;
    }
}
