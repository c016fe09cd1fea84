namespace Verdanova.Game;

/// <summary>Where the player has a world made up. Yet it is never shown.</summary>
public sealed class RandomPlanetViewController : Component
{
    public void updateForPurchase() { }
}
