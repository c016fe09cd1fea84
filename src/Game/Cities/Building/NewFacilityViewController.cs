namespace Verdanova.Game;

/// <summary>
/// Where the player chooses what to build in a city: first one of six zones around an empty hexagon, then one of its six types
/// of facilities.
/// </summary>
public sealed partial class NewFacilityViewController : Component, IBackNavigation
{
    /// <summary>For the room in which to build: given back to those who build nothing.</summary>
    public static int orvexPointsSpent;

    public QVCity city = null!;
    public Node centerButton = null!;

    Node area = null!;

    float Width => area.width();
    float Height => area.height();

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        ShrinkToFit();
        Input.MultiTouch = false;
        city = (QVCity)AppDelegate.segueObjectValues["NewFacilityViewController.city"]!;
        if (AppDelegate.hasCompletedTutorial()) UIKit.AddCloseButton(area, goBack);
        centerButton = UIKit.addLargeHexButton(Width / 2, Height / 2 - 120, area);
        foreach (var part in centerButton.Children.ToArray()) part.Destroy();
        centerButton.Get<RKButton>()!.DestroyNow(); // the place of the zone that is open
        displayZoneButtons();
    }

    /// <summary>A large interface is smaller here, or the ring would be higher than the screen.</summary>
    void ShrinkToFit()
    {
        const float RingHeight = QVConstants.QVHexHeightLarge * 2.5f;
        if (Height >= RingHeight) return;
        area.Parent!.Get<Canvas>()!.Resolution *= RingHeight / Height;
        AppDelegate.setSafeArea(area);
    }

    /// <summary>Nothing is built: the player gets back what the room has cost.</summary>
    public void goBack()
    {
        RefundSlot();
        Scenes.Load(nameof(ExamineCityViewController));
    }

    /// <summary>Once, however often the player wants to leave.</summary>
    void RefundSlot()
    {
        var points = orvexPointsSpent;
        orvexPointsSpent = 0;
        if (points <= 0) return;
        city.purchasedFacilities--; // first, so that one save has both
        QVGame.Current.changeOrvexPoints(points);
    }
}
