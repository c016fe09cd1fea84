namespace Verdanova.Game;

// Whole hours at once.
public sealed partial class QVGame
{
    public int FastForwardOPCost(int hours, bool totalCost) => throw new NotImplementedException();
    public void FastForward(int hours, bool watchedAd) => throw new NotImplementedException();
}
