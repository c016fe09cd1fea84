namespace Verdanova.Game;

/// <summary>
/// The screen of the random planet generator. The player can start a game on the generated world, generate another world, or
/// return to earlier ones.
/// </summary>
public sealed class RandomPlanetViewController : WorldScreen
{
    /// <summary>The names of the size classes, which are numbered from 1.</summary>
    static readonly string[] sizeNames = ["Tiny", "Small", "Average", "Large", "Huge"];

    /// <summary>The generator's product ID in the store.</summary>
    internal const string Product = "com.corvane.verdanova.Generator.Random";

    /// <summary>
    /// The worlds that have been generated since the program was started. Worlds with a saved game are removed, because the list
    /// of all worlds contains them.
    /// </summary>
    static readonly List<QVGeneratedWorld> generatedWorlds = [];

    static int shownIndex;

    public RKButton? startButton;

    protected override void Build()
    {
        var world = FindOrGenerateWorld();
        var game = new QVGame(world.planetName);
        RandomWorld.Apply(world, game);
        AddGlobe(GlobeX, 0, GlobeScale, globe => NewGame.Populate(globe, game));

        var sentence = RandomWorld.HasNatives(world) ? "Somebody has always been there" : "Nobody has ever been there";
        AddTitle(QVLocalization.stringForKey("Random Planet Generator"), world.planetName, QVLocalization.stringForKey(sentence));
        AddConditions(game);
        AddText(DescribeWorld(world), new(Margin, 212, TextWidth, 70), 12, Color.White.WithAlpha(0.85f));
        AddButton(QVLocalization.stringForKey("Another Planet"), new(Margin, Height - 100, 140, 34), GenerateAnother);
        startButton = AddStartButton("Random", Product, UnlockHint(), () => ChooseWorld(world));

        if (shownIndex > 0)
            AddArrow(isNext: false, () => ShowWorld(shownIndex - 1));
        if (shownIndex < generatedWorlds.Count - 1)
            AddArrow(isNext: true, () => ShowWorld(shownIndex + 1));
        UIKit.AddCloseButton(Area, GoBack);
    }

    /// <summary>
    /// Returns the world at <see cref="shownIndex"/>. If that is beyond the end of the list, generates a new world first.
    /// </summary>
    static QVGeneratedWorld FindOrGenerateWorld()
    {
        generatedWorlds.RemoveAll(static world => AppDelegate.GameIDsOnPlanet(world.planetName).Count > 0);
        if (shownIndex >= generatedWorlds.Count)
        {
            generatedWorlds.Add(RandomWorld.Generate());
            shownIndex = generatedWorlds.Count - 1;
        }
        return generatedWorlds[shownIndex];
    }

    protected override void GoBack() => Scenes.Load(nameof(BundleListViewController));

    public static string UnlockHint() => QVLocalization.stringForKey("The generator comes with the store");

    /// <summary>Returns the size and the moons of a world, and whether it has natives.</summary>
    static string DescribeWorld(QVGeneratedWorld world)
    {
        var sizeClass = (int)world.planetSize;
        var sizeName = QVLocalization.stringForKey(sizeNames[sizeClass - 1]);
        var size = QVLocalization.stringForKey("Size Class %@ (%@)", RKConstants.stringWithRomanNumeral(sizeClass), sizeName);
        var natives = RandomWorld.HasNatives(world) ? QVLocalization.stringForKey("\n\nNative Civilization Detected") : "";
        return $"{size}\n{DescribeMoons(world)}{natives}";
    }

    static string DescribeMoons(QVGeneratedWorld world)
    {
        if (world.moons.Count == 0) return QVLocalization.stringForKey("(No Moons)");

        var names = string.Join(QVLocalization.ListSeparator, world.moons.Select(static moon => moon.name));
        return QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey("MOONS"), names);
    }

    static void GenerateAnother() => ShowWorld(generatedWorlds.Count);

    /// <summary>Opens this screen again with another world. The index after the last world generates a new one.</summary>
    static void ShowWorld(int index)
    {
        shownIndex = index;
        Scenes.Load(nameof(RandomPlanetViewController));
    }

    /// <summary>
    /// Saves a generated world, so that more games can start there later. Then lets the player choose a faction.
    /// </summary>
    static void ChooseWorld(QVGeneratedWorld world)
    {
        RandomWorld.AddNatives(world);
        QVArchiver.Save(world, world.planetName);
        AppDelegate.LogCustom("Generated Random World", new() { ["Planet"] = world.planetName });
        NewGame.planetName = world.planetName;
        AppDelegate.fromRandomPlanet = true;
        Scenes.Load(nameof(NewGameFactionSelectionViewController));
    }
}
