namespace Verdanova.World;

// Prices in thousands of credits, and times in seconds. Construction and upgrades are calculated in single precision.
public sealed partial class QVFacility
{
    /// <summary>The type of the facility, or the one that it will have after its construction.</summary>
    public QVFacilityType PlannedType => type > QVFacilityType.Empty ? type : constructionType;

    QVGovernor? Governor => city()?.Governor();

    static float GetBuildPrice(QVFacilityType type, QVGovernor? governor, QVGame world) =>
        GetBaseValue(type, "buildPrice", world) * (governor?.constructionCostModifier ?? 1);

    /// <summary>Returns the construction time in seconds. The more industrial the economy, the shorter it is.</summary>
    static int GetBuildTime(QVFacilityType type, QVGovernor? governor, QVGame world)
    {
        var isBeginner = world.difficulty == QVGameDifficulty.Beginner;
        var difficultyFactor = GetTimeFactor(isBeginner ? "build_time_beginner" : "build_time");
        var economyFactor = 1 - (float)QVConstants.QVCultureEffectRange * (float)world.economy;
        var governorFactor = governor?.constructionTimeModifier ?? 1;
        return Round(governorFactor * (difficultyFactor * (economyFactor * GetBaseValue(type, "buildTime", world))));
    }

    public float buildPrice() => GetBuildPrice(PlannedType, Governor, World);
    public int buildTime() => GetBuildTime(PlannedType, Governor, World);

    public int upgradePrice()
    {
        var governorFactor = Governor?.upgradeCostModifier ?? 1;
        return Round(governorFactor * (buildPrice() * 0.5f * levelMax));
    }

    public int upgradeTime()
    {
        var governorFactor = Governor?.upgradeTimeModifier ?? 1;
        return Round(governorFactor * (GetTimeFactor("upgrade_time") * buildTime() * levelMax));
    }

    public double demolishPrice() => level * typeTier();

    /// <summary>
    /// Returns the maintenance cost per minute in thousands of credits, as a negative number. It is 0 until the tutorial is
    /// complete, even though screens already show what it will be.
    /// </summary>
    public double maintenanceCost()
    {
        var isFree = isDisabled || IsAbandoned || IsWonder || !World.HasCompletedTutorial;
        return isFree ? 0 : GetMaintenanceCost(type, level, Governor, World);
    }

    static double GetMaintenanceCost(QVFacilityType type, int level, QVGovernor? governor, QVGame world)
    {
        var isBeginner = world.difficulty == QVGameDifficulty.Beginner;
        return isBeginner ? 0 : -0.5 * level * TierOf(type) * (governor?.maintenanceModifier ?? 1);
    }

    /// <summary>Returns a number from the entry of a type of facility, or 0 if the entry doesn't contain it.</summary>
    /// <param name="key">A key from <see cref="CreateInfo"/>.</param>
    public static float GetBaseValue(QVFacilityType type, string key, QVGame world)
    {
        var value = GetInfo(type, world)?.GetValueOrDefault(key);
        return value?.floatValue() ?? 0;
    }

    /// <summary>Returns a factor for construction times from the settings.</summary>
    static float GetTimeFactor(string key) => VNRemoteResources.Instance.GamePlay.Get<float>(key);

    static int Round(float amount) => (int)Numbers.Round(amount);
}
