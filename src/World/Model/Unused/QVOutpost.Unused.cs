namespace Verdanova.World;

public sealed partial class QVOutpost
{
    /// <summary>Extracts and sells ore in all mines of the outpost.</summary>
    public void incrementWithCount(int iterationCount)
    {
        foreach (var mine in modules)
            mine.incrementWithCount(iterationCount);
    }

    /// <summary>Returns whether events can hit the outpost, which is always the case.</summary>
    public bool isErisable() => true;

    /// <summary>Returns the name of the file with the map of a resource around an outpost of the world in play.</summary>
    public static string ResourceMapFilename(int resourceID, string siteID) =>
        new QVOutpost { siteID = siteID }.GetResourceMapFile(resourceID);
}
