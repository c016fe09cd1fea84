namespace Verdanova.Game;

// Who leads the world.
public sealed partial class QVGame
{
    static readonly (string Name, string Adjective, double Politics, double Values, double Economy, double Environmentalism)[] factions =
    [
        ("Daughters of Gaia", "Gaian", 0, 0, -0.6, 0.3),
        ("Sons of Hephaestus", "Rodedovoder", 0, 0, 0.3, -0.6),
        ("United Nations Space Administration", "UNSA", -0.6, 0.3, 0, 0),
        ("Horizon Corporation", "Horizon", 0.3, -0.6, 0, 0),
        ("Far-Future Institute", "FFI", 0, 0.6, 0.3, 0),
    ];

    static readonly string[][] factionTexts = [.. Tables.Read("FactionTexts")];

    /// <summary>Gives the world to a faction, with its ways.</summary>
    public void setFaction(QVFaction inputFactionID)
    {
        factionID = inputFactionID;
        if (inputFactionID is >= 0 and < QVFaction.Count)
            (_, _, politics, values, economy, environmentalism) = factions[(int)inputFactionID];
        if (inputFactionID == QVFaction.Sons) researchLog = [QVFacilityType.Habitations1HabUnit];

        if (isLTE) (couldSupportFlora, couldSupportFauna) = (canSupportFlora(), canSupportFauna());
        else if (currentMissions.Count == 0 && NewCurrentMission() is { } mission) AddMission(mission);
    }

    public static List<string> factionNames() => [.. factions.Select(f => f.Name)];
    public static List<string> factionAdjectives() => [.. factions.Select(f => f.Adjective)];

    public string factionName() => factions[(int)factionID].Name;
    public string factionAdjective() => factions[(int)factionID].Adjective;
    public string localizedFactionName() => QVLocalization.stringForKey(factionName());
    public string localizedFactionAdjective() => QVLocalization.stringForKey(factionAdjective());

    /// <summary>What a player reads before choosing a faction for a world.</summary>
    public static string factionDescriptions(QVFaction faction, string planetName)
    {
        if (faction is < 0 or >= QVFaction.Count) return "";
        var text = factionTexts[(int)faction];
        var (condition, background) = (text[5], text[6]);
        string[] goal = faction switch
        {
            QVFaction.UNSA => [Numbers.Shown(QVConstants.QVVictoryUNSAMinimumPopulation)],
            QVFaction.Horizon => [QVConstants.QVFormatCurrency(QVConstants.QVVictoryHorizonMinimumCredits)],
            _ => [],
        };
        if (IsWonByIndependenceAlone(planetName)) (condition, goal) = ("", []);
        return QVLocalization.stringForKey(
            $"{background}\n\nFACTION DETAILS\n{string.Join('\n', text[1..5])}\n-- VICTORY: %@{condition}",
            [VictoryRequirementForWorld(planetName), .. goal]);
    }

    /// <summary>The names of sprites.</summary>
    public string factionIcon() => $"Faction_{(int)factionID}";
    public string factionCharacter(bool cropped = true) => $"FactionCharacter_{(int)factionID}{(cropped ? "_cropped" : "")}";
}
