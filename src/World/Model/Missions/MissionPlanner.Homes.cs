using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that bring people to the world, and give them homes.
sealed partial class MissionPlanner
{
    /// <summary>
    /// Whether people have to live outside to earn the remaining culture points for independence, because homes can only hold
    /// enough people for the first half of all points.
    /// </summary>
    bool NeedsOpenAir
    {
        get
        {
            const int PointsEarnedOutside = 10;
            var pointsToEarn = world.culturePointsUntilIndependence() - world.culturePointsAvailable();
            return pointsToEarn <= PointsEarnedOutside;
        }
    }

    /// <summary>
    /// Whether homes can be upgraded to house more people, who make room for more facilities. Never true for the Sons of
    /// Hephaestus, because larger homes also add water.
    /// </summary>
    bool CanUpgradeHomes => !PrefersNativeClimate && world.cities.Exists(static city => city.facilities.Exists(IsUpgradableHome));

    /// <summary>Returns a mission to bring people to the world, or null if its cities are inhabited.</summary>
    QVMission? ProposeSettling()
    {
        if (world.cities.Count > 0) return world.population() < 1 ? Propose("Build a New Hab", ChangePopulation, 0, 1) : null;

        // People on moons can still win, even if there is no land for a city.
        var canOnlyLiveOnMoons = world.population() >= 1 && !world.HasLand;
        return canOnlyLiveOnMoons ? ProposeVictory() : Propose("Establish a City", ConstructCity, 0, 1);
    }

    /// <summary>
    /// Returns a mission to build a home in an abandoned city, or null if there is none. Its facilities stand still until then,
    /// which can make all other missions impossible.
    /// </summary>
    QVMission? ProposeResettling()
    {
        var hasAbandonedCity = world.cities.Exists(static city =>
            !city.IsInhabited && city.facilities.Count > 0 && !city.anyFacilitiesUnderConstruction());
        return hasAbandonedCity
            ? Propose("Build a New Hab", ChangeHabitations, world.habitations(), world.habitations() + 1)
            : null;
    }

    /// <summary>
    /// Returns a mission to build more homes while they help to earn culture points. There are at least six hours between two of
    /// these missions, because cities are soon full again.
    /// </summary>
    QVMission? ProposeMoreHomes()
    {
        if (world.HasRecentlyCompleted(ChangeHabitations)) return null;

        var canEarnPointsWithHomes = !NeedsOpenAir || PrefersNativeClimate && world.independence < 1;
        var shouldAddHomes = world.HasRoomForFacilities ? canEarnPointsWithHomes : CanUpgradeHomes;
        return shouldAddHomes ? ProposeHomes() : null;
    }

    /// <summary>Returns a mission to build more homes if the existing ones are almost full and nobody can live outside.</summary>
    QVMission? ProposeHomes()
    {
        var hasRoomForPeople = world.population() < world.habitations() * 0.9f;
        if (world.canSupportFauna() || hasRoomForPeople) return null;
        return Propose("Increase Habitations", ChangeHabitations, world.habitations(), Math.Max(100, world.habitations() * 1.25));
    }

    static bool IsUpgradableHome(QVFacility facility) => facility.habitations() > 0 && facility.canBeUpgraded();
}
