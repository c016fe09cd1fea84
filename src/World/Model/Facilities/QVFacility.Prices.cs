namespace Verdanova.World;

// Prices in thousands of credits, and times in seconds. Construction and upgrades are calculated in single precision.
public sealed partial class QVFacility
{
    /// <summary>What is or will be here.</summary>
    public QVFacilityType PlannedType => type > QVFacilityType.Empty ? type : constructionType;

    QVGovernor? Governor => city()?.Governor();

    public static float BuildPrice(QVFacilityType type, QVGovernor? governor) =>
        GetBaseValue(type, "buildPrice") * (governor?.constructionCostModifier ?? 1);

    public static int BuildTime(QVFacilityType type, QVGovernor? governor)
    {
        var world = QVGame.Current;
        var pace = Pace(world.difficulty == QVGameDifficulty.Beginner ? "build_time_beginner" : "build_time");
        var industry = 1 - (float)QVConstants.QVCultureEffectRange * (float)world.economy;
        return Rounded((governor?.constructionTimeModifier ?? 1) * (pace * (industry * GetBaseValue(type, "buildTime"))));
    }

    public float buildPrice() => BuildPrice(PlannedType, Governor);
    public int buildTime() => BuildTime(PlannedType, Governor);

    public int upgradePrice() => Rounded((Governor?.upgradeCostModifier ?? 1) * (buildPrice() * 0.5f * levelMax));
    public int upgradeTime() => Rounded((Governor?.upgradeTimeModifier ?? 1) * (Pace("upgrade_time") * buildTime() * levelMax));

    public double demolishPrice() => level * typeTier();

    /// <summary>
    /// Returns the maintenance cost per minute in thousands of credits, as a negative number. It is 0 until the tutorial is
    /// complete, even though screens already show what it will be.
    /// </summary>
    public double maintenanceCost() =>
        isDisabled || IsAbandoned || levelMax > QVConstants.QVFacilityMaximumLevel || !QVGame.Current.HasCompletedTutorial ? 0
            : MaintenanceCost(type, level, Governor);

    static double MaintenanceCost(QVFacilityType type, int level, QVGovernor? governor) =>
        QVGame.Current.difficulty == QVGameDifficulty.Beginner ? 0
            : -0.5 * level * TierOf(type) * (governor?.maintenanceModifier ?? 1);

    public static float GetBaseValue(QVFacilityType type, string key) =>
        infoForType(type)?.GetValueOrDefault(key) is { } amount ? amount.floatValue() : 0;

    static float Pace(string key) => NXUtils.GetValue(VNRemoteResources.Instance.GamePlay, key, 0f);

    static int Rounded(float amount) => (int)Numbers.Round(amount);
}
