namespace Verdanova.World;

// Copies a world, so that the copy can live through a forecast.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns a copy of everything that a step of the simulation changes. Everything else is shared with this world, so the copy
    /// must only advance in a <see cref="Sandbox"/>. It is never saved.
    /// </summary>
    internal QVGame Copy()
    {
        var copy = (QVGame)MemberwiseClone();
        copy.hasStarted = false;
        copy.effects = effects.Copy();
        copy.orbit = orbit.Copy();
        copy.biosphere = biosphere.Copy();
        copy.natives = natives.Copy();
        copy.cities = cities.ConvertAll(static city => city.Copy());
        copy.outposts = outposts.ConvertAll(static outpost => outpost.Copy());
        copy.research = new(); // its results don't affect the world until the player uses them
        copy.notificationHistory = [];
        copy.notificationPopups = [];
        return copy;
    }

    /// <summary>
    /// Runs a function with this copy as the world in play, and without any effect on anything outside of the copy.
    /// </summary>
    T RunInSandbox<T>(Func<T> function) => Sandbox.Run(() =>
    {
        var worldInPlay = Current;
        Current = this;
        try
        {
            return function();
        }
        finally
        {
            Current = worldInPlay;
        }
    });

    /// <inheritdoc cref="RunInSandbox{T}"/>
    void RunInSandbox(Action action) => RunInSandbox(() =>
    {
        action();
        return true;
    });
}
