namespace Verdanova.Game;

/// <summary>What the player chooses on the way to a new world, and how that begins.</summary>
static class NewGame
{
    public static string planetName = "Mars";

    // Whatever was chosen last is proposed: who goes back, or looks at another world, has still chosen.
    public static QVFaction faction = QVFaction.Gaians;
    public static QVGameDifficulty difficulty = QVGameDifficulty.Normal;
    public static bool isUsingBiospheres;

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
        NewGame.faction = faction;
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
        if (world.IsInBundle(QVWorldBundle.HistoricalEarths)) return nameof(HistoricalEarthsNarrativeViewController);
        ShowIntroNotice(world);
        return nameof(GameViewController);
    }

    /// <summary>In how many hours nobody lives on the Earth any more if nothing is done. For experts its species eat each other.</summary>
    internal static int HoursLeft(QVGame earth) => !earth.isUsingBiospheres ? 5 : earth.difficulty == QVGameDifficulty.Expert ? 1 : 20;

    /// <summary>What the player should know before anything else. It waits for the hub.</summary>
    internal static void ShowIntroNotice(QVGame world)
    {
        if (world.planetName == "Earth")
            Tell(world.planetName, QVLocalization.stringForKey("Earth, left alone", Numbers.Format(HoursLeft(world))), world.factionCharacter());
        else if (world.IsInBundle(QVWorldBundle.HistoricalEarths))
            Tell("Project Zevize", QVLocalization.stringForKey(world.KnowsDuvuAsRed ? "Red or Rozor?" : "Duvu or Rozor?"), "Icon_Zevize", isSign: true);
        else if (world.natives.villages.Count > 0)
            Tell("Natives", QVLocalization.stringForKey("Somebody lives here already", world.NameInSentence(),
                QVConstants.QVFormatPopulation(world.natives.totalPopulation())), "Icon_Natives", isSign: true);

        static void Tell(string title, string text, string icon, bool isSign = false) => new Notice(QVLocalization.stringForKey(title), text)
        {
            Size = new(450, 200),
            Icon = icon,
            IsTinted = isSign,
            IsMessage = true,
            IsDismissable = false,
        }.Show();
    }
}
