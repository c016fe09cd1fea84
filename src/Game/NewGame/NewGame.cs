namespace Verdanova.Game;

/// <summary>Stores the player's choices for a new game, and prepares its world.</summary>
static class NewGame
{
    public static string planetName = "Mars";

    // The player's last choices. They stay selected when the player goes back or looks at another world.
    public static QVFaction faction = QVFaction.Gaians;
    public static QVGameDifficulty difficulty =
        (QVGameDifficulty)VNRemoteResources.Instance.GameSetup.Get<int>("game_difficulty_default");
    public static bool isUsingBiospheres;

    /// <summary>Creates a predefined or generated world in its original state.</summary>
    public static QVGame CreateWorld(string planetName)
    {
        var world = new QVGame(planetName);
        if (QVArchiver.LoadWorld(planetName) is { } generated)
            RandomWorld.Apply(generated, world);
        return world;
    }

    /// <summary>Makes a globe show a world in its original state.</summary>
    public static void Populate(WorldSphere globe, string planetName)
    {
        if (StartingWorlds.Find(planetName) != null)
            globe.PopulateWithDefaultValues(planetName);
        else
            Populate(globe, CreateWorld(planetName));
    }

    public static void Populate(WorldSphere globe, QVGame world) => globe.Create(new(world.planetName, GameId: null)
    {
        Biomass = world.biomassOpacity(),
        BiomassSpread = world.biomassSpread(),
        Water = world.oceanTotalRatio(),
        Ice = 1 - world.iceLevel(),
        Clouds = world.airPressureRatio(),
        Oxygen = world.oxygenRatio(),
        Lava = world.lavaRatio(),
        IsRetrograde = world.retrogradeRotation,
    });

    /// <summary>Makes a globe show what a world could become: green, and with seas of the ideal size.</summary>
    public static void PopulateAsIdeal(WorldSphere globe, string planetName)
    {
        if (StartingWorlds.Find(planetName) != null)
        {
            globe.PopulateWithPercentOfIdeal(planetName, 1);
            return;
        }

        var world = CreateWorld(planetName);
        globe.Create(new(planetName, GameId: null)
        {
            Biomass = 1,
            Water = world.idealSeaLevel / world.elevationRange,
            Ice = 0.87,
            Clouds = 1,
            Oxygen = 0.2,
            IsRetrograde = world.retrogradeRotation,
        });
    }

    /// <summary>
    /// Chooses a faction for the new game. The world is created again, so that nothing from an earlier choice is left in it.
    /// </summary>
    public static void ChooseFaction(QVFaction faction)
    {
        NewGame.faction = faction;
        var world = CreateWorld(planetName);
        AppDelegate.setCurrentGame(world, savePreviousGame: true);
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
    }

    /// <summary>
    /// Applies the player's choices to the prepared world. Returns the name of the screen on which the game begins.
    /// </summary>
    /// <param name="isUsingBiospheres">Whether the player designs the species that live on the world.</param>
    public static string Begin(QVGameDifficulty difficulty, bool isUsingBiospheres = false)
    {
        var world = AppDelegate.currentGame;
        world.difficulty = difficulty;
        world.isUsingBiospheres = isUsingBiospheres;
        QVFacility.facilities.Clear(); // they are cached, and depend on the difficulty and the kind of life
        if (isUsingBiospheres)
        {
            QVBiosphere.setupBiosphereOnWorld(world);
            // On Earth, the first mission can be to grow biomass with facilities that don't exist if the player designs species.
            world.currentMissions.RemoveAll(static mission => mission.missionType == QVMissionType.ChangeBiomass);
        }
        if (world.IsInBundle(QVWorldBundle.HistoricalEarths)) return nameof(HistoricalEarthsNarrativeViewController);

        ShowIntroNotice(world);
        return nameof(GameViewController);
    }

    /// <summary>
    /// Returns the number of hours until nobody is left on Earth if the player does nothing. With designed species, there is more
    /// time.
    /// </summary>
    internal static int HoursUntilExtinction(QVGame earth) => earth.isUsingBiospheres ? 21 : 5;

    /// <summary>
    /// Shows what the player should know about a new world before anything else. The notice appears in the hub.
    /// </summary>
    internal static void ShowIntroNotice(QVGame world)
    {
        if (world.planetName == "Earth")
        {
            var hours = Numbers.Format(HoursUntilExtinction(world));
            ShowMessage(world.planetName, QVLocalization.stringForKey("Earth, left alone", hours), world.factionCharacter());
        }
        else if (world.IsInBundle(QVWorldBundle.HistoricalEarths))
        {
            var question = world.KnowsDuvuAsRed ? "Red or Rozor?" : "Duvu or Rozor?";
            ShowMessage("Project Zevize", QVLocalization.stringForKey(question), "Icon_Zevize", isTinted: true);
        }
        else if (world.natives.villages.Count > 0)
        {
            var population = QVConstants.QVFormatPopulation(world.natives.totalPopulation());
            var text = QVLocalization.stringForKey("Somebody lives here already", world.WorldNameInSentence(), population);
            ShowMessage("Natives", text, "Icon_Natives", isTinted: true);
        }

        static void ShowMessage(string title, string text, string icon, bool isTinted = false)
        {
            var notice = new Notice(QVLocalization.stringForKey(title), text)
            {
                Size = new(450, 200),
                Icon = icon,
                IsTinted = isTinted,
                IsMessage = true,
                IsDismissable = false,
                StaysOnTop = true, // warnings may follow within seconds
            };
            notice.Show();
        }
    }
}
