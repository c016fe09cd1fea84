namespace Verdanova.World;

// Events for particular worlds, and tips for the player.
public sealed partial class QVEris
{
    static readonly (string Tip, Func<bool>? IsUseful)[] tips =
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
        if (World.planetName != "Earth" || !RKConstants.RKRandPercent(5) || World.natives.AddVillage(World) is not { } village) return null;
        World.natives.BecomeHuman();
        return TellText(Text("Village Discovered"), Story("Village Discovered", village.name), "Icon_Natives");
    }

    internal Notice? lethePlagueStrike()
    {
        if (World.randomCity(includeMoons: true) is not { } city || !RKConstants.RKRandPercent(100 * World.independence)) return null;
        if (World.planetName != "Lethe" || World.independence is <= 0.33 or >= 0.99) return null;
        return Tell("Lethe Plague", city.name, Numbers.Whole(Kill(city, RKConstants.RKRandBetween(0.5 * city.population, 1.2 * city.population))));
    }

    internal Notice? otherHistoricalEarthsHacker()
    {
        if (!World.IsInBundle(QVWorldBundle.HistoricalEarths)) return null;
        var zone = (QVFacilityZone)RKConstants.RKRandBetween(World.planetName == "Vaalbara" ? 2 : 0, 3);
        var side = RKConstants.RKRandPercent(50) ? QVFaction.Gaians : QVFaction.Sons;
        var amount = (World.factionGoalStats(zone, side) - World.valueForZone(zone)) * (RKConstants.RKRandBetween(2, 10) / 100f);
        if (Numbers.Round(amount) == 0) return null;

        var title = Text("A Helping Hand");
        var story = $"{Story("A Helping Hand")}\n\n{Story($"A Helping Hand, {side}{(World.isParadiseForFaction(side) ? ", paradise" : "")}")}";
        var outcome = $"{Story("Stats Adjusted")}\n\n{Story($"Adjusted: {zone}", Numbers.Whole(amount))}";
        World.changeZone(amount, zone);
        World.AddHistoryEntry(title, $"{story}\n\n{outcome}");
        var isHidden = side == QVFaction.Sons && World.planetName is "Vaalbara" or "Rodinia" or "Cambria";
        return new(title, story)
        {
            Icon = $"FactionCharacter_{(int)side}_cropped{(isHidden ? "_Silhouette" : "")}",
            Kind = NoticeKind.Unexpected,
            Yes = new(Text("Ok"), () => ReportText("Stats Adjusted", outcome)),
        };
    }

    internal Notice? otherDidYouKnowTips()
    {
        if (World.difficulty != QVGameDifficulty.Beginner && QVArchiver.CountGames() >= 2) return null;
        var (tip, _) = Array.FindAll(tips, static tip => tip.IsUseful?.Invoke() != false).RandomObject();
        return new(Text("Did You Know?"), Text(tip)) { Icon = "Icon_Outpost", IsTinted = true, Kind = NoticeKind.Unexpected };
    }
}
