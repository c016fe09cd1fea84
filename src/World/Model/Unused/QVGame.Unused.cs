namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>Returns whether any value is growing. Falling values don't count.</summary>
    public bool isAnythingChanging() => heatGrowthStatus() > 0 || pressureGrowthStatus() > 0 || oxygenGrowthStatus() > 0
        || waterGrowthStatus() > 0 || biomassGrowthStatus() > 0 || populationGrowthStatus() > 0 || moneyGrowthStatus() > 0;

    /// <summary>Returns 0, because oxygen doesn't change by itself.</summary>
    public double naturalOxygenGrowthRate() => 0;

    public double oxygenIdealRatio() => oxygenContent / QVConstants.IdealOxygen;
    public double heatRatio() => heat() / QVConstants.IdealHeat;

    public List<long> cultureLevels() => [.. levels];
    public static List<string> factionAdjectives() => [.. factions.Values.Select(f => f.Adjective)];
    public string factionAdjective() => factions[factionID].Adjective;
    public string localizedFactionAdjective() => QVLocalization.stringForKey(factionAdjective());

    public List<QVSite> CitiesToQVSites() => [.. cities];
    public List<QVSite> allCitySites() => [.. cities];

    /// <summary>Returns the city with the most people. If several have the same number, it is the oldest of them.</summary>
    public QVCity? biggestCity() => cities.MaxBy(city => city.population);

    public void beginResearchOfType(QVFacilityType type) =>
        Buy(new(Credits: QVFacility.GetBaseValue(type, "researchPrice", this)), () => StartResearch(type));

    public void researchResourceType(QVMineResource type)
    {
        if (!resourceLog.Contains(type))
            Buy(new(Credits: QVMine.researchPriceforResource(type)), () => UnlockResource(type));
    }

    public void AddNotificationPopup(string title, string message, string iconName, bool shouldShowFlare, bool shouldTintIcon,
        bool shouldShowPopup) =>
        AddNotificationPopup(title, message, iconName, NoticeKind.AsPlanned, shouldShowFlare, shouldTintIcon, shouldShowPopup);

    public void CloseApplication() => Device.Platform.Minimize();
}
