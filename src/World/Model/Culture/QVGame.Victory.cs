namespace Verdanova.World;

// The conditions for victory, and what victory is called on each world.
public sealed partial class QVGame
{
    /// <summary>Returns whether the player has won this world, but hasn't seen the victory screen yet.</summary>
    public bool IsVictoryPending()
    {
        if (hasBeenVictorious || independence <= 0.99 || population() <= 1) return false;
        return MeetsFactionVictoryRequirement() || IsWonByIndependenceAlone(planetName);
    }

    /// <summary>Returns whether the faction's own condition is met. Victory also takes independence.</summary>
    public bool MeetsFactionVictoryRequirement() => factionID switch
    {
        QVFaction.Gaians or QVFaction.Sons => isParadiseForFaction(factionID),
        QVFaction.UNSA => population() >= QVConstants.QVVictoryUNSAMinimumPopulation,
        QVFaction.FFI => scienceLevel() >= 1,
        _ => money >= QVConstants.QVVictoryHorizonMinimumCredits,
    };

    /// <summary>Returns what the faction needs to win, apart from independence, and how to get there.</summary>
    public string FactionGoal()
    {
        var goal = factionID switch
        {
            QVFaction.UNSA => QVConstants.QVFormatPopulation(QVConstants.QVVictoryUNSAMinimumPopulation),
            QVFaction.Horizon => QVConstants.QVFormatCurrency(QVConstants.QVVictoryHorizonMinimumCredits),
            _ => WorldNameInSentence(),
        };
        return QVLocalization.stringForKey(LanguageTables.GetEnglishOrThrow($"Mission: {factionID}"), goal);
    }

    public string VictoryRequirement() => VictoryRequirementForWorld(planetName, independence);

    public static string VictoryRequirementForWorld(string planetName, double independence = 0) =>
        QVLocalization.stringForKey(Victory(planetName, independence).Requirement);

    /// <summary>Returns the English title of the mission to reach the world's goal, such as "Achieve Independence".</summary>
    internal string VictoryMission() => Victory(planetName, independence).Requirement;

    /// <summary>Returns the English name of the way to victory, such as "The Road to Independence".</summary>
    public string VictoryRoad() => Victory(planetName, independence).Road;

    /// <summary>Returns the name of the world's goal in the player's language, such as "Independence" or "Cure".</summary>
    public string VictoryTerm() => VictoryTerm(planetName, independence);

    public static string VictoryTerm(string planetName, double independence) =>
        QVLocalization.stringForKey(Victory(planetName, independence).Term);

    /// <summary>Returns the English name of the world's goal, which is a key in data tables.</summary>
    public string VictoryName() => Victory(planetName, independence).Term;

    /// <summary>
    /// Returns the text key for the lesson that an A.I. learns from a historical Earth. It depends on whether the planet is
    /// preserved, as Duvu wants, or has become a paradise, as Rozor wants.
    /// </summary>
    public string LessonOfSimulation()
    {
        if (isParadiseForFaction(QVFaction.Sons)) return KnowsDuvuAsRed ? "Zevize: for Red" : "Zevize: for Duvu";
        return isParadiseForFaction(QVFaction.Gaians) ? "Zevize: for Rozor" : "Zevize: for nobody";
    }

    /// <summary>Returns whether independence is enough to win a world. The factions' own conditions don't count there.</summary>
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
