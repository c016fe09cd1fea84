using System.Collections;

namespace Verdanova.Game;

public sealed partial class WorldSphere
{
    public static IEnumerator GenerateLavaTextures(string planetName, string gameID, float lavaRatio)
    {
        yield break;
    }
}
