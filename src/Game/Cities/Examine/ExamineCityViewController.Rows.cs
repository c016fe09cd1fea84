namespace Verdanova.Game;

// Handles taps on the list: opens the panel about a facility or mine, or the screen on which the player builds a new one.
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

    /// <summary>
    /// Offers one more facility slot for premium points, so that the player doesn't have to wait until the city has grown.
    /// </summary>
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

    /// <summary>Opens the screen on which the player chooses a facility to build.</summary>
    /// <param name="pointsSpent">
    /// The premium points that the player has paid for the slot. They are refunded if nothing is built.
    /// </param>
    static void ChooseFacility(QVCity city, int pointsSpent)
    {
        AppDelegate.segueObjectValues["NewFacilityViewController.city"] = city;
        NewFacilityViewController.orvexPointsSpent = pointsSpent;
        Scenes.Load(nameof(NewFacilityViewController));
    }
}
