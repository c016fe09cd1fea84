namespace Verdanova.World;

// Events for particular worlds, and tips for the player.
public sealed partial class QVEris
{
    /// <summary>The keys of the tips, each with the condition under which it is useful. Without one, it always is.</summary>
    static readonly (string Key, Func<bool>? IsUseful)[] tips =
    [
        ("Did you know: timeframes", null),
        ("Did you know: many worlds", null),
        ("Did you know: the log", null),
        ("Did you know: missions", null),
        ("Did you know: cameras", null),
        ("Did you know: languages", null),
        ("Did you know: states of water", null),
        ("Did you know: sizes", null),
        ("Did you know: the Soletta", static () => World.difficulty == QVGameDifficulty.Normal),
        ("Did you know: transmissions", static () => World.videosWatched <= 4),
        ("Did you know: victory", static () => World.independence < 0.2f),
        ("Did you know: pause", static () => !World.paused),
        ("Did you know: the cloud", static () => Device.Settings.GetString(QVConstants.CloudSaveUploadTimeKey) == ""),
    ];

    internal Notice? earthNativesDiscovered()
    {
        if (World.planetName != "Earth" || !RKConstants.RKRandPercent(5)) return null;
        if (World.natives.AddVillage(World) is not { } village) return null;

        World.natives.BecomeHuman();
        return ReportTranslated(Translate("Village Discovered"), GetStory("Village Discovered", village.name), "Icon_Natives");
    }

    internal Notice? lethePlagueStrike()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        if (!RKConstants.RKRandPercent(100 * World.independence)) return null;
        if (World.planetName != "Lethe" || World.independence is <= 0.33 or >= CultureMaximum) return null;

        var deaths = KillPeople(city, PickPeople(0.5 * city.population, 1.2 * city.population));
        return ReportEvent("Lethe Plague", city.name, Numbers.Format(deaths));
    }

    /// <summary>Brings a climate value closer to what the Gaians or the Sons of Hephaestus want.</summary>
    internal Notice? otherHistoricalEarthsHacker()
    {
        if (!World.IsInBundle(QVWorldBundle.HistoricalEarths)) return null;

        var firstZone = World.planetName == "Vaalbara" ? QVFacilityZone.Oxygen : QVFacilityZone.Heat;
        var zone = (QVFacilityZone)RKConstants.RKRandBetween((int)firstZone, (int)QVFacilityZone.Water);
        var faction = RKConstants.RKRandPercent(50) ? QVFaction.Gaians : QVFaction.Sons;
        var distance = World.factionGoalStats(zone, faction) - World.valueForZone(zone);
        var change = distance * (RKConstants.RKRandBetween(2, 10) / 100f);
        if (Numbers.Round(change) == 0) return null;

        var title = Translate("A Helping Hand");
        var message = GetStory($"A Helping Hand, {faction}{(World.isParadiseForFaction(faction) ? ", paradise" : "")}");
        var story = $"{GetStory("A Helping Hand")}\n\n{message}";
        var outcome = $"{GetStory("Stats Adjusted")}\n\n{GetStory($"Adjusted: {zone}", Numbers.Format(change))}";

        World.changeZone(change, zone);
        World.AddHistoryEntry(title, $"{story}\n\n{outcome}");

        return new(title, story)
        {
            Icon = GetHackerPortrait(faction),
            Kind = NoticeKind.Unexpected,
            Yes = new(Translate("Ok"), () => ShowTranslatedOutcome("Stats Adjusted", outcome)),
        };
    }

    internal Notice? otherDidYouKnowTips()
    {
        var isExperienced = World.difficulty != QVGameDifficulty.Beginner && QVArchiver.CountGames() >= 2;
        if (isExperienced) return null;

        var usefulTips = Array.FindAll(tips, static tip => tip.IsUseful == null || tip.IsUseful());
        var text = Translate(usefulTips.RandomObject().Key);
        return new(Translate("Did You Know?"), text) { Icon = "Icon_Outpost", IsTinted = true, Kind = NoticeKind.Unexpected };
    }

    /// <summary>Returns the portrait of the faction's character. On some worlds, only the silhouette is visible.</summary>
    static string GetHackerPortrait(QVFaction faction)
    {
        var isHidden = faction == QVFaction.Sons && World.planetName is "Vaalbara" or "Rodinia" or "Cambria";
        return $"FactionCharacter_{(int)faction}_cropped{(isHidden ? "_Silhouette" : "")}";
    }
}
