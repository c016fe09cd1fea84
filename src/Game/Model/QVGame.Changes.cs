namespace Verdanova.Game;

// Plain changes of what the world has.
public sealed partial class QVGame
{
    public void changeMoney(double amount) => money += amount;
    public void changeHeat(double amount) => baseHeat += amount;
    public void changeAirPressure(double amount) => airPressure += amount;
    public void changeOxygenRatio(double amount) => oxygenContent += amount;
    public void changeSeaLevel(double amount) => baseSeaLevel += amount;
    public void changeBiomass(double amount) => biomass += amount;

    /// <summary>The balance of premium points belongs to the installation; the world counts what was spent on it.</summary>
    public void changeOrvexPoints(int amount, bool saveGame = true, bool fromAds = false)
    {
        var data = QVArchiver.LoadAll();
        if (amount < 0) orvexPointsSpent -= amount;
        data.op = Math.Max(0, data.op + amount);
        data.opChange = BRDateTime.UtcNow;
        RefreshOPPerDayTracker();
        if (fromAds) opAdsToday += amount;
        if (saveGame) this.saveGame(false);
        Ashgrove.Log($"Orvex Points Changed: {amount}");
    }

    /// <summary>The premium points that finish at once what takes so many seconds more. The tutorial is free.</summary>
    public int PointsToHurry(int seconds)
    {
        if (!AppDelegate.hasCompletedTutorial()) return 0;
        var secondsPerPoint = difficulty == QVGameDifficulty.Expert
            ? QVConstants.QVHurryTimeIntervalExpert()
            : QVConstants.QVHurryTimeInterval();
        return (int)MathF.Ceiling(seconds / secondsPerPoint);
    }
}
