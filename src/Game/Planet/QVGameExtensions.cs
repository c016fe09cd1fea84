namespace Verdanova.Game;

/// <summary>Shows a world on a map or a globe.</summary>
public static partial class QVGameExtensions
{
    /// <summary>Fills an image with a map of the whole world in its current state.</summary>
    public static Image map(this QVGame world, Image imageView) => WorldSphere.CreateMap(
        world.planetName,
        world.biomassOpacity(),
        world.biomassSpread(),
        world.oceanTotalRatio(),
        1 - world.iceLevel(), // 1 means no ice
        world.airPressureRatio(),
        world.oxygenRatio(),
        world.scienceLevel(),
        world.lavaRatio(),
        world.gameID,
        world.allSites(),
        imageView,
        world.allVillages());

    /// <summary>
    /// Makes the globe that all screens share show this world, and returns it. If there is no globe yet or it shows another
    /// planet, a new one takes its place.
    /// </summary>
    public static WorldSphere PrepareSharedGlobe(this QVGame world)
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
            Ice = 1 - world.iceLevel(), // 1 means no ice
            Clouds = world.airPressureRatio(),
            Oxygen = world.oxygenRatio(),
            Science = world.scienceLevel(),
            Lava = world.lavaRatio(),
            Sites = world.allSites(),
            Villages = world.allVillages(),
            IsRetrograde = world.retrogradeRotation,
        };
        globe.Create(state, useCaching: true); // destroys the globe of the other planet
        globe.Resize(3);
        return globe;
    }
}
