using System.Collections;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    /// <summary>Worlds that the configuration gives away for a while.</summary>
    public static IEnumerator CheckForFreeSwrvePlanets()
    {
        yield return Wait.Seconds(2);
        var worlds = NXUtils.GetValue(VNRemoteResources.Instance.IAP, "free_planets", "");
        foreach (var world in worlds.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            addPlanetAndShowPopup(world, true, false);
    }
}
