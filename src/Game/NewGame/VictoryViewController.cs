using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The screen that follows a victory. It shows what the player has achieved, how the story ends, and the world that the victory
/// has unlocked, if any. The player can keep playing, or go on to another world.
/// </summary>
public sealed class VictoryViewController : WorldScreen
{
    const float FactsBottom = 222, UnlockedWorldHeight = 46, ButtonWidth = 142, ButtonHeight = 34;

    sealed record Ending(string Id, string Story);

    static readonly Dictionary<string, Ending> endings = Table.Read<string, Ending>("Endings.txt");

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        var unlockedWorld = RecordVictory(world);
        ShowCurrentWorld(GlobeX, 0, GlobeScale);
        AddDepartingShip();
        if (Scenes.Find("parentPlane") is { } sky)
            PlaceSkyBody(sky);

        AddVictory(world);
        AddFaction(world);
        Label[] facts =
        [
            AddFact(0, "Population", world.population()),
            AddFact(1, "Credits", world.money * QVConstants.QVCurrencyModifier),
            AddFact(2, "Mission Years", world.missionYear()),
        ];
        UIKit.MatchFontSizes(facts);
        AddStory(world, unlockedWorld);
        AddButtons(unlockedWorld);
    }

    /// <summary>
    /// Adds the end of the story, between the facts and the buttons. If the victory has unlocked a world, it is shown below.
    /// </summary>
    void AddStory(QVGame world, string? unlockedWorld)
    {
        const float RoomForButtons = 68, GapAbove = 14, GapBelow = 8;
        var bottom = Height - RoomForButtons;
        if (unlockedWorld != null)
        {
            bottom -= UnlockedWorldHeight;
            ShowUnlockedWorld(unlockedWorld, top: bottom);
        }

        var top = FactsBottom + GapAbove;
        AddText(GetEnding(world), new(Margin, top, TextWidth, bottom - GapBelow - top), 11, Color.White.WithAlpha(0.85f));
    }

    void AddButtons(string? unlockedWorld)
    {
        const float Gap = 16;
        var keepPlaying = new Rect(Margin, Height - 58, ButtonWidth, ButtonHeight);
        var nextWorld = keepPlaying with { X = Margin + ButtonWidth + Gap };
        AddButton(QVLocalization.stringForKey("Keep Playing"), keepPlaying, GoBack);
        AddButton(QVLocalization.stringForKey("Next World"), nextWorld,
            () => AppDelegate.ConfirmLeave("Next World", () => GoToNextWorld(unlockedWorld)));
    }

    /// <summary>Adds what the player has achieved, and where and when.</summary>
    void AddVictory(QVGame world)
    {
        var headline = QVLocalization.stringForKey("VICTORY");
        AddText(headline, new(Margin, 34, TextWidth, 16), 11, QVConstants.QVColorBlueGlow).LetterSpacing = 32;
        AddText(world.VictoryTerm(), new(Margin - 2, 48, TextWidth, 50), 38, font: "Montserrat-ExtraLight");
        var placeAndDate = QVLocalization.stringForKey("%@, %@", world.localizedPlanetName(), world.currentDate());
        AddText(placeAndDate, new(Margin, 104, TextWidth, 20), 14, Color.White.WithAlpha(0.85f));
    }

    /// <summary>Adds the faction with its icon, and the difficulty below its name.</summary>
    void AddFaction(QVGame world)
    {
        const float IconSize = 40, NameLeft = Margin + IconSize + 12, NameWidth = TextWidth - IconSize - 12;
        UIKit.addImage(Margin, 136, IconSize, IconSize, Area).Sprite = Assets.Get<Sprite>(world.factionIcon());
        AddText(world.localizedFactionName(), new(NameLeft, 138, NameWidth, 18), 13);
        var difficulty = QVLocalization.stringForKey(world.difficulty.ToString());
        AddText(difficulty, new(NameLeft, 158, NameWidth, 16), 11, QVConstants.QVColorBlueGlow);
    }

    protected override void GoBack() => Scenes.Load(nameof(GameViewController));

    /// <summary>
    /// Moves the sun, planet, or moon from the hub's sky to a place behind the world, where it doesn't cover any text. It is
    /// removed with this screen, because the next one has its own.
    /// </summary>
    static void PlaceSkyBody(Node sky)
    {
        const float BodyLeft = -0.06f, BodyCenterY = 0.5f, MaxScaleWithRings = 0.2f;
        sky.SurvivesSceneChanges = false;
        var body = sky.Children[0];
        var hasRings = sky.GetInChildren<Rings>() != null;
        if (hasRings)
            body.LocalScale = Vector3.Min(body.LocalScale, new(MaxScaleWithRings)); // the world would hide all but their edge

        // The body is moved together with the whole sky.
        var radius = body.WorldScale.X / 2 * (hasRings ? Rings.Outer : 1);
        var moveX = BodyLeft + radius - body.Position.X;
        var moveY = BodyCenterY - body.Position.Y;
        sky.Position += new Vector3(moveX, moveY, 0);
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
            AppDelegate.addPlanetAndShowPopup(unlockedWorld, showPopup: false, alwaysShowPopup: false);
        world.SaveChange();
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

    /// <summary>Adds a value with a title above it. Returns the label with the value.</summary>
    /// <param name="column">The position from the left, starting at 0.</param>
    Label AddFact(int column, string title, double value)
    {
        const float ColumnWidth = 108, FactWidth = ColumnWidth - 16; // wide enough for a billion
        const float ValueHeight = 18, ValueTop = FactsBottom - ValueHeight;
        var left = Margin + column * ColumnWidth;
        AddText(QVLocalization.stringForKey(title), new(left, 190, FactWidth, 13), 10, QVConstants.QVColorBlueGlow);
        return AddText(Numbers.Format(value), new(left, ValueTop, FactWidth, ValueHeight), 14);
    }

    /// <summary>Returns the end of the story. If there are native villages, a sentence about the natives follows.</summary>
    static string GetEnding(QVGame world)
    {
        var victory = world.IsInBundle(QVWorldBundle.HistoricalEarths) ? world.LessonOfSimulation() : world.VictoryName();
        var story = QVLocalization.stringForKey(endings[victory].Story);
        return world.natives.villages.Count > 0 ? $"{story}\n\n{QVLocalization.stringForKey("Their name for us")}" : story;
    }

    /// <summary>Shows the portrait of the unlocked world, with a message and a description beside it.</summary>
    void ShowUnlockedWorld(string planetName, float top)
    {
        const float TextIndent = 52, TextLeft = Margin + TextIndent, UnlockedTextWidth = TextWidth - TextIndent;
        var portrait = UIKit.addImage(Margin - 3, top, UnlockedWorldHeight, UnlockedWorldHeight, Area);
        portrait.Sprite = Pictures.PortraitOf(planetName);

        var message = QVLocalization.stringForKey("%@ is open to you now.", QVLocalization.NameInSentence(planetName));
        AddText(message, new(TextLeft, top + 1, UnlockedTextWidth, 16), 13);
        var description = WorldGuide.Describe(planetName);
        AddText(description, new(TextLeft, top + 18, UnlockedTextWidth, 28), 10.5f, QVConstants.QVColorBlueGlow);
    }

    static void GoToNextWorld(string? unlockedWorld)
    {
        AppDelegate.LeaveWorld();
        if (unlockedWorld == null)
        {
            Scenes.Load(nameof(BundleListViewController));
            return;
        }
        OrbitSelectionViewController.ShowWorld(unlockedWorld);
    }
}
