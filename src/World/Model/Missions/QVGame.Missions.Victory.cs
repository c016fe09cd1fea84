using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that lead to independence, and to what the faction needs to win.
public sealed partial class QVGame
{
    /// <summary>Returns what the faction needs to win, apart from independence, and how to get there.</summary>
    public string FactionGoal()
    {
        var goal = factionID switch
        {
            QVFaction.UNSA => QVFormatPopulation(QVVictoryUNSAMinimumPopulation),
            QVFaction.Horizon => QVFormatCurrency(QVVictoryHorizonMinimumCredits),
            _ => WorldNameInSentence(),
        };
        return QVLocalization.stringForKey(LanguageTables.GetEnglishOrThrow($"Mission: {factionID}"), goal);
    }

    QVMission? ProposeVictory()
    {
        if (independence < 1) return ProposeIndependence();
        return hasBeenVictorious || IsVictoryPending() ? null : ProposeFactionGoal();
    }

    /// <summary>
    /// Returns a mission to become independent if the player has all culture points for that, and the climate can wait. The Sons
    /// of Hephaestus begin with the climate that they want. Where asteroids threaten the world, disasters also keep changing the
    /// climate, so it would never be good enough. Independence attracts asteroids, so the defense network has to be built first.
    /// </summary>
    QVMission? ProposeEarlyIndependence()
    {
        var canClimateWait = PrefersNativeClimate || orbit.hasBuiltShield;
        var pointsToSpend = culturePointsUntilIndependence();
        var hasAllPoints = pointsToSpend > 0 && culturePointsAvailable() >= pointsToSpend;
        return canClimateWait && hasAllPoints ? ProposeIndependence() : null;
    }

    QVMission ProposeIndependence()
    {
        // More people earn the next culture point.
        var moreHomes = culturePointsAvailable() > 0 ? null : ProposeHomes();
        if (moreHomes != null) return moreHomes;

        var title = Victory(planetName, independence).Requirement;
        return Propose(title, ChangeIndependence, independence, 1, "Independence");
    }

    /// <summary>
    /// Returns a mission to reach what the faction needs to win. The Gaians and the Sons of Hephaestus need a certain climate,
    /// for which there are other missions.
    /// </summary>
    QVMission? ProposeFactionGoal()
    {
        var technologyCount = researchLog.Count + resourceLog.Count;
        return factionID switch
        {
            QVFaction.UNSA when population() < QVVictoryUNSAMinimumPopulation =>
                CreateGoal("Increase Population", ChangePopulation, population(), QVVictoryUNSAMinimumPopulation),
            QVFaction.FFI when scienceLevel() < 1 =>
                CreateGoal("Research All Technologies", ChangeResearchCount, technologyCount, TechnologyCount),
            QVFaction.Horizon when money < QVVictoryHorizonMinimumCredits =>
                CreateGoal("Increase Revenue", ChangeCredits, money, QVVictoryHorizonMinimumCredits),
            _ => null,
        };

        QVMission CreateGoal(string title, QVMissionType type, double beginning, double success) =>
            new(title, type, beginning, success, this) { description = FactionGoal() };
    }

    /// <summary>
    /// Returns a mission to grow the biomass that the Gaians need to win. If farms in orbit already feed everybody, or the
    /// biomass has only drifted below its goal, independence comes first.
    /// </summary>
    QVMission? ProposeBiomassForVictory()
    {
        if (factionID != QVFaction.Gaians) return null;

        var mission = ProposeMaxBiomass("Paradise");
        var canWait = mission != null && (orbit.hasBuiltSkyFarm || HasOnlyDrifted(mission));
        return independence < 1 && canWait ? null : mission;
    }

    /// <summary>
    /// Returns a mission to build more homes while they help to earn culture points. There are at least six hours between two of
    /// these missions, because cities are soon full again.
    /// </summary>
    QVMission? ProposeMoreHomes()
    {
        if (HasRecentlyCompleted(ChangeHabitations)) return null;

        var canEarnPointsWithHomes = !NeedsOpenAir || PrefersNativeClimate && independence < 1;
        var shouldAddHomes = HasRoomForFacilities ? canEarnPointsWithHomes : CanUpgradeHomes;
        return shouldAddHomes ? ProposeHomes() : null;
    }

    /// <summary>Returns a mission to build more homes if the existing ones are almost full and nobody can live outside.</summary>
    QVMission? ProposeHomes()
    {
        var hasRoomForPeople = population() < habitations() * 0.9f;
        if (canSupportFauna() || hasRoomForPeople) return null;
        return Propose("Increase Habitations", ChangeHabitations, habitations(), Math.Max(100, habitations() * 1.25));
    }
}
