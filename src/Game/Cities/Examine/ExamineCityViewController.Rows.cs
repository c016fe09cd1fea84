namespace Verdanova.Game;

// Handles taps on the list: opens the panel about a facility or mine, or the screen on which the player builds a new one.
public sealed partial class ExamineCityViewController
{
    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (City is { } city)
            CityRowTapped(city, indexPath.row);
        else if (Outpost is { } outpost)
            OutpostRowTapped(outpost, indexPath.row);
    }

    /// <summary>Opens the panel about a facility. The row below the last facility builds a new one.</summary>
    void CityRowTapped(QVCity city, int row)
    {
        city.SortFacilities();
        if (row < city.facilities.Count)
            ShowItemPanel(city.facilities[row]);
        else if (CheckCanChange())
            BuildFacility(city);
    }

    /// <summary>Opens the panel about a mine. The row below the last mine establishes a new one.</summary>
    void OutpostRowTapped(QVOutpost outpost, int row)
    {
        if (row < outpost.modules.Count)
            ShowItemPanel(outpost.modules[row]);
        else if (CheckCanChange())
            MinePlacementViewController.Open(outpost);
    }

    /// <summary>Lets the player choose a facility to build. If the city has no free slot for it, offers one first.</summary>
    void BuildFacility(QVCity city)
    {
        if (city.FacilitySlotsAvailable() > 0)
            NewFacilityViewController.Open(city, pointsSpent: 0);
        else if (city is not QVMoon)
            OfferSlot(city);
    }

    /// <summary>
    /// Offers one more facility slot for premium points, so that the player doesn't have to wait until the city has grown.
    /// </summary>
    void OfferSlot(QVCity city)
    {
        var price = FacilitiesListTableViewController.GetSlotPrice(city);
        var offer = new Offer("Add New Facility", "Icon_Outpost")
        {
            Question = "Add a facility for points?",
            Refusal = "No points for a facility",
            Price = () => new(Points: price),
            Deliver = () => city.purchasedFacilities++,
            OnDelivered = () => NewFacilityViewController.Open(city, pointsSpent: price),
        };
        WithChecks(item: null, offer).ShowTo(QVCurrentGame);
    }
}
