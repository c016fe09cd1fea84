using System.Globalization;

namespace Verdanova.World;

// Mirrors that keep the temperature where the player wants it: between 187 and 387 K.
public sealed partial class QVOrbit
{
    const int LowestGoal = 187000, HighestGoal = 387000;

    Stamp solettaGoalChanged;

    /// <summary>Where the player types the goal, while that panel is open.</summary>
    public InputField? solettaGoalLabel { get; set; }

    /// <summary>The heat that the mirrors lead to, unless they are off.</summary>
    internal double? SolettaTargetHeat => GetTargetHeat(solettaGoal);

    /// <inheritdoc cref="SolettaTargetHeat"/>
    internal double? GetTargetHeat(double goal) => hasBuiltSoletta && goal > 1 ? goal : null;

    /// <summary>The player can choose it as the mirrors' goal.</summary>
    internal static bool IsValidSolettaGoal(double heat) => heat is >= LowestGoal and <= HighestGoal;

    /// <summary>The change of heat a minute: a tenth of what is missing, and all of it in the end.</summary>
    public double solettaOutput()
    {
        if (SolettaTargetHeat is not { } goal) return 0;
        var missing = goal - QVGame.Current.heat();
        return Numbers.Round(Math.Abs(missing * 10)) == 0 ? 0
            : Numbers.Round(Math.Abs(missing)) == 0 ? missing
            : missing * QVConstants.QVOrbitSolettaPercentPerMinute;
    }

    /// <summary>Step by step, since each one changes the next. Once nothing is missing, nothing changes any more.</summary>
    public void incrementSolettaWithCount(int iterationCount)
    {
        for (; iterationCount > 0 && solettaOutput() is var output and not 0; iterationCount--)
            QVGame.Current.changeHeat(output / QVConstants.QVGameIncrementCountPerMin);
    }

    /// <summary>At the very left the slider switches it off.</summary>
    public void solettaSliderChanged(Slider sender, Label enableButtonText)
    {
        SetSolettaGoal(GoalAt(sender.Value));
        ShowGoal(solettaGoal, enableButtonText);
    }

    public static double GoalAt(float place) => place < 0.001f ? 0 : place * (HighestGoal - LowestGoal) + LowestGoal;

    /// <summary>The player also reads one that he hasn't chosen yet.</summary>
    public void ShowGoal(double goal, Label enableButtonText)
    {
        var isOff = goal < 0.001;
        enableButtonText.Text = QVLocalization.stringForKey(isOff ? "Enable" : "Disable");
        if (solettaGoalLabel.Exists())
            solettaGoalLabel.Text = isOff ? QVLocalization.stringForKey("Disabled") : Numbers.Format(goal);
    }

    public float GetSliderValueForSolettaGoalValue(double solettaGoal) =>
        Math.Max(0, ((float)solettaGoal - LowestGoal) / (HighestGoal - LowestGoal));

    public double solettaCurrentSliderValue() => GetSliderValueForSolettaGoalValue(solettaGoal);

    /// <summary>Off, or on again with the goal that it had. Without one it holds the temperature that it finds.</summary>
    public void SwitchSoletta(Slider slider) => SetSolettaGoal(
        solettaGoal > 1 ? 0 : lastSolettaGoal > 1 ? lastSolettaGoal : QVGame.Current.heat(), slider);

    /// <summary>Takes the goal that the player has typed.</summary>
    public void onEndEdit(Slider slider)
    {
        if (!solettaGoalLabel.Exists()) return;
        var isNumber = int.TryParse(Digits(solettaGoalLabel.Text), CultureInfo.InvariantCulture, out var goal);
        if (isNumber && IsValidSolettaGoal(goal))
        {
            SetSolettaGoal(goal, slider);
            solettaGoalLabel.Text = Numbers.Format(goal); // at the slider's left end it would say that they are off
            return;
        }
        if (isNumber && goal < LowestGoal)
        {
            SetSolettaGoal(0, slider);
            solettaGoalLabel.Text = QVLocalization.stringForKey("Disabled");
            Ask("Value is less than 187,000 mK. Soletta will be Disabled.");
            return;
        }
        if (isNumber) solettaGoalLabel.Text = "";
        Ask("You must enter a value between 187,000 and 387,000.");

        static void Ask(string text) => new Notice(QVLocalization.stringForKey("Number Required"), QVLocalization.stringForKey(text))
        {
            Icon = "Error",
            IsMessage = true,
            StaysOnTop = true, // what the new goal leads to is asked after it
        }.Show();
    }

    void SetSolettaGoal(double goal, Slider slider)
    {
        slider.Value = GetSliderValueForSolettaGoalValue(goal); // whoever listens to it takes the goal from it, less exactly
        SetSolettaGoal(goal);
    }

    void SetSolettaGoal(double goal)
    {
        // What a held key only passes on its way to the left was no goal.
        if (solettaGoal > 1 && solettaGoalChanged.Age > 0.2) lastSolettaGoal = solettaGoal;
        (solettaGoal, solettaGoalChanged) = (goal, Stamp.Now);
    }

    /// <summary>Without what stands between groups, in any language: "250,000", "250.000", "250 000".</summary>
    static string Digits(string number) => string.Concat(number.Where(mark => mark is not (',' or '.') && !char.IsWhiteSpace(mark)));

    /// <summary>It holds the temperature that it finds.</summary>
    void StartSoletta()
    {
        var world = QVGame.Current;
        solettaGoal = world.heat();
        if (world.planetName != "Earth" || world.effects.entryWithName("Climate Change") is not { } change) return;
        world.effects.effects.Remove(change);
    }
}
