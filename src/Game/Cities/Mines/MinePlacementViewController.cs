using System.Numerics;

namespace Verdanova.Game;

/// <summary>The screen on which the player scans the ground around an outpost for resources, and establishes a mine.</summary>
public sealed partial class MinePlacementViewController : Component, IBackNavigation
{
    /// <summary>The size of the close button, and the height of the button for a new mine.</summary>
    const float ButtonSize = 44;

    const float Margin = 5;

    const string OutpostKey = "MinePlacementViewController.outpost";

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

    public static void Open(QVOutpost outpost)
    {
        AppDelegate.segueObjectValues[OutpostKey] = outpost;
        Scenes.Load(nameof(MinePlacementViewController));
    }

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;
        outpost = (QVOutpost)AppDelegate.segueObjectValues[OutpostKey]!;

        AddViews();
        chooseResourceID((QVMineResource)QVArchiver.LoadInt(QVConstants.QVPreferredResourceUDKey));
        AddMines();
        RestoreFocus();
        ShowTutorial();
    }

    void AddViews()
    {
        AddMap(); // first, because all other views are placed beside it
        if (AppDelegate.hasCompletedTutorial())
            UIKit.AddCloseButton(mainCanvas.Node, goBack).setLeft(0);
        if (QVCurrentGame.orbit.hasBuiltSurveyor)
            AddSurveyorSwitch();
        AddJoystick();
        AddResultsBar(); // above the joystick
        AddResourceButton(); // above the results
        AddFocusPanel();
        AddEstablishButton();
    }

    protected override void OnFrame()
    {
        UpdateResultsBar();
        MoveTarget();
        TurnFocus();
    }

    bool IKeyboardNavigation.Confirm()
    {
        establishButton.Get<RKButton>()!.Tap();
        return true;
    }

    public void goBack() => SiteViewController.Open(outpost);

    /// <summary>Adds the map in the middle of the screen, and the scanner's frame in the middle of the map.</summary>
    void AddMap()
    {
        var mapSize = MathF.Min(Height, 0.6f * Width);
        mapView = UIKit.addImage((Width - mapSize) / 2, (Height - mapSize) / 2, mapSize, mapSize, mainCanvas.Node);
        mapView.Node.Name = "mapView";
        mapView.KeepsAspect = false;
        mapViewInteractor = mapView.Node.Add<SelectionInteractor>();

        var targetSize = FocusSliderMax; // until RestoreFocus sets it
        var targetMargin = (mapSize - targetSize) / 2;
        targetView = UIKit.addImage(targetMargin, targetMargin, targetSize, targetSize, mapView.Node);
        targetView.Node.Name = "Scanner";
        targetView.Sprite = Assets.Get<Sprite>("Scanner_Target");
        targetView.Style = ImageStyle.Sliced;
        mapView.Node.addOutline();
    }

    /// <summary>Adds a switch between the surveyor satellite's map of resources and the plain map.</summary>
    void AddSurveyorSwitch()
    {
        var frame = new Rect(ButtonSize, 10, PanelWidth - ButtonSize, 24);
        var toggle = UIKit.AddTextToggle(mainCanvas.Node, frame, QVLocalization.stringForKey("Surveyor"));
        toggle.setIsToggled(true);
        toggle.Tapped += () =>
        {
            ignoreSurveyor = !ignoreSurveyor;
            chooseResourceID(resourceType);
        };
    }

    /// <summary>Adds the button that shows the chosen resource, between the close button and the results.</summary>
    void AddResourceButton()
    {
        var title = QVLocalization.stringForKey("SCANNING FOR:");
        var width = PanelWidth - Margin;
        UIKit.AddText(mainCanvas.Node, new(Margin, ButtonSize, width, 20), title, 14, color: Color.White);

        var top = ButtonSize + 30;
        var availableHeight = MathF.Abs(scannerField.Node.top()) - top - 10;
        var frame = new Rect(Margin, top, width, MathF.Min(availableHeight, 75));
        resourceButton = UIKit.AddTextButton(mainCanvas.Node, frame, "", resourceTapped, 18).Node;
        resourceButton.GetInChildren<Label>()!.LetterSpacing = 1;
    }

    void AddEstablishButton()
    {
        var frame = new Rect(Width - PanelWidth, Height - ButtonSize - Margin, PanelWidth - Margin, ButtonSize);
        establishButton = UIKit.AddTextButton(mainCanvas.Node, frame, "", establishTapped, 14).Node;
    }

    /// <summary>Adds markers for the existing mines, and shades the areas around them where no other mine can be.</summary>
    void AddMines()
    {
        RestrictedAreas.Add(mapView.Node, outpost.modules.ConvertAll(GetRestrictedArea));
        MapMarker.AddAll(mapView.Node, outpost.modules.ConvertAll(CreateMarker), mayMove: true);
        targetView.Node.MoveToFront();
    }

    // The y of a mine is negative, but areas and markers are measured downward from the upper edge of the map.

    static RestrictedAreas.Zone GetRestrictedArea(QVMine mine) =>
        new(mine.x, Math.Abs(mine.y), QVConstants.MinMineRadius, QVConstants.MinMineRadius, IsRound: false);

    MapMarker CreateMarker(QVMine mine)
    {
        var position = new Vector2((float)mine.x, (float)Math.Abs(mine.y));
        var level = RKConstants.stringWithRomanNumeral(mine.level);
        var name = $"{mine.FormatName()} {level} ({QVMine.symbolForResource(mine.resourceID)})";
        return new(position, 0.075f * mapView.Node.width(), Icon, name, IsBlue: true);
    }

    /// <summary>
    /// Shows the step of the tutorial about the scanner if it is due. The focus is set for the player, so that they can establish
    /// a mine at once.
    /// </summary>
    void ShowTutorial()
    {
        var popup = AppDelegate.showTutorialStep(TutorialStep.MinePlacement, "Mine Placement",
            ["Tutorial: the scanner", "Tutorial: establish the mine"], completionBlock: null, FramePosition.BottomMiddle);
        if (popup != null)
            focusSlider.Value = FocusSliderMin;
    }
}
