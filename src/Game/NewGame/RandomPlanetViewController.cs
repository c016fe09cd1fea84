namespace Verdanova.Game;

/// <summary>
/// The screen of the random planet generator. The player can start a game on the generated world, generate another world, or
/// return to earlier ones.
/// </summary>
public sealed class RandomPlanetViewController : WorldScreen
{
    static readonly string[] sizes = ["Tiny", "Small", "Average", "Large", "Huge"];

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
        generatedWorlds.RemoveAll(static world => AppDelegate.GameIDsOnPlanet(world.planetName).Count > 0);
        if (shownIndex >= generatedWorlds.Count)
            generatedWorlds.Add(RandomWorld.Generate());
        shownIndex = Math.Min(shownIndex, generatedWorlds.Count - 1);
        var world = generatedWorlds[shownIndex];
        var game = new QVGame(world.planetName);
        RandomWorld.Apply(world, game);
        AddGlobe(GlobeX, 0, GlobeScale, globe => NewGame.Populate(globe, game));

        AddTitle(QVLocalization.stringForKey("Random Planet Generator"), world.planetName,
            QVLocalization.stringForKey(RandomWorld.HasNatives(world)
                ? "Somebody has always been there"
                : "Nobody has ever been there"));
        AddConditions(game);
        AddText(DescribeWorld(world), new(Margin, 212, TextWidth, 70), 12, Color.White.WithAlpha(0.85f));
        AddButton(QVLocalization.stringForKey("Another Planet"), new(Margin, Height - 100, 140, 34),
            () => ShowWorld(generatedWorlds.Count));
        startButton = AddStartButton("Random", Product, UnlockHint(), () => ChooseWorld(world));

        if (shownIndex > 0)
            AddArrow(isNext: false, () => ShowWorld(shownIndex - 1));
        if (shownIndex < generatedWorlds.Count - 1)
            AddArrow(isNext: true, () => ShowWorld(shownIndex + 1));
        UIKit.AddCloseButton(Area, GoBack);
    }

    protected override void GoBack() => Scenes.Load(nameof(BundleListViewController));

    public static string UnlockHint() => QVLocalization.stringForKey("The generator comes with the store");

    static string DescribeWorld(QVGeneratedWorld world)
    {
        var size = QVLocalization.stringForKey("Size Class %@ (%@)",
            RKConstants.stringWithRomanNumeral((int)world.planetSize),
            QVLocalization.stringForKey(sizes[(int)world.planetSize - 1]));
        var moons = world.moons.Count == 0
            ? QVLocalization.stringForKey("(No Moons)")
            : QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey("MOONS"),
                string.Join(QVLocalization.ListSeparator, world.moons.Select(moon => moon.name)));
        var natives = RandomWorld.HasNatives(world) ? QVLocalization.stringForKey("\n\nNative Civilization Detected") : "";
        return $"{size}\n{moons}{natives}";
    }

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
