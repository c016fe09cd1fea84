namespace Verdanova.Game;

public partial class QVSite
{
    /// <summary>Fills a picture with this place as it is seen from above, with its sea, ice and plants.</summary>
    public virtual Image map(Image imageView)
    {
        var world = QVGame.Current;
        return WorldSphere.CreateMiniMap(world.planetName, world.gameID, world.allSites(), imageView, world.biomassOpacity(),
            world.biomassSpread(), world.oceanTotalRatio(), 1 - world.iceLevel(), world.airPressureRatio(), world.oxygenRatio(),
            world.scienceLevel(), world.lavaRatio(), AreaOn(WorldSphere.DiffuseMap(world.planetName, world.gameID)));
    }
}
