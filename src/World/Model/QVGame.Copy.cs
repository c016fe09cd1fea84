namespace Verdanova.World;

// Copies a world, so that the copy can live through a forecast.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns a copy of the world and everything that belongs to it. What isn't a <see cref="WorldPart"/>, such as random events
    /// and the countdowns of the world, is shared with this world, so the copy must only advance in a <see cref="Sandbox"/>. It
    /// is never saved.
    /// </summary>
    internal QVGame Copy()
    {
        var copy = (QVGame)MemberwiseClone();
        copy.hasStarted = false;
        copy.ForgetForecast();
        copy.research = new(); // its results don't affect the world until the player uses them
        copy.notificationHistory = [];
        copy.notificationPopups = [];
        WorldPart.CopyPartsOf(copy, copy);
        return copy;
    }
}
