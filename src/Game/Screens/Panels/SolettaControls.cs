namespace Verdanova.Game;

/// <summary>
/// The controls for the target temperature of the soletta (the mirrors in orbit): a slider, a text field, and a switch.
/// </summary>
sealed class SolettaControls
{
    const float SliderHeight = 25, SliderBottom = 80;

    readonly QVGame world = AppDelegate.currentGame;
    readonly QVOrbit orbit = AppDelegate.currentGame.orbit;
    readonly Slider slider;

    /// <summary>The title of the button that switches the soletta on or off.</summary>
    readonly Label switchTitle;

    /// <summary>Whether the player has been told that the goal can't be changed while the world is paused.</summary>
    bool hasShownPausedPopup;

    SolettaControls(Slider slider, Label switchTitle)
    {
        this.slider = slider;
        this.switchTitle = switchTitle;
    }

    /// <summary>The position of the slider for the current goal.</summary>
    float GoalPosition => Math.Min(1, (float)orbit.solettaCurrentSliderValue());

    /// <summary>Adds the controls to the details of the soletta.</summary>
    public static void AddTo(DetailsPanel details)
    {
        var slider = AddSlider(details);
        var field = AddField(details);
        var switchButton = details.AddButton(index: 1, count: 2, "", tapped: null);

        var controls = new SolettaControls(slider, switchButton.Node.GetInChildren<Label>()!);
        controls.ShowGoal();
        controls.Connect(field, switchButton);
    }

    static Slider AddSlider(DetailsPanel details)
    {
        var view = Assets.Instantiate("SolettaSliderPrefab", details.Panel);
        var top = details.Panel.height() - SliderBottom;
        UIKit.setToRect(details.GetButtonFrame(index: 0, count: 1) with { Y = top, Height = SliderHeight }, view);
        return view.GetInChildren<Slider>()!;
    }

    /// <summary>Adds the text field for the goal, with the unit to its right.</summary>
    static InputField AddField(DetailsPanel details)
    {
        const float UnitWidth = 36;
        var frame = details.GetButtonFrame(index: 0, count: 2);
        var field = UIKit.AddField(details.Panel, frame with { Width = frame.Width - UnitWidth });
        AppDelegate.currentGame.orbit.solettaGoalLabel = field;
        var unitFrame = frame with { X = frame.X + frame.Width - UnitWidth, Width = UnitWidth };
        UIKit.AddText(details.Panel, unitFrame, QVLocalization.stringForKey("mK"), 14);
        return field;
    }

    void Connect(InputField field, RKButton switchButton)
    {
        slider.Changed += PreviewGoal;
        slider.Committed += position =>
        {
            if (position == GoalPosition)
                ShowGoal();
            else
                ChangeGoal(() => orbit.solettaSliderChanged(slider, switchTitle));
        };
        field.Ended += _ => ChangeGoal(() => orbit.onEndEdit(slider));
        switchButton.Tapped += () => ChangeGoal(() => orbit.ToggleSoletta(slider));
    }

    /// <summary>Shows the current goal on all controls.</summary>
    void ShowGoal()
    {
        slider.Value = GoalPosition;
        orbit.ShowSolettaGoal(orbit.solettaGoal, switchTitle); // more exact than the position of the slider
    }

    /// <summary>
    /// Shows the goal for a position of the slider. The goal itself only changes when the player lets go. While the world is
    /// paused, puts the slider back, and the first time also tells the player why.
    /// </summary>
    void PreviewGoal(float position)
    {
        if (!world.paused || position == GoalPosition)
        {
            orbit.ShowSolettaGoal(QVOrbit.GetSolettaGoalAt(position), switchTitle);
            return;
        }

        ShowGoal();
        if (!hasShownPausedPopup)
            AppDelegate.showPausedPopup();
        hasShownPausedPopup = true;
    }

    /// <summary>
    /// Changes the goal. If the forecast shows that the new goal would cause dangers, keeps the old one until the player has
    /// confirmed the change.
    /// </summary>
    /// <param name="setGoal">Sets the goal of the soletta from one of the controls.</param>
    void ChangeGoal(Action setGoal)
    {
        if (!world.CheckCanAct())
        {
            ShowGoal();
            return;
        }

        var oldGoal = orbit.solettaGoal;
        setGoal();
        var newGoal = orbit.solettaGoal;
        if (newGoal == oldGoal) return; // keeps invalid input in the field, so that the player can correct it

        orbit.solettaGoal = oldGoal;
        ShowGoal();
        world.OfferChange(new("", SatellitesPanel.OrbitIcon)
        {
            Forecast = ForecastText.DescribeSolettaGoal(newGoal),
            Deliver = () => orbit.solettaGoal = newGoal,
            OnDelivered = ShowGoal,
        });
    }
}
