namespace Verdanova.Game;

/// <summary>The goal of the mirrors in orbit: a slider, a field to type it, a switch.</summary>
static class SolettaControls
{
    public static void Add(Details details)
    {
        const float Unit = 36;
        var (world, orbit) = (AppDelegate.currentGame, AppDelegate.currentGame.orbit);
        var hasHeardOfPause = false;
        var row = Assets.Copy("SolettaSliderPrefab", details.Panel);
        UIKit.setToRect(details.FrameInRow(0, 1) with { Y = details.Panel.height() - 80, Height = 25 }, row);
        var slider = row.GetBelow<Slider>()!;
        slider.Value = (float)orbit.solettaCurrentSliderValue();

        var frame = details.FrameInRow(0, 2);
        var field = orbit.solettaGoalLabel = UIKit.AddField(details.Panel, frame with { Width = frame.Width - Unit });
        ShowGoal();
        UIKit.AddText(details.Panel, frame with { X = frame.X + frame.Width - Unit, Width = Unit }, QVLocalization.stringForKey("mK"), 14);

        var button = details.AddButton(1, 2, "", null);
        var title = button.Node.GetBelow<Label>()!;
        NameSwitch();
        button.Tapped += Switch;
        slider.Changed += _ => Follow();
        field.Ended += _ => TakeTyped();

        bool IsOff() => orbit.solettaGoal < 0.001;

        void ShowGoal() => field.Text = IsOff() ? QVLocalization.stringForKey("Disabled") : Numbers.Shown(orbit.solettaGoal);

        void NameSwitch() => title.Text = QVLocalization.stringForKey(IsOff() ? "Enable" : "Disable");

        void Follow()
        {
            if (!world.paused)
            {
                orbit.solettaSliderChanged(slider, title);
                return;
            }
            slider.Value = (float)orbit.solettaCurrentSliderValue();
            if (!hasHeardOfPause) AppDelegate.showPausedPopup();
            hasHeardOfPause = true;
        }

        void Switch()
        {
            if (!world.MayAct()) return;
            orbit.SwitchSoletta(slider);
            ShowGoal();
            NameSwitch();
        }

        void TakeTyped()
        {
            if (!world.MayAct())
            {
                ShowGoal();
                return;
            }
            orbit.onEndEdit(slider);
            NameSwitch();
        }
    }
}
