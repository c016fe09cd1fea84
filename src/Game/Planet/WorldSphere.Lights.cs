using System.Collections;

namespace Verdanova.Game;

// Roads and cities do not shine yet.
public sealed partial class WorldSphere
{
    /// <summary>The world whose roads were worked out last.</summary>
    public static string highwayGameID = "";

    public static IEnumerator RefreshHighwayLights()
    {
        yield break;
    }
}

public static class CityLightsRenderer
{
    /// <summary>Places have come or gone.</summary>
    public static void Refresh() { }
}
