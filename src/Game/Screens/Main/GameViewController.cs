namespace Verdanova.Game;

/// <summary>
/// The hub, to which every other screen returns: the world in space, its header and state, and the ways to everything else.
/// It never advances the world; it reads it and sets its speed.
/// </summary>
public sealed partial class GameViewController : Component
{
    /// <summary>The player is choosing the size of the interface, and has opened the hub anew by it.</summary>
    public static bool ResolutionPopup;

    /// <summary>The whole screen, and the part within the safe area that carries all controls.</summary>
    public Canvas? screenCanvas, mainCanvas;

    public QVGame? QVCurrentGame;

    /// <summary>How long panels and buttons take to change places, in seconds.</summary>
    public float transitionSpeed = 0.5f;

    /// <summary>The back key may act.</summary>
    public bool canUseEsc;

    /// <summary>The state of the world is shown, and not hidden for a panel.</summary>
    public bool isAnimated;

    protected override void OnStart()
    {
        if (AppDelegate.currentGame.planetName != "") AppDelegate.currentGame.hasStarted = true;
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
        if (ResolutionPopup) AppDelegate.SelectResolutionTapped();
        ResolutionPopup = false;
    }
}
