namespace Verdanova.Game;

public static class CarrowViewController
{
    public enum PageState { Start, SupportThreads }

    /// <summary>The page on which the support desk opens.</summary>
    public static PageState tableState;

    /// <summary>All worlds wait while the support desk is open.</summary>
    public static bool carrowPauseOverride
    {
        get => QVGame.IsSupportOpen;
        set => QVGame.IsSupportOpen = value;
    }

    /// <summary>If there is a desk: its screen comes with its server.</summary>
    public static void Open()
    {
        if (Scenes.Names.Contains(nameof(CarrowViewController))) Scenes.Load(nameof(CarrowViewController));
    }
}
