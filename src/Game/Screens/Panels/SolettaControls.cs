namespace Verdanova.Game;

/// <summary>
/// The controls for the target temperature of the soletta (the mirrors in orbit): a slider, a text field, and a switch.
/// </summary>
static class SolettaControls
{
    public static void Add(DetailsPanel details)
    {
        const float Unit = 36;
        var (world, orbit) = (AppDelegate.currentGame, AppDelegate.currentGame.orbit);
        var hasHeardOfPause = false;
        var row = Assets.Instantiate("SolettaSliderPrefab", details.Panel);
        UIKit.setToRect(details.FrameInRow(0, 1) with { Y = details.Panel.height() - 80, Height = 25 }, row);
        var slider = row.GetInChildren<Slider>()!;
        var frame = details.FrameInRow(0, 2);
        var field = orbit.solettaGoalLabel = UIKit.AddField(details.Panel, frame with { Width = frame.Width - Unit });
        UIKit.AddText(details.Panel, frame with { X = frame.X + frame.Width - Unit, Width = Unit }, QVLocalization.stringForKey("mK"), 14);
        var button = details.AddButton(1, 2, "", null);
        var title = button.Node.GetInChildren<Label>()!;
        Show();
        slider.Changed += Follow;
        slider.Committed += value =>
        {
            if (value == Place()) Show();
            else Choose(() => orbit.solettaSliderChanged(slider, title));
        };
        field.Ended += _ => Choose(() => orbit.onEndEdit(slider));
        button.Tapped += () => Choose(() => orbit.SwitchSoletta(slider));

        float Place() => Math.Min(1, (float)orbit.solettaCurrentSliderValue());

        void Show()
        {
            slider.Value = Place();
            orbit.ShowGoal(orbit.solettaGoal, title); // more exact than the position of the slider
        }

        // Shows the goal for a position of the slider. The goal itself only changes when the player lets go. While the world is
        // paused, puts the slider back, and the first time also tells the player why.
        void Follow(float value)
        {
            if (!world.paused || value == Place())
            {
                orbit.ShowGoal(QVOrbit.GoalAt(value), title);
                return;
            }
            Show();
            if (!hasHeardOfPause) AppDelegate.showPausedPopup();
            hasHeardOfPause = true;
        }

        // Changes the goal. If the forecast shows that the new goal would cause dangers, keeps the old one until the player has
        // confirmed the change.
        void Choose(Action change)
        {
            if (!world.CheckCanAct())
            {
                Show();
                return;
            }
            var old = orbit.solettaGoal;
            change();
            var goal = orbit.solettaGoal;
            if (goal == old) return; // keeps invalid input in the field, so that the player can correct it
            orbit.solettaGoal = old;
            Show();
            world.OfferHousingChange(QVGame.UnchangedHousing, new("", SatellitesPanel.OrbitIcon)
            {
                Forecast = ForecastText.OfGoal(goal),
                Deliver = () => orbit.solettaGoal = goal,
                Then = Show,
            });
        }
    }
}
