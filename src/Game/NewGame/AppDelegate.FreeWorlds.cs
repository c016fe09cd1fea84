using System.Collections;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    /// <summary>Unlocks the worlds that the configuration currently gives away for free.</summary>
    public static IEnumerator CheckForFreeSwrvePlanets()
    {
        yield return Wait.Seconds(2);
        var worlds = VNRemoteResources.Instance.IAP.Get<string>("free_planets");
        foreach (var world in worlds.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            addPlanetAndShowPopup(world, showPopup: true, alwaysShowPopup: false);
    }
}
