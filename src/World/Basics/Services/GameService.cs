namespace Verdanova.World;

/// <summary>What others could admire: best scores and achievements. There is no service for them here, so this device keeps them.</summary>
public static class GameService
{
    public static void ReportScore(string leaderboard, long score)
    {
        var key = $"Leaderboard {leaderboard}";
        if (score > Device.Settings.GetString(key).longValue()) Device.Settings.Set(key, Numbers.ToInvariantString(score));
    }

    /// <param name="percent">100: achieved.</param>
    public static void ReportProgress(string achievement, int percent)
    {
        var key = $"Achievement {achievement}";
        if (percent > Device.Settings.GetInt(key)) Device.Settings.Set(key, percent);
    }
}
