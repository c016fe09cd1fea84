namespace Verdanova.Game;

// The focus of the scanner, which is the size of its frame. A large frame is good for searching, and the smallest for digging.
public sealed partial class MinePlacementViewController
{
    /// <summary>The key under which the last focus is stored, so that it is the same at the next outpost.</summary>
    const string LastFocusKey = "MinePlacementViewController.focus";

    /// <summary>
    /// The largest and smallest side length of the frame. The player can only establish a mine with the smallest.
    /// </summary>
    public float FocusSliderMax = 150, FocusSliderMin = 30;

    public Slider focusSlider = null!;

    /// <summary>
    /// The value below which the focus slider snaps to its minimum, so that the player doesn't have to hit it exactly.
    /// </summary>
    float SnapThreshold => float.Lerp(FocusSliderMin, FocusSliderMax, 0.05f);

    /// <summary>Sets the focus that the player has used last, if there is one, and applies it.</summary>
    void RestoreFocus()
    {
        if (AppDelegate.segueObjectValues.GetValueOrDefault(LastFocusKey) is float lastFocus)
            focusSlider.Value = lastFocus;
        sliderChanged(focusSlider);
    }

    /// <summary>Applies the focus to the frame, which keeps its center, and to the button for a new mine.</summary>
    public void sliderChanged(Slider slider)
    {
        if (slider.Value < SnapThreshold)
            slider.Value = slider.Min;
        AppDelegate.segueObjectValues[LastFocusKey] = slider.Value;

        var center = TargetCenter;
        targetView.Node.setWidth(slider.Value);
        targetView.Node.setHeight(slider.Value);
        PlaceTarget(center);

        var canEstablish = slider.Value == FocusSliderMin;
        UIKit.setOpacity(establishButton, canEstablish ? 1 : 0.5f); // a tap still explains what is missing
    }

    /// <summary>Adds the panel to the right of the map, with a title, an explanation, and a slider.</summary>
    void AddFocusPanel()
    {
        const float SliderTop = 82, SliderWidth = 60, MarginBelowSlider = 20;
        var panelWidth = PanelWidth;
        var panelHeight = Height - ButtonSize - 15; // the button for a new mine is below the panel
        var panel = UIKit.addImage(Width - panelWidth, 0, panelWidth, panelHeight, mainCanvas.Node);
        panel.Node.Name = "sliderPanel";
        panel.Sprite = Assets.Get<Sprite>("Texture_Steel_Light");
        panel.KeepsAspect = false;

        AddFocusTexts(panel.Node);
        var sliderLeft = (panelWidth - SliderWidth) / 2;
        var sliderHeight = panelHeight - (SliderTop + MarginBelowSlider);
        AddFocusSlider(panel.Node, new(sliderLeft, SliderTop, SliderWidth, sliderHeight));
    }

    /// <summary>Adds the title and the explanation above the slider.</summary>
    void AddFocusTexts(Node panel)
    {
        const float TitleTop = 20, TitleHeight = 30;
        const float HintTop = 50, HintHeight = 28;
        var textWidth = panel.width() - 2 * Margin;

        // The title is as large as its frame allows.
        var title = UIKit.addLabel(Margin, TitleTop, textWidth, TitleHeight, panel);
        title.Text = QVLocalization.stringForKey("FOCUS");
        title.Color = Color.Black;
        title.LetterSpacing = 0;
        title.Font = "Montserrat-Regular";
        title.Shadow = new Shadow(new(0.5f, -0.5f), Color.White.WithAlpha(0.5f));

        var hintFrame = new Rect(Margin, HintTop, textWidth, HintHeight);
        var hintText = QVLocalization.stringForKey("Up to search, all the way down to dig");
        var hint = UIKit.AddText(panel, hintFrame, hintText, 12, color: Color.Black);
        hint.Font = "Montserrat-Regular";
        hint.Alignment = Alignment.UpperCenter;
    }

    void AddFocusSlider(Node panel, Rect frame)
    {
        var view = Assets.Instantiate("FocusSlider", panel);
        view.Name = "Slider";
        UIKit.setToRect(frame, view);
        focusSlider = view.GetInChildren<Slider>()!;
        focusSlider.Max = FocusSliderMax;
        focusSlider.Min = FocusSliderMin;
        focusSlider.Value = FocusSliderMax;
        focusSlider.TakesFocus = false;
        focusSlider.Changed += _ => sliderChanged(focusSlider);
    }

    /// <summary>
    /// Changes the focus with the mouse wheel, wherever the mouse is, because nothing else on this screen uses the wheel. One
    /// notch is a tenth of the range.
    /// </summary>
    void TurnFocus()
    {
        var notches = Input.Wheel.Y;
        if (notches == 0 || ArrowKeys.IsPopupOpen) return;

        const int NotchesFromMinToMax = 10;
        var value = focusSlider.Value + notches * (FocusSliderMax - FocusSliderMin) / NotchesFromMinToMax;
        if (notches > 0)
            value = MathF.Max(value, SnapThreshold); // or a trackpad's small steps would always snap back to the minimum
        focusSlider.Value = value;
    }
}
