namespace Verdanova.Game;

public static class CarrowViewController
{
    /// <summary>All worlds wait while the support desk is open.</summary>
    public static bool carrowPauseOverride;
}
