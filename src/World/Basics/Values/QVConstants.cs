namespace Verdanova.World;

/// <summary>The constants of the game's rules and of its interface.</summary>
public static partial class QVConstants
{
    /// <summary>
    /// The minimum distance between two mines, as a fraction of the width of an outpost's map. It only has to be kept in one
    /// direction, horizontally or vertically.
    /// </summary>
    public const double MinMineRadius = 0.15;
    public const double MaxKgPerMine = 1000000;
    public const int QVStartingFastForwardHours = 3;
    public const int QVHexWidth = 78, QVHexHeight = 90;
    public const int QVHexWidthLarge = 104, QVHexHeightLarge = 120;

    /// <summary>The duration of one increment of a world, in seconds.</summary>
    public const int QVGameIncrementTimeInterval = 2;
    public const float QVGameIncrementCountPerMin = 30;
    public const int QVCacheVariableRefreshRate = -30;

    /// <summary>The number of credits in one unit of money. Worlds store their money in thousands.</summary>
    public const double QVCurrencyModifier = 1000;
    public const double QVOrbitSolettaPercentPerMinute = 0.1;
    public const double QVConservationCost = 10;
    public const double QVTutorialBracketTag = 27835458;
    public const int QVZorazovodTimerInterval = 3600;
    public const int QVTrappistTimerInterval = 1800;
    public const double QVGameBiosphereRatioDivisor = 30000;
    public const int QVFacilityMaximumLevel = 5, QVFacilityWonderLevel = 10;
    public const int QVModuleMaximumLevel = 5;
    public const double QVCultureEffectRange = 0.5;
    public const double QVBiomassNaturalGrowthRate = 0.00005;
    public const double QVMinBiomassPercentForFauna = 0.3;
    public const double QVMinSeaLevelPercentForFlora = 0.25;
    public const double QVMinSeaLevelPercentForFauna = 0.5;
    public const double QVPopulationNaturalGrowthRate = 0.0005;
    public const double QVNativePopulationNaturalGrowthRate = 0.000005;
    public const double QVPopulationBiomassConsumptionRate = 0.0000005;
    public const double QVVictoryUNSAMinimumPopulation = 500000000;
    public const double QVVictoryHorizonMinimumCredits = 1000000;
    public const double QVOrbitSpaceElevatorBaseMoneyBonus = 50;
    public const double QVOrbitSpaceElevatorBasePopulationBonus = 250;
    public const double QVOrbitSpaceElevatorOtherPopulationBonus = 100;
    public const double QVLetheInvestigationBreakthroughThreshold = 0.33;

    /// <summary>The name of the node that covers the part of the screen without notches and rounded corners.</summary>
    const string SafeAreaName = "SafeArea";

    /// <summary>The width of the screen while no scene is open, in interface units.</summary>
    const float DefaultScreenWidth = 720;

    /// <summary>The average time between two random events, and the maximum deviation from it, in seconds.</summary>
    public const int QVErisTimeInterval = 150, QVErisRandRadius = 45;

    public static readonly Color QVWorldMakerWaterColor = new(0, 0.101960786f, 0.16862746f);
    public static readonly Color QVWorldMakerShallowWaterColor = new(0, 1, 0.88235295f);
    public static readonly Color QVWorldMakerIceColor = new(0.8f, 0.8f, 0.8f);
    public static readonly Color QVColorBlueGlow = new(0.506f, 0.804f, 1);
    public static readonly Color QVParadiseGreen = new(0.5058824f, 1, 0.7019608f);
    public static readonly Color QVBarrenRed = new(1, 0.60784316f, 0.6039216f);

    /// <summary>The color of values that are bad news.</summary>
    public static readonly Color WarningColor = Color.FromBytes(255, 190, 92);

    /// <summary>The number of seconds by which a premium point shortens work.</summary>
    public static float QVHurryTimeInterval() => VNRemoteResources.Instance.OrvexPoints.Get<int>("normal_time_interval");

    /// <inheritdoc cref="QVHurryTimeInterval"/>
    public static float QVHurryTimeIntervalExpert() => VNRemoteResources.Instance.OrvexPoints.Get<int>("expert_time_interval");

    /// <summary>Returns the average time between two transmissions, in seconds.</summary>
    public static int QVRewardTimerInterval() => VNRemoteResources.Instance.Ads.Get<int>("ad_time_interval");

    /// <summary>Returns the maximum deviation from the average time between two transmissions, in seconds.</summary>
    public static int QVRewardTimerIntervalVariance() => VNRemoteResources.Instance.Ads.Get<int>("ad_time_variance");

    /// <summary>
    /// Returns the width of the safe area, in interface units. For any other canvas name, the method returns the width of the
    /// whole screen.
    /// </summary>
    public static float ScreenWidth(string canvasName = SafeAreaName) =>
        FindSafeArea(canvasName)?.Width ?? MainCanvas?.Resolution ?? DefaultScreenWidth;

    /// <summary>Returns the height of the safe area or the whole screen, in interface units.</summary>
    /// <inheritdoc cref="ScreenWidth"/>
    public static float ScreenHeight(string canvasName = SafeAreaName) =>
        FindSafeArea(canvasName)?.Height ?? MainCanvas?.Node.Box.Height ?? DefaultScreenWidth * Screen.Height / Screen.Width;

    static Canvas? MainCanvas => Scenes.Find("Canvas")?.Get<Canvas>();

    /// <summary>Returns the safe area of the current scene. Null for any other canvas name.</summary>
    static Box? FindSafeArea(string canvasName) => canvasName == SafeAreaName ? Scenes.Find(SafeAreaName)?.Box : null;
}
