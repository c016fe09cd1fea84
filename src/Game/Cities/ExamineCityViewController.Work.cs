namespace Verdanova.Game;

// Work that goes on: it can be finished at once for premium points, or given up for a part of its price. It may also end by
// itself while the player is being asked: then nothing is charged and nothing undone.
public sealed partial class ExamineCityViewController
{
    public void hurryConstructionTapped(QVFacility facility) => About(facility, new("Hurry Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Completing the %@ in %@ immediately will cost %d %@.\n\nAre you sure you want to continue?",
            QVFacility.LocalizedName(facility.constructionType), site.name),
        Refusal = "Completing this facility would cost %d %@, while you currently only have %d.",
        Or = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryConstructionCost()),
        IsThere = () => IsStill(facility, facility.isBuilding),
        Deliver = () =>
        {
            AppDelegate.showTutorialStep(TutorialStep.GoBackToOutposts, "Outposts",
            [
                "this is it. Although urban construction is our core, we will not be able to move without resources. We need to increase our income.",
                "Let's go back to the list, build the first base and start mining operations.",
            ], returnButton.frame(), null, FramePosition.BottomRight);
            facility.finishConstruction();
        },
        Deed = new("hurry_facility_construction", facility.constructionType),
    }).MakeTo(QVCurrentGame);

    public void hurryUpgradeTapped(QVFacility facility) => About(facility, new("Hurry Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Upgrading the %@ in %@ immediately will cost %d %@.\n\nAre you sure you want to continue?",
            QVFacility.LocalizedName(facility.type), site.name),
        Refusal = "Hurrying this upgrade would cost %d %@, while you currently only have %d.",
        Or = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryUpgradeCost()),
        IsThere = () => IsStill(facility, facility.isUpgrading),
        Deliver = facility.finishUpgrade,
        Deed = new("hurry_facility_upgrade", facility.type, new() { ["to_level"] = Numbers.Stored(facility.level + 1) }),
    }).MakeTo(QVCurrentGame);

    public void HurryAllFacilities()
    {
        var city = City!;
        var count = Numbers.Shown(city.HurryableFacilities().Count);
        About(selectedFacility, new("Hurry All", "Icon_Outpost")
        {
            Question = new("There are %@ facilities in this city that are under construction or upgrading. Hurrying them all would cost a total of %@ OP.\n\nAre you sure you want to proceed?", count),
            Refusal = new("There are %@ facilities in this city that are under construction or upgrading. Hurrying them all would cost a total of %@ OP, but we only have %@ OP.", count),
            Price = () => new(Points: city.HurryableFacilities().Sum(facility => facility.isBuilding() ? facility.hurryConstructionCost() : facility.hurryUpgradeCost())),
            Deliver = () =>
            {
                foreach (var facility in city.HurryableFacilities())
                {
                    if (facility.isBuilding()) facility.finishConstruction();
                    else facility.finishUpgrade();
                }
            },
        }).MakeTo(QVCurrentGame);
    }

    public void cancelConstructionTapped(QVFacility facility) => About(facility, new("Cancel Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Are you sure you want to cancel construction of this %@?\n\nWe will be able to recover some of the construction costs, but the amount already spent will be lost.",
            QVFacility.LocalizedName(facility.constructionType)),
        No = "Nevermind",
        IsThere = () => IsStill(facility, facility.isBuilding),
        Deliver = facility.cancelConstruction,
    }).MakeTo(QVCurrentGame);

    public void cancelUpgradeTapped(QVFacility facility) => About(facility, new("Cancel Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Are you sure you want to cancel the Level %@ upgrade for this %@?\n\nWe will be able to recover some of the upgrade costs, but the amount already spent will be lost.",
            Numbers.Shown(facility.levelMax + 1), facility.name(true)),
        No = "Nevermind",
        IsThere = () => IsStill(facility, facility.isUpgrading),
        Deliver = facility.cancelUpgrade,
    }).MakeTo(QVCurrentGame);

    /// <summary>If the work has ended, the panel says so.</summary>
    bool IsStill(QVFacility facility, Func<bool> atWork)
    {
        if (atWork()) return true;
        addInfoPanelForFacility(facility);
        return false;
    }
}
