namespace Verdanova.World;

// The yield, income, and prices of a mine.
public sealed partial class QVMine
{
    /// <summary>Returns how many kilograms a mine on the richest ground contains.</summary>
    public static double maxKgPerMine() =>
        QVConstants.MaxKgPerMine * (QVGame.Current.difficulty == QVGameDifficulty.Beginner ? 3 : 1);
    public double levelModifierForLevel(int inputLevel) => ((inputLevel - 1) * 0.5 + 1) * 10;

    public bool canBeUpgraded() => level < QVConstants.QVModuleMaximumLevel;

    public void upgrade()
    {
        level++;
        clearValueCaches();
    }

    public double upgradePrice() => levelModifierForLevel(level + 1) * ((int)resourceID + 1);
    public double demolishPrice() => level * ((int)resourceID + 1);

    /// <summary>Returns how many kilograms the mine yields in a number of increments, but no more than are left.</summary>
    public double harvestAmountForLevelAndIterationCount(int level, int iterationCount) => isDepleted
        ? 0
        : Math.Max(0, Math.Min((float)(levelModifierForLevel(level) * iterationCount * resourceScarcity), (float)resourceQuantity));

    public double standardHarvestAmountForIterationCount(int iterationCount) =>
        harvestAmountForLevelAndIterationCount(level, iterationCount);

    /// <summary>Returns how many minutes the mine will last at the given level, or 0 if there is nothing to extract.</summary>
    public double MinutesLeft(int level) =>
        harvestAmountForLevelAndIterationCount(level, Minute) is > 0 and var harvest ? resourceQuantity / harvest : 0;

    public string FormatTimeLeft(int level) => RKConstants.Duration((int)MinutesLeft(level) * 60);

    /// <summary>
    /// Returns the income over the given number of increments, in thousands of credits. The rate can be up to 30 seconds old, and
    /// a mine that runs out during this time is paid for all of it.
    /// </summary>
    public double harvestReturnWithCount(int iterationCount)
    {
        if (harvestReturnUpdated.Age > 30)
            (harvestReturnCached, harvestReturnUpdated) = (ReturnAt(level, 1), Stamp.Now);
        return harvestReturnCached * iterationCount;
    }

    /// <summary>Money a minute, also when no boost is left.</summary>
    public double GetReturnWithoutBoost(int level) => ReturnAt(level, Minute) / QVGame.Current.MineBoost;

    double ReturnAt(int level, int iterationCount) => harvestAmountForLevelAndIterationCount(level, iterationCount) * priceForResource(resourceID)
        * (QVGame.Current.politics * 0.5 + 1) * (1 - QVGame.Current.values * 0.5);

    public void clearValueCaches() => harvestReturnUpdated = default;

    public void incrementWithCount(int iterationCount)
    {
        if (isDepleted) return;
        var amount = harvestAmountForLevelAndIterationCount(level, iterationCount);
        QVGame.Current.changeMoney(harvestReturnWithCount(iterationCount));
        resourceQuantity = Math.Max(0, resourceQuantity - amount); // the amount is rounded, and may exceed what is left
        if (Numbers.Round(resourceQuantity) >= 1) return;

        isDepleted = true;
        clearValueCaches();
        QVGame.Current.AddNotificationPopup(QVLocalization.stringForKey("Mine Depleted"),
            QVLocalization.stringForKey("Mine is depleted", FormatName(), outpost()?.name),
            "Icon_Outpost", NoticeKind.Unexpected);
    }
}
