using System.Collections;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    /// <summary>Worlds that are given away for a while. So far there are none.</summary>
    public static IEnumerator CheckForFreeSwrvePlanets()
    {
        yield break;
    }
}
