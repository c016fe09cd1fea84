namespace Verdanova.Game;

/// <summary>The hub. Yet it shows nothing and only sets the world going.</summary>
public sealed class GameViewController : Component
{
    public Canvas? mainCanvas;
    public bool buttonsOntopRow;

    public void updateMenuStats() { }
    public void activateResearchProgressView() { }
    public void activateWorldkillerProgressView(bool showTimer) { }
    public void deactivateWorldkillerProgressView() { }

    protected override void OnStart()
    {
        if (AppDelegate.currentGame.planetName != "") AppDelegate.currentGame.hasStarted = true;
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
    }
}
