namespace Verdanova.Game;

public static class CarrowViewController
{
    public enum PageState { Start, SupportThreads }

    /// <summary>The page on which the support screen opens.</summary>
    public static PageState tableState;

    /// <summary>Whether the support screen is open, which pauses all worlds.</summary>
    public static bool carrowPauseOverride
    {
        get => QVGame.IsSupportOpen;
        set => QVGame.IsSupportOpen = value;
    }

    /// <summary>Opens the support screen, if there is one.</summary>
    public static void Open()
    {
        if (Scenes.Names.Contains(nameof(CarrowViewController)))
            Scenes.Load(nameof(CarrowViewController));
    }
}
