namespace Verdanova.Game;

/// <summary>Where the player chooses a world. Yet it is never shown.</summary>
public sealed class OrbitSelectionViewController : Component
{
    public void updateForPurchase() { }
}
