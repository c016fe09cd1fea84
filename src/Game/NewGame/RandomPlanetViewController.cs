namespace Verdanova.Game;

/// <summary>A world that was drawn a moment ago: take it, or have another one drawn.</summary>
public sealed class RandomPlanetViewController : WorldScreen
{
    static readonly string[] sizes = ["Tiny", "Small", "Average", "Large", "Huge"];

    static QVGeneratedWorld? world;

    /// <summary>Begins a game there, if the player has the generator.</summary>
    public RKButton? startButton;

    Label? condition;

    protected override void Build()
    {
        if (world == null || AppDelegate.GameIDsOnPlanet(world.planetName).Count > 0) world = RandomWorld.Draw();
        var game = new QVGame(world.planetName);
        RandomWorld.Apply(world, game);
        AddGlobe(0.78f, 0, 1.5f, globe => NewGame.Populate(globe, game));

        AddTitle(QVLocalization.stringForKey("Random Planet Generator"), world.planetName,
            QVLocalization.stringForKey(RandomWorld.IsLivedOn(world) ? "Somebody has always been there" : "Nobody has ever been there"));
        AddConditions(game);
        AddText(Found(world), new(Margin, 212, TextWidth, 70), 12, Color.White.WithAlpha(0.85f));
        AddButton(QVLocalization.stringForKey("Another Planet"), new(Margin, Height - 100, 140, 34), Redraw);
        (startButton, condition) = AddEntrance(QVLocalization.stringForKey("New Game"), Begin);
        updateForPurchase();
        UIKit.AddCloseButton(Area, GoBack);
    }

    protected override void GoBack() => Scenes.Load(nameof(BundleListViewController));

    public void updateForPurchase()
    {
        var isOwned = AppDelegate.HasPurchasedPlanet("Random");
        startButton!.setEnabled(isOwned);
        condition!.Text = isOwned ? "" : WhatOpens();
    }

    public static string WhatOpens() => QVLocalization.stringForKey("The generator comes with the store");

    static string Found(QVGeneratedWorld world)
    {
        var size = QVLocalization.stringForKey("Size Class %@ (%@)",
            RKConstants.stringWithRomanNumeral((int)world.planetSize), QVLocalization.stringForKey(sizes[(int)world.planetSize - 1]));
        var moons = world.moons.Count == 0
            ? QVLocalization.stringForKey("(No Moons)")
            : QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey("MOONS"), string.Join(QVLocalization.Comma, world.moons.Select(moon => moon.name)));
        var natives = RandomWorld.IsLivedOn(world) ? QVLocalization.stringForKey("\n\nNative Civilization Detected") : "";
        return $"{size}\n{moons}{natives}";
    }

    static void Redraw()
    {
        world = null;
        Scenes.Load(nameof(RandomPlanetViewController));
    }

    /// <summary>From now on the world stays: other games can begin there, too.</summary>
    void Begin()
    {
        RandomWorld.AddNatives(world!);
        QVArchiver.Save(world!, world!.planetName);
        AppDelegate.LogCustom("Generated Random World", new() { ["Planet"] = world.planetName });
        (NewGame.planetName, AppDelegate.fromRandomPlanet) = (world.planetName, true);
        Scenes.Load(nameof(NewGameFactionSelectionViewController));
    }
}
