namespace Verdanova.Game;

// What a tap on the list does: it shows what stands there, or leads to where something new is built.
public sealed partial class ExamineCityViewController
{
    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (City is { } city)
        {
            city.SortFacilities();
            if (indexPath.row < city.facilities.Count) addInfoPanelForFacility(city.facilities[indexPath.row]);
            else BuildIn(city);
        }
        else if (Outpost is { } outpost)
        {
            if (indexPath.row < outpost.modules.Count) addInfoPanelForMine(outpost.modules[indexPath.row]);
            else if (CheckCanChange())
            {
                AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = outpost;
                Scenes.Load(nameof(MinePlacementViewController));
            }
        }
    }

    void BuildIn(QVCity city)
    {
        if (!CheckCanChange()) return;
        if (city.FacilitySlotsAvailable() > 0) ChooseFacility(city, 0);
        else if (city is not QVMoon) OfferSlot(city);
    }

    /// <summary>For premium points a city has room for one more facility at once.</summary>
    void OfferSlot(QVCity city)
    {
        var cost = FacilitiesListTableViewController.GetSlotPrice(city);
        WithChecks(null, new("Add New Facility", "Icon_Outpost")
        {
            Question = "Add a facility for points?",
            Refusal = "No points for a facility",
            Price = () => new(Points: cost),
            Deliver = () => city.purchasedFacilities++,
            Then = () => ChooseFacility(city, cost),
        }).ShowTo(QVCurrentGame);
    }

    /// <param name="pointsSpent">Given back if the player builds nothing.</param>
    static void ChooseFacility(QVCity city, int pointsSpent)
    {
        AppDelegate.segueObjectValues["NewFacilityViewController.city"] = city;
        NewFacilityViewController.orvexPointsSpent = pointsSpent;
        Scenes.Load(nameof(NewFacilityViewController));
    }
}
