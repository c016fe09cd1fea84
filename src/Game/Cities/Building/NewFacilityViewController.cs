namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a facility to build in a city. They first choose one of six zones around an empty
/// hexagon, and then one of the six types of facilities in that zone.
/// </summary>
public sealed partial class NewFacilityViewController : Component, IBackNavigation
{
    const string CityKey = "NewFacilityViewController.city";

    /// <summary>
    /// The premium points that the player has paid for the slot of the new facility. They are refunded if nothing is built.
    /// </summary>
    public static int orvexPointsSpent;

    public QVCity city = null!;
    public Node centerButton = null!;

    Node area = null!;

    float Width => area.width();
    float Height => area.height();

    /// <param name="pointsSpent">The premium points that the player has paid for the slot, or 0 if it was free.</param>
    public static void Open(QVCity city, int pointsSpent)
    {
        AppDelegate.segueObjectValues[CityKey] = city;
        orvexPointsSpent = pointsSpent;
        Scenes.Load(nameof(NewFacilityViewController));
    }

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        ShrinkToFit();
        Input.MultiTouch = false;
        city = (QVCity)AppDelegate.segueObjectValues[CityKey]!;
        if (AppDelegate.hasCompletedTutorial())
            UIKit.AddCloseButton(area, goBack);
        AddCenter();
        displayZoneButtons();
    }

    /// <summary>Adds the empty hexagon that marks the place of the chosen zone. It isn't a button.</summary>
    void AddCenter()
    {
        centerButton = UIKit.addLargeHexButton(Width / 2, Height / 2 - 120, area);
        foreach (var part in centerButton.Children.ToArray())
            part.Destroy();
        centerButton.Get<RKButton>()!.DestroyNow();
    }

    /// <summary>Scales the screen down if the player has made the interface so large that the ring wouldn't fit.</summary>
    void ShrinkToFit()
    {
        const float RingHeight = QVConstants.QVHexHeightLarge * 2.5f;
        if (Height >= RingHeight) return;

        area.Parent!.Get<Canvas>()!.Resolution *= RingHeight / Height;
        AppDelegate.setSafeArea(area);
    }

    /// <summary>Returns to the city without building anything. If the player has paid for a slot, it is refunded.</summary>
    public void goBack()
    {
        RefundSlot();
        ReturnToCity();
    }

    /// <summary>
    /// Removes the slot that the player has paid for, and refunds its price. Does nothing if the slot was free or has been
    /// refunded already.
    /// </summary>
    void RefundSlot()
    {
        var refund = orvexPointsSpent;
        orvexPointsSpent = 0;
        if (refund <= 0) return;

        city.purchasedFacilities--; // before the refund, which saves the game
        QVGame.Current.changeOrvexPoints(refund);
    }
}
