namespace Verdanova.World;

// What it takes to win, and what winning is called here.
public sealed partial class QVGame
{
    /// <summary>Once: after its victory the world goes on.</summary>
    public bool IsVictoryPending() => !hasBeenVictorious && independence > 0.99 && population() > 1
        && (MeetsFactionVictoryRequirement() || IsWonByIndependenceAlone(planetName));

    /// <summary>The faction's own condition. Independence comes on top.</summary>
    public bool MeetsFactionVictoryRequirement() => factionID switch
    {
        QVFaction.Gaians or QVFaction.Sons => isParadiseForFaction(factionID),
        QVFaction.UNSA => population() >= QVConstants.QVVictoryUNSAMinimumPopulation,
        QVFaction.FFI => scienceLevel() >= 1,
        _ => money >= QVConstants.QVVictoryHorizonMinimumCredits,
    };

    public string VictoryRequirement() => VictoryRequirementForWorld(planetName, independence);

    public static string VictoryRequirementForWorld(string planetName, double independence = 0) =>
        QVLocalization.stringForKey(Victory(planetName, independence).Requirement);

    /// <summary>The way there, in English.</summary>
    public string VictoryRoad() => Victory(planetName, independence).Road;

    /// <summary>What there is to achieve, as the player reads it. Not every world wants its independence.</summary>
    public string VictoryTerm() => VictoryTerm(planetName, independence);

    public static string VictoryTerm(string planetName, double independence) =>
        QVLocalization.stringForKey(Victory(planetName, independence).Term);

    /// <summary>In English, for tables.</summary>
    public string VictoryName() => Victory(planetName, independence).Term;

    /// <summary>Whom an age of the Earth proves right as it is now, in English: the A.I. that watches learns it.</summary>
    public string LessonOfSimulation()
    {
        if (isParadiseForFaction(QVFaction.Sons)) return KnowsDuvuAsRed ? "Zevize: for Red" : "Zevize: for Duvu";
        return isParadiseForFaction(QVFaction.Gaians) ? "Zevize: for Rozor" : "Zevize: for nobody";
    }

    /// <summary>On these worlds the factions' own conditions do not count.</summary>
    static bool IsWonByIndependenceAlone(string planetName) =>
        StartingWorlds.BundleOf(planetName) is QVWorldBundle.Trappist or QVWorldBundle.HistoricalEarths;

    static (string Requirement, string Term, string Road) Victory(string planetName, double independence) => planetName switch
    {
        "Earth" => ("Achieve Unification", "Unification", "The Road to Unification"),
        "Lethe" => independence <= QVConstants.QVLetheInvestigationBreakthroughThreshold
            ? ("Repopulate Lethe", "Investigation", "The Lost Colony of Lethe")
            : ("Find a Cure", "Cure", "The Race for a Cure"),
        _ => StartingWorlds.BundleOf(planetName) switch
        {
            QVWorldBundle.Trappist => ("Decrypt Artifact", "Decryption", "Decrypting the Device"),
            QVWorldBundle.HistoricalEarths => ("Achieve Independence", "Completion", "Project Zevize"),
            _ => ("Achieve Independence", "Independence", "The Road to Independence"),
        },
    };
}
