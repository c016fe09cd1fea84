namespace Verdanova.Game;

public sealed partial class RKCountdownProgressBar
{
    /// <summary>The bar stays as full as it is.</summary>
    public void stopCountdown() => shouldRefresh = false;
}
