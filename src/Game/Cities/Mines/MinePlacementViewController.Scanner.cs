using System.Numerics;

namespace Verdanova.Game;

// The scanner: a frame that the player moves over the map by dragging, with the joystick, or with the arrow keys, and a bar that
// shows how rich the ground in the frame is.
public sealed partial class MinePlacementViewController
{
    /// <summary>The key under which the last focus is stored, so that it is the same at the next outpost.</summary>
    const string LastFocus = "MinePlacementViewController.focus";

    /// <summary>The speed of the frame when the player moves it with the arrow keys, in units per second.</summary>
    const float KeySpeed = 70;

    /// <summary>
    /// The largest and smallest side length of the frame. The player can only establish a mine with the smallest.
    /// </summary>
    public float FocusSliderMax = 150, FocusSliderMin = 30;

    public Image targetView = null!, joystick = null!, scannerField = null!, resultsView = null!;
    public Slider focusSlider = null!;
    public SelectionInteractor joystickInteractor = null!, mapViewInteractor = null!;

    /// <summary>
    /// The distribution of the resource around the outpost. The more there is at a point, the brighter its pixel is.
    /// </summary>
    public Texture distributionMap = null!;

    /// <summary>
    /// How rich the ground in the frame is, from 0 to 1, and by how many units the bar currently deviates from that.
    /// </summary>
    public float currentScannerValue, fluctuationChange;

    /// <summary>
    /// Where the player holds the joystick, as a fraction of the screen's size from its lower-left corner. (0, 0) if they don't.
    /// </summary>
    public Vector2 positionPercentsDPad;
    public Node? sourceObjectDPad;

    Node stick = null!;

    /// <summary>
    /// The value below which the focus slider snaps to its minimum, so that the player doesn't have to hit it exactly.
    /// </summary>
    float SnapThreshold => float.Lerp(FocusSliderMin, FocusSliderMax, 0.05f);

    // Converts a fraction of the screen's size, measured from its lower-left corner, to units from a view's upper-left corner,
    // with y pointing down.
    static Vector2 PlaceOn(Node view, Vector2 positionPercents)
    {
        var place = view.Box.FromScreen(positionPercents * Screen.Size);
        return new(place.X, view.Box.Height - place.Y);
    }

    /// <summary>The center of the frame, in units from the upper-left corner of the map. Y points down.</summary>
    Vector2 TargetCenter => targetView.Node.center() * new Vector2(1, -1);

    public void mapViewTouched(float fx, float fy, Node source) => PlaceTarget(PlaceOn(mapView.Node, new(fx, fy)));

    public void joystickTouched(float fx, float fy, Node source) => (positionPercentsDPad, sourceObjectDPad) = (new(fx, fy), source);

    public void sliderChanged(Slider slider)
    {
        if (slider.Value < SnapThreshold) slider.Value = slider.Min;
        AppDelegate.segueObjectValues[LastFocus] = slider.Value;
        var center = TargetCenter;
        targetView.Node.setWidth(slider.Value);
        targetView.Node.setHeight(slider.Value);
        PlaceTarget(center);
        UIKit.setOpacity(establishButton, slider.Value == FocusSliderMin ? 1 : 0.5f); // a tap still explains what is missing
    }

    public void updateCurrentScannerValue()
    {
        var (target, side) = (targetView.Node, mapView.Node.height());
        var scale = distributionMap.Width / mapView.Node.width();
        var bottom = MathF.Min(distributionMap.Height, scale * (side - MathF.Abs(target.bottom())));
        currentScannerValue = distributionMap.cropAtRect(new(
            MathF.Max(0, scale * target.left()), bottom, scale * target.width(), scale * target.height())).Average().Green / 255f;
    }

    void AddScanner()
    {
        UIKit.AddText(mainCanvas.Node, new(Margin, ButtonSize, PanelWidth - Margin, 20), QVLocalization.stringForKey("SCANNING FOR:"), 14, color: Color.White);

        var size = MathF.Min(Height / 3, PanelWidth - Margin);
        var x = (PanelWidth + Margin - size) / 2;
        joystick = AddImage("Joystick", x, Height - size, size, size, mainCanvas.Node);
        joystickInteractor = joystick.Node.Add<SelectionInteractor>();
        stick = AddImage("Joystick_Stick", size / 3, size / 3, size / 3, size / 3, joystick.Node).Node;
        scannerField = AddImage("Scanner_Results_Empty", x, Height - size - 10 - 0.75f * size, size, 0.75f * size, mainCanvas.Node);
        resultsView = AddImage("Scanner_Results_Full", 0, 0, size, 0.75f * size, scannerField.Node);
        resultsView.Style = ImageStyle.Filled;
        scannerField.Node.addOutline(isWhite: true);

        var top = ButtonSize + 30;
        resourceButton = UIKit.AddTextButton(mainCanvas.Node,
            new(Margin, top, PanelWidth - Margin, MathF.Min(MathF.Abs(scannerField.Node.top()) - top - 10, 75)), "", resourceTapped, 18).Node;
        resourceButton.GetInChildren<Label>()!.LetterSpacing = 1;

        static Image AddImage(string name, float x, float y, float width, float height, Node parent)
        {
            var image = UIKit.addImage(x, y, width, height, parent);
            (image.Node.Name, image.Sprite) = (name, Assets.Get<Sprite>(name));
            return image;
        }
    }

    void AddFocus()
    {
        var (width, height) = (PanelWidth, Height - ButtonSize - 15);
        var panel = UIKit.addImage(Width - width, 0, width, height, mainCanvas.Node);
        (panel.Node.Name, panel.Sprite, panel.KeepsAspect) = ("sliderPanel", Assets.Get<Sprite>("Texture_Steel_Light"), false);
        var title = UIKit.addLabel(Margin, 20, width - 2 * Margin, 30, panel.Node);
        (title.Text, title.Color, title.LetterSpacing) = (QVLocalization.stringForKey("FOCUS"), Color.Black, 0);
        (title.Font, title.Shadow) = ("Montserrat-Regular", new(new(0.5f, -0.5f), Color.White.WithAlpha(0.5f)));
        var hint = UIKit.AddText(panel.Node, new(Margin, 50, width - 2 * Margin, 28),
            QVLocalization.stringForKey("Up to search, all the way down to dig"), 12, color: Color.Black);
        (hint.Font, hint.Alignment) = ("Montserrat-Regular", Alignment.UpperCenter);
        var view = Assets.Instantiate("FocusSlider", panel.Node);
        view.Name = "Slider";
        UIKit.setToRect(new((width - 60) / 2, 82, 60, height - 102), view);
        focusSlider = view.GetInChildren<Slider>()!;
        (focusSlider.Max, focusSlider.Min, focusSlider.Value, focusSlider.TakesFocus) = (FocusSliderMax, FocusSliderMin, FocusSliderMax, false);
        focusSlider.Changed += _ => sliderChanged(focusSlider);
    }

    /// <summary>
    /// Changes the focus with the mouse wheel, wherever the mouse is, because nothing else on this screen uses the wheel. One
    /// notch is a tenth of the range.
    /// </summary>
    void TurnFocus()
    {
        if (Input.Wheel.Y == 0 || ArrowKeys.IsPopupOpen) return;
        var value = focusSlider.Value + Input.Wheel.Y * (FocusSliderMax - FocusSliderMin) / 10;
        // A trackpad's small steps away from the minimum must not snap back to it.
        focusSlider.Value = Input.Wheel.Y > 0 ? MathF.Max(value, SnapThreshold) : value;
    }

    /// <summary>Makes the bar fluctuate slightly, even if the scanner isn't moving.</summary>
    void Flicker()
    {
        fluctuationChange = Math.Clamp(fluctuationChange + (float)RKConstants.RKRand(2) - 1, -10, 10);
        var width = scannerField.Node.width();
        resultsView.FillAmount = Math.Clamp(width * currentScannerValue + fluctuationChange, 0, width) / width;
    }

    void MoveTarget()
    {
        var isDragged = mapViewInteractor.isDragging || joystickInteractor.isDragging;
        var way = isDragged ? default : ArrowKeys.Movement * KeySpeed * Time.Step;
        var lean = Vector2.Zero;
        if (way == default && positionPercentsDPad.Length() > 0.01f)
        {
            // The farther the joystick is held from its middle, the faster the frame moves.
            lean = PlaceOn(joystick.Node, positionPercentsDPad) / joystick.Node.width() - new Vector2(0.5f);
            way = lean * (AppDelegate.isWindows ? 2 : 4);
        }
        ShowStick(lean);
        if (way != default && !ArrowKeys.IsPopupOpen) PlaceTarget(TargetCenter + way);
    }

    void ShowStick(Vector2 lean)
    {
        var size = joystick.Node.width();
        if (lean.Length() > 0.3f) lean *= 0.3f / lean.Length();
        var target = new Vector2(size / 2) + lean * size;
        stick.setCenter(Vector2.Lerp(stick.center() * new Vector2(1, -1), target, 0.35f));
    }

    /// <summary>Moves the frame to a point, or as close to it as possible without leaving the map.</summary>
    /// <param name="center">In units from the upper-left corner of the map, with y pointing down.</param>
    void PlaceTarget(Vector2 center)
    {
        var (half, side) = (new Vector2(targetView.Node.width() / 2), new Vector2(mapView.Node.width()));
        targetView.Node.setCenter(Vector2.Clamp(center, half, side - half));
        updateCurrentScannerValue();
    }
}
