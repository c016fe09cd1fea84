namespace Verdanova.World;

// Finds out whether the player has other worlds.
public sealed partial class QVGame
{
    /// <summary>The result of <see cref="IsOnlyWorld"/>, and the number of worlds at that time.</summary>
    (int WorldCount, bool IsOnlyWorld) onlyWorldCached;

    /// <summary>
    /// Whether this is the only world that the player can see. If other worlds may be hidden, their saves have to be read, so the
    /// result is cached until the number of worlds changes.
    /// </summary>
    internal bool IsOnlyWorld
    {
        get
        {
            var worldCount = QVArchiver.CountGames();
            if (worldCount != onlyWorldCached.WorldCount)
                onlyWorldCached = (worldCount, AreOtherWorldsHidden(worldCount));
            return onlyWorldCached.IsOnlyWorld;
        }
    }

    /// <summary>
    /// Whether the world belongs to an event that the player has left unfinished, and that is over. The world of a won event
    /// isn't hidden, because the player only receives the total reward after leaving it.
    /// </summary>
    public bool IsHidden => isLTE && limitedTimeEvent is { totalRewardCollected: false } challenge && challenge.IsReadyToDelete();

    /// <summary>Returns whether the player can't see any other world. Only the worlds of events can be hidden.</summary>
    bool AreOtherWorldsHidden(int worldCount)
    {
        if (worldCount == 1) return true;

        var hasStartedEvents = QVArchiver.LoadList(QVConstants.StartedLimitedTimeEvents) is { Count: > 0 };
        return hasStartedEvents && QVArchiver.LoadGamesNewestFirst(except: gameID).All(static world => world.game.IsHidden);
    }
}
