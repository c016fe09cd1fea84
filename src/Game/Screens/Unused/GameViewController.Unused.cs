using System.Collections;

namespace Verdanova.Game;

// Members that the game doesn't use. Most of them forward to a panel of the hub.
public sealed partial class GameViewController : QVTableViewDelegate
{
    public QVOrganism? selectedOrganism;

    /// <summary>The hex buttons in their fixed order. All entries are null except for the button whose panel is open.</summary>
    public Node?[] mainOptionsImage =>
        [.. hexButtons.Select(button => button.Name == lastButtonPressed ? hexField!.Find(button.Name) : null)];

    public void activateResearchList() => GetPanel<ResearchPanel>().Open();
    public void deactivateResearchList() => GetPanel<ResearchPanel>().Close();
    public void activateResearchProgressView() => GetPanel<ResearchPanel>().Refresh();
    public void deactivateResearchProgressView() => GetPanel<ResearchPanel>().HideLabs();
    public void hurryResearchTapped(ResearchProject project) => GetPanel<ResearchPanel>().Hurry(project);
    public void cancelResearchTapped(ResearchProject project) => GetPanel<ResearchPanel>().Cancel(project);

    public void AdvertisementResearchTapped(ResearchProject project, RKCountdownLabel countdown,
        RKCountdownProgressBar progressBar) =>
        GetPanel<ResearchPanel>().OfferVideo(project, countdown, progressBar);

    public void activateCitiesView() => GetPanel<CitiesPanel>().Open();
    public void deactivateCitiesView() => GetPanel<CitiesPanel>().Close();

    public void activateCultureView() => GetPanel<CulturePanel>().Open();
    public void deactivateCultureView() => GetPanel<CulturePanel>().Close();
    internal void cultureSliderSection(CultureAspect culture, Rect frame, Node parent) =>
        GetPanel<CulturePanel>().AddAspect(culture, frame, parent);
    public static void ChangeCultureBold(double value, Label left, Label right) =>
        CultureAspectView.SetPrevailingFont(value, left, right);
    public static void changeSliderColors(float value, Image fill, Image background) =>
        CultureAspectView.ColorSides(value, fill, background);
    public static IEnumerator ChangeFaed(Image image) => CulturePanel.Pulse(image);
    public IEnumerator UpdateCultureRoutine(Node section) => GetPanel<CulturePanel>().UpdatePointsWhileOpen(section);
    public void economyTapped() => GetPanel<CulturePanel>().OfferChange(CultureAspect.All[0]);
    public void ecopolicyTapped() => GetPanel<CulturePanel>().OfferChange(CultureAspect.All[1]);
    public void politicsTapped() => GetPanel<CulturePanel>().OfferChange(CultureAspect.All[2]);
    public void valuesTapped() => GetPanel<CulturePanel>().OfferChange(CultureAspect.All[3]);
    public void independenceTapped() => GetPanel<CulturePanel>().OfferSteps();
    public void increaseIndependence(int amount) => GetPanel<CulturePanel>().TakeSteps(amount);
    public void DisplayFactionInfoPopup() => CulturePanel.ShowFaction();

    public bool canAccessSatellites() => GetPanel<SatellitesPanel>().UnavailableReason == null;
    public void activateSatelliteView() => GetPanel<SatellitesPanel>().Open();
    public void deactivateSatelliteView() => GetPanel<SatellitesPanel>().Close();
    public void addInfoPanelForMoon(QVMoon moon) => GetPanel<SatellitesPanel>().ShowMoon(moon);
    public void addInfoPanelForSatellite(QVSatelliteType type) => GetPanel<SatellitesPanel>().ShowSatellite(type);
    public void addInfoPanelForZorazovod(QVZorazovodModuleType moduleID) => GetPanel<SatellitesPanel>().ShowModule(moduleID);
    public void refreshZorazovodInfoPanel(QVZorazovodModuleType moduleID) =>
        GetPanel<SatellitesPanel>().ShowModule(moduleID, isRefresh: true);
    public void hideRightInfoPanel() => GetPanel<SatellitesPanel>().CloseDetails();
    public void beginSatelliteConstruction(QVSatelliteType type) => GetPanel<SatellitesPanel>().Begin(type);
    public void hurrySatelliteTapped(QVSatelliteType type) => GetPanel<SatellitesPanel>().Hurry(type);
    public void cancelSatelliteTapped(QVSatelliteType type) => GetPanel<SatellitesPanel>().Cancel(type);

    public void activateBiosphereView() => GetPanel<BiospherePanel>().Open();
    public void deactivateBiosphereView() => GetPanel<BiospherePanel>().Close();
    public void addLeftBiospherePanel(bool shouldSlide) =>
        GetPanel<BiospherePanel>().ShowList(QVOrganismTerrainType.Sea, !shouldSlide);
    public void addRightBiospherePanel(bool shouldSlide) =>
        GetPanel<BiospherePanel>().ShowList(QVOrganismTerrainType.Land, !shouldSlide);
    public void hideLeftInfoPanel() => SidePanel.Close(BiospherePanel.Left);
    public void activateGovernorsView() => GetPanel<GovernorsPanel>().Open();
    public void deactivateGovernorsView() => GetPanel<GovernorsPanel>().Close();
    public void activateMissionView() => GetPanel<MissionsPanel>().Open();
    public void priorityDescTapped() => activateMissionView();
    public void deactivateMissionsView() => GetPanel<MissionsPanel>().Close();

    public void BlackBackground() => FindPanel(lastButtonPressed)?.Darken();

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) =>
        tableView.controller?.tableViewDelegate?.didSelectRowInTableViewAtIndexPath(tableView, indexPath);

    /// <summary>Loads the ship of the player's faction. All factions have the same type of ship.</summary>
    public IEnumerator loadShip()
    {
        yield return null;
        Trace("started loading");
        Assets.Instantiate("Ship_SpaceShuttle").Name = QVCurrentGame!.factionAdjective() + "_Ship";
        Trace("finished loading");
    }
}
