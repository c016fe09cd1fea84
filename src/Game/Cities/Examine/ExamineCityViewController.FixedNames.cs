namespace Verdanova.Game;

// Old names for members of the screen. Other screens and tests still use some of them, but the screen itself doesn't.
public sealed partial class ExamineCityViewController
{
    public Node? cultureContainer { get => tabContent; set => tabContent = value; }

    public void addCityStatsInfoPanel() => ShowSitePanel();
    public void addInfoPanelForFacility(QVFacility? facility) => ShowItemPanel(facility);
    public void addInfoPanelForMine(QVMine mine) => ShowItemPanel(mine);

    public void destroyFacility(QVFacility facility) => OfferFacilityDemolition(facility);
    public void destroyModule(QVMine mine) => OfferMineDemolition(mine);
    public void destroyOutpost() => OfferSiteDemolition();
    public void depleteResources(QVMine mine) => Outpost!.DarkenMapAround(mine);

    public void upgradeModuleTapped(QVMine module) => OfferMineUpgrade(module);
    public void UpgradeAllModules() => OfferAllMineUpgrades();
}
