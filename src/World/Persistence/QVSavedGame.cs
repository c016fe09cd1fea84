namespace Verdanova.World;

/// <summary>A saved world, together with the values that lists of worlds show.</summary>
public sealed class QVSavedGame : IRecordHooks
{
    public QVGame game = new();
    public double atmosphereLevel;
    public double atmosphereColor;
    public double biosphereLevel;
    public double bioSpraed = 1;
    public double civilizationLevel;
    public double cloudLevel;

    /// <summary>The fraction of the world that is covered with ice.</summary>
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

    /// <summary>
    /// Returns whether this save belongs to an ID. False for a blank save, and for that of another world which has been copied to
    /// the file of this ID. Playing that copy would overwrite the other world's own file.
    /// </summary>
    public bool HasId(string id)
    {
        var isBlank = planetName == "";
        return !isBlank && game.planetName == planetName && game.gameID == id;
    }

    public void OnBeforeSerialize() => savedDateTimestamp = FileTime.FromDate(savedDate);

    public void OnAfterDeserialize() => savedDate = FileTime.ToUtc(savedDateTimestamp);
}
