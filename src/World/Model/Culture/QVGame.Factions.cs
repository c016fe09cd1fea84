namespace Verdanova.World;

// The faction that leads the world.
public sealed partial class QVGame
{
    sealed record Faction(QVFaction Id, string Name, string Adjective, double Politics, double Values, double Economy,
        double Environmentalism);

    static readonly Dictionary<QVFaction, Faction> factions = Table.Read<QVFaction, Faction>("Factions.txt");

    /// <summary>Puts a faction in charge of the world, and gives the people its culture.</summary>
    public void setFaction(QVFaction inputFactionID)
    {
        factionID = inputFactionID;
        if (factions.TryGetValue(inputFactionID, out var faction))
        {
            politics = faction.Politics;
            values = faction.Values;
            economy = faction.Economy;
            environmentalism = faction.Environmentalism;
        }
        if (inputFactionID == QVFaction.Sons)
            researchLog = [QVFacilityType.Habitations1HabUnit];

        if (isLTE)
        {
            couldSupportFlora = canSupportFlora();
            couldSupportFauna = canSupportFauna();
        }
        else if (currentMissions.Count == 0 && NewCurrentMission() is { } mission)
        {
            AddMission(mission);
        }
    }

    public static List<string> factionNames() => [.. factions.Values.Select(f => f.Name)];

    public string factionName() => factions[factionID].Name;
    public string localizedFactionName() => QVLocalization.stringForKey(factionName());

    /// <summary>Returns the description of a faction, which ends with what it has to achieve on this planet.</summary>
    public static string factionDescriptions(QVFaction faction, string planetName)
    {
        if (!factions.TryGetValue(faction, out var entry)) return "";

        List<string> values = [VictoryRequirementForWorld(planetName)];
        var key = $"About {entry.Name}";
        if (IsWonByIndependenceAlone(planetName))
            key += ", in short";
        else if (faction == QVFaction.UNSA)
            values.Add(Numbers.Format(QVConstants.QVVictoryUNSAMinimumPopulation));
        else if (faction == QVFaction.Horizon)
            values.Add(QVConstants.QVFormatCurrency(QVConstants.QVVictoryHorizonMinimumCredits));
        return QVLocalization.stringForKey(LanguageTables.GetEnglishOrThrow(key), [.. values]);
    }

    /// <summary>Returns what it takes to win this world: the last line of the faction's description, without the dash.</summary>
    public string VictoryGoal() => factionDescriptions(factionID, planetName).Split('\n')[^1].TrimStart('-', '—', ' ');

    // The names of sprites.
    public string factionIcon() => $"Faction_{(int)factionID}";
    public string factionCharacter(bool cropped = true) => $"FactionCharacter_{(int)factionID}{(cropped ? "_cropped" : "")}";
}
