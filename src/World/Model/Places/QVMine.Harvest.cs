namespace Verdanova.World;

// The yield, income, and prices of a mine.
public sealed partial class QVMine
{
    /// <summary>How long the income is cached, in seconds.</summary>
    const double ReturnCacheDuration = 30;

    /// <summary>Returns how many kilograms a mine of this level yields per increment on the richest ground.</summary>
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
    public double harvestAmountForLevelAndIterationCount(int level, int iterationCount)
    {
        if (isDepleted) return 0;

        var yield = (float)(levelModifierForLevel(level) * iterationCount * Richness);
        return Math.Max(0, Math.Min(yield, (float)resourceQuantity));
    }

    public double standardHarvestAmountForIterationCount(int iterationCount) =>
        harvestAmountForLevelAndIterationCount(level, iterationCount);

    /// <summary>Returns how many minutes the mine will last at the given level, or 0 if there is nothing to extract.</summary>
    public double GetMinutesLeft(int level)
    {
        var harvestPerMinute = harvestAmountForLevelAndIterationCount(level, IncrementsPerMinute);
        return harvestPerMinute > 0 ? resourceQuantity / harvestPerMinute : 0;
    }

    public string FormatTimeLeft(int level) => RKConstants.Duration((int)GetMinutesLeft(level) * 60);

    /// <summary>
    /// Returns the income over the given number of increments, in thousands of credits. The rate can be up to 30 seconds old, and
    /// a mine that runs out during this time is paid for all of it.
    /// </summary>
    public double harvestReturnWithCount(int iterationCount)
    {
        if (harvestReturnUpdated.Age > ReturnCacheDuration)
        {
            harvestReturnCached = CalculateReturn(level, iterationCount: 1);
            harvestReturnUpdated = Stamp.Now;
        }
        return harvestReturnCached * iterationCount;
    }

    /// <summary>Returns the income per minute at the given level without any mine boost, in thousands of credits.</summary>
    public double GetIncomeWithoutBoost(int level) => CalculateReturn(level, IncrementsPerMinute) / World.MineBoost;

    /// <summary>Returns the income over the given number of increments, which depends on culture and any mine boost.</summary>
    double CalculateReturn(int level, int iterationCount)
    {
        var politicsFactor = World.politics * 0.5 + 1;
        var valuesFactor = 1 - World.values * 0.5;
        var harvest = harvestAmountForLevelAndIterationCount(level, iterationCount);
        return harvest * World.GetPricePerKg(resourceID) * politicsFactor * valuesFactor;
    }

    public void clearValueCaches() => harvestReturnUpdated = default;

    /// <summary>Sells the ore of a number of increments, but doesn't extract it yet.</summary>
    internal void SellOre(int iterationCount) => World.changeMoney(harvestReturnWithCount(iterationCount));

    /// <summary>Extracts ore. If nothing is left afterward, closes the mine and tells the player.</summary>
    internal void ExtractOre(int iterationCount)
    {
        if (isDepleted) return;

        var harvest = harvestAmountForLevelAndIterationCount(level, iterationCount);
        resourceQuantity = Math.Max(0, resourceQuantity - harvest); // the harvest is rounded, and may exceed what is left
        var isEmpty = Numbers.Round(resourceQuantity) < 1;
        if (isEmpty)
            Close();
    }

    void Close()
    {
        isDepleted = true;
        clearValueCaches();
        World.AddNotificationPopup(
            QVLocalization.stringForKey("Mine Depleted"),
            QVLocalization.stringForKey("Mine is depleted", FormatName(), outpost()?.name),
            "Icon_Outpost", NoticeKind.Unexpected);
    }
}
