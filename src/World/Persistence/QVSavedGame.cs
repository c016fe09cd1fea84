namespace Verdanova.World;

/// <summary>A saved world, with what the lists of worlds show of it without a look into it.</summary>
public sealed class QVSavedGame : IRecordHooks
{
    public QVGame game = new();
    public double atmosphereLevel;
    public double atmosphereColor;
    public double biosphereLevel;
    public double bioSpraed = 1;
    public double civilizationLevel;
    public double cloudLevel;

    /// <summary>The share of ice.</summary>
    public double heatLevel;
    public double oceanLevel;
    public double scienceLevel;
    public double lavaLevel;
    public bool retrogradeRotation;
    public string gameID = "";
    public string planetName = "";
    public string localizedPlanetName = "";
    public string planetDesc = "";
    public bool isPaused;
    public QVFaction factionID;
    public double independence;
    public bool isLimitedTimeEventGame;
    public long savedDateTimestamp;

    public DateTime savedDate { get; set; }

    /// <summary>False for a blank one, and for another world that has got into this one's file: it would be saved over that.</summary>
    public bool HasId(string id) => planetName != "" && (game.planetName, game.gameID) == (planetName, id);

    public void OnBeforeSerialize() => savedDateTimestamp = FileTime.Of(savedDate);

    public void OnAfterDeserialize() => savedDate = FileTime.ToUtc(savedDateTimestamp);
}
