using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static void AdjustAddPlayerStats(Attributes statsDict) => QVGame.AddPlayerStats(statsDict);
    public static void AdjustAddGrowthStats(Attributes statsDict) => currentGame.AddGrowthStats(statsDict);
    public static void AdjustAddBiosphereStats(Attributes statsDict) => currentGame.AddBiosphereStats(statsDict);

    public static Attributes AdjustAddOrganismStats(QVOrganism organism, string action) => new()
    {
        ["action"] = action,
        ["kingdom"] = organism.kingdom.ToString(),
        ["phylum"] = organism.phylum.ToString(),
        ["attribute1"] = organism.attribute1.ToString(),
        ["attribute2"] = organism.attribute2.ToString(),
        ["attribute3"] = organism.attribute3.ToString(),
        ["terrain_type"] = organism.terrainType().ToString(),
        ["species_tier"] = organism.tier.ToString(),
    };

    /// <summary>The game's own pages, and where people talk about it.</summary>
    public static void ConnectTapped()
    {
        var popup = MakePanel("Connect", 450, QVConstants.ScreenHeight() * 0.95f);
        AddPanelTable<ConnectPaletteTable>(popup.popupView);
        AddDoneButton(popup);
        popup.showAnimated(true, 0.1f);
    }

    public static void NoInternetPopup() => new Notice(QVLocalization.stringForKey("No Internet Connection"),
        QVLocalization.stringForKey("No connection"))
    {
        IsMessage = true,
    }.Show();
}
