namespace Verdanova.Game;

// The mine itself: where it may be, and what it costs.
public sealed partial class MinePlacementViewController
{
    const string Icon = "Icon_Outpost";

    /// <summary>What the player has been asked about: it counts, wherever the scanner is by the time of the answer.</summary>
    sealed record Find(QVMineResource Resource, double X, double Y, double Elevation, float Richness);

    public void establishTapped()
    {
        if (HasPerished()) return;
        var (target, map) = (targetView.Node, mapView.Node);
        var elevation = outpost.elevationAtRectFromFrame(target.frame(), map.frame());
        // The mine's y is negative, as the view's is.
        var place = target.center() / map.width();
        if (focusSlider.Value == FocusSliderMin) Offer(new(resourceType, place.X, place.Y, elevation, currentScannerValue), Price);
        else Refuse("Mine Placement Unclear", "Focus the scanner first");
    }

    /// <summary>Who is short of credits can pay with premium points.</summary>
    void Offer(Find find, double price)
    {
        var forPoints = new Offer("Not Enough Credits", Icon)
        {
            Question = "Pay for a mine with points?",
            Price = () => new(Points: (int)find.Resource + 1),
            Refusal = new("No points for a mine", QVConstants.QVFormatCurrency(price)),
            IsThere = () => !HasPerished() && MayBeAt(find),
            Deliver = () => Establish(find),
            Deed = new("build_new_mine", find.Resource),
            Then = goBack,
        };
        (forPoints with
        {
            Title = "Confirm Mine Placement",
            Question = new("Establish a mine here?", QVMine.lowercaseNameForResource(find.Resource)),
            Price = () => new(Credits: price),
            Instead = forPoints,
        }).MakeTo(QVCurrentGame);
    }

    /// <summary>The sea may have taken the outpost while the player was looking at its ground.</summary>
    bool HasPerished()
    {
        if (QVCurrentGame.outposts.Contains(outpost)) return false;
        Scenes.Load(nameof(GameViewController));
        return true;
    }

    bool MayBeAt(Find find)
    {
        if (find.Elevation < QVCurrentGame.oceanTotalRatio())
            Refuse("Invalid Location", "Mine under water");
        else if (outpost.modules.Exists(mine => Math.Max(Math.Abs(find.X - mine.x), Math.Abs(find.Y - mine.y)) < QVConstants.MinMineRadius))
            Refuse("Invalid Location", "Mine too close to a mine");
        else return true;
        return false;
    }

    static void Refuse(string title, string text) => Notice.Say(title, QVLocalization.stringForKey(text), Icon, isTinted: true);

    void Establish(Find find)
    {
        var quantity = QVMine.maxKgPerMine() * find.Richness;
        outpost.modules.Add(new(outpost, find.X, find.Y)
        {
            elevation = find.Elevation,
            resourceID = find.Resource,
            initialResourceQuantity = quantity,
            resourceQuantity = quantity,
            resourceScarcity = find.Richness,
        });
        AppDelegate.LogCustom("Mine Built", new() { ["Resource Type"] = $"{find.Resource}" });
    }
}
