namespace Verdanova.Game;

// Work that goes on: it can be finished at once for premium points, or given up for a part of its price.
public sealed partial class ExamineCityViewController
{
    public void hurryConstructionTapped(QVFacility facility) => About(facility, new("Hurry Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Hurry this construction?", QVFacility.LocalizedName(facility.constructionType), site.name) { IfFree = "Hurry this construction for free?" },
        Refusal = "No points to hurry this construction",
        Or = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryConstructionCost()),
        IsUnderWay = facility.isBuilding,
        Deliver = () =>
        {
            TeachToGoBack(); // before the news, which comes in front
            facility.finishConstruction();
        },
        Deed = new("hurry_facility_construction", facility.constructionType),
    }).MakeTo(QVCurrentGame);

    public void hurryUpgradeTapped(QVFacility facility) => About(facility, new("Hurry Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Hurry this upgrade?", QVFacility.LocalizedName(facility.type), site.name) { IfFree = "Hurry this upgrade for free?" },
        Refusal = "No points to hurry this upgrade",
        Or = All("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities),
        Price = () => new(Points: facility.hurryUpgradeCost()),
        IsUnderWay = facility.isUpgrading,
        Deliver = facility.finishUpgrade,
        Deed = new("hurry_facility_upgrade", facility.type, new() { ["to_level"] = Numbers.Stored(facility.level + 1) }),
    }).MakeTo(QVCurrentGame);

    public void HurryAllFacilities() => OfferAll("Hurry All", "Hurry all construction?", "No points to hurry all",
        selectedFacility, City!.HurryableFacilities,
        static all => new(Points: all.Sum(facility => facility.isBuilding() ? facility.hurryConstructionCost() : facility.hurryUpgradeCost())),
        static facility =>
        {
            if (facility.isBuilding()) facility.finishConstruction();
            else facility.finishUpgrade();
        });

    public void cancelConstructionTapped(QVFacility facility) => About(facility, new("Cancel Construction", QVFacility.IconOf(facility.constructionType))
    {
        Question = new("Cancel this construction?", QVFacility.LocalizedName(facility.constructionType)),
        No = "Nevermind",
        IsUnderWay = facility.isBuilding,
        Deliver = facility.cancelConstruction,
    }).MakeTo(QVCurrentGame);

    public void cancelUpgradeTapped(QVFacility facility) => About(facility, new("Cancel Upgrade", QVFacility.IconOf(facility.type))
    {
        Question = new("Cancel this upgrade?", Numbers.Shown(facility.levelMax + 1), facility.name(true)),
        No = "Nevermind",
        IsUnderWay = facility.isUpgrading,
        Deliver = facility.cancelUpgrade,
    }).MakeTo(QVCurrentGame);
}
