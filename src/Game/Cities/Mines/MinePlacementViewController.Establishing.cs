namespace Verdanova.Game;

// Checks the location of a new mine, and offers to establish it.
public sealed partial class MinePlacementViewController
{
    const string Icon = "Icon_Outpost";

    public void establishTapped()
    {
        if (LeaveIfOutpostLost()) return;
        if (focusSlider.Value == FocusSliderMin) OfferMine(Find(), Cost);
        else Refuse("Mine Placement Unclear", "Focus the scanner first");
    }

    /// <summary>
    /// Returns a mine at the current position of the scanner. The player is asked about this mine, even if the scanner moves
    /// before they answer.
    /// </summary>
    QVMine Find()
    {
        var (target, map) = (targetView.Node, mapView.Node);
        var place = target.center() / map.width(); // the mine's y is negative, like the view's
        var quantity = QVMine.maxKgPerMine() * currentScannerValue;
        return new(outpost, place.X, place.Y)
        {
            elevation = outpost.elevationAtRectFromFrame(target.frame(), map.frame()),
            resourceID = resourceType,
            initialResourceQuantity = quantity,
            resourceQuantity = quantity,
            resourceScarcity = currentScannerValue,
        };
    }

    /// <summary>Offers a mine for credits. If the player doesn't have enough, offers it for premium points instead.</summary>
    void OfferMine(QVMine mine, double price)
    {
        var (income, timeLeft) = (QVConstants.QVFormatCurrency(mine.GetReturnWithoutBoost(mine.level)), mine.FormatTimeLeft(mine.level));
        var forPoints = new Offer("Not Enough Credits", Icon)
        {
            Question = new("Pay for a mine with points?", Price.Placeholder, income, timeLeft),
            Price = () => new(Points: (int)mine.resourceID + 1),
            Refusal = new("No points for a mine", QVConstants.QVFormatCurrency(price)),
            CheckAvailability = () => !LeaveIfOutpostLost() && CheckLocation(mine),
            Deliver = () => Establish(mine),
            TrackedAction = new("build_new_mine", mine.resourceID),
            Then = goBack,
        };
        (forPoints with
        {
            Title = "Confirm Mine Placement",
            Question = new("Establish a mine here?", QVMine.lowercaseNameForResource(mine.resourceID), Price.Placeholder, income, timeLeft),
            Price = () => new(Credits: price),
            FallbackOffer = forPoints,
        }).ShowTo(QVCurrentGame);
    }

    /// <summary>
    /// Returns to the hub if the sea has destroyed the outpost while the player was scanning. Returns whether it has.
    /// </summary>
    bool LeaveIfOutpostLost()
    {
        if (QVCurrentGame.outposts.Contains(outpost)) return false;
        Scenes.Load(nameof(GameViewController));
        return true;
    }

    bool CheckLocation(QVMine place)
    {
        if (place.elevation < QVCurrentGame.oceanTotalRatio())
            Refuse("Invalid Location", "Mine under water");
        else if (outpost.modules.Exists(mine => Math.Max(Math.Abs(place.x - mine.x), Math.Abs(place.y - mine.y)) < QVConstants.MinMineRadius))
            Refuse("Invalid Location", "Mine too close to a mine");
        else return true;
        return false;
    }

    static void Refuse(string title, string text) => Notice.ShowMessage(title, QVLocalization.stringForKey(text), Icon, isTinted: true);

    void Establish(QVMine mine)
    {
        mine.established = Time.Now;
        outpost.modules.Add(mine);
        AppDelegate.LogCustom("Mine Built", new() { ["Resource Type"] = $"{mine.resourceID}" });
    }
}
