namespace Verdanova.Game;

/// <summary>Shows a place on a map.</summary>
public static class QVSiteExtensions
{
    /// <summary>Fills an image with a map of the area around a place in its current state.</summary>
    public static Image map(this QVSite site, Image imageView)
    {
        var world = QVGame.Current;
        var diffuseMap = WorldSphere.DiffuseMap(world.planetName, world.gameID);
        return WorldSphere.CreateMiniMap(
            world.planetName,
            world.gameID,
            world.allSites(),
            imageView,
            world.biomassOpacity(),
            world.biomassSpread(),
            world.oceanTotalRatio(),
            1 - world.iceLevel(), // 1 means no ice
            world.airPressureRatio(),
            world.oxygenRatio(),
            world.scienceLevel(),
            world.lavaRatio(),
            site.GetAreaOn(diffuseMap));
    }
}
