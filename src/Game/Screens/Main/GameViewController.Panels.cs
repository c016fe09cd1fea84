namespace Verdanova.Game;

// The panels beside the globe. They come one after another; each closes harmlessly when it isn't open.
public sealed partial class GameViewController
{
    /// <summary>What the open panel is about.</summary>
    public QVSite? selectedCity;

    public QVSatelliteType selectedSatellite;
    public QVOrganism? selectedOrganism;

    public void activateCitiesView() { }
    public void deactivateCitiesView() { }
    public void activateResearchList() { }
    public void deactivateResearchList() { }
    public void activateCultureView() { }
    public void deactivateCultureView() { }
    public void activateSatelliteView() { }
    public void deactivateSatelliteView() { }
    public void activateBiosphereView() { }
    public void deactivateBiosphereView() { }
    public void activateGovernorsView() { }
    public void deactivateGovernorsView() { }
    public void activateMissionView() { }
    public void deactivateMissionsView() { }
    public void activateResearchProgressView() { }
    public void activateWorldkillerProgressView(bool showTimer) { }
    public void deactivateWorldkillerProgressView() { }
}
