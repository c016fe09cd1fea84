using System.Globalization;

namespace Verdanova.World;

// The soletta: mirrors in orbit that move the temperature toward a target. The player can choose a target from 187 to 387 K.
public sealed partial class QVOrbit
{
    // The range of target temperatures, in millikelvins.
    const int MinSolettaGoal = 187_000;
    const int MaxSolettaGoal = 387_000;

    /// <summary>The value of <see cref="solettaGoal"/> that switches the soletta off.</summary>
    const double SolettaOff = 0;

    Stamp solettaGoalChanged;

    /// <summary>The input field for the target temperature. It only exists while its panel is open.</summary>
    public InputField? solettaGoalLabel { get; set; }

    /// <summary>The target temperature, or null if the soletta is off or hasn't been built.</summary>
    double? SolettaTargetHeat => hasBuiltSoletta && IsTemperature(solettaGoal) ? solettaGoal : null;

    /// <summary>Returns whether the player can choose this temperature as the target.</summary>
    internal static bool IsValidSolettaGoal(double heat) => heat is >= MinSolettaGoal and <= MaxSolettaGoal;

    /// <summary>
    /// Returns how much the soletta changes the temperature per minute. This is 10% of the distance to the target, or all of it
    /// if less than half a millikelvin is left.
    /// </summary>
    public double solettaOutput()
    {
        if (SolettaTargetHeat is not { } targetHeat) return 0;

        var distance = targetHeat - World.heat();
        var hasReachedTarget = Numbers.Round(Math.Abs(distance * 10)) == 0;
        if (hasReachedTarget) return 0;

        var isCloseToTarget = Numbers.Round(Math.Abs(distance)) == 0;
        return isCloseToTarget ? distance : distance * QVConstants.QVOrbitSolettaPercentPerMinute;
    }

    /// <summary>
    /// Moves the temperature toward the target. Calculates the increments one by one, because each depends on the one before, and
    /// stops when the target is reached.
    /// </summary>
    public void incrementSolettaWithCount(int iterationCount)
    {
        for (var increment = 0; increment < iterationCount; increment++)
        {
            var output = solettaOutput();
            if (output == 0)
            {
                FinishApproach();
                return;
            }
            World.changeHeat(output / QVConstants.QVGameIncrementCountPerMin);
        }
    }

    /// <summary>
    /// Once the target is reached, moves the temperature a tiny bit toward the faction's ideal. Players often choose a target at
    /// the limit of what plants or animals tolerate, because missions ask for it. Otherwise, the temperature could stay just
    /// outside the limit, so that nothing could live there, and the mission would never be completed.
    /// </summary>
    void FinishApproach()
    {
        // In millikelvins. Has to be larger than the rounding error in single precision, in which species compare temperatures.
        const double Margin = 0.03;
        if (SolettaTargetHeat is not { } targetHeat) return;

        var idealHeat = World.factionGoalStats(QVFacilityZone.Heat, World.factionID);
        var finalHeat = targetHeat + Math.Sign(idealHeat - targetHeat) * Margin;
        World.changeHeat(finalHeat - World.heat());
    }

    /// <summary>
    /// Moves the temperature toward the target while everything else changes it, too. That change is spread over all increments,
    /// so that a long step ends with the same temperature as many short ones.
    /// </summary>
    /// <param name="otherChange">How much everything else has already changed the temperature in the same time.</param>
    internal void AdvanceSoletta(int increments, double otherChange)
    {
        const double Negligible = 1e-6;
        var otherChangePerIncrement = otherChange / increments;

        // The whole change has already been applied. Take it back, except for the first increment.
        World.changeHeat(-otherChangePerIncrement * (increments - 1));
        incrementSolettaWithCount(1);

        for (var increment = 1; increment < increments; increment++)
        {
            var heatBefore = World.heat();
            World.changeHeat(otherChangePerIncrement);
            incrementSolettaWithCount(1);
            var isInBalance = Math.Abs(World.heat() - heatBefore) < Negligible;
            if (isInBalance) return; // all remaining increments would end with the same temperature
        }
    }

    /// <summary>Takes the target temperature from the slider, whose left end switches the soletta off.</summary>
    public void solettaSliderChanged(Slider sender, Label enableButtonText)
    {
        SetSolettaGoal(GetSolettaGoalAt(sender.Value));
        ShowSolettaGoal(solettaGoal, enableButtonText);
    }

    /// <summary>Returns the target temperature for a value of the slider, or 0 if that value switches the soletta off.</summary>
    /// <param name="sliderValue">From 0 to 1.</param>
    public static double GetSolettaGoalAt(float sliderValue)
    {
        var isAtLeftEnd = sliderValue < 0.001f;
        return isAtLeftEnd ? SolettaOff : sliderValue * (MaxSolettaGoal - MinSolettaGoal) + MinSolettaGoal;
    }

    /// <summary>
    /// Shows a target temperature in the input field, and on the button whether it switches the soletta off. The player may not
    /// have chosen this target yet.
    /// </summary>
    public void ShowSolettaGoal(double goal, Label enableButtonText)
    {
        var isOff = goal < 0.001;
        enableButtonText.Text = QVLocalization.stringForKey(isOff ? "Enable" : "Disable");
        if (solettaGoalLabel.Exists())
            solettaGoalLabel.Text = isOff ? QVLocalization.stringForKey("Disabled") : Numbers.Format(goal);
    }

    public float GetSliderValueForSolettaGoalValue(double solettaGoal) =>
        Math.Max(0, ((float)solettaGoal - MinSolettaGoal) / (MaxSolettaGoal - MinSolettaGoal));

    public double solettaCurrentSliderValue() => GetSliderValueForSolettaGoalValue(solettaGoal);

    /// <summary>
    /// Switches the soletta off, or on again with its last target. If it never had one, it holds the current temperature.
    /// </summary>
    public void ToggleSoletta(Slider slider)
    {
        var isOn = IsTemperature(solettaGoal);
        SetSolettaGoal(isOn ? SolettaOff : GetLastSolettaGoal(), slider);
    }

    /// <summary>Applies the target temperature that the player has typed.</summary>
    public void onEndEdit(Slider slider)
    {
        if (!solettaGoalLabel.Exists()) return;

        var digits = RemoveSeparators(solettaGoalLabel.Text);
        var isNumber = int.TryParse(digits, CultureInfo.InvariantCulture, out var goal);

        if (isNumber && IsValidSolettaGoal(goal))
        {
            SetSolettaGoal(GetExactTemperature(goal), slider);
            solettaGoalLabel.Text = Numbers.Format(goal); // the slider shows the lowest target as disabled
        }
        else if (isNumber && goal < MinSolettaGoal)
        {
            SetSolettaGoal(SolettaOff, slider);
            solettaGoalLabel.Text = QVLocalization.stringForKey("Disabled");
            ShowInputError("Value is less than 187,000 mK. Soletta will be Disabled.");
        }
        else
        {
            if (isNumber)
                solettaGoalLabel.Text = "";
            ShowInputError("You must enter a value between 187,000 and 387,000.");
        }
    }

    /// <summary>
    /// Returns the exact goal of a mission if the player sees this number as its goal. Otherwise, the soletta could stop a
    /// fraction short of it, and the mission would never be completed. Returns any other temperature as it is.
    /// </summary>
    double GetExactTemperature(int temperature)
    {
        var mission = World.currentMissions.Find(mission =>
            mission.missionType == QVMissionType.ChangeTemperature && Numbers.Round(mission.successThreshold) == temperature);
        return mission?.successThreshold ?? temperature;
    }

    /// <summary>Returns whether a target is a temperature. Other values switch the soletta off.</summary>
    static bool IsTemperature(double goal) => goal > 1;

    /// <summary>Returns the target that the soletta had before it was switched off, or else the current temperature.</summary>
    double GetLastSolettaGoal() => IsTemperature(lastSolettaGoal) ? lastSolettaGoal : World.heat();

    void SetSolettaGoal(double goal, Slider slider)
    {
        // The slider comes first, because its listeners set a less exact target.
        slider.Value = GetSliderValueForSolettaGoalValue(goal);
        SetSolettaGoal(goal);
    }

    void SetSolettaGoal(double goal)
    {
        // Remember the last target, but not the values that the slider passes while the player holds a key to move it to the left
        // end.
        var isSliderMoving = solettaGoalChanged.Age <= 0.2;
        if (IsTemperature(solettaGoal) && !isSliderMoving)
            lastSolettaGoal = solettaGoal;

        solettaGoal = goal;
        solettaGoalChanged = Stamp.Now;
        World.ForgetForecast();
    }

    /// <summary>Removes the separators between groups of digits, as in "250,000", "250.000", or "250 000".</summary>
    static string RemoveSeparators(string number)
    {
        return string.Concat(number.Where(static character => !IsSeparator(character)));

        static bool IsSeparator(char character) => character is ',' or '.' || char.IsWhiteSpace(character);
    }

    static void ShowInputError(string textKey)
    {
        var error = new Notice(QVLocalization.stringForKey("Number Required"), QVLocalization.stringForKey(textKey))
        {
            Icon = "Error",
            IsMessage = true,
            StaysOnTop = true, // a question about the new target may follow
        };
        error.Show();
    }

    /// <summary>Makes the new soletta hold the current temperature. On Earth, this also ends climate change.</summary>
    void StartSoletta()
    {
        solettaGoal = World.heat();
        if (World.planetName != "Earth") return;

        var climateChange = World.effects.entryWithName("Climate Change");
        if (climateChange != null)
            World.effects.effects.Remove(climateChange);
    }
}
