using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the map where the player chooses a place for a new city.</summary>
    public static void PlaceCity(HeadlessHost host) => OpenPlacement(host, isCity: true);

    public static void PlaceCityName(HeadlessHost host)
    {
        OpenPlacement(host, isCity: true);
        TapMap(host, 0.6f, 0.7f);
    }

    /// <summary>
    /// Shows the map after the player has changed their mind about founding a city. The chosen spot is still marked.
    /// </summary>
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

    /// <summary>Shows the map in its elevation mode, in which the sea is blue, too.</summary>
    public static void PlaceOutpostElevation(HeadlessHost host)
    {
        OpenPlacement(host, isCity: false);
        AppDelegate.currentGame.baseHeat = 300000;
        AppDelegate.currentGame.baseSeaLevel = AppDelegate.currentGame.idealSeaLevel;
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<NewCityPlacementViewController>()!.segmentedControl[1].Node));
        host.Step(1);
    }

    /// <summary>Shows the map after zooming in.</summary>
    public static void PlaceCityZoomed(HeadlessHost host)
    {
        OpenPlacement(host, isCity: true);
        var map = Scenes.FindComponent<NewCityPlacementViewController>()!.mapView.Node;
        host.MoveTo(map.Box.ToScreen(map.Box.Size * new System.Numerics.Vector2(0.3f, 0.55f)));
        for (var i = 0; i < 10; i++)
            host.TurnWheel(1);
        host.Step(1);
    }

    /// <summary>Shows the map while the player is founding the very first city.</summary>
    public static void PlaceFirstCity(HeadlessHost host) => PlaceFirst(host, TutorialStep.NewCityPlacement);

    /// <summary>Shows the map while the player is founding the very first outpost.</summary>
    public static void PlaceFirstOutpost(HeadlessHost host) => PlaceFirst(host, TutorialStep.BuildFirstMine);

    static void PlaceFirst(HeadlessHost host, TutorialStep step)
    {
        var world = CreateFirstWorld();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.tutorialStep = step;
        NewCityPlacementViewController.isCity = step == TutorialStep.NewCityPlacement;
        host.Open(nameof(NewCityPlacementViewController));
        host.Step(4);
    }

    /// <summary>Shows the ground of an outpost, where the player scans for ore.</summary>
    public static void PlaceMine(HeadlessHost host) => OpenMinePlacement(host, hasSurveyor: false);

    /// <summary>Shows the ground of an outpost as a satellite has surveyed it.</summary>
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

    /// <summary>Shows the question before establishing a mine, including the time until it runs out.</summary>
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
        var world = CreateSettledMars();
        world.orbit.hasBuiltSurveyor = hasSurveyor;
        world.resourceLog.Add(QVMineResource.Iron);
        QVArchiver.Save((int)QVMineResource.Iron, QVConstants.QVPreferredResourceUDKey);
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = world.outposts[0];
        host.Open(nameof(MinePlacementViewController));
        host.Step(1);
    }

    static void OpenPlacement(HeadlessHost host, bool isCity)
    {
        CreateSettledMars();
        NewCityPlacementViewController.isCity = isCity;
        host.Open(nameof(NewCityPlacementViewController));
        host.Step(1);
    }

    /// <param name="x">The position on the map, from 0 at the left edge to 1.</param>
    /// <param name="y">The position on the map, from 0 at the lower edge to 1.</param>
    static void TapMap(HeadlessHost host, float x, float y)
    {
        var map = Scenes.FindComponent<NewCityPlacementViewController>()!.mapView.Node;
        host.Tap(map.Box.ToScreen(map.Box.Size * new System.Numerics.Vector2(x, y)));
        host.Step(1);
    }
}
