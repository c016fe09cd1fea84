namespace Verdanova.Game;

// The step that advances the world.
public sealed partial class QVGame
{
    readonly List<string> removeCitiesFromTradeRoutes = [];

    /// <summary>The player's pause, an open support desk or an event that is over all stop the world.</summary>
    public bool paused
    {
        get => isPaused || CarrowViewController.carrowPauseOverride || (isLTE && limitedTimeEvent?.IsActive(false) != true);
        set
        {
            isPaused = value;
            Ashgrove.Log($"Toggled Pause: {value}");
            saveGame(false);
        }
    }

    public void incrementResourcesFromLast() => throw new NotImplementedException();
    public void incrementResources(int iterationCount, int iterationsWithoutSpeedup) => throw new NotImplementedException();

    /// <summary>The one call that may come from another thread.</summary>
    public void RemoveCityFromTradeRoutes(string cityId)
    {
        lock (removeCitiesFromTradeRoutes) removeCitiesFromTradeRoutes.Add(cityId);
    }

    public void checkForCompletedConstruction() => throw new NotImplementedException();
}
