namespace Verdanova.Game;

public sealed partial class RKCountdownLabel
{
    /// <summary>Stops the countdown. The text stays as it is.</summary>
    public void stopCountdown() => shouldRefresh = false;
}
