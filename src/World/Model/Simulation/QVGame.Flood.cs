namespace Verdanova.World;

// Checks whether the sea or lava leaves enough land for a new city. If not, a world without cities is lost. On Beginner
// difficulty, the sea is lowered instead.
public sealed partial class QVGame
{
    /// <summary>
    /// The smallest area of land on which players can still find a place for a city, as a share of the planet's surface.
    /// </summary>
    const double SmallestIsland = 0.0001;

    /// <summary>The land that beginners get back after a flood, as a share of the planet's surface.</summary>
    const double LandForBeginners = 0.1;

    /// <summary>
    /// The sea level above which beginners get land back even if they still have cities, as a share of the elevation range.
    /// </summary>
    const float DeepSea = 0.95f;

    /// <summary>
    /// Whether the game is over: no cities or inhabited moon bases are left, and there won't be any land for a new city. Outposts
    /// make no difference. Once the player has been told, the world stays lost until there is land again. Otherwise, they would
    /// be told again whenever the sea recedes for a moment.
    /// </summary>
    public bool IsLost
    {
        get
        {
            var isAnyoneLeft = cities.Count > 0 || orbit.moons.Exists(static moon => moon.IsInhabited);
            if (isAnyoneLeft) return false;
            if (HasAnnouncedLoss) return !HasLand;
            return IsLandLost() && !WillHaveLand();
        }
    }

    /// <summary>
    /// Whether the player has been told that the world is lost. From then on, the only mission is the one for lost worlds.
    /// </summary>
    bool HasAnnouncedLoss => currentMissions is [var onlyMission] && MissionPlanner.IsForLostWorld(onlyMission);

    /// <summary>Whether there is enough dry land for a city, even if other places already occupy it.</summary>
    internal bool HasLand => HasLandAbove(Math.Max(oceanTotalRatio(), lavaRatio()));

    /// <summary>
    /// Returns whether the sea or lava leaves no land for a city, and isn't receding. Beginners always get land back from the
    /// sea.
    /// </summary>
    internal bool IsLandLost()
    {
        if (!HasLandAbove(lavaRatio())) return heatGrowthStatus() >= 0;

        var getsLandBack = difficulty == QVGameDifficulty.Beginner;
        return !getsLandBack && !HasLandAbove(oceanTotalRatio()) && waterGrowthStatus() >= 0;
    }

    /// <summary>
    /// Returns whether there will be enough dry land for a city within 24 hours. For example, while the soletta warms an icy
    /// world, the sea can cover everything for an hour before it turns into vapor.
    /// </summary>
    bool WillHaveLand()
    {
        var forecast = GetForecast();
        return forecast.FindFirstMinute(minute => HasLandAbove(forecast.GetFloodLevel(minute))) != null;
    }

    /// <summary>Returns whether there is enough land for a city above the given level of the sea or lava.</summary>
    /// <param name="level">The level as a share of the elevation range.</param>
    bool HasLandAbove(double level)
    {
        var isFlooded = level > 0 && level > GetSeaLevelFor(SmallestIsland);
        return !isFlooded;
    }

    /// <summary>
    /// Returns the sea level that leaves the given share of the surface dry, as a share of the elevation range.
    /// </summary>
    double GetSeaLevelFor(double landShare) => DryLand.GetSeaLevelFor(landShare, GroundMaps.Heights(planetName, gameID));

    /// <summary>Lowers the sea if almost everything is flooded, so that beginners have land for a new city.</summary>
    void RestoreFloodedLand()
    {
        var isSeaDeep = seaLevel(forceRefresh: true) > elevationRange * DeepSea;
        var hasNoPlaceLeft = cities.Count == 0 && !HasLandAbove(oceanTotalRatio());
        if (!isSeaDeep && !hasNoPlaceLeft) return;

        var newSeaLevel = elevationRange * GetSeaLevelFor(LandForBeginners);
        baseSeaLevel = newSeaLevel / seaLevelHeatModifier(); // the modifier can't be 0, because there is a sea
        seaLevel(forceRefresh: true); // so that places on the new land don't count as flooded
    }

    /// <summary>Returns the elevation of the lowest city, outpost, mine, or village, or null if there are none.</summary>
    double? FindLowestElevation()
    {
        var sites = allSites().Concat(natives.villages).Select(static site => site.elevation);
        var mines = outposts.SelectMany(static outpost => outpost.modules).Select(static mine => mine.elevation);
        return sites.Concat(mines).Min(static elevation => (double?)elevation);
    }
}
