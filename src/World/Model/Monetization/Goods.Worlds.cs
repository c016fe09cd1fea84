namespace Verdanova.World;

// Unlocks worlds, and the mode that shows them as flat planets.
public static partial class Goods
{
    /// <summary>
    /// The name of the signal tower, which is listed among the player's worlds. It gives a reward on each day of a month.
    /// </summary>
    public const string SignalTower = nameof(SignalTower);

    public const string QVHasBoughtAllPlanetsUDKey = "QVHasBoughtAllPlanetsUDKey";

    const string QVPurchaseFlatPlanetMode = nameof(QVPurchaseFlatPlanetMode);

    /// <summary>Whether the player has bought all worlds at once.</summary>
    public static bool HasAllAccessPass => QVArchiver.LoadBool(QVHasBoughtAllPlanetsUDKey);

    /// <param name="isNews">Whether to tell the player even on screens that already show which worlds they have.</param>
    public static void AddWorld(string name, bool showPopup, bool isNews)
    {
        Ashgrove.Log($"Adding Planet: {name}");
        QVArchiver.SaveListEntry(name, QVConstants.QVAvailablePlanets);

        var hasFreeScreen = !UserInterface.Current.AreWorldsVisible && Notice.Open.Count == 0;
        var showMessage = isNews || (showPopup && hasFreeScreen) || HasEventOn(name);

        if (name == SignalTower)
        {
            MonthlyCardTime.Begin(showMessage);
        }
        else if (showMessage)
        {
            var text = QVLocalization.stringForKey("World unlocked", QVLocalization.NameInSentence(FindWorld(name) ?? ""));
            Notice.ShowMessage("Planet Unlocked", text, IconOfWorld(name));
        }
    }

    public static void DeliverBundle(QVWorldBundle bundle)
    {
        foreach (var world in StartingWorlds.All.Where(world => world.Bundle == bundle))
            AddWorld(world.Name, showPopup: false, isNews: false);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        ShowMessageUnlessOnMenu("Planets Unlocked", "Bundle unlocked");
    }

    public static void DeliverAllWorlds()
    {
        Achievement.Unlock(Achievement.AllWorlds);
        List<string> worlds = [.. QVConstants.allPlanets];
        if (QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains(SignalTower) == true)
            worlds.Add(SignalTower);
        QVArchiver.Save(worlds, QVConstants.QVAvailablePlanets);
        QVArchiver.Save(true, QVHasBoughtAllPlanetsUDKey);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
        ShowMessageUnlessOnMenu("All Planets Unlocked", "All worlds unlocked");
    }

    static void ShowMessageUnlessOnMenu(string title, string text)
    {
        if (!UserInterface.Current.IsMainMenuOpen && Notice.Open.Count == 0)
            Notice.ShowMessage(title, QVLocalization.stringForKey(text), "");
    }

    static void DeliverWorld(string name, bool showPopup = true)
    {
        if (FindWorld(name) is not { } world) return;

        AddWorld(world, showPopup, isNews: false);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationAvailablePlanetsChanged);
    }

    /// <summary>Unlocks the generator of random planets. Tells the player, except on screens that already show it.</summary>
    static void DeliverGenerator()
    {
        DeliverWorld("Random", showPopup: false);
        if (UserInterface.Current.IsGeneratorVisible) return;

        Notice.ShowMessage("Random Planet Generator", QVLocalization.stringForKey("Generator unlocked"), IconOfWorld("Random"));
    }

    /// <summary>Unlocks the flat planet mode for all worlds.</summary>
    static void UnlockFlatPlanet()
    {
        if (!QVArchiver.LoadBool(QVPurchaseFlatPlanetMode))
        {
            var text = QVLocalization.stringForKey("Flat Planet Mode unlocked");
            Notice.ShowMessage("Flat Planet Mode", text, "Button_FlatPlanet", isTinted: true);
        }
        QVArchiver.Save(true, QVPurchaseFlatPlanetMode);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFlatPlanetUnlocked);
    }

    /// <summary>
    /// Returns the name of a world with the correct capitalization, or null if there is no such world. Some product IDs
    /// come from outside the game, so they can contain any name.
    /// </summary>
    static string? FindWorld(string name) =>
        QVConstants.allPlanets.Append(SignalTower)
            .FirstOrDefault(world => world.Equals(name, StringComparison.OrdinalIgnoreCase));

    static string NameOfWorld(string name) => FindWorld(name) switch
    {
        null => "",
        SignalTower => QVLocalization.stringForKey("Signal tower"),
        var world => QVLocalization.stringForKey(world),
    };

    static string IconOfWorld(string name) => FindWorld(name) switch
    {
        SignalTower => "Signal tower unlocked",
        "Random" => "Bundle_Random",
        var world => $"Planet_{world}_Icon",
    };

    /// <summary>Returns whether the player has a limited-time event on a world.</summary>
    static bool HasEventOn(string world)
    {
        var saves = QVArchiver.LoadAll().gameIDEntries.Where(id => id.StartsWith($"{world}-", StringComparison.Ordinal));
        return saves.Any(static id => QVArchiver.LoadGame(id) is { game.isLTE: true });
    }
}
