namespace Verdanova.Game;

// Checks the location of a new mine, and offers to establish it.
public sealed partial class MinePlacementViewController
{
    const string Icon = "Icon_Outpost";

    public void establishTapped()
    {
        if (!CheckOutpostExists()) return;

        if (focusSlider.Value == FocusSliderMin)
            OfferMine(CreateMineAtTarget(), Cost);
        else
            Explain("Mine Placement Unclear", "Focus the scanner first");
    }

    /// <summary>
    /// Returns whether the outpost still exists. If the sea has destroyed it while the player was scanning, returns to the hub.
    /// </summary>
    bool CheckOutpostExists()
    {
        if (QVCurrentGame.outposts.Contains(outpost)) return true;

        Scenes.Load(nameof(GameViewController));
        return false;
    }

    /// <summary>
    /// Creates a mine at the current position of the scanner, but doesn't add it to the outpost. The player is asked about this
    /// mine, even if the scanner moves before they answer.
    /// </summary>
    QVMine CreateMineAtTarget()
    {
        var target = targetView.Node;
        var map = mapView.Node;
        var position = target.center() / map.width(); // the mine's y is negative, like the view's
        var quantity = QVMine.maxKgPerMine() * currentScannerValue;
        return new(outpost, position.X, position.Y)
        {
            elevation = outpost.elevationAtRectFromFrame(target.frame(), map.frame()),
            resourceID = resourceType,
            initialResourceQuantity = quantity,
            resourceQuantity = quantity,
            Richness = currentScannerValue,
        };
    }

    /// <summary>Offers a mine for credits. If the player doesn't have enough, offers it for premium points instead.</summary>
    void OfferMine(QVMine mine, double price)
    {
        var resource = QVMine.lowercaseNameForResource(mine.resourceID);
        var income = QVConstants.QVFormatCurrency(mine.GetIncomeWithoutBoost(mine.level));
        var timeLeft = mine.FormatTimeLeft(mine.level);

        var offerForPoints = new Offer("Not Enough Credits", Icon)
        {
            Question = new("Pay for a mine with points?", Price.Placeholder, income, timeLeft),
            Price = () => new(Points: (int)mine.resourceID + 1),
            Refusal = new("No points for a mine", QVConstants.QVFormatCurrency(price)),
            CheckAvailability = () => CheckOutpostExists() && CheckLocation(mine),
            Deliver = () => Establish(mine),
            TrackedAction = new("build_new_mine", mine.resourceID),
            OnDelivered = goBack,
        };

        var offerForCredits = offerForPoints with
        {
            Title = "Confirm Mine Placement",
            Question = new("Establish a mine here?", resource, Price.Placeholder, income, timeLeft),
            Price = () => new(Credits: price),
            FallbackOffer = offerForPoints,
        };

        offerForCredits.ShowTo(QVCurrentGame);
    }

    /// <summary>Returns whether a new mine is on land and far enough from the others. If not, tells the player why.</summary>
    bool CheckLocation(QVMine newMine)
    {
        var obstacle = QVCurrentGame.FindGroundObstacle(newMine.elevation);
        if (obstacle != FoundingObstacle.None)
        {
            Explain("Invalid Location", obstacle == FoundingObstacle.Lava ? "Mine under lava" : "Mine under water");
            return false;
        }
        if (outpost.modules.Exists(mine => AreTooClose(mine, newMine)))
        {
            Explain("Invalid Location", "Mine too close to a mine");
            return false;
        }
        return true;
    }

    static bool AreTooClose(QVMine first, QVMine second)
    {
        var distanceX = Math.Abs(second.x - first.x);
        var distanceY = Math.Abs(second.y - first.y);
        return Math.Max(distanceX, distanceY) < QVConstants.MinMineRadius;
    }

    static void Explain(string title, string text) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), Icon, isTinted: true);

    void Establish(QVMine mine)
    {
        mine.established = Time.Now;
        outpost.modules.Add(mine);
        AppDelegate.LogCustom("Mine Built", new() { ["Resource Type"] = $"{mine.resourceID}" });
    }
}
