using System.Collections;

namespace Verdanova.Game;

/// <summary>The planet as it is seen from space. It is not drawn yet; its ground is what places stand on.</summary>
public static partial class WorldSphere
{
    public static IEnumerator GenerateLavaTextures(string planetName, string gameID, float lavaRatio)
    {
        yield break;
    }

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
