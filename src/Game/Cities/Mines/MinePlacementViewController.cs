namespace Verdanova.Game;

/// <summary>The screen on which the player scans the ground around an outpost for resources, and establishes a mine.</summary>
public sealed partial class MinePlacementViewController : Component, IBackNavigation
{
    const float ButtonSize = 44, Margin = 5;

    public Canvas screenCanvas = null!, mainCanvas = null!;
    public QVOutpost outpost = null!;
    public Image mapView = null!;
    public Node resourceButton = null!, establishButton = null!;

    /// <summary>Whether to show the plain map instead of the surveyor satellite's map of resources.</summary>
    public bool ignoreSurveyor;

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => mainCanvas.Node.width();
    float Height => mainCanvas.Node.height();

    /// <summary>The width of the space on each side of the map.</summary>
    float PanelWidth => mapView.Node.left() - 10;

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;
        outpost = (QVOutpost)AppDelegate.segueObjectValues["MinePlacementViewController.outpost"]!;
        AddMap();
        if (AppDelegate.hasCompletedTutorial()) UIKit.AddCloseButton(mainCanvas.Node, goBack).setLeft(0);
        AddSurveyorSwitch();
        AddScanner();
        AddFocus();
        establishButton = UIKit.AddTextButton(mainCanvas.Node,
            new(Width - PanelWidth, Height - ButtonSize - Margin, PanelWidth - Margin, ButtonSize), "", establishTapped, 14).Node;
        chooseResourceID((QVMineResource)QVArchiver.LoadInt(QVConstants.QVPreferredResourceUDKey));
        AddMines();
        if (AppDelegate.segueObjectValues.GetValueOrDefault(LastFocus) is float focus) focusSlider.Value = focus;
        sliderChanged(focusSlider);
        ShowTutorial();
    }

    protected override void OnFrame()
    {
        Flicker();
        MoveTarget();
        TurnFocus();
    }

    bool IKeyboardNavigation.GoOn()
    {
        establishButton.Get<RKButton>()!.Tap();
        return true;
    }

    public void goBack() => Scenes.Load(nameof(ExamineCityViewController));

    void AddMap()
    {
        var side = MathF.Min(Height, 0.6f * Width);
        mapView = UIKit.addImage((Width - side) / 2, (Height - side) / 2, side, side, mainCanvas.Node);
        (mapView.Node.Name, mapView.KeepsAspect) = ("mapView", false);
        mapViewInteractor = mapView.Node.Add<SelectionInteractor>();
        var target = UIKit.addImage((side - FocusSliderMax) / 2, (side - FocusSliderMax) / 2, FocusSliderMax, FocusSliderMax, mapView.Node);
        (target.Node.Name, target.Sprite, target.Style) = ("Scanner", Assets.Get<Sprite>("Scanner_Target"), ImageStyle.Sliced);
        targetView = target;
        mapView.Node.addOutline();
    }

    void AddSurveyorSwitch()
    {
        if (!QVCurrentGame.orbit.hasBuiltSurveyor) return;
        var toggle = UIKit.AddTextToggle(mainCanvas.Node, new(ButtonSize, 10, PanelWidth - ButtonSize, 24), QVLocalization.stringForKey("Surveyor"));
        toggle.setIsToggled(true);
        toggle.Tapped += () =>
        {
            ignoreSurveyor = !ignoreSurveyor;
            chooseResourceID(resourceType);
        };
    }

    void AddMines()
    {
        RestrictedAreas.Add(mapView.Node, outpost.modules.ConvertAll(static mine =>
            new RestrictedAreas.Zone(mine.x, Math.Abs(mine.y), QVConstants.MinMineRadius, QVConstants.MinMineRadius, IsRound: false)));
        var size = 0.075f * mapView.Node.width();
        MapMarker.AddAll(mapView.Node, outpost.modules.ConvertAll(mine => new MapMarker(new((float)mine.x, (float)Math.Abs(mine.y)), size, "Icon_Outpost",
            $"{mine.FormatName()} {RKConstants.stringWithRomanNumeral(mine.level)} ({QVMine.symbolForResource(mine.resourceID)})", IsBlue: true)),
            mayMove: true);
        targetView.Node.MoveToFront();
    }

    void ShowTutorial()
    {
        if (AppDelegate.showTutorialStep(TutorialStep.MinePlacement, "Mine Placement",
            ["Tutorial: the scanner", "Tutorial: establish the mine"],
            null, FramePosition.BottomMiddle) != null)
            focusSlider.Value = FocusSliderMin;
    }
}
