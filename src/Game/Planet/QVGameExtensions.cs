namespace Verdanova.Game;

/// <summary>Shows a world on a map or a globe.</summary>
public static class QVGameExtensions
{
    /// <summary>Fills an image with a map of the whole world in its current state.</summary>
    public static Image map(this QVGame world, Image imageView) => WorldSphere.CreateMap(
        world.planetName,
        world.biomassOpacity(),
        world.biomassSpread(),
        world.oceanTotalRatio(),
        1 - world.iceLevel(),
        world.airPressureRatio(),
        world.oxygenRatio(),
        world.scienceLevel(),
        world.lavaRatio(),
        world.gameID,
        world.allSites(),
        imageView,
        world.allVillages());

    /// <summary>Returns the globe that all screens share. Creates a new one if the old one shows another planet.</summary>
    public static WorldSphere planetNodeInScene(this QVGame world)
    {
        if (WorldSphere.Shown is { } shown && shown.Exists() && shown.planetName == world.planetName)
        {
            if (shown.gameID != world.gameID)
                shown.ShowOtherWorld(world);
            return shown;
        }

        var globe = new Node("WorldSphere").Add<WorldSphere>();
        var state = new GlobeState(world.planetName, world.gameID)
        {
            Biomass = world.biomassRatio() * world.habitabilityScore(),
            BiomassSpread = world.biomassSpread(),
            Water = world.oceanTotalRatio(),
            Ice = 1 - world.iceLevel(),
            Clouds = world.airPressureRatio(),
            Oxygen = world.oxygenRatio(),
            Science = world.scienceLevel(),
            Lava = world.lavaRatio(),
            Sites = world.allSites(),
            Villages = world.allVillages(),
            IsRetrograde = world.retrogradeRotation,
        };
        globe.Create(state, useCaching: true);
        globe.Resize(3);
        return globe;
    }
}
