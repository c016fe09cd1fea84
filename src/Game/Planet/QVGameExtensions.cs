namespace Verdanova.Game;

/// <summary>Shows a world on a map or a globe.</summary>
public static class QVGameExtensions
{
    /// <summary>Fills a picture with the whole world as it is now.</summary>
    public static Image map(this QVGame world, Image imageView) => WorldSphere.CreateMap(world.planetName, world.biomassOpacity(),
        world.biomassSpread(), world.oceanTotalRatio(), 1 - world.iceLevel(), world.airPressureRatio(), world.oxygenRatio(),
        world.scienceLevel(), world.lavaRatio(), world.gameID, world.allSites(), imageView, world.allVillages());

    /// <summary>The application's globe if it shows this planet, or else a new one.</summary>
    public static WorldSphere planetNodeInScene(this QVGame world)
    {
        if (WorldSphere.Shown is { } shown && shown.Exists() && shown.planetName == world.planetName)
        {
            if (shown.gameID != world.gameID) shown.ShowOtherWorld(world);
            return shown;
        }
        var sphere = new Node("WorldSphere").Add<WorldSphere>();
        sphere.Populate(world.planetName, world.biomassRatio() * world.habitabilityScore(), world.biomassSpread(), world.oceanTotalRatio(),
            1 - world.iceLevel(), world.airPressureRatio(), world.oxygenRatio(), world.scienceLevel(), world.lavaRatio(), world.allSites(),
            world.allVillages(), world.retrogradeRotation, useCaching: true, world.gameID);
        sphere.Resize(3);
        return sphere;
    }
}
