namespace Verdanova.World;

// Premium points: the balance, the daily limit for videos, and the price of finishing work at once.
public sealed partial class QVGame
{
    /// <summary>
    /// Changes the balance of premium points, which all worlds share. The world itself only counts how many were spent on it.
    /// </summary>
    public void changeOrvexPoints(int amount, bool saveGame = true, bool fromAds = false)
    {
        if (amount < 0)
            orvexPointsSpent -= amount;
        QVArchiver.LoadAll().ChangeBalance(amount);
        RefreshOPPerDayTracker();
        if (fromAds)
            opAdsToday += amount;
        if (saveGame)
            SaveChange();
        Ashgrove.Log($"Orvex Points Changed: {amount}");
    }

    /// <summary>
    /// Resets the count of premium points from videos when a new day has begun, because their number per day is limited.
    /// </summary>
    public void RefreshOPPerDayTracker()
    {
        var today = Epoch.CurrentDateString();
        if (opAdsDateTracker != today)
        {
            opAdsDateTracker = today;
            opAdsToday = 0;
        }
    }

    /// <summary>
    /// Returns how many premium points it costs to finish work at once that has this many seconds left. It is
    /// free during the tutorial.
    /// </summary>
    public int PointsToHurry(int seconds) => HasCompletedTutorial ? PointsFor(seconds) : 0;

    /// <summary>Returns the full price of finishing work at once, even during the tutorial.</summary>
    public int PointsFor(int seconds)
    {
        var secondsPerPoint = difficulty == QVGameDifficulty.Expert
            ? QVConstants.QVHurryTimeIntervalExpert()
            : QVConstants.QVHurryTimeInterval();
        return Math.Max(0, (int)MathF.Ceiling(seconds / secondsPerPoint));
    }

    /// <summary>Moves the premium points from a save of an early version to the balance that all worlds share.</summary>
    void MigratePoints()
    {
        if (orvexPoints <= 0) return;

        QVArchiver.LoadAll().ChangeBalance(orvexPoints);
        orvexPoints = 0;
    }
}
