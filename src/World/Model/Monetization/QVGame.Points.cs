namespace Verdanova.World;

// Premium points: earned, spent and counted.
public sealed partial class QVGame
{
    /// <summary>The balance of premium points belongs to the installation; the world counts what was spent on it.</summary>
    public void changeOrvexPoints(int amount, bool saveGame = true, bool fromAds = false)
    {
        if (amount < 0) orvexPointsSpent -= amount;
        QVArchiver.LoadAll().ChangeBalance(amount);
        RefreshOPPerDayTracker();
        if (fromAds) opAdsToday += amount;
        if (saveGame) this.saveGame(false);
        Ashgrove.Log($"Orvex Points Changed: {amount}");
    }

    /// <summary>Points from videos are limited by the day.</summary>
    public void RefreshOPPerDayTracker()
    {
        var today = Epoch.CurrentDateString();
        if (opAdsDateTracker != today) (opAdsDateTracker, opAdsToday) = (today, 0);
    }

    /// <summary>The premium points that finish at once what takes so many seconds more. The tutorial is free.</summary>
    public int PointsToHurry(int seconds) => HasCompletedTutorial ? PointsFor(seconds) : 0;

    /// <summary>The same, in the tutorial too.</summary>
    public int PointsFor(int seconds)
    {
        var secondsPerPoint = difficulty == QVGameDifficulty.Expert
            ? QVConstants.QVHurryTimeIntervalExpert()
            : QVConstants.QVHurryTimeInterval();
        return Math.Max(0, (int)MathF.Ceiling(seconds / secondsPerPoint));
    }

    /// <summary>Those that a world of an early version still keeps itself.</summary>
    void MigratePoints()
    {
        if (orvexPoints <= 0) return;
        QVArchiver.LoadAll().ChangeBalance(orvexPoints);
        orvexPoints = 0;
    }
}
