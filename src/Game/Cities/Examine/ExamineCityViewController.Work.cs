namespace Verdanova.Game;

// Lets the player finish construction and upgrades at once for premium points, or cancel them for a partial refund.
public sealed partial class ExamineCityViewController
{
    public void hurryConstructionTapped(QVFacility facility) => WithChecks(facility, new("Hurry Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Hurry this construction?", QVFacility.LocalizedName(facility.constructionType), site.name) { IfFree = "Hurry this construction for free?" },
        Refusal = "No points to hurry this construction",
        AlternativeAnswer = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryConstructionCost()),
        IsStillRelevant = facility.isBuilding,
        Deliver = () =>
        {
            ShowGoBackTutorial(); // first, so that the notice about the finished facility appears in front
            facility.finishConstruction();
        },
        TrackedAction = new("hurry_facility_construction", facility.constructionType),
    }).ShowTo(QVCurrentGame);

    public void hurryUpgradeTapped(QVFacility facility) => WithChecks(facility, new("Hurry Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Hurry this upgrade?", QVFacility.LocalizedName(facility.type), site.name) { IfFree = "Hurry this upgrade for free?" },
        Refusal = "No points to hurry this upgrade",
        AlternativeAnswer = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryUpgradeCost()),
        IsStillRelevant = facility.isUpgrading,
        Deliver = facility.finishUpgrade,
        TrackedAction = new("hurry_facility_upgrade", facility.type, new() { ["to_level"] = Numbers.ToInvariantString(facility.level + 1) }),
    }).ShowTo(QVCurrentGame);

    public void HurryAllFacilities() => OfferAll("Hurry All", "Hurry all construction?", "No points to hurry all",
        selectedFacility, City!.HurryableFacilities,
        static all => new(Points: all.Sum(facility => facility.isBuilding() ? facility.hurryConstructionCost() : facility.hurryUpgradeCost())),
        static facility =>
        {
            if (facility.isBuilding()) facility.finishConstruction();
            else facility.finishUpgrade();
        });

    public void cancelConstructionTapped(QVFacility facility) => WithChecks(facility, new("Cancel Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Cancel this construction?", QVFacility.LocalizedName(facility.constructionType)),
        No = "Nevermind",
        IsStillRelevant = facility.isBuilding,
        Deliver = facility.cancelConstruction,
    }).ShowTo(QVCurrentGame);

    public void cancelUpgradeTapped(QVFacility facility) => WithChecks(facility, new("Cancel Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Cancel this upgrade?", Numbers.Format(facility.levelMax + 1), facility.name(true)),
        No = "Nevermind",
        IsStillRelevant = facility.isUpgrading,
        Deliver = facility.cancelUpgrade,
    }).ShowTo(QVCurrentGame);
}
