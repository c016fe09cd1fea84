namespace Verdanova.World;

/// <summary>
/// Keeps the player's best scores and achievements on this device, because there is no online service for them.
/// </summary>
public static class GameService
{
    public static void ReportScore(string leaderboard, long score)
    {
        var key = $"Leaderboard {leaderboard}";
        if (score > Device.Settings.GetString(key).longValue()) Device.Settings.Set(key, Numbers.ToInvariantString(score));
    }

    /// <param name="percent">The progress from 0 to 100. An achievement is complete at 100.</param>
    public static void ReportProgress(string achievement, int percent)
    {
        var key = $"Achievement {achievement}";
        if (percent > Device.Settings.GetInt(key)) Device.Settings.Set(key, percent);
    }
}
