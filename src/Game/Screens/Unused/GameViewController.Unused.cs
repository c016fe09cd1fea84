using System.Collections;

namespace Verdanova.Game;

// What the panels do, under the hub's names. Each leads there in a line.
public sealed partial class GameViewController : QVTableViewDelegate
{
    public QVOrganism? selectedOrganism;

    /// <summary>Each button in its place, if its panel is open.</summary>
    public Node?[] mainOptionsImage => [.. hexButtons.Select(button => button.Name == lastButtonPressed ? hexField!.Find(button.Name) : null)];

    public void activateResearchList() => Panel<ResearchPanel>().Open();
    public void deactivateResearchList() => Panel<ResearchPanel>().Close();
    public void activateResearchProgressView() => Panel<ResearchPanel>().Refresh();
    public void deactivateResearchProgressView() => Panel<ResearchPanel>().HideLabs();
    public void hurryResearchTapped(ResearchProject project) => Panel<ResearchPanel>().Hurry(project);
    public void cancelResearchTapped(ResearchProject project) => Panel<ResearchPanel>().Cancel(project);

    public void AdvertisementResearchTapped(ResearchProject project, RKCountdownLabel countdown, RKCountdownProgressBar progressBar) =>
        Panel<ResearchPanel>().OfferVideo(project, countdown, progressBar);

    public void activateCitiesView() => Panel<CitiesPanel>().Open();
    public void deactivateCitiesView() => Panel<CitiesPanel>().Close();

    public void activateCultureView() => Panel<CulturePanel>().Open();
    public void deactivateCultureView() => Panel<CulturePanel>().Close();
    internal void cultureSliderSection(CultureSection culture, Rect frame, Node parent) => Panel<CulturePanel>().AddSlider(culture, frame, parent);
    public static void ChangeCultureBold(double value, Label left, Label right) => CulturePanel.SetPrevailingFont(value, left, right);
    public static void changeSliderColors(float value, Image fill, Image background) => CulturePanel.ColorSides(value, fill, background);
    public static IEnumerator ChangeFaed(Image image) => CulturePanel.Pulse(image);
    public IEnumerator UpdateCultureRoutine(Node section) => Panel<CulturePanel>().UpdatePointsWhileOpen(section);
    public void economyTapped() => Panel<CulturePanel>().Ask(CultureSection.All[0]);
    public void ecopolicyTapped() => Panel<CulturePanel>().Ask(CultureSection.All[1]);
    public void politicsTapped() => Panel<CulturePanel>().Ask(CultureSection.All[2]);
    public void valuesTapped() => Panel<CulturePanel>().Ask(CultureSection.All[3]);
    public void independenceTapped() => Panel<CulturePanel>().OfferSteps();
    public void increaseIndependence(int amount) => Panel<CulturePanel>().Take(amount);
    public void DisplayFactionInfoPopup() => CulturePanel.ShowFaction();

    public bool canAccessSatellites() => Panel<SatellitesPanel>().UnavailableReason == null;
    public void activateSatelliteView() => Panel<SatellitesPanel>().Open();
    public void deactivateSatelliteView() => Panel<SatellitesPanel>().Close();
    public void addInfoPanelForMoon(QVMoon moon) => Panel<SatellitesPanel>().Show(moon);
    public void addInfoPanelForSatellite(QVSatelliteType type) => Panel<SatellitesPanel>().Show(type);
    public void addInfoPanelForZorazovod(QVZorazovodModuleType moduleID) => Panel<SatellitesPanel>().Show(moduleID);
    public void refreshZorazovodInfoPanel(QVZorazovodModuleType moduleID) => Panel<SatellitesPanel>().Show(moduleID, isRenewed: true);
    public void hideRightInfoPanel() => Panel<SatellitesPanel>().CloseDetails();
    public void beginSatelliteConstruction(QVSatelliteType type) => Panel<SatellitesPanel>().Begin(type);
    public void hurrySatelliteTapped(QVSatelliteType type) => Panel<SatellitesPanel>().Hurry(type);
    public void cancelSatelliteTapped(QVSatelliteType type) => Panel<SatellitesPanel>().Cancel(type);

    public void activateBiosphereView() => Panel<BiospherePanel>().Open();
    public void deactivateBiosphereView() => Panel<BiospherePanel>().Close();
    public void addLeftBiospherePanel(bool shouldSlide) => Panel<BiospherePanel>().ShowList(QVOrganismTerrainType.Sea, !shouldSlide);
    public void addRightBiospherePanel(bool shouldSlide) => Panel<BiospherePanel>().ShowList(QVOrganismTerrainType.Land, !shouldSlide);
    public void hideLeftInfoPanel() => SidePanel.Close(BiospherePanel.Left);
    public void activateGovernorsView() => Panel<GovernorsPanel>().Open();
    public void deactivateGovernorsView() => Panel<GovernorsPanel>().Close();
    public void activateMissionView() => Panel<MissionsPanel>().Open();
    public void priorityDescTapped() => activateMissionView();
    public void deactivateMissionsView() => Panel<MissionsPanel>().Close();

    public void BlackBackground() => PanelOf(lastButtonPressed)?.Darken();

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) =>
        tableView.controller?.tableViewDelegate?.didSelectRowInTableViewAtIndexPath(tableView, indexPath);

    /// <summary>All factions fly the same kind.</summary>
    public IEnumerator loadShip()
    {
        yield return null;
        Trace("started loading");
        Assets.Instantiate("Ship_SpaceShuttle").Name = QVCurrentGame!.factionAdjective() + "_Ship";
        Trace("finished loading");
    }
}
