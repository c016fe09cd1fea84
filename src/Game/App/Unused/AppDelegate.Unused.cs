using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static void AdjustAddPlayerStats(Attributes statsDict) => QVGame.AddPlayerStats(statsDict);
    public static void AdjustAddGrowthStats(Attributes statsDict) => currentGame.AddGrowthStats(statsDict);
    public static void AdjustAddBiosphereStats(Attributes statsDict) => currentGame.AddBiosphereStats(statsDict);

    public static Attributes AdjustAddOrganismStats(QVOrganism organism, string action) => organism.CreateTrackedData(action);

    /// <summary>Shows links to the game's own websites and to its communities.</summary>
    public static void ConnectTapped()
    {
        var popup = MakePanel("Connect", 450, QVConstants.ScreenHeight() * 0.95f);
        AddPanelTable<ConnectPaletteTable>(popup.popupView);
        AddDoneButton(popup);
        popup.show();
    }
}
