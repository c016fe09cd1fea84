using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Where to?</summary>
    public static void PlaceCity(HeadlessHost host) => OpenPlacement(host, isCity: true);

    public static void PlaceCityName(HeadlessHost host)
    {
        OpenPlacement(host, isCity: true);
        TapMap(host, 0.6f, 0.7f);
    }

    /// <summary>The player has thought better of it. The spot is still marked.</summary>
    public static void PlaceCityMarked(HeadlessHost host)
    {
        PlaceCityName(host);
        Scenes.FindComponent<TitledPopup>()!.dismissPopup();
        host.Step(1);
    }

    public static void PlaceCityRefused(HeadlessHost host)
    {
        OpenPlacement(host, isCity: true);
        TapMap(host, 0.41f, 0.6f);
    }

    /// <summary>The sea is blue here, too.</summary>
    public static void PlaceOutpostHeights(HeadlessHost host)
    {
        OpenPlacement(host, isCity: false);
        (AppDelegate.currentGame.baseHeat, AppDelegate.currentGame.baseSeaLevel) = (300000, AppDelegate.currentGame.idealSeaLevel);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<NewCityPlacementViewController>()!.segmentedControl[1].Node));
        host.Step(1);
    }

    /// <summary>From near by.</summary>
    public static void PlaceCityZoomed(HeadlessHost host)
    {
        OpenPlacement(host, isCity: true);
        var map = Scenes.FindComponent<NewCityPlacementViewController>()!.mapView.Node;
        host.MoveTo(map.Box.ToScreen(map.Box.Size * new System.Numerics.Vector2(0.3f, 0.55f)));
        for (var i = 0; i < 10; i++) host.TurnWheel(1);
        host.Step(1);
    }

    /// <summary>The first city of all.</summary>
    public static void PlaceFirstCity(HeadlessHost host) => PlaceFirst(host, TutorialStep.NewCityPlacement);

    /// <summary>And the first outpost.</summary>
    public static void PlaceFirstOutpost(HeadlessHost host) => PlaceFirst(host, TutorialStep.BuildFirstMine);

    static void PlaceFirst(HeadlessHost host, TutorialStep step)
    {
        var world = FirstWorld();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.tutorialStep = step;
        NewCityPlacementViewController.isCity = step == TutorialStep.NewCityPlacement;
        host.Open(nameof(NewCityPlacementViewController));
        host.Step(4);
    }

    /// <summary>Ore, but where?</summary>
    public static void PlaceMine(HeadlessHost host) => OpenMinePlacement(host, hasSurveyor: false);

    /// <summary>A satellite has looked into the ground.</summary>
    public static void PlaceMineSurveyor(HeadlessHost host)
    {
        OpenMinePlacement(host, hasSurveyor: true);
        Scenes.FindComponent<MinePlacementViewController>()!.focusSlider.Value = 30;
    }

    public static void PlaceMineResources(HeadlessHost host)
    {
        OpenMinePlacement(host, hasSurveyor: false);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<MinePlacementViewController>()!.resourceButton));
        host.Step(1);
    }

    /// <summary>It won't last for ever.</summary>
    public static void PlaceMineQuestion(HeadlessHost host)
    {
        OpenMinePlacement(host, hasSurveyor: false);
        var screen = Scenes.FindComponent<MinePlacementViewController>()!;
        screen.focusSlider.Value = 30;
        host.Tap(screen.mapView.Node.Box.ToScreen(screen.mapView.Node.Box.Size * new System.Numerics.Vector2(0.4f, 0.2f)));
        host.Tap(HeadlessHost.CenterOf(screen.establishButton));
        host.Step(1);
    }

    static void OpenMinePlacement(HeadlessHost host, bool hasSurveyor)
    {
        var world = Settlement();
        world.orbit.hasBuiltSurveyor = hasSurveyor;
        world.resourceLog.Add(QVMineResource.Iron);
        QVArchiver.Save((int)QVMineResource.Iron, QVConstants.QVPreferredResourceUDKey);
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = world.outposts[0];
        host.Open(nameof(MinePlacementViewController));
        host.Step(1);
    }

    static void OpenPlacement(HeadlessHost host, bool isCity)
    {
        Settlement();
        NewCityPlacementViewController.isCity = isCity;
        host.Open(nameof(NewCityPlacementViewController));
        host.Step(1);
    }

    /// <param name="x">In parts of the map, from its lower left corner.</param>
    static void TapMap(HeadlessHost host, float x, float y)
    {
        var map = Scenes.FindComponent<NewCityPlacementViewController>()!.mapView.Node;
        host.Tap(map.Box.ToScreen(map.Box.Size * new System.Numerics.Vector2(x, y)));
        host.Step(1);
    }
}
