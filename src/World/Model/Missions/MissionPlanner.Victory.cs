using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that lead to independence, and to what the faction needs to win.
sealed partial class MissionPlanner
{
    QVMission? ProposeVictory()
    {
        if (world.independence < 1) return ProposeIndependence();
        return world.hasBeenVictorious || world.IsVictoryPending() ? null : ProposeFactionGoal();
    }

    /// <summary>
    /// Returns a mission to become independent if the player has all culture points for that, and the climate can wait. The Sons
    /// of Hephaestus begin with the climate that they want. Where asteroids threaten the world, disasters also keep changing the
    /// climate, so it would never be good enough. Independence attracts asteroids, so the defense network has to be built first.
    /// </summary>
    QVMission? ProposeEarlyIndependence()
    {
        var canClimateWait = PrefersNativeClimate || world.orbit.hasBuiltShield;
        var pointsToSpend = world.culturePointsUntilIndependence();
        var hasAllPoints = pointsToSpend > 0 && world.culturePointsAvailable() >= pointsToSpend;
        return canClimateWait && hasAllPoints ? ProposeIndependence() : null;
    }

    QVMission ProposeIndependence()
    {
        // More people earn the next culture point.
        var moreHomes = world.culturePointsAvailable() > 0 ? null : ProposeHomes();
        return moreHomes ?? Propose(world.VictoryMission(), ChangeIndependence, world.independence, 1, "Independence");
    }

    /// <summary>
    /// Returns a mission to reach what the faction needs to win. The Gaians and the Sons of Hephaestus need a certain climate,
    /// for which there are other missions.
    /// </summary>
    QVMission? ProposeFactionGoal()
    {
        var technologyCount = world.researchLog.Count + world.resourceLog.Count;
        return world.factionID switch
        {
            QVFaction.UNSA when world.population() < QVVictoryUNSAMinimumPopulation =>
                CreateGoal("Increase Population", ChangePopulation, world.population(), QVVictoryUNSAMinimumPopulation),
            QVFaction.FFI when world.scienceLevel() < 1 =>
                CreateGoal("Research All Technologies", ChangeResearchCount, technologyCount, QVGame.TechnologyCount),
            QVFaction.Horizon when world.money < QVVictoryHorizonMinimumCredits =>
                CreateGoal("Increase Revenue", ChangeCredits, world.money, QVVictoryHorizonMinimumCredits),
            _ => null,
        };

        QVMission CreateGoal(string title, QVMissionType type, double beginning, double success) =>
            new(title, type, beginning, success, world) { description = world.FactionGoal() };
    }
}
