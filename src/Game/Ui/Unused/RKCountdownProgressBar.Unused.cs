namespace Verdanova.Game;

public sealed partial class RKCountdownProgressBar
{
    /// <summary>Stops the countdown. The bar keeps its current length.</summary>
    public void stopCountdown() => shouldRefresh = false;
}
