namespace Verdanova.Game;

/// <summary>What the player chooses on the way to a new world, and how that begins.</summary>
static class NewGame
{
    public static string planetName = "Mars";

    /// <summary>A world as it is before anybody comes: a named one, or one that was drawn.</summary>
    public static QVGame Make(string planetName)
    {
        var world = new QVGame(planetName);
        if (QVArchiver.LoadWorld(planetName) is { } drawn) RandomWorld.Apply(drawn, world);
        return world;
    }

    /// <summary>The globe of such a world.</summary>
    public static void Populate(WorldSphere globe, string planetName)
    {
        if (StartingWorlds.Find(planetName) != null) globe.PopulateWithDefaultValues(planetName);
        else Populate(globe, Make(planetName));
    }

    public static void Populate(WorldSphere globe, QVGame world) => globe.Populate(
        world.planetName, world.biomassOpacity(), world.biomassSpread(), world.oceanTotalRatio(), 1 - world.iceLevel(),
        world.airPressureRatio(), world.oxygenRatio(), 0, world.lavaRatio(), [], [], world.retrogradeRotation, false, "");

    /// <summary>As it could become one day: green, and with seas of the right size.</summary>
    public static void PopulateAsIdeal(WorldSphere globe, string planetName)
    {
        if (StartingWorlds.Find(planetName) != null)
        {
            globe.PopulateWithPercentOfIdeal(planetName, 1);
            return;
        }
        var world = Make(planetName);
        globe.Populate(planetName, 1, 1, world.idealSeaLevel / world.elevationRange, 0.87, 1, 0.2, 0, 0, [], [], world.retrogradeRotation, false, "");
    }

    /// <summary>The world is made anew: what an earlier choice has left in it is gone.</summary>
    public static void Choose(QVFaction faction)
    {
        var world = Make(planetName);
        AppDelegate.setCurrentGame(world, true);
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
    }

    /// <summary>Returns the screen on which the game begins, and which starts the world.</summary>
    /// <param name="isUsingBiospheres">The player designs what lives there, species by species.</param>
    public static string Begin(QVGameDifficulty difficulty, bool isUsingBiospheres = false)
    {
        var world = AppDelegate.currentGame;
        (world.difficulty, world.isUsingBiospheres) = (difficulty, isUsingBiospheres);
        QVFacility.facilities.Clear(); // what they cost and do goes by both
        if (isUsingBiospheres) QVBiosphere.setupBiosphereOnWorld(world);
        if (world.planetName == "Earth") Warn(world);
        return world.IsInBundle(QVWorldBundle.HistoricalEarths) ? nameof(HistoricalEarthsNarrativeViewController) : nameof(GameViewController);
    }

    /// <summary>In how many hours nobody lives on the Earth any more if nothing is done. For experts its species eat each other.</summary>
    internal static int HoursLeft(QVGame earth) => !earth.isUsingBiospheres ? 5 : earth.difficulty == QVGameDifficulty.Expert ? 1 : 20;

    static void Warn(QVGame earth) =>
        new Notice(earth.localizedPlanetName(), QVLocalization.stringForKey("Earth, left alone", Numbers.Shown(HoursLeft(earth))))
        {
            Icon = earth.factionCharacter(),
            IsMessage = true,
            IsDismissable = false, // it waits for the hub
        }.Show();
}
