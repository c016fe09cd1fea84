namespace Verdanova.World;

// What the mine brings, and what it costs.
public sealed partial class QVMine
{
    /// <summary>What the richest ground holds.</summary>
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

    /// <summary>Kilograms: no more than are left.</summary>
    public double harvestAmountForLevelAndIterationCount(int level, int iterationCount) => isDepleted
        ? 0
        : Math.Max(0, Math.Min((float)(levelModifierForLevel(level) * iterationCount * resourceScarcity), (float)resourceQuantity));

    public double standardHarvestAmountForIterationCount(int iterationCount) =>
        harvestAmountForLevelAndIterationCount(level, iterationCount);

    /// <summary>In minutes: until nothing is left, were it at this level. Ground without ore is empty at once.</summary>
    public double MinutesLeft(int level) =>
        harvestAmountForLevelAndIterationCount(level, Minute) is > 0 and var harvest ? resourceQuantity / harvest : 0;

    public string FormatTimeLeft(int level) => RKConstants.Duration((int)MinutesLeft(level) * 60);

    /// <summary>Money, at the rate of half a minute ago at most, even if the mine runs out before.</summary>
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
        resourceQuantity = Math.Max(0, resourceQuantity - amount); // the amount is rounded, perhaps up
        if (Numbers.Round(resourceQuantity) >= 1) return;

        isDepleted = true;
        clearValueCaches();
        QVGame.Current.AddNotificationPopup(QVLocalization.stringForKey("Mine Depleted"),
            QVLocalization.stringForKey("Mine is depleted", FormatName(), outpost()?.name),
            "Icon_Outpost", NoticeKind.Unexpected);
    }
}
