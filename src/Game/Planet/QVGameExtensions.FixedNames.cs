namespace Verdanova.Game;

// A fixed name of a method that has a clearer one, too.
public static partial class QVGameExtensions
{
    /// <inheritdoc cref="PrepareSharedGlobe"/>
    public static WorldSphere planetNodeInScene(this QVGame world) => world.PrepareSharedGlobe();
}
