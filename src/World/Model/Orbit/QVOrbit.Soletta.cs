using System.Globalization;

namespace Verdanova.World;

// The soletta: mirrors in orbit that move the temperature toward a target. The player can choose a target from 187 to 387 K.
public sealed partial class QVOrbit
{
    const int LowestGoal = 187000, HighestGoal = 387000;

    Stamp solettaGoalChanged;

    /// <summary>The input field for the target temperature. It only exists while its panel is open.</summary>
    public InputField? solettaGoalLabel { get; set; }

    /// <summary>The target temperature, or <c>null</c> if the soletta is off or hasn't been built.</summary>
    internal double? SolettaTargetHeat => GetTargetHeat(solettaGoal);

    /// <summary>
    /// Returns the target temperature that a value of <see cref="solettaGoal"/> stands for, or <c>null</c> if the value switches
    /// the soletta off, or if there is no soletta.
    /// </summary>
    internal double? GetTargetHeat(double goal) => hasBuiltSoletta && goal > 1 ? goal : null;

    /// <summary>Returns whether the player can choose this temperature as the target.</summary>
    internal static bool IsValidSolettaGoal(double heat) => heat is >= LowestGoal and <= HighestGoal;

    /// <summary>
    /// Returns how much the soletta changes the temperature per minute. This is 10% of the distance to the target, or all of it
    /// if less than half a millikelvin is left.
    /// </summary>
    public double solettaOutput()
    {
        if (SolettaTargetHeat is not { } goal) return 0;
        var missing = goal - QVGame.Current.heat();
        return Numbers.Round(Math.Abs(missing * 10)) == 0 ? 0
            : Numbers.Round(Math.Abs(missing)) == 0 ? missing
            : missing * QVConstants.QVOrbitSolettaPercentPerMinute;
    }

    /// <summary>
    /// Moves the temperature toward the target. Calculates the increments one by one, because each depends on the one before, and
    /// stops when the target is reached.
    /// </summary>
    public void incrementSolettaWithCount(int iterationCount)
    {
        for (; iterationCount > 0 && solettaOutput() is var output and not 0; iterationCount--)
            QVGame.Current.changeHeat(output / QVConstants.QVGameIncrementCountPerMin);
    }

    /// <summary>Takes the target temperature from the slider, whose left end switches the soletta off.</summary>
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

    /// <summary>
    /// Switches the soletta off, or on again with its last target. If it never had one, it holds the current temperature.
    /// </summary>
    public void SwitchSoletta(Slider slider) => SetSolettaGoal(
        solettaGoal > 1 ? 0 : lastSolettaGoal > 1 ? lastSolettaGoal : QVGame.Current.heat(), slider);

    /// <summary>Applies the target temperature that the player has typed.</summary>
    public void onEndEdit(Slider slider)
    {
        if (!solettaGoalLabel.Exists()) return;
        var isNumber = int.TryParse(Digits(solettaGoalLabel.Text), CultureInfo.InvariantCulture, out var goal);
        if (isNumber && IsValidSolettaGoal(goal))
        {
            SetSolettaGoal(goal, slider);
            solettaGoalLabel.Text = Numbers.Format(goal); // the slider shows the lowest target as disabled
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
            StaysOnTop = true, // a question about the new target may follow
        }.Show();
    }

    void SetSolettaGoal(double goal, Slider slider)
    {
        // The slider comes first, because its listeners set a less exact target.
        slider.Value = GetSliderValueForSolettaGoalValue(goal);
        SetSolettaGoal(goal);
    }

    void SetSolettaGoal(double goal)
    {
        // Remember the last target, but not the values that the slider passes while the player holds a key
        // to move it to the left end.
        if (solettaGoal > 1 && solettaGoalChanged.Age > 0.2) lastSolettaGoal = solettaGoal;
        (solettaGoal, solettaGoalChanged) = (goal, Stamp.Now);
    }

    /// <summary>Removes the separators between groups of digits, as in "250,000", "250.000", or "250 000".</summary>
    static string Digits(string number) => string.Concat(number.Where(mark => mark is not (',' or '.') && !char.IsWhiteSpace(mark)));

    /// <summary>Makes the new soletta hold the current temperature. On Earth, this also ends climate change.</summary>
    void StartSoletta()
    {
        var world = QVGame.Current;
        solettaGoal = world.heat();
        if (world.planetName != "Earth" || world.effects.entryWithName("Climate Change") is not { } change) return;
        world.effects.effects.Remove(change);
    }
}
