namespace Verdanova.World;

public enum QVMineResource { Carbon, Iron, Silver, Palladium, Rhodium, Count }

/// <summary>A mine of an outpost. Quantities are in kilograms.</summary>
public sealed partial class QVMine : IRecordHooks
{
    /// <summary>In steps of the world, by which harvests are asked for.</summary>
    public const int Minute = (int)QVConstants.QVGameIncrementCountPerMin;

    public string outpostID = "";
    public string moduleID = "";
    public int level;
    public QVMineResource resourceID;
    public double initialResourceQuantity;
    public double resourceQuantity;

    /// <summary>How rich the ground is, from 0 to 1.</summary>
    public double resourceScarcity;
    public bool isDepleted;

    /// <summary>On the outpost's own map: from 0 on the left to 1 on the right.</summary>
    public double x;

    /// <summary>On the outpost's own map: from 0 at the top to -1 at the bottom.</summary>
    public double y;
    public double elevation;
    public double harvestReturnCached;
    public long establishedTimestamp;

    Stamp harvestReturnUpdated;

    public QVMine() { }

    /// <summary>At a point of the map of an outpost that belongs to the world already.</summary>
    public QVMine(QVOutpost inputOutpost, double xPosition, double yPosition)
    {
        outpostID = inputOutpost.siteID;
        moduleID = GraphicExtensions.RandomStringOfLength(32);
        level = 1;
        (x, y) = (xPosition, yPosition);
        elevation = calculateElevationFromOutpost(outpost()!);
    }

    public DateTime established { get; set; } = Time.Now;

    public void OnBeforeSerialize() => establishedTimestamp = FileTime.Of(established);

    public void OnAfterDeserialize() => established = FileTime.ToUtc(establishedTimestamp);
}
