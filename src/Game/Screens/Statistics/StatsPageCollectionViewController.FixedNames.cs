namespace Verdanova.Game;

// An old name for a member of the pages' controller, which the game itself doesn't use.
public sealed partial class StatsPageCollectionViewController
{
    public void UpdateGrowthRateLable(
        TimeRatio timeRatioOverRide, Label text, double currentRate, bool currencyFormat, bool colorHighlight) =>
        ShowGrowthRate(timeRatioOverRide, text, currentRate, currencyFormat, colorHighlight);
}
