namespace Verdanova.World;

public enum QVMineResource { Carbon, Iron, Silver, Palladium, Rhodium, Count }

/// <summary>A mine in an outpost. Quantities are in kilograms.</summary>
public sealed partial class QVMine : WorldPart, IRecordHooks
{
    /// <summary>The iteration count to pass to other methods for the harvest or income per minute.</summary>
    public const int IncrementsPerMinute = (int)QVConstants.QVGameIncrementCountPerMin;

    public string outpostID = "";
    public string moduleID = "";
    public int level;
    public QVMineResource resourceID;
    public double initialResourceQuantity;
    public double resourceQuantity;

    public double resourceScarcity; // see Richness
    public bool isDepleted;

    /// <summary>The position on the outpost's map, from 0 (left) to 1 (right).</summary>
    public double x;

    /// <summary>The position on the outpost's map, from 0 (top) to -1 (bottom).</summary>
    public double y;
    public double elevation;
    public double harvestReturnCached;
    public long establishedTimestamp;

    Stamp harvestReturnUpdated;

    public QVMine() { }

    /// <summary>Creates a mine at a point of the outpost's map.</summary>
    public QVMine(QVOutpost inputOutpost, double xPosition, double yPosition) : base(inputOutpost)
    {
        outpostID = inputOutpost.siteID;
        moduleID = GraphicExtensions.RandomStringOfLength(32);
        level = 1;
        x = xPosition;
        y = yPosition;
        elevation = calculateElevationFromOutpost(inputOutpost);
    }

    public DateTime established { get; set; } = Time.Now;

    /// <summary>How much ore the ground contains, from 0 to 1.</summary>
    public double Richness
    {
        get => resourceScarcity;
        set => resourceScarcity = value;
    }

    public void OnBeforeSerialize() => establishedTimestamp = FileTime.FromDate(established);

    public void OnAfterDeserialize() => established = FileTime.ToUtc(establishedTimestamp);
}
