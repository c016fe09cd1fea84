using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The screen that follows a victory. It shows what the player has achieved, how the story ends, and the world that the victory
/// has unlocked, if any. The player can keep playing, or go on to another world.
/// </summary>
public sealed class VictoryViewController : WorldScreen
{
    const float FactsEnd = 222, UnlockedWorldHeight = 46;

    sealed record Ending(string Id, string Story);

    static readonly Dictionary<string, Ending> endings = Table.Read<string, Ending>("Endings.txt");

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        var unlockedWorld = RecordVictory(world);
        ShowCurrentWorld(0.78f, 0, 1.5f);
        AddDepartingShip();
        if (Scenes.Find("parentPlane") is { } sky)
            PlaceSkyBody(sky);

        AddVictory(world);
        AddFaction(world);
        UIKit.MatchFontSizes(
        [
            AddFact(0, "Population", world.population()),
            AddFact(1, "Credits", world.money * QVConstants.QVCurrencyModifier),
            AddFact(2, "Mission Years", world.missionYear()),
        ]);

        var end = Height - 68; // just above the buttons
        if (unlockedWorld != null)
            ShowUnlockedWorld(unlockedWorld, end -= UnlockedWorldHeight);
        AddText(GetEnding(world), new(Margin, FactsEnd + 14, TextWidth, end - FactsEnd - 22), 11, Color.White.WithAlpha(0.85f));

        AddButton(QVLocalization.stringForKey("Keep Playing"), new(Margin, Height - 58, 142, 34), GoBack);
        AddButton(QVLocalization.stringForKey("Next World"), new(Margin + 158, Height - 58, 142, 34),
            () => AppDelegate.ConfirmLeave("Next World", () => GoToNextWorld(unlockedWorld)));
    }

    /// <summary>Adds what the player has achieved, and where and when.</summary>
    void AddVictory(QVGame world)
    {
        AddText(QVLocalization.stringForKey("VICTORY"), new(Margin, 34, TextWidth, 16), 11, QVConstants.QVColorBlueGlow)
            .LetterSpacing = 32;
        AddText(world.VictoryTerm(), new(Margin - 2, 48, TextWidth, 50), 38, font: "Montserrat-ExtraLight");
        AddText(QVLocalization.stringForKey("%@, %@", world.localizedPlanetName(), world.currentDate()),
            new(Margin, 104, TextWidth, 20), 14, Color.White.WithAlpha(0.85f));
    }

    /// <summary>Adds the faction with its icon, and the difficulty below its name.</summary>
    void AddFaction(QVGame world)
    {
        const float IconSize = 40, NameLeft = Margin + IconSize + 12, NameWidth = TextWidth - IconSize - 12;
        UIKit.addImage(Margin, 136, IconSize, IconSize, Area).Sprite = Assets.Get<Sprite>(world.factionIcon());
        AddText(world.localizedFactionName(), new(NameLeft, 138, NameWidth, 18), 13);
        AddText(QVLocalization.stringForKey(world.difficulty.ToString()), new(NameLeft, 158, NameWidth, 16), 11,
            QVConstants.QVColorBlueGlow);
    }

    protected override void GoBack() => Scenes.Load(nameof(GameViewController));

    /// <summary>
    /// Moves the sun, planet, or moon from the hub's sky to a place behind the world, where it doesn't cover any text. It is
    /// removed with this screen, because the next one has its own.
    /// </summary>
    static void PlaceSkyBody(Node sky)
    {
        const float Left = -0.06f, Middle = 0.5f, LargestWithRings = 0.2f;
        sky.SurvivesSceneChanges = false;
        var body = sky.Children[0];
        var hasRings = sky.GetInChildren<Rings>() != null;
        // Make large rings smaller, because the world would hide all but their edge.
        if (hasRings)
            body.LocalScale = Vector3.Min(body.LocalScale, new(LargestWithRings));
        var radius = body.WorldScale.X / 2 * (hasRings ? Rings.Outer : 1);
        sky.Position += new Vector3(Left + radius - body.Position.X, Middle - body.Position.Y, 0);
    }

    /// <summary>Shows a ship that is already on its way to the next world.</summary>
    static void AddDepartingShip()
    {
        var path = new Node("waypoints") { LocalPosition = new(5.5f, -4.6f, -1) }.Add<PathScript>();
        path.SetPoints(new(5.5f, -4.6f, -1), new(2.6f, -0.6f, 0), new(0.6f, 4, 8), new(-4, 16, 40));
        var flight = Flight.Launch(new("Flight")).Add<MoveAlongPath>();
        flight.pathToFollow = path;
        flight.VictorySetup();
    }

    /// <summary>
    /// Saves the victory, unless this world was won before. Returns the name of the world that the victory unlocks, or null if
    /// there is none or the player already owns it.
    /// </summary>
    static string? RecordVictory(QVGame world)
    {
        var unlockedWorld = WorldGuide.UnlocksWorld(world.planetName);
        if (unlockedWorld != null && AppDelegate.HasPurchasedPlanet(unlockedWorld))
            unlockedWorld = null;
        if (world.hasBeenVictorious) return unlockedWorld;

        world.hasBeenVictorious = true;
        QVArchiver.Save(new QVVictory(world));
        if (unlockedWorld != null)
            AppDelegate.addPlanetAndShowPopup(unlockedWorld, false, false);
        world.saveGame(false);
        LogVictory(world);
        return unlockedWorld;
    }

    static void LogVictory(QVGame world)
    {
        var name = AppDelegate.bundleForPlanet(world.planetName) switch
        {
            QVWorldBundle.HistoricalEarths => "Historical Earths Victory",
            QVWorldBundle.Trappist => "TRAPPIST: Campaign Victory",
            _ => "Victory",
        };
        AppDelegate.LogCustom(name, new()
        {
            ["Planet"] = world.planetName,
            ["Faction"] = world.factionID.ToString(),
            ["Difficulty"] = world.difficulty.ToString(),
        });
    }

    Label AddFact(int index, string title, double value)
    {
        // The columns are wide enough for a billion. The years need less.
        const float Column = 108, Gap = 16;
        var x = Margin + index * Column;
        AddText(QVLocalization.stringForKey(title), new(x, 190, Column - Gap, 13), 10, QVConstants.QVColorBlueGlow);
        return AddText(Numbers.Format(value), new(x, 204, Column - Gap, 18), 14);
    }

    /// <summary>Returns the end of the story. If there are native villages, a sentence about the natives follows.</summary>
    static string GetEnding(QVGame world)
    {
        var victory = world.IsInBundle(QVWorldBundle.HistoricalEarths) ? world.LessonOfSimulation() : world.VictoryName();
        var story = QVLocalization.stringForKey(endings[victory].Story);
        return world.natives.villages.Count > 0 ? $"{story}\n\n{QVLocalization.stringForKey("Their name for us")}" : story;
    }

    void ShowUnlockedWorld(string planetName, float top)
    {
        var textLeft = Margin + 52;
        var textWidth = TextWidth - 52;
        var message = QVLocalization.stringForKey("%@ is open to you now.", QVLocalization.NameInSentence(planetName));
        UIKit.addImage(Margin - 3, top, UnlockedWorldHeight, UnlockedWorldHeight, Area).Sprite = Pictures.PortraitOf(planetName);
        AddText(message, new(textLeft, top + 1, textWidth, 16), 13);
        AddText(WorldGuide.Describe(planetName), new(textLeft, top + 18, textWidth, 28), 10.5f, QVConstants.QVColorBlueGlow);
    }

    static void GoToNextWorld(string? unlockedWorld)
    {
        AppDelegate.LeaveWorld();
        if (unlockedWorld == null)
        {
            Scenes.Load(nameof(BundleListViewController));
            return;
        }
        OrbitSelectionViewController.planetName = unlockedWorld;
        Scenes.Load(nameof(OrbitSelectionViewController));
    }
}
