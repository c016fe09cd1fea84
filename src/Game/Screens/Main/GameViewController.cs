namespace Verdanova.Game;

/// <summary>The hub. Yet it shows nothing and only sets the world going.</summary>
public sealed class GameViewController : Component
{
    /// <summary>The player is choosing the size of the interface, and has opened the hub anew by it.</summary>
    public static bool ResolutionPopup;

    public Canvas? mainCanvas;
    public bool buttonsOntopRow;

    public void updateMenuStats() { }
    public void SetupPauseButton() { }
    public void activateResearchProgressView() { }
    public void activateWorldkillerProgressView(bool showTimer) { }
    public void deactivateWorldkillerProgressView() { }

    protected override void OnStart()
    {
        if (AppDelegate.currentGame.planetName != "") AppDelegate.currentGame.hasStarted = true;
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
        if (ResolutionPopup) AppDelegate.SelectResolutionTapped();
        ResolutionPopup = false;
    }
}
